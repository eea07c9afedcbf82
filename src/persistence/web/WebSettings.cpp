/*
 * Reads the web settings from the environment and builds the address that request URLs start with.
 */
#include "persistence/web/WebSettings.h"
#include <cstdlib>

namespace game {

std::string WebSettings::Address(std::optional<bool> https) const {
    auto& name = usesTestHost ? testHost : host;
    // An empty name gets no scheme, because SignedUrl takes an empty address to mean that no
    // service is configured.
    return name.empty() ? name : (https.value_or(usesHttps) ? "https://" : "http://") + name;
}

Ref<WebSettings> WebSettings::FromEnvironment() {
    auto variable = [](const char* name) {
        // getenv returns null for an unset variable, from which no std::string may be built.
        auto value = std::getenv(name);
        return std::string(value ? value : "");
    };
    auto settings = New<WebSettings>();
    settings->host = variable("FISHKEEPING_WEB_HOST");
    settings->testHost = variable("FISHKEEPING_WEB_TEST_HOST");
    settings->pathIdentifier = variable("FISHKEEPING_WEB_IDENTIFIER");
    settings->secret = variable("FISHKEEPING_WEB_SECRET");
    settings->altSecret = variable("FISHKEEPING_WEB_ALT_SECRET");
    return settings;
}

}
