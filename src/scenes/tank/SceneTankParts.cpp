#include "api/IGameControls.h"
#include "api/ISceneControls.h"
#include "editing/WorldPicking.h"
#include "modules/decorations/Decoration.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/Fish.h"
#include "modules/fish/FishSet.h"
#include "modules/ground/Ground.h"
#include "modules/walls/WallBackgroundSet.h"
#include "scenes/tank/ItemPlacement.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneDressing.h"
#include "scenes/tank/SceneFish.h"
#include "scenes/tank/SceneGround.h"
#include "scenes/tank/SceneModelledWallBackground.h"
#include "scenes/tank/SceneRoom.h"
#include "scenes/tank/SceneTank.h"
#include "scenes/tank/TankSceneModel.h"
#include "tank/collections/FishByModel.h"
#include "world/glass/HostSurround.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostRefresh.h"
#include "world/hosts/SceneHost.h"
#include "world/items/DressablePart.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/rooms/WorldRooms.h"
#include "world/walls/BackgroundWall.h"

// How a tank builds its scene, follows the changes of its records, and takes the scene down.

namespace game {

using namespace engine;

namespace {

constexpr int FishPerFrame = 5;

/// Keeps the tank alive as long as the host, which queries it through its source.
struct TankKeeper final : Component {
    explicit TankKeeper(ITank& shown) : tank(&shown) {}
    const Ref<ITank> tank;
};

/// An item may reach out of the water, but not lie outside it.
bool IsNearVolume(const SceneHost& host, const SceneDecoration& item) {
    auto reach = host.GetVolumeBounds();
    reach.Expand(item.GetSize());
    return reach.Contains(item.State().pose->position);
}

/// Called when a relief wall has loaded that was added to a finished scene.
void OnBackgroundWallReady(const Ref<ScenePart>& part) {
    auto wall = As<BackgroundWall>(part);
    auto host = wall ? wall->GetHost() : nullptr;
    if (!host || !host->AllPartsReady()) return;
    wall->BuildScatterMeshes();
    host->GetSource()->NotifyChanged();
}

}

/// Builds the fish and places the decorations that `ExtraPartCount` counted, a few each frame. The tank's records may
/// change between any two of its steps.
class SceneTank::BuildRoutine {
public:
    BuildRoutine(SceneTank& sceneTank, ScenePartReadyHandler ready)
        : sceneTank_(&sceneTank), host_(sceneTank.host_), ready_(std::move(ready)) {
        for (auto& fish : sceneTank.GetTank().GetFish().Items()) announced_.emplace_back(fish);
    }

    Wait operator()() {
        auto sceneTank = sceneTank_.Lock();
        if (!sceneTank || sceneTank->host_ != host_) return Wait::Done();
        // The first step runs while the host is still being set up.
        if (!hasWaited_) {
            hasWaited_ = true;
            return Wait::NextFrame();
        }
        if (BuildSomeFish(*sceneTank)) return Wait::NextFrame();
        if (sceneTank->IsAnyPartLoading() || PlaceNextDecoration(*sceneTank)) return Wait::NextFrame();
        sceneTank->isBuilding_ = false;
        ready_({});
        return Wait::Done();
    }

private:
    /// Returns whether any are left.
    bool BuildSomeFish(SceneTank& sceneTank) {
        for (int built = 0; built < FishPerFrame && next_ < announced_.size(); ++built) {
            auto fish = announced_[next_++].Lock();
            if (fish && sceneTank.GetTank().GetFish().Items().Contains(fish) && !sceneTank.ShowFish(*fish) && sceneTank.FreeCapacity() == 0)
                Debug::LogWarning(fish->GetIdentity().GetText() + " is not shown: the scene is full.");
            ready_({});
        }
        return next_ < announced_.size();
    }

    /// One at a time, so that each finds the others in their places. Returns whether there was one.
    static bool PlaceNextDecoration(SceneTank& sceneTank) {
        for (auto& item : sceneTank.ShownDecorations()) {
            if (item->State().pose) continue;
            sceneTank.PlaceAtPointer(*item, {});
            return true;
        }
        return false;
    }

