#pragma once
#include "base/Ref.h"
#include <chrono>
#include <optional>
#include <string>

namespace game {

/// Where the game's web service is, and what the two share. The values belong to whoever runs the service; without them every request fails.
struct WebSettings : Shared {
    std::string host;       ///< with a port when it isn't the usual one
    std::string testHost;   ///< for trying out a new service
    bool usesTestHost = false;
    bool usesHttps = true;

    std::string pathIdentifier;   ///< names the game in request paths
    std::string secret;           ///< signs requests and answers
    std::string altSecret;        ///< the same for those requests that say so

    std::chrono::seconds timeout{15};   ///< for a whole request; 0: none

    /// A request may choose for itself whether it uses https. Empty when the host isn't set.
    std::string Address(std::optional<bool> https = {}) const;
    /// From the environment: FISHKEEPING_WEB_HOST, _TEST_HOST, _IDENTIFIER, _SECRET and _ALT_SECRET. No file of the game holds them.
    static Ref<WebSettings> FromEnvironment();
};

}
