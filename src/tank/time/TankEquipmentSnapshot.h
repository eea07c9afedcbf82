#pragma once
#include "base/BigInteger.h"
#include "persistence/streams/SaveVersion.h"
#include "water/WaterBodySnapshot.h"

namespace game {

/// The saved state of a tank's water and time.
struct TankEquipmentSnapshot {
    std::optional<WaterBodySnapshot> water{};   ///< stored only while the water is simulated
    BigInteger time{};                          ///< the tank's game time, in seconds
    bool isRunning = false;
    std::uint16_t dataVersion = SaveVersion;   ///< the file version in which the water last advanced

    bool operator==(const TankEquipmentSnapshot&) const = default;

    void Write(DataWriter& writer) const;
    static TankEquipmentSnapshot Read(DataReader& reader, std::uint16_t version = 0);
};

}
