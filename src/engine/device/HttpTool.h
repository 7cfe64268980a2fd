// Asks servers on the network; the game asks none. Frames go on meanwhile, and the answer comes in a later one.
#pragma once

#include "base/OrderedMap.h"

#include <functional>
#include <string>

struct HttpTool
{
    using Answer = std::function<void(const std::string& text)>;

    static void Post(const std::string& url, const std::string& body, Answer onSuccess, Answer onFailure = {},
        const OrderedMap<std::string, std::string>& headers = {});
    static void Get(const std::string& url, Answer onSuccess, Answer onFailure = {});
};
