/*
 * Builds a tank's scene on a host, keeps it in step with the records, and takes it down. Attach
 * sets the host, and the Create methods start the parts and add them to the count of pending ones.
 * The routine from LoadParts then shows the fish in small groups, and finds places for decorations
 * without a pose once the loading parts are done. Later changes arrive through OnAdded, OnRemoved,
 * OnReplaced and OnChanged. host_ also marks the current build: the build routine and the end of a
 * ground's loading compare it, so that a step meant for an earlier host changes nothing here.
 */
#include "editing/WorldPicking.h"
#include "modules/decorations/Decoration.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/Fish.h"
#include "modules/fish/FishSet.h"
#include "modules/ground/Ground.h"
#include "modules/walls/WallBackgroundSet.h"
#include "scenes/tank/DecorationContent.h"
#include "scenes/tank/FishContent.h"
#include "scenes/tank/ItemPlacement.h"
#include "scenes/tank/SceneDressing.h"
#include "scenes/tank/SceneGroundBehaviour.h"
#include "scenes/tank/SceneModelledWallBackground.h"
#include "scenes/tank/SceneRoom.h"
#include "scenes/tank/TankContent.h"
#include "scenes/tank/TankSceneModel.h"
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

// Spreads the fish over several frames: 12 fish take three steps, of 5, 5 and 2.
constexpr int FishPerFrame = 5;

/// On a host's scene object: the host asks its source about the tank for as long as it lives.
struct TankKeeper final : Component {
    explicit TankKeeper(ITank& shown) : tank(&shown) {}
    // TankContent reaches its tank through a reference that may become empty, so it is this one
    // that keeps the record alive.
    const Ref<ITank> tank;
};

/// An item may reach out of the water, but not lie outside it.
bool IsNearVolume(const SceneHost& host, const DecorationContent& item) {
    // Reads the pose without a check, so the item must have one.
    auto reach = host.GetVolumeBounds();
    reach.Expand(item.GetSize());
    return reach.Contains(item.State().pose->position);
}

/// The end of a relief wall that the host doesn't wait for.
void OnBackgroundWallReady(const Ref<ScenePart>& part) {
    auto wall = As<BackgroundWall>(part);
    auto host = wall ? wall->GetHost() : nullptr;
    // While other parts are still loading this does nothing, and the wall's scatter meshes are not
    // built from here.
    if (!host || !host->AllPartsReady()) return;
    wall->BuildScatterMeshes();
    host->GetSource()->NotifyChanged();
}

}

/// Delivers what `ExtraPartCount` has announced. The tank's records may change between any two of its steps.
class TankContent::BuildRoutine {
public:
    BuildRoutine(TankContent& content, ScenePartReadyHandler ready) : content_(&content), host_(content.host_), ready_(std::move(ready)) {
        // The list is fixed here, because the host counts on one report for each of these fish.
        // Fish that are added later come in through OnAdded.
        for (auto& fish : content.Tank().GetFish().Items()) announced_.emplace_back(fish);
    }

    Wait operator()() {
        auto content = content_.Lock();
        // Asked at each step, since the tank may be gone or on another host by the next frame. The
        // routine then ends without further reports.
        if (!content || content->host_ != host_) return Wait::Done();
        // The first step runs while the host is still being set up.
        if (!std::exchange(hasWaited_, true) || BuildSomeFish(*content)) return Wait::NextFrame();
        // Placing waits for the ground, the relief and the other decorations. A decoration placed
        // in one step is itself waited for in the next if it is still loading.
        if (content->IsAnyPartLoading() || PlaceNextDecoration(*content)) return Wait::NextFrame();
        // Cleared before the last report, so that a decoration added in answer to it is placed at
        // once. This report comes on top of those for the fish: 12 fish give 13.
        content->isBuilding_ = false;
        ready_({});
        return Wait::Done();
    }

private:
    /// Returns whether any are left.
    bool BuildSomeFish(TankContent& content) {
        for (int built = 0; built < FishPerFrame && next_ < announced_.size(); ++built) {
            auto fish = announced_[next_++].Lock();
            // A fish that has left the tank may still be alive, so the list is asked as well. The
            // warning is only for a lack of room, not for other reasons why a fish isn't shown.
            if (fish && content.Tank().GetFish().Items().Contains(fish) && !content.ShowFish(*fish) && content.GetFreeCapacity() == 0)
                Debug::LogWarning(fish->GetIdentity().GetText() + " is not shown: the scene is full.");
            // Reported even if the fish is gone or found no room. It was announced, and the host
            // would otherwise wait for it.
            ready_({});
        }
        return next_ < announced_.size();
    }

