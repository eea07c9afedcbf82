/*
 * Sorts texts by the rules of a culture, through ICU. PlacesInOrder turns each text into a sort
 * key once and then compares only the keys, which spares the collator a run for every comparison.
 */
#include "text/TextOrder.h"
#include "base/Errors.h"
#include "core/ITextService.h"
#include <algorithm>
#include <numeric>
#include <unicode/coll.h>

namespace game {

struct TextOrder::Collator {
    std::unique_ptr<icu::Collator> rules;
};

TextOrder::TextOrder(const std::string& culture) : collator_(new Collator) {
    UErrorCode status = U_ZERO_ERROR;
    collator_->rules.reset(icu::Collator::createInstance(icu::Locale(culture.c_str()), status));
    if (U_FAILURE(status)) throw ResultException(std::string("Texts can't be sorted: ") + u_errorName(status) + ".");
}
// Defined here because destroying collator_ needs the complete Collator, which the header only
// declares.
TextOrder::~TextOrder() = default;

std::string TextOrder::KeyOf(const std::string& text) const {
    auto characters = icu::UnicodeString::fromUTF8(text);
    // The first call only measures. The length includes the closing zero byte, which thus stays in
    // the key.
    std::string key(collator_->rules->getSortKey(characters, nullptr, 0), '\0');
    collator_->rules->getSortKey(characters, reinterpret_cast<std::uint8_t*>(key.data()), std::int32_t(key.size()));
    return key;
}

std::vector<std::size_t> PlacesInOrder(std::span<const Text> texts, ServiceContainer& context) {
    TextOrder order(context.Resolve<ILanguageSettings>().Culture());
    std::vector<std::string> keys;
    for (auto& text : texts) keys.push_back(order.KeyOf(text->GetString()));
    std::vector<std::size_t> places(texts.size());
    std::iota(places.begin(), places.end(), std::size_t(0));
    // Sorts indexes, not texts: for "b", "a" the result is 1, 0.
    std::stable_sort(places.begin(), places.end(), [&](auto a, auto b) { return keys[a] < keys[b]; });
    return places;
}

}
