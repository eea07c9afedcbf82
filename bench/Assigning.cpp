#include "Ratio.h"
#include "engine/scene/World.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include "tank/TankSet.h"
#include "ui/picking/AssignRules.h"

using namespace game;
using Clock = std::chrono::steady_clock;

/// A room that replaces another, from the player's answer to the end, beside the slot's exchange alone. Opening the list isn't measured.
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

void ReplaceRoom(benchmark::State& state) {
    Stage stage;
    const auto rooms = stage.Links().List<RoomModule>();
    Clock::duration picked{}, replaced{};
    for (auto _ : state) {
        auto request = stage.Open();
        const auto start = Clock::now();
        request->Answer(rooms[1]);
        const auto between = Clock::now();
        stage.tank->GetRoomSlot().ReplaceWith(Room::Seed::Of(rooms[0]));
        const auto end = Clock::now();
        picked += between - start;
        replaced += end - between;
        state.SetIterationTime(std::chrono::duration<double>(between - start).count());
    }
    SetRatio(state, picked, replaced, "the exchange alone");
}

}

BENCHMARK(ReplaceRoom)->UseManualTime()->Iterations(20000)->Unit(benchmark::kMicrosecond);