    /// One at a time, so that each finds the others in their places. Returns whether there was one.
    static bool PlaceNextDecoration(TankContent& content) {
        for (auto& item : content.ShownDecorations()) {
            if (item->State().pose) continue;
            content.PlaceAtPointer(*item, {});
            return true;
        }
        return false;
    }

    WeakRef<TankContent> content_;
    WeakRef<SceneHost> host_;
    ScenePartReadyHandler ready_;
    std::vector<WeakRef<Fish>> announced_;
    std::size_t next_ = 0;
    bool hasWaited_ = false;
};

// Loading

void TankContent::AttachContents() {
    // Both RestoreState and Attach come here, so SetTank may be called again with the same tank.
    auto& tank = Tank();
    if (auto& ground = tank.GetGroundSlot().CurrentRecord()) SceneGroundBehaviour::Of(*ground).SetTank(this);
    if (auto& dressing = tank.GetDressingSlot().CurrentRecord()) SceneDressing::Of(*dressing).SetTank(this);
    if (auto& room = tank.GetRoomSlot().CurrentRecord()) SceneRoom::Of(*room).SetTank(this);
    for (auto& wall : tank.GetWallBackgrounds().Items()) SceneWallBackground::Of(*wall).SetTank(this);
}

void TankContent::Attach(const Ref<SceneHost>& host) {
    if (host == host_.Lock()) return;
    // Compares with an empty reference instead of locking, so that a host which has already been
    // destroyed is still cleaned up after. This must come before the new values are set, because
    // OnHostCleared resets host_ and isBuilding_.
    if (host_ != WeakRef<SceneHost>()) OnHostCleared();
    AttachContents();
    host->GetGameObject().AddComponent<TankKeeper>(Tank());
    host_ = host;
    isBuilding_ = true;
}

Ref<GroundBuilder> TankContent::CreateGround(int& pending, const ScenePartReadyHandler& ready) {
    auto& ground = Tank().GetGroundSlot().CurrentRecord();
    if (!ground) return {};
    // Counted before the loading starts, so that a report which comes at once finds its part in
    // the count.
    ++pending;
    return ShowGround(*ground, ready);
}

Ref<GroundBuilder> TankContent::ShowGround(const Ground& ground, ScenePartReadyHandler ready) {
    // Set before Show: if the ground were ready at once, setting it afterwards would leave it
    // true, and the build would wait forever.
    isGroundLoading_ = true;
    return SceneGroundBehaviour::Of(ground).Show(*GetHost(), [self = WeakRef(this), host = host_, ready](const Ref<ScenePart>& part) {
        // The end of a ground for an earlier host must not clear the flag of the current one. The
        // handler is told in either case.
        if (auto content = self.Lock(); content && content->host_ == host) content->isGroundLoading_ = false;
        if (ready) ready(part);
    });
}

std::vector<Ref<DecorationContent>> TankContent::ShownDecorations() const {
    std::vector<Ref<DecorationContent>> items;
    // Takes the first records up to the limit. Building, placing and refreshing all use this list,
    // so they agree on which decorations are left out.
    for (auto& decoration : Tank().GetDecorations().Items())
        if (std::ssize(items) < HostContents::MaxObjects) items.emplace_back(&DecorationContent::Of(*decoration));
    return items;
}

void TankContent::CreateParts(int& pending, const ScenePartReadyHandler& ready) {
    auto host = GetHost();
    auto items = ShownDecorations();
    if (std::ssize(items) < Tank().GetDecorations().Items().Count())
        Debug::LogWarning("The last decorations of " + GetIdentity().GetText() + " are not shown: the scene is full.");
    for (auto& item : items) {
        if (!item->State().pose || IsNearVolume(*host, *item)) continue;
        Debug::LogWarning(item->GetIdentity().GetText() + " lies outside its tank, and gets a new place.");
        // Without a pose the item drops out below, and the build routine places it later like a
        // new one.
        item->SetPose({});
    }
    // Must follow the loop above, to catch the poses it has just cleared. Of three items, one
    // without a pose and one outside the tank, a single one is counted and shown here.
    std::erase_if(items, [](auto& item) { return !item->State().pose; });
    // The whole number is added before the first Show. Otherwise an item that is ready at once
    // could bring the count to zero while others are still to come.
    pending += int(items.size());
    for (auto& item : items) item->Show(*host, ready);
}

