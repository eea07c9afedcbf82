#pragma once
#include "records/IFlaggedRecord.h"
#include "records/KindedQuantity.h"
#include <string>

namespace game {

/// The saved values of a fish.
struct FishValues {
    float size = 0;   ///< the length
    ItemState state = ItemState::Normal;
    KindedQuantity stage{};
    float stress = 0;
    std::string tag{};   ///< marks fish that lists include or exclude together
    bool operator==(const FishValues&) const = default;
};

}
