/*
 * Sorts texts by the rules of the player's culture without moving them. Each text is turned once
 * into a sort key, and then only the keys are compared, which is cheaper than collating the
 * strings anew in each comparison.
 */
#include "text/language/TextOrder.h"
#include "core/texts/ITextService.h"
#include "text/language/IcuStatus.h"
#include <algorithm>
#include <memory>
#include <numeric>
#include <unicode/coll.h>

namespace game {

namespace {

std::unique_ptr<icu::Collator> CollatorOf(const std::string& culture) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::Collator> collator(icu::Collator::createInstance(icu::Locale(culture.c_str()), status));
    RequireSuccess(status, "Texts can't be sorted");
    return collator;
}

/// Returns bytes that compare as the text does in the collator's order.
std::string SortKeyOf(const std::string& text, const icu::Collator& collator) {
    auto characters = icu::UnicodeString::fromUTF8(text);
    // The first call only measures, and its result includes the terminating zero byte; the second
    // call fills the buffer. Comparing std::string treats bytes as unsigned, as sort keys require.
    std::string key(collator.getSortKey(characters, nullptr, 0), '\0');
    collator.getSortKey(characters, reinterpret_cast<std::uint8_t*>(key.data()), std::int32_t(key.size()));
    return key;
}

}

std::vector<std::size_t> SortedIndices(std::span<const Text> texts, ServiceContainer& context, SortDirection direction) {
    auto collator = CollatorOf(context.Resolve<ILanguageSettings>().Culture());
    std::vector<std::string> keys;
    for (auto& text : texts) keys.push_back(SortKeyOf(text->GetString(), *collator));
    std::vector<std::size_t> indices(texts.size());
    std::iota(indices.begin(), indices.end(), std::size_t(0));
    // Descending order swaps the operands instead of reversing the result, so equal texts keep
    // their order both ways: for b, a, a the indices are 1, 2, 0 ascending and 0, 1, 2 descending.
    std::stable_sort(indices.begin(), indices.end(),
                     [&](auto a, auto b) { return direction == SortDirection::Ascending ? keys[a] < keys[b] : keys[b] < keys[a]; });
    return indices;
}

}