Coroutine::Step TankContent::LoadParts(const ScenePartReadyHandler& ready) { return BuildRoutine(*this, ready); }

Ref<ScenePart> TankContent::CreateBackgroundWall(int& pending, const ScenePartReadyHandler& ready) {
    // Only a first background with a relief adds a part. The flat picture needs no loading step
    // here, and is set in OnHostCreated.
    auto relief = dynamic_cast<SceneModelledWallBackground*>(GetFirstWallBackground());
    if (!relief) return {};
    ++pending;
    return relief->CreateRelief(*GetHost(), ready);
}

void TankContent::OnHostCreated() {
    auto wall = GetFirstWallBackground();
    // Remembers which background is on the glass, so that FollowFirstWallBackground can tell
    // whether the first one has changed.
    shownWall_ = Ref<SceneWallBackground>(wall);
    if (wall) wall->ShowFlat(*GetHost());
    sceneModel_->FitFixtures();
}

bool TankContent::IsAnyPartLoading() const {
    // Asks the wall that is shown, which may no longer be the tank's first.
    auto relief = As<SceneModelledWallBackground>(shownWall_.Lock());
    if (isGroundLoading_ || (relief && relief->IsLoading())) return true;
    return std::ranges::any_of(ShownDecorations(), [](auto& item) { return item->IsLoading(); });
}

void TankContent::OnHostCleared() {
    auto& tank = Tank();
    isDirty_ = true;
    // Counts the dressing while the host is still set and complete. After the lines below it could
    // no longer be counted, and a later save would miss the latest changes.
    GetScatterCounts();
    for (auto& decoration : tank.GetDecorations().Items()) DecorationContent::Of(*decoration).Detach();
    if (auto& ground = tank.GetGroundSlot().CurrentRecord()) SceneGroundBehaviour::Of(*ground).Detach();
    // Empties shownWall_ and detaches the wall that was in it, whatever the tank's first
    // background is by now.
    if (auto relief = As<SceneModelledWallBackground>(std::exchange(shownWall_, {}).Lock())) relief->Detach();
    for (auto& fish : tank.GetFish().Items()) FishContent::Of(*fish).Detach();
    host_ = {};
    isGroundLoading_ = false;
    isBuilding_ = false;
    isComplete_ = false;
    // Comes last, so that a caller who was waiting for a refresh is answered even though the host
    // is gone, and finds the state already reset.
    FinishRefresh();
}

// After time has passed

void TankContent::SpanAdvanced(std::optional<TimeSpanKind>, std::function<void()> done) {
    auto host = GetHost();
    // A second refresh is not started while one runs, since it would overwrite the first caller's
    // refreshDone_. The second caller is answered at once.
    if (!HostReady() || !host->Refresh().IsRefreshIdle()) {
        if (done) done();
        return;
    }
    refreshDone_ = std::move(done);
    host->Refresh().BeginRefresh(*this, [self = WeakRef(this)] {
        if (auto content = self.Lock()) content->FinishRefresh();
    });
}

void TankContent::FinishRefresh() {
    // The handler is taken out before it runs, so it runs only once although both the refresh and
    // OnHostCleared end here, and it may itself start the next advance.
    if (auto done = std::exchange(refreshDone_, {})) done();
}

bool TankContent::RefreshParts(const std::unordered_set<Ref<IGroundPart>>& present, int& pending, const ScenePartReadyHandler& ready) {
    auto items = ShownDecorations();
    // An item that is still loading is not yet among the host's.
    std::erase_if(items,
                  [&](auto& item) { return present.contains(item) || item->GetItem() || !item->StartsAtTop() || !item->State().pose; });
    // Only what the host still lacks is left by now, and all of it is counted before the first
    // Show, as in CreateParts.
    pending += int(items.size());
    for (auto& item : items) item->Show(*GetHost(), ready);
    return !items.empty();
}

