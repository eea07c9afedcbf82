#include "modules/dressing/Dressing.h"
#include "modules/ground/Ground.h"
#include "modules/room/Room.h"
#include "modules/walls/WallBackgroundSet.h"
#include "persistence/streams/SaveVersion.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "state/GameState.h"
#include <cstdio>

namespace game {

namespace {

constexpr MountClass BackWall{0}, SideWall{1};

/// The places that make a tank's look.
struct Furnishing {
    explicit Furnishing(ServiceContainer& services)
        : walls(services, wallRule, wallRule), ground(services, groundRule), dressing(services, dressingRule), room(services, roomRule) {}

    OpenRule<WallBackgroundModule> wallRule;
    OpenSlotRule<GroundModule> groundRule;
    OpenSlotRule<DressingModule> dressingRule;
    OpenSlotRule<RoomModule> roomRule;
    WallBackgroundSet walls;
    GroundSlot ground;
    DressingSlot dressing;
    RoomSlot room;
};

Ref<Ground> NewGround(const Ref<IGameState>& game, std::string_view below, std::string_view above) {
    auto& services = game->Context();
    return New<Ground>(game, GroundSeed{{EntryNamed<GroundModule>(services, below), EntryNamed<GroundModule>(services, above)}});
}

void Furnish(Furnishing& tank, const Ref<IGameState>& game) {
    auto& services = game->Context();
    auto painted = New<WallBackground>(game, WallBackgroundSeed::Of(EntryNamed<WallBackgroundModule>(services, "2"), 0, SideWall));
    RequireDone(tank.walls.Buy(painted));
    RequireDone(painted->Colours()->first.Set({10, 60, 120, 255}));
    RequireDone(
        tank.walls.Buy(New<WallBackground>(game, WallBackgroundSeed::Of(EntryNamed<WallBackgroundModule>(services, "7"), 0, BackWall))));
    RequireDone(tank.ground.Buy(NewGround(game, "1", "3")));
    RequireDone(tank.dressing.Buy(New<Dressing>(game, Dressing::Seed::Of(EntryNamed<DressingModule>(services, "6")))));
    RequireDone(tank.room.Buy(New<Room>(game, Room::Seed::Of(EntryNamed<RoomModule>(services, "4")))));
    RequireDone(tank.room.CurrentRecord()->colour.Set({230, 200, 150, 255}));
}

std::string Describe(engine::Color32 colour) {
    char text[8];
    std::snprintf(text, sizeof text, "#%02x%02x%02x", colour.r, colour.g, colour.b);
    return text;
}

std::string Describe(WallBackground& wall) {
    auto text = wall.GetLink()->GetDisplayName();
    if (auto colours = wall.Colours()) text += ", from " + Describe(colours->first.Get()) + " to " + Describe(colours->second.Get());
    if (auto& coating = wall.CoatingSlot().CurrentRecord()) text += ", coated with " + coating->GetLink()->GetDisplayName();
    return text;
}

std::string Describe(const Ground& ground) {
    return ground.GetItems().at(0)->GetDisplayName() + " and " + ground.GetItems().at(1)->GetDisplayName();
}

std::string Describe(const Furnishing& tank) {
    std::string text;
    for (auto& wall : tank.walls.Items()) text += "  Wall:     " + Describe(*wall) + "\n";
    auto& room = *tank.room.CurrentRecord();
    text += "  Ground:   " + Describe(*tank.ground.CurrentRecord()) + "\n";
    text += "  Dressing: " + tank.dressing.CurrentRecord()->GetLink()->GetDisplayName() + "\n";
    return text + "  Room:     " + room.GetLink()->GetDisplayName() + " in " + Describe(room.colour.Get()) + "\n";
}

struct SavedFurnishing : StoredObject<SavedFurnishing> {
    static void Fields(auto& stream, auto& saved) {
        stream.Fields(Limited(saved.walls, 2), saved.ground, Optional(saved.dressing), saved.room);
    }
    std::vector<WallBackgroundSnapshot> walls;
    GroundSlotSnapshot ground;
    std::optional<DressingSnapshot> dressing;
    RoomSlotSnapshot room;
};

Bytes Save(const Furnishing& tank, ServiceContainer& services) {
    DataWriter writer(services, StreamMode::Plain);
    SavedFurnishing{{}, tank.walls.ToSnapshots(), tank.ground.ToSnapshot(), tank.dressing.ToSnapshot(), tank.room.ToSnapshot()}.Write(
        writer);
    return writer.Finish();
}

void Load(Furnishing& tank, const Ref<IGameState>& game, const Bytes& bytes) {
    auto saved = DataReader(game->Context(), bytes, StreamMode::Plain).ReadObject<SavedFurnishing>(SaveVersion);
    tank.walls.LoadSnapshots(game, saved.walls);
    tank.ground.LoadSnapshot(game, saved.ground.record);
    tank.dressing.LoadSnapshot(game, saved.dressing);
    tank.room.LoadSnapshot(game, saved.room.record);
}

}

void PlayFurnishingDemo(ServiceContainer& services) {
    Ref<IGameState> game = New<GameState>(services, GameKind::Simulation);
    Furnishing tank(services);
    Furnish(tank, game);
    std::printf("The ground of %s is exchanged. Now the tank has:\n", Describe(*tank.ground.CurrentRecord()).c_str());
    RequireDone(tank.ground.Exchange(NewGround(game, "5", "2")));
    std::printf("%s", Describe(tank).c_str());

    auto bytes = Save(tank, services);
    Furnishing loaded(services);
    Load(loaded, game, bytes);
    if (Describe(loaded) != Describe(tank) || Save(loaded, services) != bytes)
        throw InvalidOperationError("The furnishing changed on loading.");
    std::printf("Saved in %zu bytes and loaded back, it is the same.\n", bytes.size());
}

}
