#pragma once
#include "base/Ref.h"
#include <atomic>
#include <chrono>
#include <memory>
#include <optional>
#include <string>

namespace game {

/// The address and secrets of the game's web service, supplied by its operator. Without them every request fails.
struct WebSettings : Shared {
    std::string host;       ///< may include a port
    std::string testHost;   ///< used instead of `host` when `usesTestHost` is set
    bool usesTestHost = false;
    bool usesHttps = true;

    std::string pathIdentifier;   ///< identifies the game in request paths
    std::string secret;           ///< signs requests and responses
    std::string altSecret;        ///< used instead of `secret` by calls that set `usesAltSecret`

    std::chrono::seconds timeout{15};   ///< for a whole request; 0 means no timeout

    /// Set it before the program waits for its threads. Requests that are still unanswered then fail after a second.
    const std::shared_ptr<std::atomic<bool>> isClosing = std::make_shared<std::atomic<bool>>(false);

    /// Returns the scheme and host, or an empty string when no host is set. `https` overrides `usesHttps`.
    std::string Address(std::optional<bool> https = {}) const;
    /// Reads the environment variables FISHKEEPING_WEB_HOST, _TEST_HOST, _IDENTIFIER, _SECRET and _ALT_SECRET.
    static Ref<WebSettings> FromEnvironment();
};

}
