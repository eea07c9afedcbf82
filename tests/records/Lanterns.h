#pragma once
#include "persistence/DataReader.h"
#include "persistence/DataWriter.h"
#include "records/KeyedRecordSet.h"
#include "records/KeyedRecordSlot.h"
#include "records/ModuleRecord.h"
#include "records/PaidSetting.h"
#include "records/RecordTexts.h"
#include "records/SetCodes.h"

namespace game {

/// A module as others add it: lanterns that hang in a garden, each with a brightness that costs money to change.
struct LanternModule : SetCodes {
    using Record = class Lantern;
    static constexpr ResultText<AddResult> AddTexts[]{{AddResult::NoRoom, "LanternNoRoom"}};
};

struct LanternSnapshot {
    std::string name;
    float brightness = 1;
    ItemState state = ItemState::Normal;
    bool operator==(const LanternSnapshot&) const = default;

    template <class Stream> static void Fields(Stream& stream, auto& lantern) {
        stream.Fields(lantern.name, lantern.brightness, lantern.state);
    }
    void Write(DataWriter& writer) const { Fields(writer, *this); }
    static LanternSnapshot Read(DataReader& reader, std::uint16_t) {
        LanternSnapshot lantern;
        Fields(reader, lantern);
        return lantern;
    }
};

class Lantern : public ModuleRecord<LanternModule>, public IFlaggedRecord {
    StatusValue<float> CheckBrightness(float value) const { return CheckRange(FloatRange{0, 10}, value); }
    void ApplyBrightness(float value) { shining = value; }

public:
    static constexpr PaidOperation BrightnessChange{PricedChange::LampIntensity, &Lantern::CheckBrightness, &Lantern::ApplyBrightness};

    Lantern(const Ref<IGameState>& owner, const LanternSnapshot& from)
        : ModuleRecord(owner), name(from.name), brightness(*this, from.brightness), state(from.state) {}
    LanternSnapshot Export() const { return {name, brightness.Get(), state.Value()}; }
    Amount Price() const override { return {AmountKind::Ten, 30}; }
    Amount RefundValue() const override { return {AmountKind::Ten, 20}; }
    ObservableValue<ItemState>& Flag() override { return state; }
    void SetFlag(ItemState value) override { state.Set(value); }

    std::string name;
    PaidSetting<BrightnessChange> brightness;
    ObservableValue<ItemState> state;
    float shining = 0;
};

}
