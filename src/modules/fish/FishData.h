#pragma once
#include "modules/NeedsFilter.h"
#include "modules/fish/FishValues.h"
#include "records/living/LivingData.h"
#include "records/money/PaidCodes.h"
#include "water/VesselShape.h"
#include <optional>

namespace game {

class IGameState;

/// The two species that a bred species was crossed from.
struct ParentPair {
    TypedValue first;
    TypedValue second;
    bool operator==(const ParentPair&) const = default;
};

/// A species of fish: one from the catalogue, or one that the player bred.
struct FishData : LivingData {
    struct Crossing {
        ChangeStatus status = ChangeStatus::Refused;
        TypedValue species{};   ///< the identity of the new bred species, if the status is Done
    };

    bool IsBred() const { return identity.GetKind() == IdentityKind::BredSpecies; }
    WaterPreset Preset() const { return FishPresetOf(waterTypes); }
    bool TestInGame(ItemKind kind, ServiceContainer& context) const override { return TestWithNeeds(*this, Preset(), kind, context); }
    FishValues InitialValues(const VesselSize& vessel) const { return {.size = SizeRange(vessel).Clamp(size.InitialFor(vessel.Litres()))}; }

    /// Returns the lengths that a fish may reach in the vessel. If that is too small for the species, only its smallest length.
    FloatRange SizeRange(const VesselSize& vessel) const {
        const auto range = size.RangeFor(vessel.Litres());
        return {range.minimum, std::max(range.minimum, LimitSize(range.maximum, vessel))};
    }
    /// Returns whether a fish of this length has room in the vessel.
    bool Fits(float length, const VesselSize& vessel) const {
        constexpr float tolerance = 0.01f;
        return length <= LimitSize(length, vessel) + tolerance;
    }
    /// Returns the length that the vessel has room for; never more than was requested.
    virtual float LimitSize(float requested, const VesselSize& /*vessel*/) const { return requested; }
    /// Returns the smallest vessel with room for a fish of this length, or nothing if any will do.
    virtual std::optional<VesselShape> SmallestVesselFor(float /*length*/) const { return {}; }

    /// A species can't be crossed unless the content overrides both functions.
    virtual ChangeStatus CheckCross(const FishData& /*other*/) const { return ChangeStatus::Refused; }
    virtual Crossing Cross(IGameState& /*game*/, const FishData& /*other*/) const { return {}; }

    /// The crossings of two species are numbered, and grouped into series that players step through.
    /// These return the neighbours in the series, or nothing at its ends.
    virtual std::optional<TypedValue> PreviousInSeries() const { return {}; }
    virtual std::optional<TypedValue> NextInSeries() const { return {}; }

    /// How much algae of each kind the species grazes, from 0 to 1.
    double softAlgaeAppetite = 0;
    double corallineAppetite = 0;
    float adultLength = 0;   ///< shown in the species' description
    std::string titleKey;    ///< the text key of the heading under which the screens show the species
    int seriesLength = 1;
    std::optional<ParentPair> parents;   ///< set for a bred species
};

}