    WeakRef<SceneTank> sceneTank_;
    WeakRef<SceneHost> host_;
    ScenePartReadyHandler ready_;
    std::vector<WeakRef<Fish>> announced_;
    std::size_t next_ = 0;
    bool hasWaited_ = false;
};

// Loading

void SceneTank::AttachContents() {
    auto& tank = GetTank();
    if (auto& ground = tank.GetGroundSlot().CurrentRecord()) SceneGround::Of(*ground).SetTank(this);
    if (auto& dressing = tank.GetDressingSlot().CurrentRecord()) SceneDressing::Of(*dressing).SetTank(this);
    if (auto& room = tank.GetRoomSlot().CurrentRecord()) SceneRoom::Of(*room).SetTank(this);
    for (auto& wall : tank.GetWallBackgrounds().Items()) SceneWallBackground::Of(*wall).SetTank(this);
}

void SceneTank::Attach(const Ref<SceneHost>& host) {
    if (host == host_.Lock()) return;
    if (host_ != WeakRef<SceneHost>()) OnHostCleared();
    AttachContents();
    host->GetGameObject().AddComponent<TankKeeper>(GetTank());
    host_ = host;
    isBuilding_ = true;
}

Ref<GroundBuilder> SceneTank::CreateGround(int& pending, const ScenePartReadyHandler& ready) {
    auto& ground = GetTank().GetGroundSlot().CurrentRecord();
    if (!ground) return {};
    ++pending;
    return ShowGround(*ground, ready);
}

Ref<GroundBuilder> SceneTank::ShowGround(const Ground& ground, ScenePartReadyHandler ready) {
    isGroundLoading_ = true;
    return SceneGround::Of(ground).Show(*GetHost(), [self = WeakRef(this), host = host_, ready](const Ref<ScenePart>& part) {
        if (auto sceneTank = self.Lock(); sceneTank && sceneTank->host_ == host) sceneTank->isGroundLoading_ = false;
        if (ready) ready(part);
    });
}

std::vector<Ref<SceneDecoration>> SceneTank::ShownDecorations() const {
    std::vector<Ref<SceneDecoration>> items;
    for (auto& decoration : GetTank().GetDecorations().Items())
        if (std::ssize(items) < HostContents::MaxObjects) items.emplace_back(&SceneDecoration::Of(*decoration));
    return items;
}

void SceneTank::CreateParts(int& pending, const ScenePartReadyHandler& ready) {
    auto host = GetHost();
    auto items = ShownDecorations();
    if (std::ssize(items) < GetTank().GetDecorations().Items().Count())
        Debug::LogWarning("The last decorations of " + GetIdentity().GetText() + " are not shown: the scene is full.");
    for (auto& item : items) {
        if (!item->State().pose || IsNearVolume(*host, *item)) continue;
        Debug::LogWarning(item->GetIdentity().GetText() + " lies outside its tank, and gets a new place.");
        item->SetPose({});
    }
    std::erase_if(items, [](auto& item) { return !item->State().pose; });
    pending += int(items.size());
    for (auto& item : items) item->Show(*host, ready);
}

Coroutine::Step SceneTank::LoadParts(const ScenePartReadyHandler& ready) { return BuildRoutine(*this, ready); }

Ref<ScenePart> SceneTank::CreateBackgroundWall(int& pending, const ScenePartReadyHandler& ready) {
    auto relief = dynamic_cast<SceneModelledWallBackground*>(FirstWallBackground());
    if (!relief) return {};
    ++pending;
    return relief->CreateRelief(*GetHost(), ready);
}

void SceneTank::OnHostCreated() {
    auto wall = FirstWallBackground();
    shownWall_ = Ref<SceneWallBackground>(wall);
    if (wall) wall->ShowFlat(*GetHost());
    sceneModel_->FitFixtures();
}

/// The player may have chosen the tank while watching another one, and goes on watching.
void SceneTank::OnShown() {
    auto& context = GetTank().Context();
    context.Resolve<IGameControls>().AnnounceUiMode(context.Resolve<ISceneControls>().GetUiMode());
}

bool SceneTank::IsAnyPartLoading() const {
    auto relief = As<SceneModelledWallBackground>(shownWall_.Lock());
    if (isGroundLoading_ || (relief && relief->IsLoading())) return true;
    return std::ranges::any_of(ShownDecorations(), [](auto& item) { return item->IsLoading(); });
}

void SceneTank::OnHostCleared() {
    auto& tank = GetTank();
    isDirty_ = true;
    ScatterCounts();
    for (auto& decoration : tank.GetDecorations().Items()) SceneDecoration::Of(*decoration).Detach();
    if (auto& ground = tank.GetGroundSlot().CurrentRecord()) SceneGround::Of(*ground).Detach();
    auto relief = As<SceneModelledWallBackground>(shownWall_.Lock());
    shownWall_ = {};
    if (relief) relief->Detach();
    for (auto& fish : tank.GetFish().Items()) SceneFish::Of(*fish).Detach();
    host_ = {};
    isGroundLoading_ = false;
    isBuilding_ = false;
    isComplete_ = false;
    FinishRefresh();
}

// After time has passed

void SceneTank::SpanAdvanced(std::optional<TimeSpanKind>, std::function<void()> done) {
    auto host = GetHost();
    if (!HostReady() || !host->Refresh().IsRefreshIdle()) {
        if (done) done();
        return;
    }
    refreshDone_ = std::move(done);
    host->Refresh().BeginRefresh(*this, [self = WeakRef(this)] {
        if (auto sceneTank = self.Lock()) sceneTank->FinishRefresh();
    });
}

void SceneTank::FinishRefresh() {
    auto done = std::move(refreshDone_);
    refreshDone_ = {};
    if (done) done();
}

bool SceneTank::RefreshParts(const std::unordered_set<Ref<IGroundPart>>& present, int& pending, const ScenePartReadyHandler& ready) {
    auto items = ShownDecorations();
    // An item that is still loading is not yet among the host's.
    std::erase_if(items, [&](auto& item) { return present.contains(item) || item->Item() || !item->IsPlant() || !item->State().pose; });
    pending += int(items.size());
    for (auto& item : items) item->Show(*GetHost(), ready);
    return !items.empty();
}

void SceneTank::RefreshHolders(const std::unordered_set<Ref<ICreatureHolder>>&) { BuildFish(); }

// Fish

bool SceneTank::ShowFish(const Fish& fish) {
    auto host = GetHost();
    auto& sceneFish = SceneFish::Of(fish);
    return sceneFish.GetCreature() || (host && FreeCapacity() > 0 && sceneFish.Show(*host));
}

void SceneTank::BuildFish() {
    for (auto& fish : GetTank().GetFish().Items().ToArray()) ShowFish(*fish);
}

void SceneTank::OnAdded(Fish& fish, const Ref<Shared>& context) {
    auto pointer = As<PointerContext>(context);
    if (!ShowFish(fish) || !pointer) return;
    auto creature = SceneFish::Of(fish).GetCreature();
    auto find = creature->RestsOnGround() ? ItemPlacement::FindSurface : ItemPlacement::FindWater;
    creature->PlaceNear(find(*GetHost(), pointer->screenPoint));
}

void SceneTank::OnRemoved(Fish& fish) {
    const bool wasFull = HostReady() && FreeCapacity() == 0;
    SceneFish::Of(fish).Remove();
    if (wasFull) BuildFish();
}

void SceneTank::OnReplaced(Fish& old, Fish& fish) {
    SceneFish::Of(old).Remove();
    ShowFish(fish);
}

Ref<Fish> SceneTank::FindFish(const ICreatureHolder& holder) const {
    for (auto& fish : GetTank().GetFish().Items())
        if (&SceneFish::Of(*fish) == &holder) return fish;
    return {};
}

bool SceneTank::AllowsEating(const ICreatureHolder& prey) const {
    auto fish = FindFish(prey);
    return fish && IsActive() && GetTank().GetFish().CanRemove(fish) == SetCodes::RemoveCode::Ok;
}

void SceneTank::Eat(ICreatureHolder& prey) {
    if (AllowsEating(prey)) RemoveFishByModel(GetTank(), FindFish(prey)->GetService());
}

Ref<SceneFish> SceneTank::PickFishAt(const Vector2& screenPoint) {
    auto creature = WorldPicking(*WorldManager::Instance()).PickObjectAtScreenPoint(screenPoint);
    return creature ? As<SceneFish>(creature->GetHolder()) : nullptr;
}

// Decorations

Ref<SceneDecoration> SceneTank::PickDecorationAt(const Vector2& screenPoint) {
    auto item = As<PlacedItem>(WorldPicking(*WorldManager::Instance()).PickPlacedObjectSimple(screenPoint));
    return item ? As<SceneDecoration>(item->Record()) : nullptr;
}

void SceneTank::PlaceAtPointer(SceneDecoration& item, std::optional<Vector2> pointer) {
    auto host = GetHost();
    item.SetPose(ItemPlacement::Choose(*host, item, pointer));
    item.PutDownWhenCreated();
    item.Show(*host);
}

void SceneTank::OnAdded(Decoration& decoration, const Ref<Shared>& context) {
    if (!GetHost()) return;
    auto& item = SceneDecoration::Of(decoration);
    item.SetAnchors({});
    // While the tank loads there may be no ground to stand on yet.
    if (isBuilding_) return item.SetPose({});
    item.SelectWhenCreated();
    auto pointer = As<PointerContext>(context);
    PlaceAtPointer(item, pointer ? std::optional(pointer->screenPoint) : std::nullopt);
}

void SceneTank::OnRemoved(Decoration& decoration) {
    SceneDecoration::Of(decoration).Remove();
    NotifyChanged();
}

void SceneTank::OnReplaced(Decoration& old, Decoration& decoration) {
    auto& item = SceneDecoration::Of(decoration);
    auto pose = SceneDecoration::Of(old).State().pose;
    if (pose && item.IsYawOnly()) pose->angles = {0, pose->angles.y, 0};
    item.SetPose(pose);
    OnRemoved(old);
    if (auto host = GetHost(); host && pose) item.Show(*host);
}

// Wall backgrounds

SceneWallBackground* SceneTank::FirstWallBackground() const {
    auto& walls = GetTank().GetWallBackgrounds().Items();
    return walls.Count() > 0 ? &SceneWallBackground::Of(*walls[0]) : nullptr;
}

void SceneTank::RebuildWallBackground() {
    auto host = GetHost();
    if (!host) return;
    if (auto old = As<SceneModelledWallBackground>(shownWall_.Lock())) old->Remove();
    host->Surround().ClearWallBackground();
    NotifyChanged();

    auto wall = FirstWallBackground();
    shownWall_ = Ref<SceneWallBackground>(wall);
    if (wall) wall->ShowFlat(*host);
    if (auto relief = dynamic_cast<SceneModelledWallBackground*>(wall))
        host->SetBackgroundWall(relief->CreateRelief(*host, OnBackgroundWallReady));
}

void SceneTank::FollowFirstWallBackground() {
    if (FirstWallBackground() != shownWall_.Peek()) RebuildWallBackground();
}

void SceneTank::OnAdded(WallBackground& wall, const Ref<Shared>&) {
    SceneWallBackground::Of(wall).SetTank(this);
    FollowFirstWallBackground();
}

void SceneTank::OnRemoved(WallBackground& wall) {
    SceneWallBackground::Of(wall).SetTank(nullptr);
    FollowFirstWallBackground();
}

void SceneTank::OnReplaced(WallBackground& old, WallBackground& wall) {
    SceneWallBackground::Of(old).SetTank(nullptr);
    OnAdded(wall, {});
}

// Ground, dressing and room

void SceneTank::OnChanged(Ground* old, Ground* ground) {
    if (old) SceneGround::Of(*old).SetTank(nullptr);
    if (!ground) return;
    auto& sceneGround = SceneGround::Of(*ground);
    sceneGround.SetTank(this);
    if (old) sceneGround.TakeOver(SceneGround::Of(*old));
    if (auto host = GetHost(); host && !Alive(host->GetGround())) host->SetGround(ShowGround(*ground, {}));
}

void SceneTank::OnChanged(Dressing* old, Dressing* dressing) {
    if (old) SceneDressing::Of(*old).SetTank(nullptr);
    if (dressing) SceneDressing::Of(*dressing).SetTank(this);
    if (auto host = GetHost()) host->GetBrush().settings = GetBrushSettings();
}

void SceneTank::OnChanged(Room* old, Room* room) {
    if (old) SceneRoom::Of(*old).SetTank(nullptr);
    if (room) SceneRoom::Of(*room).SetTank(this);
    if (auto host = GetHost(); host && host->GetWorld().CurrentHost() == host) host->GetWorld().Rooms().SetRoom(GetRoom());
    ShowSurroundColour();
}

void SceneTank::ShowSurroundColour() {
    auto host = GetHost();
    if (!host) return;
    // This reads the colour, and dims it at night.
    host->Surround().SetNight(host->GetWorld().Lighting().IsNightMode());
    host->GetWorld().RequestRefresh();
}

}
