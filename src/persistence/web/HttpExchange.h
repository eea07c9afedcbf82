#pragma once
#include <chrono>
#include <optional>
#include <string>

namespace game {

struct HttpRequest {
    std::string url;
    std::optional<std::string> upload;   ///< without one the request only asks
    std::chrono::seconds timeout{0};     ///< 0: none
};

struct HttpAnswer {
    std::string text;
    std::string error;   ///< empty when the server answered with success
};

/// Sends the request and waits for the answer. Doesn't throw for anything that the network or the server does.
HttpAnswer Exchange(const HttpRequest& request);

}
