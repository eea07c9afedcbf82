/*
 * Sets up a game that can be pictured, lets its time pass cheaply, and arranges its fish and
 * frames for the pictures. A demo begins the game first, then shows a tank, releases shoals in it,
 * and runs some unseen frames before it writes a picture. The functions share no variables of
 * their own, but they change the current world, the screen and the options of the WorldManager,
 * and those changes last from one call to the next.
 */
#include "player/demos/living/Showing.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "engine/assets/RenderTexture.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/view/Camera.h"
#include "modules/fish/FishSet.h"
#include "player/demos/Demos.h"
#include "scenes/tank/SceneFish.h"
#include "scenes/tank/SceneTank.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "state/target/TargetRef.h"
#include "ui/kit/Style.h"
#include "world/ISceneCreature.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"

namespace game {

using namespace engine;

Ref<IGameState> BeginPicturedGame(ServiceContainer& services) {
    World::Current().drawMode = DrawMode::OnRequest;
    // Seeded before NewGame, so that whatever the new game draws from this generator starts from
    // the same state in every run.
    Random::InitState(7);
    auto& games = services.Resolve<IGameStateService>();
    games.NewGame(OpeningScreen::Skip);
    WorldManager::Instance()->Options().SetRipples(false);
    auto game = games.CurrentGameState();
    // the help's videos and the notices of milestones would lie above what is shown
    auto& journal = game->GetIdentifiedRecord().GetProgress().GetJournal();
    journal.SetSeenNotices({0, 1, 2, 3, 4});
    for (std::size_t group = 0; group < MilestoneGroupCount; ++group)
        for (auto milestone : MilestoneTable::GroupCodes(MilestoneGroupKind(group))) journal.AddDiscovered(milestone);
    return game;
}

void SetPictureSize(int width, int height) {
    GraphicsSystem::Current().ResizeScreen(width, height);
    // Two thirds of the width in whole pixels, up to the limit: 1120 gives 746 and 480 gives 320,
    // if the limit is no lower.
    WorldManager::Instance()->Reflections().SetReflectionResolution(std::min(width * 2 / 3, DemoMirrorResolution));
}

// The screen keeps the small size afterwards. The wait after each resize is twice the panel time,
// so that a panel set moving by the new size can come to rest before the picture.
void WriteBothSizes(const std::string& name) {
    for (auto [size, ending] : {std::pair(LargeWindow, ".png"), std::pair(SmallWindow, "-small.png")}) {
        SetPictureSize(size.width, size.height);
        RunUnseenFor(2 * Style::PanelTime);
        WriteDemoPicture(name + ending);
    }
}

/// Puts a picture in the place of what the cameras draw.
struct StillPicture : Component {
    Ref<Texture2D> picture;
    // What the camera has drawn is ignored, and the picture is stretched to the size of the
    // destination.
    void OnRenderImage(const Ref<RenderTexture>& /*source*/, const Ref<RenderTexture>& destination) override {
        Graphics::Blit(picture, destination);
    }
};

void StopTheScene(const PictureSize& size) {
    auto canvases = FindObjectsOfType<Canvas>();
    for (auto& canvas : canvases) canvas->SetEnabled(false);
    SetPictureSize(size.width, size.height);
    auto picture = DrawDemoPicture();
    for (auto& canvas : canvases) canvas->SetEnabled(true);

    // The cameras are turned off before the new one is made, or this loop would find that one too.
    // Nothing here turns them on again.
    for (auto& camera : FindObjectsOfType<Camera>()) camera->SetEnabled(false);
    auto still = New<GameObject>("StillPicture");
    // An empty mask leaves this camera no objects to draw. It is there only so that OnRenderImage
    // gets called.
    still->AddComponent<Camera>()->cullingMask = {};
    still->AddComponent<StillPicture>()->picture = picture;
}

// Needs at least one frame, whose size then counts for them all. Three frames 640 wide give 3 *
// 646 - 6 = 1932 pixels, as no gap follows the last. The strip starts out filled with the dark
// colour, which stays visible in the gaps.
Ref<Texture2D> SideBySide(const std::vector<Ref<Texture2D>>& frames) {
    constexpr int Gap = 6;
    const int width = frames.front()->Width(), height = frames.front()->Height();
    auto strip = New<Texture2D>(int(frames.size()) * (width + Gap) - Gap, height, TextureFormat::RGB24);
    std::vector<Color32> pixels(std::size_t(strip->Width() * height), Color32{8, 14, 20, 255});
    for (int left = 0; auto& frame : frames) {
        const auto source = frame->GetPixels32();
        for (int row = 0; row < height; ++row)
            std::copy_n(source.begin() + row * width, width, pixels.begin() + row * strip->Width() + left);
        left += width + Gap;
    }
    strip->SetPixels32(pixels);
    return strip;
}

void RunUnseenFor(float seconds) {
    auto& options = WorldManager::Instance()->Options();
    // The former mode is put back rather than a fixed one, so a mode that the caller has chosen
    // survives.
    const auto shading = options.Values().shadingMode;
    options.SetShadingMode(ShadingMode::Off);
    RunDemoFor(seconds);
    options.SetShadingMode(shading);
}

SceneHost& ShowTank(const Ref<ITank>& tank) {
    tank->Owner()->SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce);
    auto& sceneTank = SceneTank::Of(*tank);
    // A tank that is ready already costs no frames. After 1000 the loop gives up, and the second
    // check tells that from success.
    for (int frame = 0; frame < 1000 && !sceneTank.HostReady(); ++frame) RunUnseenFor(DemoFrameSeconds);
    if (!sceneTank.HostReady()) throw InvalidOperationError("The tank has not finished loading.");
    return *sceneTank.GetHost();
}

