#pragma once
#include "records/LinkedRecord.h"
#include "records/containers/KeyedRecordSlot.h"
#include "records/containers/SlotCodes.h"
#include "records/money/PaidSetting.h"

namespace game {

/// The saved values of a wall coating.
struct WallCoatingValues {
    float strength = 0;
    bool operator==(const WallCoatingValues&) const = default;
};

struct WallCoatingData : CatalogueData {
    FloatRange strengthRange;
    float defaultStrength = 0;
    WallCoatingValues InitialValues() const { return {defaultStrength}; }
    /// Maps a strength of another texture to the same relative position in this one's range.
    float Remap(const WallCoatingData& source, float strength) const { return strengthRange.Remap(source.strengthRange, strength); }
};

class IWallCoatingService : public IRecordService {
public:
    /// Sets how strongly the texture shows on its wall.
    virtual void SetStrength(float strength) = 0;
};

/// Textures that lie over modelled wall backgrounds, one on each.
struct WallCoatingModule : SlotCodes {
    using Record = class WallCoating;
    using Data = WallCoatingData;
    using Values = WallCoatingValues;
    using Service = IWallCoatingService;
    static constexpr RecordKind Kind = RecordKind::WallCoating;
    static constexpr IdentityKind Identity = IdentityKind::WallCoating, Source = IdentityKind::WallCoatingTexture;
    static constexpr FailureCode Failure = FailureCode::WallCoating;

    static void Fields(auto& stream, auto& coating) {
        stream.Fields(coating.name, coating.identity, coating.source, Finite(coating.strength), coating.State(stream));
    }
};

class WallCoating final : public LinkedRecord<WallCoatingModule> {
    StatusValue<float> CheckStrength(float value) const { return CheckRange(GetData().strengthRange, value); }
    void ApplyStrength(float value) { GetService().SetStrength(value); }

public:
    static constexpr PaidOperation StrengthChange{PricedChange::WallCoatingStrength, &WallCoating::CheckStrength,
                                                  &WallCoating::ApplyStrength};

    WallCoating(const Ref<IGameState>& owner, const Seed& seed) : LinkedRecord(owner, seed), strength(*this, seed.values.strength) {}
    WallCoatingValues GetValues() const { return {strength.Get()}; }
    /// Returns false for a texture with a fixed strength.
    bool HasStrengths() const { return GetData().strengthRange.hasSpan; }

    PaidSetting<StrengthChange> strength;
};

using WallCoatingSnapshot = RecordSnapshot<WallCoatingModule>;
using WallCoatingSlot = KeyedRecordSlot<WallCoatingModule>;

}
