#include "scenes/measures/Habitats.h"
#include "modules/decorations/DecorationData.h"
#include "scenes/measures/RangeResponse.h"
#include "text/measures/Seawater.h"
#include "water/chemistry/Hardness.h"
#include "water/life/LivingNeeds.h"

namespace game::Habitats {

namespace {

using enum ParameterKind;
using Reader = Ref<IRequirementReader>;

/// The tolerated range reaches `below` and `above` beyond the preferred one.
RequirementEntry MakeEntry(const Reader& reader, ParameterKind kind, const DoubleRange& preferred, double below, double above) {
    return {reader, kind, preferred, {preferred.minimum - below, preferred.maximum + above}};
}

RequirementEntry PlainNeed(const Reader& reader, ParameterKind kind, const FloatRange& range, double margin) {
    if (!range.hasSpan) return {reader, kind};
    return MakeEntry(reader, kind, {range.minimum, range.maximum}, margin, margin);
}

RequirementEntry SalinityNeed(const Reader& reader, const FloatRange& gravity) {
    constexpr double Degrees = 25, Margin = 0.001;
    if (!gravity.hasSpan) return {reader, Salinity};
    const DoubleRange salinity{SalinityFromSpecificGravity(gravity.minimum, Degrees),
                               SalinityFromSpecificGravity(gravity.maximum, Degrees)};
    return MakeEntry(reader, Salinity, salinity, Margin, Margin);
}

RequirementEntry HardnessNeed(const Reader& reader, ParameterKind kind, const FloatRange& degrees) {
    using Hardness::FromDegrees;
    if (!degrees.hasSpan) return {reader, kind};
    const float margin = (degrees.maximum - degrees.minimum) * 0.2f;
    return MakeEntry(reader, kind, {FromDegrees(degrees.minimum), FromDegrees(degrees.maximum)},
                     FromDegrees(std::min(degrees.minimum, margin)), FromDegrees(margin));
}

void AddPresetNeeds(std::vector<RequirementEntry>& needs, const Reader& reader, std::span<const ParameterKind> kinds) {
    for (auto kind : kinds) needs.push_back({reader, kind});
}

}

std::vector<RequirementEntry> NeedsOf(const HabitatSettings& habitat) {
    const Reader reader = New<RangeResponse>(habitat.paceCode);
    std::vector needs{
        PlainNeed(reader, Ph, habitat.phRange, 1),
        PlainNeed(reader, Temperature, habitat.temperatureRange, 2),
        SalinityNeed(reader, habitat.gravityRange),
        HardnessNeed(reader, GeneralHardness, habitat.generalHardnessRange),
        HardnessNeed(reader, CarbonateHardness, habitat.carbonateHardnessRange),
    };
    AddPresetNeeds(needs, reader, std::span(LivingNeeds::OfFish).subspan(LivingNeeds::OwnRangesOfFish));
    return needs;
}

std::vector<RequirementEntry> NeedsOf(DecorationClass decorationClass) {
    std::vector<RequirementEntry> needs;
    if (decorationClass == DecorationClass::Plant) AddPresetNeeds(needs, New<RangeResponse>(PaceCode::Hardy), LivingNeeds::OfPlants);
    if (decorationClass == DecorationClass::Coral) AddPresetNeeds(needs, New<RangeResponse>(PaceCode::Average), LivingNeeds::OfCorals);
    return needs;
}

double AppetiteOf(const HabitatSettings& habitat) {
    switch (habitat.toleranceMode) {
        case ToleranceMode::LowFloor: return std::max(0.05f, habitat.toleranceValue);
        case ToleranceMode::HighFloor: return std::max(0.1f, habitat.toleranceValue);
        default: return std::max(0.0f, habitat.toleranceValue);
    }
}

}
