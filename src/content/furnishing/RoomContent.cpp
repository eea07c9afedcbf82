#include "api/IHostTank.h"
#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "modules/room/Room.h"
#include "water/VesselShape.h"

namespace game {

namespace {

struct RoomRow {
    std::string_view name, nameKey;
    engine::Color32 colour;
    bool hasFixedColour = false;
};
// clang-format off
constexpr RoomRow RoomRows[]{
    {.name = "1", .nameKey = "RoomModel.BrickCellar", .colour = {255,   0,   0, 255}, .hasFixedColour = true},
    {.name = "2", .nameKey = "RoomModel.Bedroom",     .colour = {  0,   0, 255, 255}},
    {.name = "3", .nameKey = "RoomModel.Office",      .colour = {128, 128, 128, 255}},
    {.name = "4", .nameKey = "RoomModel.Study",       .colour = {  0, 255,   0, 255}},
    {.name = "5", .nameKey = "RoomModel.LivingRoom",  .colour = {  0, 255, 255, 255}},
    {.name = "6", .nameKey = "RoomModel.Kitchen",     .colour = {255, 255, 255, 255}},
};
// clang-format on

/// The rooms with even names are small: they don't suit a tank above this volume.
constexpr float SmallRoomLitres = 50;

struct BuiltInRoomDefinition final : BuiltInDefinition<RoomData> {
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override {
        auto tank = dynamic_cast<const IHostTank*>(argument);
        if (condition != ItemCondition::Suits || !tank) return Verdict::Accepted;
        return NameIsMultipleOf(2, identity) && tank->Shape().Litres() > SmallRoomLitres ? Verdict::Rejected : Verdict::Accepted;
    }
};

class BuiltInRoomService final : public BuiltInService<RoomModule> {
public:
    using BuiltInService::BuiltInService;
    /// Built-in rooms are not drawn.
    void SetColour(engine::Color32) override {}
};

}

void RegisterRooms(ServiceContainer& services) {
    auto& table = RegisterModule<RoomModule, BuiltInRoomService>(services, Lookup::ByIdentity);
    for (auto& row : RoomRows) {
        auto& room = table.Add<BuiltInRoomDefinition>(RoomModule::Source, row.name);
        room.nameKey = row.nameKey;
        room.defaultColour = row.colour;
        room.colourRule = row.hasFixedColour ? ColourMapping::FixedColour(row.colour) : ColourMapping::Identity();
    }
}

}
