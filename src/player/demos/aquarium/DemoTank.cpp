/*
 * Sets up a world around a shell whose answers are fixed apart from the pointer's position, and
 * supplies one small tank to it. `ShowInNewWorld` hands the tank over as the world's source, and
 * `RunUntilShown` then drives frames until `OnShown` has set `isShown_`. `Attach` has to store the
 * host before `CreateGround` or `OnHostCreated` runs, because both go through `host_`. That
 * reference is weak, so the tank doesn't keep its host alive.
 */
#include "player/demos/aquarium/DemoTank.h"
#include "creatures/fish/CreatureFactory.h"
#include "engine/input/Input.h"
#include "engine/scene/Random.h"
#include "player/demos/Demos.h"
#include "world/CreateWorld.h"
#include "world/ICreatureFactory.h"
#include "world/WorldShell.h"
#include "world/glass/HostSurround.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"

namespace game {

using namespace engine;

namespace {

/// An application without a user interface or a loading screen.
class DemoShell : public WorldShell {
public:
    int GetPointerOverUiCount() const override { return 0; }
    Vector2 GetPlacementPoint() const override { return Vector2(Input::MousePosition()); }
    bool IsFrontViewOn() const override { return false; }
    bool IsNightModeOn() const override { return false; }
    bool IsRoomDisplayOn() const override { return false; }
    bool IsGroundEditOn() const override { return false; }
    bool IsGroundBrushBlocked() const override { return false; }
    float GroundBrushRadius() const override { return 10; }
    float GroundBrushStrength() const override { return 1; }
    GizmoMode GetGizmoMode() const override { return GizmoMode::Move; }
    void SaveBoolOptions() override {}
    void SaveLevelOptions() override {}
    void SaveChoiceOptions() override {}

    // Covers at once, then checks once per frame and reveals in the first step that finds the
    // transition ready. It returns before that, so frames must go on running. The coroutine holds
    // its own copy of the transition because it outlives this call.
    void RunTimedOperation(SceneTransition transition) override {
        transition.cover();
        WorldManager::Instance()->StartCoroutine([transition] {
            if (!transition.isReady()) return Wait::NextFrame();
            transition.reveal();
            return Wait::Done();
        });
    }
};

/// Banks rise towards the back corners, the left one higher. A path of the first material winds between them.
GroundGrid Banks(const SceneHost& host) {
    auto cells = GroundBuilder::GridFor(host);
    cells.ForEach([&](GroundCell& cell, int column, int row) {
        // Dividing by the count less one puts the last column at exactly 1, so the grid needs at
        // least two columns and two rows.
        auto x = float(column) / float(cells.Columns() - 1);
        auto z = float(row) / float(cells.Rows() - 1);
        auto unevenness = Mathf::PerlinNoise(7 * x, 4 * z) - 0.5f;
        // Negative is left of the path. Its centre lies at 0.52 in front and, through the sine, at
        // about 0.57 at the back.
        auto fromPath = x - (0.52f + 0.12f * z + 0.07f * std::sin(5 * z));
        // In front the bank starts 0.2 from the path's centre and is full at 0.62. At the back it
        // starts at the centre itself and is full at 0.42.
        auto bank = Mathf::SmoothStep(0, 1, (std::abs(fromPath) - 0.2f * (1 - z) * (1 - z)) / 0.42f);
        auto bankHeight = (fromPath < 0 ? 9.0f : 5.5f) * (0.12f + 0.88f * z);
        // Without the unevenness, the path's front lies at 2, the left back corner at 2 + 3.5 + 9
        // = 14.5 and the right one at 11.
        cell.height = 2 + 3.5f * z + bank * bankHeight + 0.9f * unevenness;
        // One means the path's material alone. A full bank at the back gives 0.95 - 2.3, which is
        // clamped to 0.
        cell.blend = Mathf::Clamp01(0.95f - 1.7f * bank * (0.35f + z) + 0.6f * unevenness);
    });
    return cells;
}

}

Ref<WorldManager> CreateDemoWorld() {
    // Comes before the world's creation, so that whatever is drawn from `Random` there follows the
    // same sequence in each run.
    Random::InitState(7);
    auto world = CreateWorld(New<DemoShell>(), New<CreatureFactory>());
    world->Options().ApplyDefaultOptions();
    world->Reflections().SetReflectionResolution(DemoMirrorResolution);
    return world;
}

void DemoTank::ShowInNewWorld() { CreateDemoWorld()->ShowSource(this); }

SceneHost& DemoTank::RunUntilShown() {
    // The limit turns a load that never ends into an exception instead of an endless loop.
    for (int frame = 0; frame < 1000 && !isShown_; ++frame) World::Current().RunFrame(DemoFrameSeconds);
    if (!isShown_) throw InvalidOperationError("The tank has not finished loading.");
    return *host_.Lock();
}

void DemoTank::Attach(const Ref<SceneHost>& host) { host_ = host; }

Ref<GroundBuilder> DemoTank::CreateGround(int& pending, const ScenePartReadyHandler& ready) {
    // The ground is counted before the builder receives `ready`, so the count already includes it
    // if the builder reports early.
    ++pending;
    auto host = host_.Lock();
    auto materials = GroundMaterialRegistry::Instance();
    return GroundBuilder::Create(*host, Banks(*host), materials->TryGet(look_.path), materials->TryGet(look_.banks), {}, ready);
}

void DemoTank::OnHostCreated() { host_->Surround().SetWallBackground(*WallBackgroundRegistry::Instance()->TryGet(look_.wall)); }

}
