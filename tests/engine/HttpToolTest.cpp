/*
 * Sends real POST requests through HttpTool to a small server on the loopback address and checks
 * both what went out and what came back. The server listens before its url is known to the test,
 * answers on a thread of its own and has the whole request in hand before it writes the answer.
 * Post turns either callback into one string while it runs frames, so a test compares a single
 * text.
 */
#include "EngineTest.h"

#include "engine/device/HttpTool.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

// A server that answers one request and remembers it.
class Server
{
public:
    explicit Server(std::string answer)
    {
        // Port 0 lets the system pick a free port; getsockname then reads back which one it was.
        sockaddr_in place{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t size = sizeof place;
        bind(listener, reinterpret_cast<sockaddr*>(&place), size);
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
        listen(listener, 1);
        url = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        thread = std::thread(
            [this, answer = std::move(answer)]
            {
                const int caller = accept(listener, nullptr, nullptr);
                char text[4096];
                // The size starts at 1 only to enter the loop. A failed read counts as 0 bytes,
                // which ends it instead of appending a huge length.
                for (ssize_t size = 1; size > 0 && !request.ends_with("END"); request.append(text, size_t(size)))
                    size = std::max<ssize_t>(read(caller, text, sizeof text), 0);
                (void)!write(caller, answer.data(), answer.size());
                close(caller);
            });
    }
    ~Server()
    {
        // Waits for the thread, which sits in accept until somebody connects, so each server needs
        // one request.
        thread.join();
        close(listener);
    }
    std::string url, request;

private:
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread;
};

class HttpToolTest : public EngineTest
{
protected:
    HttpToolTest() { setenv("no_proxy", "127.0.0.1", 1); }
    std::string Post(const std::string& url)
    {
        std::string story;
        // The length 7 keeps the zero byte in the body; without it the text would end after "a".
        HttpTool::Post(
            url, std::string("a\0b END", 7), [&](const std::string& text) { story = "answer: " + text; },
            [&](const std::string& text) { story = "failure: " + text; }, {{"Kind", "test"}});
        EXPECT_EQ(story, ""); // never inside the call
        // Callbacks need frames to arrive; after 2000 rounds of at least a millisecond the story
        // stays empty and the comparison fails.
        for (int wait = 0; wait < 2000 && story.empty(); ++wait, usleep(1000))
            Frames(1);
        return story;
    }
};

TEST_F(HttpToolTest, AnAnswerOrAFailureComesLater)
{
    {
        Server server("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
        EXPECT_EQ(Post(server.url), "answer: hello");
        EXPECT_TRUE(server.request.starts_with("POST / HTTP/1.1\r\n"));
        EXPECT_NE(server.request.find("\r\nKind: test\r\n"), std::string::npos);
        EXPECT_TRUE(server.request.ends_with(std::string("\r\n\r\na\0b END", 11)));
    }
    Server server("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n");
    EXPECT_EQ(Post(server.url), "failure: The requested URL returned error: 404");
    EXPECT_TRUE(Post("nowhere://at.all").starts_with("failure: "));
}
