#include "persistence/web/WebRequest.h"
#include "base/StoredText.h"
#include "core/texts/UrlText.h"
#include "core/values/HashText.h"
#include "persistence/json/JsonText.h"
#include "persistence/web/WebDigest.h"
#include "persistence/web/WebProtocol.h"

namespace game {

std::string WebPath(std::initializer_list<std::string_view> parts) {
    std::string path;
    for (auto part : parts) {
        std::string text(part);
        std::replace(text.begin(), text.end(), '/', '|');   // many servers take an escaped slash for a real one
        path += '/' + UrlText::Escape(text);
    }
    return path;
}

std::string WebCall::SignedUrl(const WebSettings& settings) const {
    auto address = settings.Address(https);
    auto& secret = Secret(settings);
    if (address.empty() || secret.empty()) return {};
    return address + path + "?signature=" + HashText::Md5Hex(UrlText::Unescape(path) + secret);
}

/// The error that an answer without success tells.
static WebError ServiceError(const JsonMap& members, const JsonValue& status) {
    auto code = status.IsNull() ? 0 : StoredText::ToNumber<std::int32_t>(status.ToText());
    if (!code) return WebError("The web service's answer has no status that is known.");
    auto message = members.TryGetValue(WebProtocol::MessageKey);
    return WebError(message && !message->IsNull() ? message->As<std::string>() : "The web service doesn't say why it refused.", *code);
}

JsonMap ReadMembers(const HttpAnswer& answer, const std::string& secret) {
    if (!answer.error.empty()) throw WebError(answer.error);
    if (answer.text.empty()) throw WebError("The web service's answer is empty.");
    auto root = JsonText::Parse(answer.text);
    auto& members = root.As<JsonMap>();
    auto& status = members.Get(WebProtocol::StatusKey);
    if (status.IsNull() || status.ToText() != WebProtocol::SuccessStatus) throw ServiceError(members, status);
    auto signature = members.Get(WebProtocol::SignatureKey).Find<std::string>();
    if (!signature || *signature != WebDigest::Compute(root, secret)) throw WebError("The web service's answer is not signed properly.");
    return members;
}

}
