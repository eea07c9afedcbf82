#pragma once

namespace game {

/// The numbers are fixed.
enum class OptionStatus { Allowed, Forbidden = 2 };

/// What the kind of a game allows.
class IGameOptions {
public:
    /// Returns whether the player may visit the tanks that come with the game.
    virtual OptionStatus CheckTargetChoice() const = 0;
    /// Returns whether the player may breed fish, and buy the bred species.
    virtual OptionStatus CheckBreeding() const = 0;
    /// Returns whether the journal tracks milestones.
    virtual OptionStatus CheckMilestones() const = 0;
    /// Returns whether one-time notices are shown.
    virtual OptionStatus CheckNotices() const = 0;
    /// Refuses only while the current stage is a finished tank stage.
    virtual OptionStatus CheckStageOpen() const = 0;
    /// Returns whether the player may load tanks from files, and keeps those subscribed to in the Workshop.
    virtual OptionStatus CheckTankFiles() const = 0;
    /// Returns whether the player may keep dive sites, and load them from files.
    virtual OptionStatus CheckDiveSites() const = 0;
    /// Returns whether the player may use brushes.
    virtual OptionStatus CheckBrushes() const = 0;
    /// Returns whether the player may choose and adjust the coatings of walls.
    virtual OptionStatus CheckWallCoatings() const = 0;
    /// Returns whether the water of tanks is simulated.
    virtual OptionStatus CheckWaterSimulation() const = 0;
    /// Returns whether keyboard shortcuts act.
    virtual OptionStatus CheckKeyActions() const = 0;
    /// Returns whether the actions on single items are offered.
    virtual OptionStatus CheckItemActions() const = 0;

protected:
    ~IGameOptions() = default;
};

}