// The given holders are not needed, because ShowFish passes over fish that already have a
// creature.
void TankContent::RefreshHolders(const std::unordered_set<Ref<ICreatureHolder>>&) { BuildFish(); }

// Fish

bool TankContent::ShowFish(const Fish& fish) {
    auto host = GetHost();
    auto& content = FishContent::Of(fish);
    // True for a fish that is already in the scene, even a full one. Otherwise it needs a host
    // with a free place; a fish that finds none stays in the records and is tried again by
    // BuildFish.
    return content.GetCreature() || (host && GetFreeCapacity() > 0 && content.Show(*host));
}

void TankContent::BuildFish() {
    // Walks a copy, so that a change to the list while a fish is being shown doesn't disturb the
    // loop.
    for (auto& fish : Tank().GetFish().Items().ToArray()) ShowFish(*fish);
}

void TankContent::OnAdded(Fish& fish, const Ref<Shared>&) { ShowFish(fish); }

void TankContent::OnRemoved(Fish& fish) {
    // Must be read before the removal frees a place. With a limit of 20 and 22 fish, two are
    // waiting, and one of them can now come in.
    const bool wasFull = HostReady() && GetFreeCapacity() == 0;
    FishContent::Of(fish).Remove();
    if (wasFull) BuildFish();
}

void TankContent::OnReplaced(Fish& old, Fish& fish) {
    // The old fish goes first, so that its place in a full scene is free for the new one.
    FishContent::Of(old).Remove();
    ShowFish(fish);
}

Ref<Fish> TankContent::FindFish(const ICreatureHolder& holder) const {
    for (auto& fish : Tank().GetFish().Items())
        if (&FishContent::Of(*fish) == &holder) return fish;
    return {};
}

bool TankContent::AllowsEating(const ICreatureHolder& prey) const {
    auto fish = FindFish(prey);
    // The prey must belong to this tank, the equipment must be running, and the list must permit
    // the removal.
    return fish && IsActive() && Tank().GetFish().CanRemove(fish) == SetCodes::RemoveCode::Ok;
}

void TankContent::Eat(ICreatureHolder& prey) {
    // Asks again, since the answer may have changed since the caller last asked.
    if (AllowsEating(prey)) Tank().GetFish().Remove(FindFish(prey));
}

Ref<FishContent> TankContent::PickFishAt(const Vector2& screenPoint) {
    auto creature = WorldPicking(*WorldManager::Instance()).PickObjectAtScreenPoint(screenPoint);
    return creature ? As<FishContent>(creature->GetHolder()) : nullptr;
}

// Decorations

Ref<DecorationContent> TankContent::PickDecorationAt(const Vector2& screenPoint) {
    auto item = As<PlacedItem>(WorldPicking(*WorldManager::Instance()).PickPlacedObjectSimple(screenPoint));
    return item ? As<DecorationContent>(item->Record()) : nullptr;
}

void TankContent::PlaceAtPointer(DecorationContent& item, std::optional<Vector2> pointer) {
    auto host = GetHost();
    // The host is used without a check, so callers must make sure of one. The pose is set first,
    // because Show puts the item where it says.
    item.SetPose(ItemPlacement::Choose(*host, item, pointer));
    item.Show(*host);
}

void TankContent::OnAdded(Decoration& decoration, const Ref<Shared>& context) {
    // Without a host the item stays a record until the next build. If it is added during a build,
    // its pose is cleared below, and that is how PlaceNextDecoration finds it.
    if (!GetHost()) return;
    auto& item = DecorationContent::Of(decoration);
    item.SetAnchors({});
    // While the tank loads there may be no ground to stand on yet.
    if (isBuilding_) return item.SetPose({});
    item.SelectWhenCreated();
    // Any other context, or none, leaves the choice of a place to ItemPlacement.
    auto pointer = As<PointerContext>(context);
    PlaceAtPointer(item, pointer ? std::optional(pointer->screenPoint) : std::nullopt);
}

void TankContent::OnRemoved(Decoration& decoration) {
    DecorationContent::Of(decoration).Remove();
    NotifyChanged();
}

