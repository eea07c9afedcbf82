#include "water/parameters/QuantityKey.h"
#include "base/EnumName.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/TextCatalog.h"
#include "text/language/TextOrder.h"
#include "text/measures/MeasureMessages.h"
#include <algorithm>

namespace game {

namespace {
template <class Kind> Text SourceText(Kind kind, ServiceContainer& context) {
    auto name = EnumName(kind);
    bool isKnown = !name.empty() && name != "None";
    return LocalizedText::Create(isKnown ? "Source." + std::string(name) : std::string(TextCatalog::Key303), context);
}
}

SourceKey SourceOf(const QuantityKey& key) {
    if (auto* group = std::get_if<SourceGroup>(&key)) return *group;
    if (auto* source = std::get_if<SourceKind>(&key)) return *source;
    return {};
}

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

bool IsCoveredBy(const SourceKey& source, std::span<const SourceKey> others) {
    if (source != SourceKey(SourceKind::Algae)) return false;
    return std::any_of(others.begin(), others.end(),
                       [](auto& other) { return other == SourceKey(SourceKind::Coralline) || other == SourceKey(SourceKind::SoftAlgae); });
}

Text TextOf(const SourceKey& source, ServiceContainer& context) {
    if (auto* kind = std::get_if<SourceKind>(&source)) return SourceText(*kind, context);
    if (auto* group = std::get_if<SourceGroup>(&source)) return SourceText(*group, context);
    return PlainText::Empty();
}

Text TextOf(const QuantityKey& key, ServiceContainer& context) {
    if (auto* parameter = std::get_if<ParameterKind>(&key)) return ParameterName(*parameter, true, context);
    auto source = SourceOf(key);
    return source == SourceKey() ? LocalizedText::Create(TextCatalog::Key303, context) : TextOf(source, context);
}

std::vector<QuantityKey> SortByText(std::span<const QuantityKey> keys, ServiceContainer& context) {
    std::vector<QuantityKey> sorted;
    std::vector<Text> texts;
    for (auto& key : keys) texts.push_back(TextOf(key, context));
    for (auto place : PlacesInOrder(texts, context))
        if (std::find(sorted.begin(), sorted.end(), keys[place]) == sorted.end()) sorted.push_back(keys[place]);
    return sorted;
}

}
