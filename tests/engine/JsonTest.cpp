/*
 * Checks that Json writes back what it read, answers missing entries with a default, and reports
 * errors with their place.
 */
#include "engine/assets/Json.h"

#include <gtest/gtest.h>

TEST(Json, WritesWhatItRead)
{
    // The ticks are too large for a double to hold exactly, so whole numbers need their own path.
    const std::string text = R"({"a":1.0,"b":0.15,"ticks":639000000000000001,"t":"x\"\n","l":[true,null,-3],"e":{}})";
    EXPECT_EQ(Json::Parse(text).Write(), text);
    EXPECT_EQ(Json::Parse("{ /* why */ \"a\": 3 }")["a"].AsInt(), 3);
    EXPECT_EQ(Json::Parse("{}")["a"]["b"][4].Or(7), 7);
}

TEST(Json, ErrorsNameThePlace)
{
    const auto message = [](auto call)
    {
        try
        {
            call();
        }
        catch (const JsonError& error)
        {
            return std::string(error.what());
        }
        // Without an error the text is empty and fails the check.
        return std::string();
    };
    EXPECT_TRUE(message([] { Json::Parse("{\n\"a\": 1,\n\"b\" 2}", "file.json"); }).starts_with("file.json:3: "));
    const Json page = Json::Parse(R"({"nodes":[{},{"size":"wide"}]})");
    Json::NameDocument(page, "page.json");
    EXPECT_TRUE(message([&] { page["nodes"][1]["size"].AsFloat(); }).starts_with("page.json: /nodes/1/size: "));
    // Deep nesting must end in an error, not exhaust the stack.
    EXPECT_THROW(Json::Parse(std::string(100000, '[')), JsonError);
    EXPECT_THROW(Json::Parse("3000000000").AsInt(), JsonError);
}