void Release(const ITank& tank, const ShoalPose& shoal) {
    constexpr float GoldenAngle = 2.39996f;   // a spiral with this step keeps its points evenly apart
    auto members = tank.GetFish().Items().ToArray();
    // Only the copied array shrinks; the tank keeps its fish. If no fish matches, the loop below
    // does not run and nothing is divided by zero.
    std::erase_if(members, [&](auto& fish) { return fish->GetData().identity.GetKey() != shoal.species; });
    for (float index = 0; auto& fish : members) {
        // Stays below 1, so no fish leaves the reach: three fish get 0.41, 0.71 and 0.91. The
        // first of three around {-7, 7, -8} with reach {7, 3, 2} lands near {-4.5, 7.6, -6}. The
        // index goes up in the next line, so the radius has to be worked out before the angle.
        const float radius = std::sqrt((index + 0.5f) / float(members.size()));
        const float angle = GoldenAngle * index++ + 0.5f;
        const Vector3 offset(radius * std::cos(angle), radius * std::sin(angle), std::sin(3 * angle));
        auto creature = SceneFish::Of(*fish).GetCreature();
        creature->SetPaused(true);   // takes its speed away
        creature->SetPosition(shoal.centre + Vector3::Scale(offset, shoal.reach));
        // Not every kind of creature looks along its own z.
        creature->SetRotation(Quaternion::identity);
        const float ownYaw = std::atan2(creature->GetForward().x, creature->GetForward().z) * Mathf::Rad2Deg;
        // The right-hand turn applies first and brings the creature's own forward onto z: one that
        // looks along x has an ownYaw of 90 and is turned by -90. Then comes the shoal's heading,
        // varied by up to 24 degrees sideways and 9 in pitch.
        creature->SetRotation(Quaternion::Euler(9 * std::cos(5 * angle), shoal.yaw + 24 * std::sin(2 * angle), 0) *
                              Quaternion::Euler(0, -ownYaw, 0));
        creature->SetPaused(false);
        creature->OnSceneChanged();
    }
}

}
