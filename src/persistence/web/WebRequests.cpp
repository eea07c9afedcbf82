/*
 * Builds the calls and reads the results of the web requests. Send runs each Read on a pool
 * thread, after ReadMembers has accepted the response, and turns a standard exception from it into
 * the result's error.
 */
#include "persistence/web/WebRequests.h"
#include "persistence/json/JsonText.h"
#include "persistence/web/WebDigest.h"
#include "persistence/web/WebProtocol.h"
#include <openssl/evp.h>

namespace game {

static Bytes FromBase64(const std::string& text) {
    // EVP_DecodeBlock makes 3 bytes of every 4 characters and writes padding as zero bytes, so the
    // padding is cut off afterwards: "QUI=" decodes to 3 bytes, of which 2 remain.
    Bytes bytes(text.size() / 4 * 3);
    auto length = EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    auto padding = text.size() - std::min(text.find('='), text.size());
    // Padding counts from the first '=' to the end, so one in the middle is rejected: "QQ==QUI="
    // gives 6.
    if (text.size() % 4 != 0 || length != int(bytes.size()) || padding > 2) throw DataFormatException();
    bytes.erase(bytes.end() - std::ptrdiff_t(padding), bytes.end());
    return bytes;
}

PathWebRequest::Result PathWebRequest::Read(const JsonMap& members) {
    return {{}, members.Get("first").As<std::string>(), members.Get("second").As<std::string>()};
}

RemoteLoadRequest::Result RemoteLoadRequest::Read(const JsonMap& members) {
    auto& items = members.Get("items").As<JsonList>();
    // No item is not an error: the result's data stays empty, which RemoteItemStore reports as
    // NothingStored.
    if (items.empty()) return {};
    if (items.size() > 1) {
        throw WebError("The web service has " + std::to_string(items.size()) + " items instead of one.", WebError::SeveralItemsCode);
    }
    auto& item = items[0].As<JsonMap>();
    auto updated = item.TryGetValue("updated");
    Result result;
    result.data = FromBase64(item.Get("data").As<std::string>());
    result.seconds = item.Get("created").As<std::int64_t>();
    // Otherwise updateSeconds stays NoTime and GetTime falls back to the creation time.
    if (updated) result.updateSeconds = updated->As<std::int64_t>();
    return result;
}

WebCall FormPostRequest::Call(const WebSettings& settings) const {
    JsonMap form;
    form.Set("sender", sender);
    form.Set("subject", subject);
    form.Set("text", text);
    form.Set("test", isTest ? "true" : "false");
    // The digest becomes part of the path, so the URL's signature covers the form as well.
    auto digest = WebDigest::Compute(form, settings.secret);
    return {WebPath({"forms", settings.pathIdentifier, digest}), JsonText::Serialize(form), false, https};
}

FormPostRequest::Result FormPostRequest::Read(const JsonMap& members) {
    Result result;
    result.state = members.Get("state");
    result.reference = members.Get("reference");
    result.note = members.Get("note");
    return result;
}

FixedPathRequest::Result FixedPathRequest::Read(const JsonMap& members) {
    auto flag = members.TryGetValue("flag");
    Result result;
    result.seconds = members.Get("seconds").As<std::int64_t>();
    result.text = members.Get("text").As<std::string>();
    result.flag = flag && flag->ToText() == WebProtocol::SuccessStatus;
    return result;
}

}
