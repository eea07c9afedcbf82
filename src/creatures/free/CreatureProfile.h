#pragma once
#include "creatures/prefabs/PrefabEntry.h"

namespace game {

/// The way in which a free swimmer's tail beats.
enum class Undulation : std::uint8_t { Sideways, UpAndDown };

/// A kind of free swimmer. Its sizes are lengths.
class CreatureProfile : public PrefabEntry {
public:
    float minSize = 1;   ///< of the youngest, in centimetres
    Undulation undulation = Undulation::Sideways;
    bool turnsGently = false;
    bool bottomDweller = false;
};

}
