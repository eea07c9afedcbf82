#pragma once
#include "api/kinds/TargetKind.h"

namespace game {

/// How a dive site came into the game. The numbers are stored.
enum class DiveSiteOrigin : std::uint8_t { Created, FromFile, SecondStage, FirstStage };

/// Returns the kind of the target that points at a dive site of this origin.
constexpr TargetKind TargetKindOf(DiveSiteOrigin origin) {
    switch (origin) {
        case DiveSiteOrigin::SecondStage: return TargetKind::SecondStageDiveSite;
        case DiveSiteOrigin::FirstStage: return TargetKind::FirstStageDiveSite;
        default: return TargetKind::DiveSite;
    }
}

}
