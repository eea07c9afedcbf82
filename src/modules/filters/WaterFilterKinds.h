#pragma once
#include "api/kinds/ItemKind.h"
#include "api/kinds/RecordKind.h"
#include "base/Ranges.h"
#include "modules/filters/FilterMediumKinds.h"
#include "water/inputs/WaterFlow.h"

namespace game {

class VesselShape;

/// The names are stored, and the numbers are fixed.
enum class WaterFilterKindCode : std::uint8_t { ProteinSkimmer = 12, CanisterFilter, PowerFilter, SpongeFilter };

/// The tanks that a filter is made for. The numbers are stored; an unknown one counts as SmallTank.
enum class WaterFilterSizeClass : std::uint8_t { SmallTank, MediumTank, LargeTank };

/// Returns the size class of the filters that are bought for this tank.
WaterFilterSizeClass ClassifySize(const VesselShape& tank);
/// Returns the largest tank that the class is made for, in litres.
float ClassLimit(WaterFilterSizeClass size);

/// A number for each size class.
struct BySizeClass {
    float small = 0, medium = 0, large = 0;

    constexpr float operator[](WaterFilterSizeClass size) const {
        return size == WaterFilterSizeClass::LargeTank ? large : size == WaterFilterSizeClass::MediumTank ? medium : small;
    }
};

/// The pump for a filter's water or for a skimmer's air. Its strength runs from 0 to 1.
struct FilterPump {
    float fullFlow = 0;    ///< at strength 1, in litres an hour
    FloatRange goodFlow;   ///< a skimmer works worse outside this range

    /// Returns the strength that gives the middle of the good range.
    float BestStrength() const;
    /// Returns a factor from 0 to 1 for a skimmer's effect, whatever the strength.
    float Efficiency(float strength) const;
};

/// What all filters of one kind share. The defaults are those of an unknown kind.
struct WaterFilterFacts {
    RecordKind recordKind = RecordKind::SpongeFilter;
    ItemKind listedAs = ItemKind::SpongeFilter;
    FilterFlow flow = FilterFlow::SpongeFilter;
    int slotCount = 1;
    BySizeClass capacity{};   ///< the amount of media in all slots together
    BySizeClass current{};    ///< the flow that it causes in the tank at full level
    float fillsPerHour = 4;   ///< at full level, of the largest tank of its class
    AgeCurve ageing{};
    /// The level of a new filter. A skimmer takes that from its pump instead.
    float defaultLevel = 0;
    bool drawsAir = false;   ///< true for skimmers, whose only sub-level is the strength of their air pump
    std::span<const FilterMediumKind> fittingMedia{};
    FilterMediumKind initialEntry = FilterMediumKind::Empty;
    FilterMediumKind initialExtra = FilterMediumKind::Empty;

    float CapacityPerSlot(WaterFilterSizeClass size) const { return capacity[size] / float(slotCount); }
    FilterPump WaterPump(WaterFilterSizeClass size) const;
    static FilterPump AirPump(WaterFilterSizeClass size);

    float DefaultLevel(WaterFilterSizeClass size) const;
    std::vector<float> DefaultSubLevels(WaterFilterSizeClass size) const;
    std::span<const FloatRange> SubLevelRanges() const { return {&ranges::Unit, drawsAir ? 1u : 0u}; }
    /// Returns the flow that such a filter causes in the tank, for `WaterFlow::waterFilters`.
    double OutputFactor(WaterFilterSizeClass size, const VesselShape& tank, float level) const;
};

const WaterFilterFacts& FactsOf(WaterFilterKindCode kind);

}
