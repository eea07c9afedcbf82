#pragma once
#include "api/kinds/RecordKind.h"
#include "modules/ground/GroundMaterialData.h"
#include "modules/ground/IGroundService.h"
#include "records/containers/SlotCodes.h"

namespace game {

/// The floor of a tank. Its catalogue lists materials, of which a ground has several.
struct GroundModule : SlotCodes {
    using Record = class Ground;
    using Data = GroundMaterialData;
    using Part = GroundMaterialLink;
    using Service = IGroundService;
    static constexpr RecordKind Kind = RecordKind::Ground;
    static constexpr IdentityKind Identity = IdentityKind::Ground, Source = IdentityKind::GroundMaterial;
};

}
