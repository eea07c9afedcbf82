#pragma once
#include <cstdint>

namespace game {

/// How the pieces of a dressing are shaped and placed. The numbers are fixed.
enum class ScatterForm : std::int32_t {
    UprightMesh = 0,
    Rosette,
    Star,
    CrossedBlade,
    FirstLeafyMesh,
    SecondLeafyMesh,
    FirstTumbledMesh = 7,
    SecondTumbledMesh,
    BladeTuft,
    NarrowTuft,
    BroadTuft,
    FirstCoverMesh,
    SecondCoverMesh,
    FirstCone,
    SecondCone,
    ShallowCone,
    ThirdCoverMesh,
    FlattenedMesh,
    PackedMesh,
    TaperedStalk = 10000,
    ShortBlade,
    RoundCone,
    BulbedStalk,
    ThinStalk
};

}
