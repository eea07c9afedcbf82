/*
 * Signs outgoing calls and checks incoming responses, both with MD5 digests of content followed by
 * a shared secret. SignedUrl completes a path that WebPath has joined; ReadMembers parses a
 * response, then checks its status and signature, and returns the members only if both are right.
 */
#include "persistence/web/WebRequest.h"
#include "base/StoredText.h"
#include "core/texts/UrlText.h"
#include "core/values/HashText.h"
#include "persistence/json/JsonText.h"
#include "persistence/web/WebDigest.h"
#include "persistence/web/WebProtocol.h"

namespace game {

std::string WebPath(std::initializer_list<std::string_view> segments) {
    std::string path;
    for (auto segment : segments) {
        std::string text(segment);
        std::replace(text.begin(), text.end(), '/', '|');   // many servers treat an escaped slash as a path separator
        path += '/' + UrlText::Escape(text);
    }
    return path;
}

std::string WebCall::SignedUrl(const WebSettings& settings) const {
    auto address = settings.Address(https);
    auto& secret = Secret(settings);
    // PerformHttpRequest answers an empty URL with an error, without using the network.
    if (address.empty() || secret.empty()) return {};
    // The digest covers the unescaped path, so it doesn't depend on how characters are escaped,
    // such as %7C or %7c.
    return address + path + "?signature=" + HashText::Md5Hex(UrlText::Unescape(path) + secret);
}

/// Builds the error for a response whose status is not success.
static WebError ServiceError(const JsonMap& members, const JsonValue& status) {
    auto code = status.IsNull() ? 0 : StoredText::ToNumber<std::int32_t>(status.ToText());
    if (!code) return WebError("The web service's response has an unknown status.");
    auto message = members.TryGetValue(WebProtocol::MessageKey);
    return WebError(message && !message->IsNull() ? message->As<std::string>() : "The web service doesn't say why it refused.", *code);
}

JsonMap ReadMembers(const HttpResponse& response, const std::string& secret) {
    if (!response.error.empty()) throw WebError(response.error);
    if (response.text.empty()) throw WebError("The web service's response is empty.");
    auto root = JsonText::Parse(response.text);
    auto& members = root.As<JsonMap>();
    auto& status = members.Get(WebProtocol::StatusKey);
    // The status comes before the signature, so a refusal is reported with the service's own code
    // and message.
    if (status.IsNull() || status.ToText() != WebProtocol::SuccessStatus) throw ServiceError(members, status);
    auto signature = members.Get(WebProtocol::SignatureKey).Find<std::string>();
    // A signature that is not a string is rejected like a wrong one.
    if (!signature || *signature != WebDigest::Compute(root, secret)) throw WebError("The web service's response is not signed properly.");
    return members;
}

}
