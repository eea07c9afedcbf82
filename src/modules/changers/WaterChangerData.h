#pragma once
#include "modules/changers/WaterChangerPlan.h"
#include "water/VesselSize.h"

namespace game {

/// The number is fixed, the name is stored.
enum class WaterChangerKind : std::int32_t { Reservoir = 2 };

/// The saved values of a water changer.
struct WaterChangerValues {
    float litres = 0;
    float unused = 0;   ///< has a place in the file; a changer always saves 0
    std::vector<WaterChangerPlanSnapshot> plans;
    std::int64_t created = 0;   ///< real time, in its stored form; with 0 a new record takes the current time
    bool enabled = true;
    bool operator==(const WaterChangerValues&) const = default;
};

/// The facts of one kind of water changer.
struct WaterChangerFacts {
    float tankShare = 0;   ///< the most that it holds, as a fraction of the tank's volume
    std::string_view nameKey{}, summaryKey{}, descriptionKey{};
    std::span<const WaterRecipeKind> recipeKinds{};   ///< in the order in which they are offered

    /// An unknown kind holds no water, and has no texts and no recipes.
    static WaterChangerFacts Of(WaterChangerKind kind);
};

/// The catalogue entry of a water changer.
struct WaterChangerData : CatalogueData {
    bool Test(ItemKind tested) const override { return tested == ItemKind::WaterChanger; }
    WaterChangerFacts Facts() const { return WaterChangerFacts::Of(kind); }
    FloatRange LitresRange(const VesselSize& tank) const { return {0, Facts().tankShare * tank.Litres()}; }
    WaterChangerValues InitialValues(const VesselSize& tank) const { return {.litres = LitresRange(tank).maximum, .plans = {}}; }

    WaterChangerKind kind = WaterChangerKind::Reservoir;
    std::vector<Ref<WaterRecipeData>> recipes;   ///< what its plans can fill in
};

}
