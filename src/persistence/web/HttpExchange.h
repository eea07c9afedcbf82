#pragma once
#include <atomic>
#include <chrono>
#include <memory>
#include <optional>
#include <string>

namespace game {

/// Set while the program closes: transfers then have one more second, so that no silent server holds it up.
using ClosingFlag = std::shared_ptr<const std::atomic<bool>>;

struct HttpRequest {
    std::string url;
    std::optional<std::string> upload;   ///< the body of a POST; without it the request is a GET
    std::chrono::seconds timeout{0};     ///< for the whole exchange; 0 means no timeout
    ClosingFlag isClosing{};             ///< may be empty
};

struct HttpResponse {
    std::string text;
    std::string error;   ///< empty on success
};

/// Sends the request and blocks until the response arrives. Network and server errors are returned, not thrown.
HttpResponse PerformHttpRequest(const HttpRequest& request);

}
