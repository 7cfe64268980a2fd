// Every page of the page file can be drawn with its samples. With PAGE_PICTURES set to a folder, pictures of them are written
// there; PAGE_LANGUAGE ("ja", "zh", "tw", "ko") and PAGE_WIDTH choose how they look.

#include "EngineTest.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Widgets.h"

#include <cstdlib>

class PagesTest : public EngineTest
{
protected:
    static std::string Setting(const char* name, const char* otherwise)
    {
        const char* const value = std::getenv(name);
        return value ? value : otherwise;
    }
    static void Translate(const Json& node, const SceneObject& object, const std::string& language)
    {
        const Json& words = Assets::Document("pages.json")["words"][node["key"].Or("")];
        if (Label* label = object.Get<Label>(); label && words.Has(language))
            label->SetText(words[language].AsText());
        for (size_t i = 0; i < node["children"].Count(); ++i)
            Translate(node["children"][i], *object.Child(i), language);
    }
};

TEST_F(PagesTest, EveryPageIsDrawn)
{
    const int width = std::atoi(Setting("PAGE_WIDTH", "540").c_str());
    ASSERT_TRUE(Window::OpenHidden({width, width * 16 / 9}) && Renderer::Open());
    Device::SetScreenSize(Vec2(width, width * 16 / 9));
    const std::string folder = Setting("PAGE_PICTURES", ""), language = Setting("PAGE_LANGUAGE", ""), only = Setting("PAGE", "");
    SceneObject* const root = Pools::Take("UIRoot");
    ASSERT_TRUE(root);
    for (const auto& [name, page] : Assets::Document("pages.json")["pages"].Items())
    {
        if (page["system"].Or(false) || (!only.empty() && name != only))
            continue;
        SceneObject* const object = Pools::Take("UIPage/" + name, root->Find(page["layer"].AsText()));
        ASSERT_TRUE(object) << name;
        object->SetActive(true);
        if (!language.empty())
            Translate(page["root"], *object, language);
        World::Frame(Renderer::DrawFrame);
        if (!folder.empty())
            Renderer::ReadScreen().WritePng(folder + "/" + name + ".png");
        object->Destroy();
    }
}