void TankContent::OnReplaced(Decoration& old, Decoration& decoration) {
    auto& item = DecorationContent::Of(decoration);
    // A copy, taken before the old decoration is removed.
    auto pose = DecorationContent::Of(old).State().pose;
    // An item that can only turn about the upright axis loses the tilt of the one before: angles
    // of 10, 45 and 5 become 0, 45 and 0.
    if (pose && item.IsYawOnly()) pose->angles = {0, pose->angles.y, 0};
    item.SetPose(pose);
    // The old item leaves before the new one is shown in the same place.
    OnRemoved(old);
    if (auto host = GetHost(); host && pose) item.Show(*host);
}

// Wall backgrounds

SceneWallBackground* TankContent::GetFirstWallBackground() const {
    auto& walls = Tank().GetWallBackgrounds().Items();
    return walls.Count() > 0 ? &SceneWallBackground::Of(*walls[0]) : nullptr;
}

void TankContent::RebuildWallBackground() {
    auto host = GetHost();
    if (!host) return;
    // Goes by shownWall_, since the tank's first background is already another one.
    if (auto old = As<SceneModelledWallBackground>(shownWall_.Lock())) old->Remove();
    // Cleared first, because ShowFlat only logs a warning when it has no picture, and the old one
    // would stay on the glass.
    host->Surround().ClearWallBackground();
    NotifyChanged();

    auto wall = GetFirstWallBackground();
    shownWall_ = Ref<SceneWallBackground>(wall);
    if (wall) wall->ShowFlat(*host);
    // A relief comes on top of the flat picture. The host doesn't count it here, so
    // OnBackgroundWallReady finishes it.
    if (auto relief = dynamic_cast<SceneModelledWallBackground*>(wall))
        host->SetBackgroundWall(relief->CreateRelief(*host, OnBackgroundWallReady));
}

void TankContent::FollowFirstWallBackground() {
    // Adding a second background, or removing it again, leaves the first in place and rebuilds
    // nothing.
    if (GetFirstWallBackground() != shownWall_.Peek()) RebuildWallBackground();
}

void TankContent::OnAdded(WallBackground& wall, const Ref<Shared>&) {
    SceneWallBackground::Of(wall).SetTank(this);
    FollowFirstWallBackground();
}

void TankContent::OnRemoved(WallBackground& wall) {
    SceneWallBackground::Of(wall).SetTank(nullptr);
    FollowFirstWallBackground();
}

void TankContent::OnReplaced(WallBackground& old, WallBackground& wall) {
    SceneWallBackground::Of(old).SetTank(nullptr);
    OnAdded(wall, {});
}

// Ground, dressing and room

void TankContent::OnChanged(Ground* old, Ground* ground) {
    if (old) SceneGroundBehaviour::Of(*old).SetTank(nullptr);
    if (!ground) return;
    auto& content = SceneGroundBehaviour::Of(*ground);
    content.SetTank(this);
    // The new record takes over from the old one before the host is asked for its ground, so a
    // ground is built only if none is alive after that.
    if (old) content.TakeOver(SceneGroundBehaviour::Of(*old));
    if (auto host = GetHost(); host && !Alive(host->GetGround())) host->SetGround(ShowGround(*ground, {}));
}

void TankContent::OnChanged(Dressing* old, Dressing* dressing) {
    if (old) SceneDressing::Of(*old).SetTank(nullptr);
    if (dressing) SceneDressing::Of(*dressing).SetTank(this);
    // GetBrushSettings reads the tank's slot, not the parameter, so the slot must already hold the
    // new dressing. With none, the brush falls back to the catalogue's shape.
    if (auto host = GetHost()) host->Brush().settings = GetBrushSettings();
}

void TankContent::OnChanged(Room* old, Room* room) {
    if (old) SceneRoom::Of(*old).SetTank(nullptr);
    if (room) SceneRoom::Of(*room).SetTank(this);
    // The room belongs to the world, so only the tank on its current host may change it. The
    // colour of the surround belongs to the host, and follows in any case.
    if (auto host = GetHost(); host && host->GetWorld().GetCurrentHost() == host) host->GetWorld().Rooms().SetRoom(GetRoom());
    ShowSurroundColour();
}

void TankContent::ShowSurroundColour() {
    auto host = GetHost();
    if (!host) return;
    // This reads the colour, and dims it at night.
    host->Surround().SetNight(host->GetWorld().Lighting().IsNightMode());
    host->GetWorld().RequestRefresh();
}

}
