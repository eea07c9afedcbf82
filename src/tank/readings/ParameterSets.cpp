#include "tank/readings/ParameterSets.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/ParameterRanges.h"

namespace game {

namespace {

using enum ParameterKind;
using Kind = ParameterSetKind;

struct Row {
    Kind kind;
    std::string_view nameKey;
    ParameterSet parameters;
};
/// In display order.
// clang-format off
constexpr Row Rows[]{
    {Kind::Urgent,    "Water.UrgentSet",    {None, None, None, None, None, None}},
    {Kind::Overview,  "Water.OverviewSet",  {Temperature, Ph, Ammonia, Nitrite, Nitrate, AlgaeCoverage}},
    {Kind::General,   "Water.GeneralSet",   {Temperature, Ph, CarbonateHardness, GeneralHardness, Oxygen, CarbonDioxide}},
    {Kind::Nitrogen,  "Water.NitrogenSet",  {Ammonia, Nitrite, Nitrate, AmmoniaBacteria, NitriteBacteria, NitrateBacteria}},
    {Kind::Organics,  "Water.OrganicsSet",  {Waste, Tannin, Flow, Chlorine, Chloramine, None}},
    {Kind::Plants,    "Water.PlantsSet",    {Light, CarbonDioxideSufficiency, AmmoniaSufficiency, NitrateSufficiency, None, None}},
    {Kind::Corals,    "Water.CoralsSet",    {Salinity, Calcium, Magnesium, CarbonateHardness, MineralSufficiency, None}},
    {Kind::SoftAlgae, "Water.SoftAlgaeSet", {SoftAlgaeCoverage, GlassAlgaeCoverage, WaterAlgaeCoverage, HardscapeAlgaeCoverage,
                                             PlantAlgaeCoverage, None}},
    {Kind::Coralline, "Water.CorallineSet", {CorallineCoverage, GlassCorallineCoverage, HardscapeCorallineCoverage, None, None, None}},
    {Kind::Sites,     "Water.SitesSet",     {AlgaeCoverage, GlassCoverage, WaterCoverage, HardscapeCoverage, PlantCoverage, None}},
};
// clang-format on

const Row* FindRow(Kind kind) {
    auto row = std::find_if(std::begin(Rows), std::end(Rows), [&](auto& each) { return each.kind == kind; });
    return row == std::end(Rows) ? nullptr : row;
}

constexpr double HighestUrgency = std::numeric_limits<double>::max(), LowestUrgency = -1;

/// Returns 0 to 0.5 inside the preferred range, and more than 1 outside it.
double UrgencyOf(double value, const ParameterRanges& ranges) {
    auto& [preferred, tolerated] = ranges;
    if (preferred.IsNone()) return HighestUrgency;
    const double length = preferred.GetLength();
    if (length == 0) return LowestUrgency;
    if (!preferred.Contains(value)) return 1 + preferred.DistanceOutside(value) / length;
    if (!std::isfinite(length)) return 0;

    // A bound that both ranges share is the end of the scale, which it is no harm to approach.
    const double offset = (value - preferred.GetMidpoint()) / length;
    const bool isHarmless = offset > 0 ? preferred.maximum == tolerated.maximum : preferred.minimum == tolerated.minimum;
    return isHarmless ? 0 : std::abs(offset);
}

}

ParameterSet ParameterSets::GetFixedSet(Kind kind) {
    auto row = FindRow(kind);
    return (row ? row : FindRow(Kind::Overview))->parameters;
}

ParameterSet ParameterSets::GetSet(Kind kind, const WaterBody& water) {
    auto set = GetFixedSet(kind);
    if (kind != Kind::Urgent) return set;
    const auto urgent = OrderByUrgency(water);
    std::copy_n(urgent.begin(), std::min(urgent.size(), set.size()), set.begin());
    return set;
}

std::vector<ParameterKind> ParameterSets::OrderByUrgency(const WaterBody& water) {
    std::array<double, ParameterKindCount> urgencies{};
    std::vector<ParameterKind> kinds;
    for (auto kind : ParameterKinds::ListedWithoutNone()) {
        const auto urgency = UrgencyOf(water.Value(kind), RangesOf(water, kind, WaterPreset::Inhabitants));
        urgencies[std::size_t(kind)] = urgency;
        // Among equals the later parameter comes first, except for those without a preferred range.
        kinds.insert(urgency == HighestUrgency ? kinds.end() : kinds.begin(), kind);
    }
    std::stable_sort(kinds.begin(), kinds.end(), [&](auto a, auto b) { return urgencies[std::size_t(a)] > urgencies[std::size_t(b)]; });
    return kinds;
}

std::string_view ParameterSets::NameKey(Kind kind) {
    auto row = FindRow(kind);
    return row ? row->nameKey : CommonKeys::Unknown;
}

Text ParameterSets::NameText(Kind kind, ServiceContainer& context) { return LocalizedText::Create(NameKey(kind), context); }

std::vector<Kind> ParameterSets::DisplayOrder() {
    std::vector<Kind> kinds;
    for (auto& row : Rows) kinds.push_back(row.kind);
    return kinds;
}

std::vector<Kind> ParameterSets::AllKinds() {
    auto kinds = DisplayOrder();
    std::sort(kinds.begin(), kinds.end());
    return kinds;
}

}
