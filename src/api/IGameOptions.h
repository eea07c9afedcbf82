#pragma once

namespace game {

/// The numbers are fixed.
enum class OptionStatus { Allowed, Forbidden = 2 };

/// What the kind of a game allows.
class IGameOptions {
public:
    /// Returns whether the player may choose and adjust the coatings of walls.
    virtual OptionStatus CheckWallCoatings() const = 0;
    /// Returns whether the water of tanks is simulated.
    virtual OptionStatus CheckWaterSimulation() const = 0;
    /// Returns whether the player may load a tank from a file.
    virtual OptionStatus CheckStageTankFiles() const = 0;
    /// Returns whether the player may keep dive sites, and load them from files.
    virtual OptionStatus CheckDiveSites() const = 0;

protected:
    ~IGameOptions() = default;
};

}
