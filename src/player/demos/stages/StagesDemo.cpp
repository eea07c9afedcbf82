#include "api/IGameStateService.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/ScanTargets.h"
#include "engine/input/InputSystem.h"
#include "modules/dives/DiveSite.h"
#include "player/demos/Demos.h"
#include "player/demos/interface/Hand.h"
#include "player/demos/living/Showing.h"
#include "player/demos/stages/TankStagePlay.h"
#include "rendering/effects/stages/EffectFrame.h"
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

/// The effect follows the camera's focus only in frames that are drawn: all the way in one that is long enough.
void WriteFocusedPicture(std::string_view name) {
    World::Current().RequestDrawnFrame();
    World::Current().RunFrame(1 / EffectStepsPerSecond);
    WriteDemoPicture(name);
}

/// A player who swims up to fish, and observes them.
class Diver {
public:
    Diver(UiService& ui, DiveStage& stage) : ui_(ui), stage_(stage), site_(SceneDiveSite::Of(*stage.GetRecord())) {}

    /// Reads what the stage asks for, and begins. Throws `InvalidOperationError` if the site never opens.
    void Enter(std::string_view goalPicture) {
        for (int frame = 0; frame < 1000 && !site_.HostReady(); ++frame) RunUnseenFor(DemoFrameSeconds);
        if (!site_.HostReady()) throw InvalidOperationError("The dive site has not finished building.");
        RunUnseenFor(1);   // the stage says what it asks for
        WriteDemoPicture(goalPicture);
        Hand().Click(*ui_.screens->Root(), "Begin");
        RunUnseenFor(2 * Style::PanelTime);
    }

    /// Holds Space, with a fish of the species in view, until the fish counts as observed. Writes a picture on the way if it gets a name.
    void Observe(const TypedValue& species, std::string_view picture) {
        constexpr float LongestWatch = 30, SecondsForEach = 6;   // another fish may have come between
        InputSystem::Current().FeedKey(KeyCode::Space, true);
        for (float seconds = 0; seconds < LongestWatch && !stage_.Goal().HasObserved(species); seconds += DemoFrameSeconds) {
            LookAt(Find(species, int(seconds / SecondsForEach)));
            RunUnseenFor(DemoFrameSeconds);
            if (picture.empty() || ui_.dives->panel.progress.Value() < 0.6f) continue;
            WriteFocusedPicture(picture);
            picture = {};
        }
        InputSystem::Current().FeedKey(KeyCode::Space, false);
        RunUnseenFor(DemoFrameSeconds);
        if (!stage_.Goal().HasObserved(species)) throw InvalidOperationError("No fish of the species could be observed.");
    }

    /// Swims up to the first thing that is left to scan. Writes a picture on the way if it gets a name: the thing glows, the nearer the more.
    void ScanNext(std::string_view picture) {
        constexpr float Near = 34, Far = 70;
        auto host = site_.GetHost();
        auto& targets = host->Targets();
        std::array<Vector3, 16> places;
        int count = 0;
        targets.GetTargetPositions(places, count);
        const auto bounds = host->GetVolumeBounds();
        const auto thing = bounds.Min() + Vector3::Scale(bounds.Size(), {places[0].x, places[0].z, places[0].y});
        for (float yaw = 0; yaw < 360 && targets.GetTargetCount() == count; yaw += 45) {
            LookFrom(thing, Far, yaw);
            if (!picture.empty() && targets.FocusedTarget()) WriteFocusedPicture(std::exchange(picture, {}));
            LookFrom(thing, Near, yaw);
        }
    }

private:
    void LookFrom(const Vector3& thing, float distance, float yaw) const {
        constexpr float Pitch = 30;
        const auto eye = thing - Quaternion::Euler(Pitch, yaw, 0) * Vector3::forward * distance;
        DiveCamera::Of(site_.GetHost()->GetWorld()).PlaceAt(eye, Pitch, yaw);
        RunUnseenFor(2 * DemoFrameSeconds);
    }
    /// Returns one of the species' fish after the other.
    ISceneCreature& Find(const TypedValue& species, int attempt) const {
        std::vector<ISceneCreature*> found;
        for (auto& creature : site_.GetHost()->Contents().Creatures())
            if (auto fish = As<SiteFish>(creature->GetHolder()); fish && fish->species == species) found.push_back(&*creature);
        if (found.empty()) throw InvalidOperationError("No fish of the species lives here.");
        return *found[std::size_t(attempt) % found.size()];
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

/// The dialog on the screen offers the dive.
Ref<DiveStage> GoOnTo(StageKind kind, const UiService& ui) {
    auto stage = As<DiveStage>(ui.GetGame()->GetKindPart().FindStage(kind));
    Hand().Click(*ui.screens->Root(), "Play “" + stage->KindLabel()->GetString() + "”");
    return stage;
}

void RequireFinished(const Stage& stage) {
    if (!stage.IsFinished()) throw InvalidOperationError("The dive has not finished the stage.");
}

void PlayFirstDive(UiService& ui) {
    auto stage = GoOnTo(StageKind::FirstDive, ui);
    Diver diver(ui, *stage);
    diver.Enter("stages-first-dive.png");
    std::string_view picture = "stages-observing.png";
    for (auto& species : stage->Species()) {
        diver.Observe(species->GetIdentity(), std::exchange(picture, {}));
        std::printf("Found: %s.\n", species->GetDisplayName().c_str());
    }
    RequireFinished(*stage);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("stages-first-dive-end.png");
    std::printf("All %zu species are found, and %d fish wait for a place in the tank: build/demos/stages-observing.png.\n",
                stage->Species().size(), ui.dives->FoundFish().Items().Count());
}

void PlaySecondDive(UiService& ui) {
    auto stage = GoOnTo(StageKind::SecondDive, ui);
    Diver diver(ui, *stage);
    diver.Enter("stages-second-dive.png");
    const int total = stage->Goal().Scans().total;
    for (int scan = 0; scan < total; ++scan) diver.ScanNext(scan == total / 2 ? "stages-scanning.png" : "");
    RequireFinished(*stage);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("stages-end.png");
    std::printf("All %d things are scanned, and the last stage is finished: build/demos/stages-end.png.\n", total);
}

}

void PlayStagesDemo(ServiceContainer& services) {
    PlayTankStage(services);
    auto& ui = services.Resolve<UiService>();
    PlayFirstDive(ui);
    PlaySecondDive(ui);
}

}
