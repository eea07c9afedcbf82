#include "api/IGameStateService.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "engine/input/InputSystem.h"
#include "modules/dives/DiveSite.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/dives/SceneDiveSite.h"
#include "scenes/dives/SiteFish.h"
#include "state/stages/DiveStage.h"
#include "state/stages/StatePart.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/kit/Style.h"
#include "ui/service/UiService.h"
#include "world/hosts/HostContents.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

/// A player who swims up to fish, and observes them.
class Diver {
public:
    Diver(UiService& ui, DiveStage& stage) : ui_(ui), stage_(stage), site_(SceneDiveSite::Of(*stage.GetRecord())) {}

    /// Throws `InvalidOperationError` if the site never opens.
    void Enter() {
        stage_.Activate();
        for (int frame = 0; frame < 1000 && !site_.HostReady(); ++frame) RunUnseenFor(DemoFrameSeconds);
        if (!site_.HostReady()) throw InvalidOperationError("The dive site has not finished building.");
        ui_.modes->Set(UiMode::FirstDiveMain);
        RunUnseenFor(2 * Style::PanelTime);
    }

    /// Holds Space, with a fish of the species in view, until the fish counts as observed. Writes a picture on the way if it gets a name.
    void Observe(const TypedValue& species, std::string_view picture) {
        constexpr float LongestWatch = 8;
        InputSystem::Current().FeedKey(KeyCode::Space, true);
        for (float seconds = 0; seconds < LongestWatch && !stage_.Goal().HasObserved(species); seconds += DemoFrameSeconds) {
            if (ui_.OpenScreenCount() > 0) ui_.screens->CloseAll();   // what the stage asks for
            LookAt(Find(species));
            RunUnseenFor(DemoFrameSeconds);
            if (picture.empty() || ui_.dives->panel.progress.Value() < 0.6f) continue;
            WriteDemoPicture(picture);
            picture = {};
        }
        InputSystem::Current().FeedKey(KeyCode::Space, false);
        RunUnseenFor(DemoFrameSeconds);
    }

private:
    ISceneCreature& Find(const TypedValue& species) const {
        for (auto& creature : site_.GetHost()->Contents().Creatures())
            if (auto fish = As<SiteFish>(creature->GetHolder()); fish && fish->species == species) return *creature;
        throw InvalidOperationError("No fish of the species lives here.");
    }
    /// Keeps beside the fish, a few lengths away.
    void LookAt(const ISceneCreature& fish) const {
        auto& middle = fish.MidTransform();
        const auto aside = Vector3::Cross(Vector3::up, fish.GetForward()).Normalized();
        const auto eye = middle.Position() + aside * (2.5f * fish.GetSize() + 4);
        const auto angles = Quaternion::LookRotation(middle.Position() - eye).EulerAngles();
        DiveCamera::Of(site_.GetHost()->GetWorld()).PlaceAt(eye, angles.x > 180 ? angles.x - 360 : angles.x, angles.y);
    }

    UiService& ui_;
    DiveStage& stage_;
    SceneDiveSite& site_;
};

void PlayFirstDive(UiService& ui, StatePart& part) {
    part.SelectStage(StageKind::FirstDive, false);
    auto stage = As<DiveStage>(part.FindStage(StageKind::FirstDive));
    Diver diver(ui, *stage);
    diver.Enter();
    std::string_view picture = "stages-observing.png";
    for (auto& species : stage->Species()) {
        diver.Observe(species->GetIdentity(), std::exchange(picture, {}));
        std::printf("Found: %s.\n", species->GetDisplayName().c_str());
    }
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("stages-found.png");
    std::printf("%zu of %zu species found, and %d fish wait for a place in the tank: build/demos/stages-observing.png, stages-found.png.\n",
                stage->Goal().Observed().size(), stage->Species().size(), ui.dives->FoundFish().Items().Count());
}

}

void PlayStagesDemo(ServiceContainer& services) {
    services.Resolve<IGameStateService>().Settings().mode = GameKind::Staged;
    auto game = BeginPicturedGame(services);
    SetPictureSize(1280, 720);
    auto& ui = services.Resolve<UiService>();
    // the game opens at its home
    for (int frame = 0; frame < 500 && ui.OpenScreenCount() == 0; ++frame) RunUnseenFor(DemoFrameSeconds);
    ui.screens->CloseAll();
    PlayFirstDive(ui, game->GetKindPart());
}

}
