#include "ui/screens/water/Influences.h"
#include "core/texts/PlainText.h"
#include "tank/readings/TankQuantitySource.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/ValueText.h"
#include "text/messages/WaterMessages.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/SourceTable.h"

namespace game::Influences {

namespace {

constexpr ValueStyle ChangeStyle{.precision = 2, .isChange = true, .isSigned = true};

Ref<Influence> NewInfluence(const QuantityKey& key, const Text& name) {
    auto influence = New<Influence>();
    influence->key = key;
    influence->name = name;
    influence->amount = PlainText::Empty();
    return influence;
}

void AddAmount(Influence& influence, ParameterKind kind, const SourceKey& source, const WaterBody& water, ServiceContainer& context) {
    // what the bacteria in the filters convert is the bacteria's own amount
    if (source == SourceKey(SourceGroup::WaterFilter) && kind != ParameterKind::Flow) return;
    const SourceTable table(water);
    const auto quantity = QuantityKindMap::ToQuantity(kind);
    const auto change = table.RateOf(kind, source);
    if (!quantity || !std::isfinite(change) || ParameterKinds::DisplayMode(kind, table.HasRates()) == AmountDisplay::Hidden) return;
    influence.change = change;
    const ValueText text(*quantity, context);
    influence.isNoticeable = !text.IsShownAsZero(change, ChangeStyle);
    influence.amount = text.FormatWithUnit(change, ChangeStyle);
}

InfluenceItems ItemsOf(std::span<const ParameterKind> kinds, ServiceContainer& context) {
    InfluenceItems items;
    for (auto kind : kinds)
        if (QuantityKindMap::ToQuantity(kind)) items.push_back(NewInfluence(kind, ParameterName(kind, true, context)));
    return items;
}

struct SourceChange {
    double change = 0;
    SourceKind source{};
};
/// Returns what the sources changed in the last day. Changes that are no numbers are left out.
std::vector<SourceChange> ChangesOf(ParameterKind kind, const WaterBody& water) {
    std::vector<SourceChange> changes;
    for (int source = 0; source < SourceKindCount; ++source) {
        const double change = water.LastDay().PerDay(kind, SourceKind(source));
        if (std::isfinite(change) && change != 0) changes.push_back({change, SourceKind(source)});
    }
    return changes;
}

}

InfluenceItems SourcesOf(ParameterKind kind, const WaterBody& water, ServiceContainer& context) {
    const auto sources = SourceTable::SourcesChanging(kind);
    InfluenceItems items;
    for (auto& source : sources) {
        if (IsCoveredBy(source, sources)) continue;
        items.push_back(NewInfluence(QuantityOf(source), TextOf(source, context)));
        AddAmount(*items.back(), kind, source, water, context);
    }
    return items;
}

InfluenceItems ReadersOf(ParameterKind kind, ServiceContainer& context) {
    InfluenceItems items;
    for (auto& source : SourceTable::SourcesReading(kind)) items.push_back(NewInfluence(QuantityOf(source), TextOf(source, context)));
    return items;
}

InfluenceItems EffectsOf(const SourceKey& source, const WaterBody& water, ServiceContainer& context) {
    auto items = ItemsOf(SourceTable::OutputsOf(source), context);
    for (auto& item : items) AddAmount(*item, ParameterOrNone(item->key), source, water, context);
    return items;
}

InfluenceItems NeedsOf(const SourceKey& source, ServiceContainer& context) { return ItemsOf(SourceTable::InputsOf(source), context); }

Text TotalOf(ParameterKind kind, const WaterBody& water, ServiceContainer& context) {
    const auto quantity = QuantityKindMap::ToQuantity(kind);
    if (!quantity || ParameterKinds::DisplayMode(kind, water.LastDay().HasData()) != AmountDisplay::Shown) return {};
    double total = 0;
    for (auto& [change, source] : ChangesOf(kind, water)) total += change;
    return ValueText(*quantity, context).FormatWithUnit(total, ChangeStyle);
}

Text Explain(ParameterKind kind, const Ref<ITank>& tank) {
    const auto quantity = QuantityKindMap::ToQuantity(kind);
    if (!quantity) return PlainText::Empty();
    auto& context = tank->Context();
    const WaterBody& water = tank->GetEquipment().GetWaterBody();
    const ValueText text(*quantity, context);
    const auto value = text.Build(water.Value(kind), {.precision = 2}, true);
    const auto total = TotalOf(kind, water, context);
    if (!total) return value;

    auto changes = ChangesOf(kind, water);
    std::ranges::stable_sort(changes, {}, &SourceChange::change);
    std::vector<Text> rows;
    for (auto& [change, source] : changes)
        rows.push_back(NamedValueText(TextOf(SourceKey(source), context), text.FormatWithUnit(change, ChangeStyle), context));
    return HistoryText(value, total, rows, TankQuantitySource(tank).GetProcessText(*quantity), context);
}

}
