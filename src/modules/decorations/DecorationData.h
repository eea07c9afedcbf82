#pragma once
#include "modules/NeedsFilter.h"
#include "modules/decorations/DecorationCoatingData.h"
#include "records/living/LivingData.h"
#include "records/living/WaterEffectGrades.h"

namespace game {

/// Selects the water feature that governs a decoration's stress, and the lists that it appears in. The numbers are fixed.
enum class DecorationClass : std::uint8_t { Inert, Plant, Coral };

/// A model of decoration from the catalogue, or a group of decorations (see DecorationGroupData).
struct DecorationData : LivingData {
    virtual bool IsGroup() const { return false; }
    WaterPreset Preset() const { return DecorationPresetOf(waterTypes); }
    bool TestInGame(ItemKind kind, ServiceContainer& context) const override { return TestWithNeeds(*this, Preset(), kind, context); }
    /// A decoration without needs, such as a stone, has no stress and doesn't grow.
    bool HasNeeds() const { return !needs.empty(); }
    bool HasCoatings() const { return !coatings.empty(); }

    DecorationClass decorationClass = DecorationClass::Inert;
    WaterEffectGrades effectGrades;
    bool canCarryCoating = false;
    std::vector<Ref<DecorationCoatingData>> coatings;   ///< those that the player can choose from
    Ref<DecorationCoatingData> defaultCoating;          ///< that of a new decoration; may be null, and counts only if HasCoatings
};

}
