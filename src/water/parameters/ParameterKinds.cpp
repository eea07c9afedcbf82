#include "water/parameters/ParameterKinds.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/QuantityText.h"
#include "water/treatments/DoseProcess.h"
#include <algorithm>
#include <array>

namespace game::ParameterKinds {

namespace {
using enum ParameterKind;

/// How the screens group a parameter.
struct ScreenFacts {
    ParameterKind kind;
    std::optional<ParameterDisplayGroup> group;
    SourceKind process = SourceKind::None;   ///< the process under which the parameter is listed, if any
};
using Group = ParameterDisplayGroup;
constexpr ScreenFacts Screens[]{
    {Ph, Group::General},
    {CarbonateHardness, Group::General},
    {Oxygen, Group::General},
    {CarbonDioxide, Group::General},
    {Temperature, Group::General},
    {Ammonia, Group::Nitrogen},
    {Nitrite, Group::Nitrogen},
    {Nitrate, Group::Nitrogen},
    {AmmoniaBacteria, Group::Nitrogen, SourceKind::AmmoniaBacteria},
    {NitriteBacteria, Group::Nitrogen, SourceKind::NitriteBacteria},
    {NitrateBacteria, Group::Nitrogen, SourceKind::NitrateBacteria},
    {Waste, Group::Organics},
    {Tannin, Group::Organics},
    {Light, Group::Plants},
    {CarbonDioxideSufficiency, Group::Plants, SourceKind::PlantGrowth},
    {AmmoniaSufficiency, Group::Plants, SourceKind::PlantGrowth},
    {NitrateSufficiency, Group::Plants, SourceKind::PlantGrowth},
    {Calcium, Group::Corals},
    {Magnesium, Group::Corals},
    {MineralSufficiency, Group::Corals, SourceKind::Calcification},
    {GlassAlgae, {}, SourceKind::SoftAlgae},
    {WaterAlgae, {}, SourceKind::SoftAlgae},
    {HardscapeAlgae, {}, SourceKind::SoftAlgae},
    {PlantAlgae, {}, SourceKind::SoftAlgae},
    {GlassAlgaeCoverage, Group::SoftAlgae, SourceKind::SoftAlgae},
    {WaterAlgaeCoverage, Group::SoftAlgae, SourceKind::SoftAlgae},
    {HardscapeAlgaeCoverage, Group::SoftAlgae, SourceKind::SoftAlgae},
    {PlantAlgaeCoverage, Group::SoftAlgae, SourceKind::SoftAlgae},
    {SoftAlgaeCoverage, Group::SoftAlgae, SourceKind::SoftAlgae},
    {GlassCoralline, {}, SourceKind::Coralline},
    {HardscapeCoralline, {}, SourceKind::Coralline},
    {GlassCorallineCoverage, Group::Coralline, SourceKind::Coralline},
    {HardscapeCorallineCoverage, Group::Coralline, SourceKind::Coralline},
    {CorallineCoverage, Group::Coralline, SourceKind::Coralline},
    {GlassCoverage, Group::Sites, SourceKind::Algae},
    {WaterCoverage, Group::Sites, SourceKind::Algae},
    {HardscapeCoverage, Group::Sites, SourceKind::Algae},
    {PlantCoverage, Group::Sites, SourceKind::Algae},
    {AlgaeCoverage, Group::Sites, SourceKind::Algae},
};
constexpr ScreenFacts ScreenOf(ParameterKind kind) {
    for (auto& screen : Screens)
        if (screen.kind == kind) return screen;
    return {kind, {}};
}

/// The main parameter of each source, indexed by `SourceKind`. Doses have a row only if it isn't that of their first effect.
constexpr std::array<ParameterKind, SourceKindCount> MainParameters = [] {
    std::array<ParameterKind, SourceKindCount> kinds;
    kinds.fill(None);
    struct Row {
        ParameterKind kind;
        std::initializer_list<SourceKind> sources;
    };
    using enum SourceKind;
    for (auto& row : {
             Row{ParameterKind::SoftAlgaeCoverage, {SoftAlgae}},
             Row{ParameterKind::CorallineCoverage, {Coralline}},
             Row{ParameterKind::AlgaeCoverage, {Algae}},
             Row{ParameterKind::Ammonia, {AmmoniaExchange}},
             Row{ParameterKind::AmmoniaBacteria, {AmmoniaBacteria}},
             Row{ParameterKind::NitriteBacteria, {NitriteBacteria}},
             Row{ParameterKind::NitrateBacteria, {NitrateBacteria}},
             Row{ParameterKind::Chlorine, {ChlorineExchange, DechlorinatorDose}},
             Row{ParameterKind::CarbonDioxide, {CarbonDioxideEquilibrium, CarbonDioxideFeed, CarbonDioxideExchange}},
             Row{ParameterKind::Calcium, {GeneralHardness}},
             Row{ParameterKind::Oxygen, {OxygenFeed, OxygenExchange}},
             Row{ParameterKind::Waste, {WasteConversion}},
             Row{ParameterKind::Ph, {PhEquilibrium}},
             Row{ParameterKind::NitrateSufficiency, {PlantGrowth}},
             Row{ParameterKind::Tannin, {TanninBalance}},
             Row{ParameterKind::Temperature, {TemperatureExchange, Thermostat}},
             Row{ParameterKind::MineralSufficiency, {Calcification}},
         })
        for (auto source : row.sources) kinds[std::size_t(source)] = row.kind;
    return kinds;
}();

ParameterKind MainParameterOf(SourceKind source) {
    if (std::size_t(source) >= MainParameters.size()) return None;
    if (auto kind = MainParameters[std::size_t(source)]; kind != None) return kind;
    for (auto& dose : AllDoses())
        if (dose.source == source) return dose.effects[0].parameter;
    return None;
}

Text LabelOf(ParameterKind kind, std::string (*keyOf)(QuantityKind), ServiceContainer& context) {
    auto quantity = QuantityKindMap::ToQuantity(kind);
    return quantity ? LocalizedText::Create(keyOf(*quantity), context) : PlainText::Empty();
}
}

std::span<const ParameterKind> Listed() {
    static const auto kinds = [] {
        std::vector<ParameterKind> listed;
        for (int kind = 0; kind < ParameterKindCount; ++kind)
            if (ParameterKind(kind) == None || QuantityKindMap::HasGauge(ParameterKind(kind))) listed.push_back(ParameterKind(kind));
        return listed;
    }();
    return kinds;
}

std::span<const ParameterKind> ListedWithoutNone() {
    static const auto kinds = [] {
        std::vector<ParameterKind> listed(Listed().begin(), Listed().end());
        std::erase(listed, None);
        return listed;
    }();
    return kinds;
}

std::vector<std::size_t> IndicesByName(std::span<const ParameterKind> kinds, ServiceContainer& context) {
    std::vector<Text> names;
    for (auto kind : kinds) names.push_back(ParameterName(kind, true, context));
    return SortedIndices(names, context);
}
std::vector<ParameterKind> OrderByName(std::span<const ParameterKind> kinds, ServiceContainer& context) {
    return OrderItemsByName(kinds, kinds, context);
}

Text HighLabel(ParameterKind kind, ServiceContainer& context) { return LabelOf(kind, QuantityText::TooHighKey, context); }
Text LowLabel(ParameterKind kind, ServiceContainer& context) { return LabelOf(kind, QuantityText::TooLowKey, context); }

Text DescribeWithValue(ParameterKind kind, ServiceContainer& context, const IWaterDetails& water) {
    auto quantity = QuantityKindMap::ToQuantity(kind);
    if (!quantity) return ParameterName(kind, true, context);
    auto description = QuantityText::DescriptionText(*quantity, context), details = QuantityText::DetailsText(*quantity, context, water);
    if (details->GetString().empty()) return description;
    return TextFactory::Join(JoinSeparator::LineBreak, std::array{description, PlainText::Empty(), details});
}

std::optional<ParameterDisplayGroup> DisplayGroup(ParameterKind kind) { return ScreenOf(kind).group; }

AmountDisplay DisplayMode(ParameterKind kind, bool hasRates) {
    if (kind == Flow) return AmountDisplay::OfFlow;
    return hasRates && kind != TotalLight && kind != Light ? AmountDisplay::Shown : AmountDisplay::Hidden;
}

bool IsAlgae(ParameterKind kind) {
    auto process = ScreenOf(kind).process;
    return process == SourceKind::SoftAlgae || process == SourceKind::Coralline || process == SourceKind::Algae;
}

QuantityKey KeyOfKind(ParameterKind kind) {
    auto process = ScreenOf(kind).process;
    return process == SourceKind::None ? QuantityKey(kind) : QuantityKey(process);
}

std::optional<ParameterKind> KindOfKey(const QuantityKey& key) {
    if (auto* parameter = std::get_if<ParameterKind>(&key)) return *parameter;
    auto quantity = QuantityOf(SourceOf(key));
    auto* source = std::get_if<SourceKind>(&quantity);
    auto kind = source ? MainParameterOf(*source) : ParameterOrNone(quantity);
    return kind == None ? std::nullopt : std::optional(kind);
}

}
