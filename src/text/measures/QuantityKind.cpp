#include "text/measures/QuantityKind.h"
#include "base/EnumName.h"
#include "base/OneOf.h"
#include <array>

namespace game {

static_assert(QuantityKindCount == EnumCount<QuantityKind>, "QuantityKindCount in QuantityKind.h doesn't name the last enumerator.");

namespace {
/// For each value of `From`, the value of `To` with the same name.
template <class To, class From, std::size_t Count>
constexpr auto Counterparts = [] {
    std::array<std::optional<To>, Count> found;
    for (std::size_t i = 0; i < Count; ++i) found[i] = ParseEnumName<To>(EnumName(From(i)));
    return found;
}();

template <class To, std::size_t Count, class From> std::optional<To> Counterpart(From kind) {
    auto at = std::size_t(kind);
    return at < Count ? Counterparts<To, From, Count>[at] : std::nullopt;
}
}

std::optional<QuantityKind> QuantityKindMap::ToQuantity(ParameterKind kind) { return Counterpart<QuantityKind, ParameterKindCount>(kind); }
std::optional<ParameterKind> QuantityKindMap::ToParameterKind(QuantityKind kind) {
    return Counterpart<ParameterKind, QuantityKindCount>(kind);
}

bool QuantityKindMap::HasGauge(ParameterKind kind) { return kind != ParameterKind::AmbientTemperature && ToQuantity(kind); }

bool QuantityKindMap::UsesFixedRange(QuantityKind kind) {
    using enum QuantityKind;
    return !IsOneOf(kind, {Ph, CarbonateHardness, GeneralHardness, Salinity, Temperature, Calcium, Magnesium, Oxygen, CarbonDioxide,
                           Chlorine, Chloramine, Waste, Ammonia, Nitrite, Nitrate, AmmoniaBacteria, NitriteBacteria, NitrateBacteria});
}

}
