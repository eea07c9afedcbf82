#pragma once
#include <optional>

namespace game {

/// The room for algae that one object in the tank provides, by site. A site that the object doesn't have is empty.
struct AlgaeRoomDelta {
    std::optional<double> glass{}, water{}, hardscape{}, plant{};
    bool operator==(const AlgaeRoomDelta&) const = default;
};

}
