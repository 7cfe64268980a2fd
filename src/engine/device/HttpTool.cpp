/*
 * Sends HTTP requests through libcurl and hands the outcome to one of two callbacks. Post and Get
 * each build a Request with its own easy and multi handle and pass it to Start, which advances the
 * transfer a little each frame until nothing is running. Finish then reads the result and calls
 * back. The lambda in Start shares ownership of the Request, so it outlives the call that made it.
 */
#include "engine/device/HttpTool.h"

#include "engine/time/Timers.h"

#include <curl/curl.h>

namespace
{
class Request
{
public:
    Request(const std::string& url, HttpTool::Answer onSuccess, HttpTool::Answer onFailure)
        : onSuccess(std::move(onSuccess)), onFailure(std::move(onFailure))
    {
        // The plus turns the lambda into a plain function pointer, which the variadic
        // curl_easy_setopt needs. Returning another number than the bytes received would make curl
        // abort the transfer.
        const auto receive = +[](char* data, size_t size, size_t count, void* response)
        {
            static_cast<std::string*>(response)->append(data, size * count);
            return size * count;
        };
        curl_easy_setopt(transfer, CURLOPT_URL, url.c_str());
        curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(transfer, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(transfer, CURLOPT_FAILONERROR, 1L);
        curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(transfer, CURLOPT_ERRORBUFFER, error);
        curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, receive);
        curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &response);
    }
    ~Request()
    {
        // The easy handle leaves the multi handle before either is cleaned up. The headers go
        // last, because curl only borrows that list.
        curl_multi_remove_handle(transfers, transfer);
        curl_easy_cleanup(transfer);
        curl_multi_cleanup(transfers);
        curl_slist_free_all(headers);
    }
    Request(const Request&) = delete;

    void Post(const std::string& body, const OrderedMap<std::string, std::string>& more)
    {
        for (const auto& [name, value] : more)
            headers = curl_slist_append(headers, (name + ": " + value).c_str());
        curl_easy_setopt(transfer, CURLOPT_HTTPHEADER, headers);
        // The size must be set first: COPYPOSTFIELDS copies at once, and without a size it would
        // stop at the first zero byte of the body.
        curl_easy_setopt(transfer, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
        curl_easy_setopt(transfer, CURLOPT_COPYPOSTFIELDS, body.c_str());
    }

    // Looks once a frame how far it is, so that nobody waits.
    static void Start(std::shared_ptr<Request> request)
    {
        curl_multi_add_handle(request->transfers, request->transfer);
        const auto looking = std::make_shared<Subscription>();
        *looking = Timers::EveryFrame(Owner::Process(),
            [request, looking]
            {
                int running = 0;
                curl_multi_perform(request->transfers, &running);
                if (running > 0)
                    return;
                looking->Cancel();
                request->Finish();
            });
    }

private:
    void Finish()
    {
        int left = 0;
        const CURLMsg* const end = curl_multi_info_read(transfers, &left);
        // Without a message, as when the transfer could not be added, this counts as a failure.
        // Because of FAILONERROR a status such as 404 arrives as an error too.
        const CURLcode result = end ? end->data.result : CURLE_FAILED_INIT;
        if (result == CURLE_OK)
            onSuccess(response);
        else if (onFailure)
            onFailure(*error ? error : curl_easy_strerror(result));
    }

    CURL* const transfer = curl_easy_init();
    CURLM* const transfers = curl_multi_init();
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
    std::string response;
    HttpTool::Answer onSuccess, onFailure;
};
} // namespace

void HttpTool::Post(const std::string& url, const std::string& body, Answer onSuccess, Answer onFailure,
    const OrderedMap<std::string, std::string>& headers)
{
    const auto request = std::make_shared<Request>(url, std::move(onSuccess), std::move(onFailure));
    request->Post(body, headers);
    Request::Start(request);
}

void HttpTool::Get(const std::string& url, Answer onSuccess, Answer onFailure)
{
    Request::Start(std::make_shared<Request>(url, std::move(onSuccess), std::move(onFailure)));
}
