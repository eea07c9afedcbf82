#pragma once

namespace game {

/// A device that warms the water while it is colder than the threshold.
struct HeatingEntry {
    double threshold = 0;
    double amount = 0;   ///< degrees Celsius a day
    bool operator==(const HeatingEntry&) const = default;
};

/// A device that cools the water while it is warmer than the threshold.
struct CoolingEntry {
    double threshold = 0;
    double amount = 0;   ///< degrees Celsius a day
    bool operator==(const CoolingEntry&) const = default;
};

/// A device that heats or cools the water toward its target.
struct ThermostatEntry {
    double target = 0;
    double heat = 0;   ///< degrees Celsius a day, below the target
    double cool = 0;   ///< degrees Celsius a day, above the target
    bool operator==(const ThermostatEntry&) const = default;
};

}
