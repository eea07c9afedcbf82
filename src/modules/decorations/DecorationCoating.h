/*
 * Defines a decoration's coating as a linked record whose single adjustable value, the share,
 * changes through a paid operation. ShareChange pairs the check against the catalogue's range with
 * the step that hands the value to the service, and the share member is built on that pair. The
 * module struct supplies the codes, the kinds and the saved fields, and the snapshot and slot
 * types are made from the same struct.
 */
#pragma once
#include "api/IHostTank.h"
#include "modules/decorations/DecorationCheck.h"
#include "modules/decorations/DecorationCoatingData.h"
#include "modules/decorations/IDecorationCoatingService.h"
#include "records/LinkedRecord.h"
#include "records/containers/KeyedRecordSlot.h"
#include "records/containers/SlotCodes.h"
#include "records/money/PaidSetting.h"

namespace game {

/// Textures that cover decorations, one on each.
struct DecorationCoatingModule : SlotCodes {
    using Record = class DecorationCoating;
    using Data = DecorationCoatingData;
    using Values = DecorationCoatingValues;
    using Service = IDecorationCoatingService;
    static constexpr RecordKind Kind = RecordKind::DecorationCoating;
    static constexpr IdentityKind Identity = IdentityKind::DecorationCoating, Source = IdentityKind::DecorationCoatingTexture;
    static constexpr FailureCode Failure = FailureCode::DecorationCoating;

    // The order here is the order in the stream, so moving a field breaks data that is already
    // saved.
    static void Fields(auto& stream, auto& coating) {
        stream.Fields(coating.name, coating.identity, coating.source, Finite(coating.share), coating.State(stream));
    }
};

class DecorationCoating final : public LinkedRecord<DecorationCoatingModule> {
    StatusValue<float> CheckShare(float value) const { return CheckRange(GetData().shareRange, value); }
    void ApplyShare(float value) { GetService().SetShare(value); }

public:
    // Has to stand before the share member, whose type takes it as a template argument.
    static constexpr PaidOperation ShareChange{PricedChange::DecorationCoatingShare, &DecorationCoating::CheckShare,
                                               &DecorationCoating::ApplyShare};

    DecorationCoating(const Ref<IGameState>& owner, const Seed& seed) : LinkedRecord(owner, seed), share(*this, seed.values.share) {}
    DecorationCoatingValues GetValues() const { return {share.Get()}; }
    /// Coatings are free, whatever their catalogue entry says.
    Amount Price() const override { return Amount::Zero; }

    /// The player sets the share only while the tank's water is not simulated.
    DecorationCheck CheckAdjustable(const IHostTank& tank) const {
        // Running water is reported first, whatever the range. Otherwise a range without a span
        // leaves nothing to choose.
        return tank.IsWaterRunning() ? DecorationCheck::WrongWaterMode : PossibleIf(GetData().shareRange.hasSpan);
    }

    PaidSetting<ShareChange> share;
};

using DecorationCoatingSnapshot = RecordSnapshot<DecorationCoatingModule>;
using DecorationCoatingSlot = KeyedRecordSlot<DecorationCoatingModule>;

}
