#pragma once
#include "core/values/ColourMapping.h"
#include "records/LinkedRecord.h"
#include "records/NullableSnapshot.h"
#include "records/containers/KeyedRecordSlot.h"
#include "records/containers/SlotCodes.h"
#include "records/money/PaidSetting.h"

namespace game {

/// The saved values of a room.
struct RoomValues {
    engine::Color32 colour{0, 0, 0, 255};
    bool operator==(const RoomValues&) const = default;
};

struct RoomData : CatalogueData {
    engine::Color32 defaultColour;
    ColourMapping colourRule;   ///< the colours that the room accepts
    bool showsColour = true;    ///< the tank has a base of its own there, which is painted
    RoomValues InitialValues() const { return {defaultColour}; }
};

/// The service of a room. It reads the first colour of a new or loaded room from its record.
class IRoomState : public IRecordService {
public:
    virtual void SetColour(engine::Color32 colour) = 0;
};

/// The rooms that tanks stand in, one around each.
struct RoomModule : SlotCodes {
    using Record = class Room;
    using Data = RoomData;
    using Values = RoomValues;
    using Service = IRoomState;
    static constexpr RecordKind Kind = RecordKind::Room;
    static constexpr IdentityKind Identity = IdentityKind::Room, Source = IdentityKind::RoomModel;
    static constexpr FailureCode Failure = FailureCode::Room;
    static constexpr bool KeepsRecordIfNoneLoads = true;

    static void Fields(auto& stream, auto& room) { stream.Fields(room.name, room.identity, room.source, room.State(stream), room.colour); }
};

class Room final : public LinkedRecord<RoomModule> {
    ValueStatus CheckColour(engine::Color32 value) const {
        return GetData().colourRule.Accepts(value) ? ValueStatus::Accepted : ValueStatus::OutOfRange;
    }
    void ApplyColour(engine::Color32 value) { GetService().SetColour(value); }

public:
    static constexpr PaidOperation ColourChange{PricedChange::RoomColour, &Room::CheckColour, &Room::ApplyColour};

    Room(const Ref<IGameState>& owner, const Seed& seed) : LinkedRecord(owner, seed), colour(*this, seed.values.colour) {}
    RoomValues GetValues() const { return {colour.Get()}; }
    /// Returns false for a room with a fixed colour, or one in which no colour would be seen.
    bool CanChooseColour() const { return GetData().showsColour && GetData().colourRule.GetMode() != ColourMapping::Mode::FixedColour; }

    PaidSetting<ColourChange> colour;
};

using RoomSnapshot = RecordSnapshot<RoomModule>;
/// What a tank's file holds for its room.
using RoomSlotSnapshot = NullableSnapshot<RoomSnapshot>;
using RoomSlot = KeyedRecordSlot<RoomModule>;

}
