#pragma once
#include "records/IFlaggedRecord.h"
#include "records/LinkedRecord.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/containers/KeyedRecordSlot.h"
#include "records/containers/SetCodes.h"
#include "records/money/PaidSetting.h"

namespace game {

// A sample module: lanterns, each with a brightness that costs money to change.

struct LanternValues {
    float brightness = 1;
    ItemState state = ItemState::Normal;
    bool operator==(const LanternValues&) const = default;
};

struct LanternData : CatalogueData {
    FloatRange brightnessRange{0, 10};
    LanternValues InitialValues() const { return {.brightness = brightnessRange.GetMidpoint()}; }
};

struct LanternModule : SetCodes {
    using Record = class Lantern;
    using Data = LanternData;
    using Values = LanternValues;
    using Service = IRecordService;
    static constexpr RecordKind Kind = RecordKind::Decoration;
    static constexpr IdentityKind Identity = IdentityKind::Decoration, Source = IdentityKind::DecorationModel;
    static constexpr FailureCode Failure = FailureCode::Decoration;
    static constexpr auto AddTexts = AddTextsOf("Lanterns.NoRoom", "Lanterns.Unsuitable");

    /// Until version 3 lanterns had oil, and could not be locked.
    static void Fields(auto& stream, auto& lantern) {
        stream.Fields(lantern.identity, lantern.name, lantern.source, OnlyIn<float>{{0, 3}}, Finite(lantern.brightness),
                      MissingIn{{0, 3}, lantern.state}, lantern.State(stream));
    }
};

class Lantern final : public LinkedRecord<LanternModule>, public IFlaggedRecord {
    StatusValue<float> CheckBrightness(float value) const { return CheckRange(GetData().brightnessRange, value); }
    void ApplyBrightness(float) {}

public:
    static constexpr PaidOperation BrightnessChange{PricedChange::LampIntensity, &Lantern::CheckBrightness, &Lantern::ApplyBrightness};

    Lantern(const Ref<IGameState>& owner, const Seed& seed)
        : LinkedRecord(owner, seed), brightness(*this, seed.values.brightness), state(seed.values.state) {}
    LanternValues GetValues() const { return {brightness.Get(), state.Value()}; }
    Amount RefundValue() const override { return {AmountKind::Ten, 20}; }
    ObservableValue<ItemState>& Flag() override { return state; }
    void SetFlag(ItemState value) override { state.Set(value); }

    PaidSetting<BrightnessChange> brightness;
    ObservableValue<ItemState> state;
};

}
