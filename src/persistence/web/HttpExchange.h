#pragma once
#include <chrono>
#include <optional>
#include <string>

namespace game {

struct HttpRequest {
    std::string url;
    std::optional<std::string> upload;   ///< the body of a POST; without it the request is a GET
    std::chrono::seconds timeout{0};     ///< 0 means no timeout
};

struct HttpResponse {
    std::string text;
    std::string error;   ///< empty on success
};

/// Sends the request and blocks until the response arrives. Network and server errors are returned, not thrown.
HttpResponse PerformHttpRequest(const HttpRequest& request);

}
