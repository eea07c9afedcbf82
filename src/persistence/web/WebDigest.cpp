/*
 * Reduces a JSON value to one signature: Flatten appends its scalars depth first to a single
 * string, which Compute hashes together with the secret.
 */
#include "persistence/web/WebDigest.h"
#include "core/values/HashText.h"
#include "persistence/web/WebProtocol.h"

namespace game {

static void Flatten(const JsonValue& value, std::string& texts) {
    if (auto list = value.Find<JsonList>()) {
        for (auto& item : *list) Flatten(item, texts);
        return;
    }
    auto map = value.Find<JsonMap>();
    if (!map) {
        texts += value.ToText();
        return;
    }
    auto keys = map->KeysToArray();
    // Makes the digest independent of the member order: b = "y", a = "x" gives "xy".
    std::sort(keys.begin(), keys.end());
    for (auto& key : keys) {
        auto& member = map->Get(key);
        auto isScalar = !member.Find<JsonList>() && !member.Find<JsonMap>();
        // Skipped at every depth, but a list or map under such a key still counts.
        if (isScalar && (key == WebProtocol::StatusKey || key == WebProtocol::MessageKey || key == WebProtocol::SignatureKey)) continue;
        Flatten(member, texts);
    }
}

std::string WebDigest::Compute(const JsonValue& value, std::string_view secret) {
    std::string texts;
    Flatten(value, texts);
    return HashText::Md5Hex(texts.append(secret));
}

}
