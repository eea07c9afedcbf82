#pragma once
#include "core/values/ColourMapping.h"
#include "modules/walls/WallBackgroundValues.h"
#include "modules/walls/WallCoating.h"
#include "records/living/WaterEffectGrades.h"

namespace game {

/// The colours of a coloured background.
struct WallColourOptions {
    /// Returns false if both colours are fixed.
    bool IsEditable() const {
        return firstFilter.GetMode() != ColourMapping::Mode::FixedColour || secondFilter.GetMode() != ColourMapping::Mode::FixedColour;
    }

    ColouredWall defaults{};
    ColourMapping firstFilter{};   ///< the colours that the player may choose
    ColourMapping secondFilter{};
};

/// A wall background of the catalogue.
struct WallBackgroundData : CatalogueData {
    WallBackgroundValues InitialValues(MountClass mountClass) const { return {mountClass, LookOf(kind, colourOptions.defaults)}; }
    bool HasCoatings() const { return !coatings.empty(); }

    WallBackgroundKind kind = WallBackgroundKind::Plain;
    WallColourOptions colourOptions;   ///< counts only for the kind Coloured
    WaterEffectGrades effectGrades;
    std::vector<Ref<WallCoatingData>> coatings;   ///< those that the player can choose from
    Ref<WallCoatingData> defaultCoating;          ///< that of a new background; may be null, and counts only if HasCoatings
};

}
