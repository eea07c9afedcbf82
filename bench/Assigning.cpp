/*
 * Times the answers to a room picker against direct calls of the room slot's ReplaceWith. Stage
 * sets up a tank, its game and a picker screen that shows nothing, and its Open yields a waiting
 * request. ReplaceRooms collects a batch of requests, answers them under the clock, and then makes
 * the same exchanges straight on the slot.
 */
#include "Ratio.h"
#include "engine/scene/World.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include "tank/TankSet.h"
#include "ui/picking/AssignRules.h"

using namespace game;
using Clock = std::chrono::steady_clock;

/// Rooms that replace one another, from the player's answer to the end, beside the slot's exchange alone. Opening the lists isn't measured.
namespace {

struct EmptyScreen final : ScreenView {
    void Refresh() override {}
};
constexpr ScreenRow Rows[]{{ScreenId::RoomPicker, [](engine::GameObject& object) { object.AddComponent<EmptyScreen>(); }, {}}};

struct Stage : TankFixture {
    Stage() {
        services.Register<UiManager>(screens);
        screens->SetRoot(root);
        game->GetTankSet().AddUnchecked(tank);
    }
    /// Opens the list, and returns the request that waits for the answer.
    Ref<PickerRequest<Room::Link>> Open() {
        AssignRules::Rooms.Run(*dialogs, {}, {tank, tank});
        // The request is taken from the last open screen, so this must come before CloseAll. A
        // request of another type would make the cast throw.
        Ref request = &dynamic_cast<PickerRequest<Room::Link>&>(screens->OpenScreens().back()->GetRequest());
        screens->CloseAll();
        world.RunFrame(1);
        return request;
    }

    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    Ref<engine::GameObject> root = New<engine::GameObject>("Canvas");
    Ref<UiManager> screens = New<UiManager>(services, Rows);
    Ref<Dialogs> dialogs = New<Dialogs>(services);
    Ref<ITank> tank = TankModel::Create(game, StockedConfig());
};

/// Alternates between two rooms.
void ReplaceRooms(benchmark::State& state) {
    constexpr std::size_t Count = 100;
    Stage stage;
    const auto rooms = stage.Links().List<RoomModule>();
    Clock::duration picked{}, replaced{};
    for (auto _ : state) {
        std::vector<Ref<PickerRequest<Room::Link>>> requests;
        while (requests.size() < Count) requests.push_back(stage.Open());
        const auto start = Clock::now();
        // Count is even, so a loop ends with rooms[1] and the next begins with rooms[0]: no two
        // exchanges in a row name the same room. The list must hold at least two rooms.
        for (std::size_t i = 0; i < Count; ++i) requests[i]->Answer(rooms[i % 2]);
        const auto between = Clock::now();
        for (std::size_t i = 0; i < Count; ++i) stage.tank->GetRoomSlot().ReplaceWith(Room::Seed::Of(rooms[i % 2]));
        const auto end = Clock::now();
        picked += between - start;
        replaced += end - between;
        // Only the 100 answers enter the reported time; the bare exchanges go into the ratio.
        state.SetIterationTime(std::chrono::duration<double>(between - start).count());
    }
    SetRatio(state, picked, replaced, "the exchanges alone");
}

}

BENCHMARK(ReplaceRooms)->UseManualTime()->Iterations(500)->Unit(benchmark::kMicrosecond);
