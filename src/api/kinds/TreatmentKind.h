#pragma once
#include <cstdint>

namespace game {

/// The substances that can be dosed. The names are stored. A new one goes before `Empty`.
enum class TreatmentKind : std::int32_t {
    Ammonia = 28,
    LowBuffer,       ///< raises carbonate hardness, calcium, and pH up to 11.2
    SecondCalcium,   ///< as Calcium, also for fresh water
    HighBuffer,      ///< raises carbonate hardness, calcium, and pH up to 12.2
    PhTarget,        ///< moves pH toward 11.5
    Alkalinity,      ///< raises carbonate hardness, and pH up to 8.2
    Acid,            ///< lowers carbonate hardness and pH
    Salt,
    Nitrate,         ///< raises nitrate, and salinity a little
    Dechlorinator,   ///< removes chlorine and chloramine, which leaves ammonia
    Calcium,
    Magnesium,
    SecondMagnesium,    ///< as Magnesium
    CalciumMagnesium,   ///< raises both in a fixed ratio
    Empty               ///< a dosing channel without treatment
};

}
