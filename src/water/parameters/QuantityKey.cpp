/*
 * Converts between the two key types for water quantities, turns both into localized text and
 * sorts keys by that text. Each conversion tests which alternative the variant holds, and an empty
 * or unsuitable key yields an empty result instead of an error. Text for a quantity key is found
 * by narrowing the key to a source first, so both overloads share the source texts.
 */
#include "water/parameters/QuantityKey.h"
#include "base/EnumName.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/KeyFamily.h"
#include "text/language/TextOrder.h"
#include "text/measures/MeasureMessages.h"
#include <algorithm>

namespace game {

static_assert(SourceKindCount == EnumCount<SourceKind>, "SourceKindCount in SourceKind.h doesn't name the last enumerator.");
static_assert(SourceGroupCount == EnumCount<SourceGroup>, "SourceGroupCount in SourceGroup.h doesn't name the last enumerator.");
static_assert(ParameterKindCount == EnumCount<ParameterKind>, "ParameterKindCount in ParameterKind.h doesn't name the last enumerator.");

namespace {
constexpr KeyFamily<SourceKind> SourceKindKeys{"Source"};
constexpr KeyFamily<SourceGroup> SourceGroupKeys{"Source"};
}

SourceKey SourceOf(const QuantityKey& key) {
    if (auto* group = std::get_if<SourceGroup>(&key)) return *group;
    if (auto* source = std::get_if<SourceKind>(&key)) return *source;
    return {};
}

// Not a full inverse of SourceOf: the light and waste groups become parameters here, and SourceOf
// returns an empty source for a parameter. A round trip therefore loses those two groups, while
// the other groups and the source kinds survive it.
QuantityKey QuantityOf(const SourceKey& source) {
    if (auto* kind = std::get_if<SourceKind>(&source)) return *kind;
    auto* group = std::get_if<SourceGroup>(&source);
    if (!group) return ParameterKind::None;
    if (*group == SourceGroup::Light) return ParameterKind::Light;
    if (*group == SourceGroup::Waste) return ParameterKind::Waste;
    return *group;
}

ParameterKind ParameterOrNone(const QuantityKey& key) {
    auto* parameter = std::get_if<ParameterKind>(&key);
    return parameter ? *parameter : ParameterKind::None;
}

// Only the algae total can be covered. With Algae as the source, a list holding Coralline gives
// true, while an empty list or one holding only Algae gives false.
bool IsCoveredBy(const SourceKey& source, std::span<const SourceKey> others) {
    if (source != SourceKey(SourceKind::Algae)) return false;
    return std::any_of(others.begin(), others.end(),
                       [](auto& other) { return other == SourceKey(SourceKind::Coralline) || other == SourceKey(SourceKind::SoftAlgae); });
}

Text TextOf(const SourceKey& source, ServiceContainer& context) {
    if (auto* kind = std::get_if<SourceKind>(&source)) return LocalizedText::Create(SourceKindKeys.Of(*kind), context);
    if (auto* group = std::get_if<SourceGroup>(&source)) return LocalizedText::Create(SourceGroupKeys.Of(*group), context);
    return PlainText::Empty();
}

// An empty key reads as the common "unknown" text here, whereas the overload for sources returns
// an empty text for an empty source.
Text TextOf(const QuantityKey& key, ServiceContainer& context) {
    if (auto* parameter = std::get_if<ParameterKind>(&key)) return ParameterName(*parameter, true, context);
    auto source = SourceOf(key);
    return source == SourceKey() ? LocalizedText::Create(CommonKeys::Unknown, context) : TextOf(source, context);
}

// Duplicates are found by key and not by text, so two different keys with the same wording both
// stay.
std::vector<QuantityKey> SortByText(std::span<const QuantityKey> keys, ServiceContainer& context) {
    std::vector<QuantityKey> sorted;
    std::vector<Text> texts;
    // The texts must stay parallel to the keys, one for each, because the sorted indices refer to
    // both.
    for (auto& key : keys) texts.push_back(TextOf(key, context));
    for (auto index : SortedIndices(texts, context))
        if (std::find(sorted.begin(), sorted.end(), keys[index]) == sorted.end()) sorted.push_back(keys[index]);
    return sorted;
}

}
