#pragma once
#include "modules/walls/IWallBackgroundService.h"
#include "modules/walls/WallBackgroundCodes.h"
#include "modules/walls/WallBackgroundData.h"

namespace game {

/// What covers the walls of a tank.
struct WallBackgroundModule : WallBackgroundCodes {
    using Record = class WallBackground;
    using Data = WallBackgroundData;
    using Values = WallBackgroundValues;
    using Service = IWallBackgroundService;
    static constexpr RecordKind Kind = RecordKind::WallBackground;
    /// Those of an empty snapshot. Each kind of background has its own: see IdentityKindsOf.
    static constexpr IdentityKind Identity = IdentityKind::ColouredWallBackground, Source = IdentityKind::WallColours;
    static constexpr FailureCode Failure = FailureCode::WallBackground;
};

using WallBackgroundLink = ModuleLink<WallBackgroundData>;

}
