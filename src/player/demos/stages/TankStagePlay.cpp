/*
 * Plays the tank stage of a staged game through the same interface that a player uses.
 * BeginStagedGame starts the game and waits until its tank is ready, which the later steps rely
 * on. PlayTankStage then closes the opening screen, clicks through the goal, and has LayOut buy
 * the decorations in two portions, with pictures in between. A stage that isn't finished soon
 * after the last purchase ends the demo with an exception.
 */
#include "player/demos/stages/TankStagePlay.h"
#include "api/IGameStateService.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "player/demos/Demos.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/tank/ItemPlacement.h"
#include "scenes/tank/SceneTank.h"
#include "state/stages/SlotEntries.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "tank/ITank.h"
#include "ui/controllers/DecorationController.h"
#include "ui/service/UiService.h"
#include "world/cameras/CameraRig.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

Ref<TankStage> BeginStagedGame(ServiceContainer& services) {
    World::Current().drawMode = DrawMode::OnRequest;
    Random::InitState(7);
    auto& games = services.Resolve<IGameStateService>();
    // The mode has to be set before NewGame, which starts the game from these settings.
    games.Settings().mode = GameKind::Staged;
    games.NewGame(OpeningScreen::Show);
    WorldManager::Instance()->Options().SetRipples(false);
    WorldManager::Instance()->overheadResolution = 1024;   // a quarter of the default, which software draws too slowly
    auto stage = As<TankStage>(games.CurrentGameState()->GetKindPart().FindStage(StageKind::Tank));
    auto& sceneTank = SceneTank::Of(*stage->GetTank());
    // Gives the tank up to 1000 frames to get ready, and goes on as soon as it is.
    for (int frame = 0; frame < 1000 && !sceneTank.HostReady(); ++frame) RunUnseenFor(DemoFrameSeconds);
    if (!sceneTank.HostReady()) throw InvalidOperationError("The stage's tank isn't shown.");
    RunUnseenFor(1);
    return stage;
}

/// Puts the stage's decorations into the tank as a player drags them there: those at the back first, since the others would stand in the way.
void LayOut(const UiService& ui, const Ref<TankStage>& stage, std::size_t first, std::size_t end) {
    const auto items = StartingTanks::ListStageItems(stage->Owner());
    const auto& seeds = stage->GetSlot()->GetDecorationSeeds();   // in the same order
    // Sorts indices rather than the items, so that each item still finds its seed. Depths of 1, 5
    // and 3 give the order 1, 2, 0.
    std::vector<std::size_t> order(items.size());
    for (std::size_t index = 0; index < order.size(); ++index) order[index] = index;
    std::ranges::stable_sort(order, std::greater(), [&](auto index) { return items[index].foot.z; });
    auto& camera = WorldManager::Instance()->GetCameraRig().GetCamera();
    for (auto at = first; at < std::min(end, order.size()); ++at) {
        // The purchase takes a pointer position, so the item's foot in the world is projected to
        // the screen point where a player would let go.
        const auto point = Vector2(camera.WorldToScreenPoint(items[order[at]].foot));
        ui.decorations->BuyFromSeed(Dialogs::All, stage->GetTank(), seeds[order[at]], New<PointerContext>(point));
        RunUnseenFor(0.3f);
    }
}

}

void PlayTankStage(ServiceContainer& services) {
    SetPictureSize(SmallWindow.width, SmallWindow.height);
    auto stage = BeginStagedGame(services);
    auto& ui = services.Resolve<UiService>();
    WriteDemoPicture("stages-begin.png");
    ui.StepBack();
    RunUnseenFor(1);
    WriteDemoPicture("stages-tank-goal.png");
    Hand hand;
    auto& screens = *ui.screens->Root();
    hand.Click(screens, "Begin");
    RunUnseenFor(1);

    constexpr std::size_t Half = 11;
    // Takes the first eleven in order of depth, so the picture shows the rear of the layout. The
    // second call sorts the same list again and goes on where this one stopped.
    LayOut(ui, stage, 0, Half);
    RunUnseenFor(3);
    WriteDemoPicture("stages-tank.png");
    std::printf("Half of the decorations are in the tank: %.0f %%.\n", 100 * stage->Progress().Value());
    LayOut(ui, stage, Half, stage->GetSlot()->GetDecorationSeeds().size());
    // The stage may need some time to notice that all is in place, so it is asked once a second,
    // for up to ten seconds.
    for (int second = 0; second < 10 && !stage->IsFinished(); ++second) RunUnseenFor(1);
    if (!stage->IsFinished()) throw InvalidOperationError("The stage isn't finished with everything in its place.");
    RunUnseenFor(1);
    WriteDemoPicture("stages-tank-end.png");
    std::puts("The “Green meadow” is laid out again: build/demos/stages-tank*.png.");
}

}
