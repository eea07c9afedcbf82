#pragma once
#include "records/catalogue/ChoiceValue.h"

namespace game {

class WallBackground;
class WallCoating;

/// Whether the screens offer an action on a wall background or its coating, or why not. The numbers are fixed.
enum class WallAvailability : std::uint8_t {
    Available,
    Forbidden,   ///< by the options of the game
    NotApplicable,
    NoRecord
};

/// Checks which actions a wall background offers.
class WallBackgroundActions {
public:
    /// `wall` may be null, and must outlive this object.
    explicit WallBackgroundActions(const WallBackground* wall) : wall_(wall) {}

    /// Check stepping to another variant of the entry.
    WallAvailability CheckNextChoice(StepMode mode) const;
    WallAvailability CheckPreviousChoice(StepMode mode) const;
    WallAvailability CanEditWallCoating() const;

private:
    const WallBackground* wall_;
};

/// Checks which actions a wall coating offers.
class WallCoatingActions {
public:
    /// `coating` may be null, and must outlive this object.
    explicit WallCoatingActions(const WallCoating* coating) : coating_(coating) {}

    WallAvailability CanEditStrength() const;

private:
    const WallCoating* coating_;
};

}
