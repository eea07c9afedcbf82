#pragma once
#include "api/kinds/FailureCode.h"
#include "api/kinds/RecordKind.h"
#include "modules/decorations/DecorationCodes.h"
#include "modules/decorations/DecorationData.h"
#include "modules/decorations/IDecorationService.h"
#include "records/IFlaggedRecord.h"

namespace game {

/// The saved values of a decoration.
struct DecorationValues {
    float size = 0;
    ItemState state = ItemState::Normal;
    float stress = 0;
    std::string tag{};   ///< the player's label, by which lists are filtered
    bool operator==(const DecorationValues&) const = default;
};

/// Plants, corals, stones and whatever else stands in a tank, alone or in groups.
struct DecorationModule : DecorationCodes {
    using Record = Decoration;
    using Data = DecorationData;
    using Values = DecorationValues;
    using Service = IDecorationService;
    static constexpr RecordKind Kind = RecordKind::Decoration;
    static constexpr IdentityKind Identity = IdentityKind::Decoration, Source = IdentityKind::DecorationModel;
    static constexpr FailureCode Failure = FailureCode::Decoration;
};

}
