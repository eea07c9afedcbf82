/*
 * Refreshes a host in three steps: ValidateContents removes what no longer fits its record or
 * holder and collects what stays, RequestPartRefresh passes that to the source, and
 * OnRefreshPartReady counts the arrivals down. The count reaches zero once, after BeginRefresh has
 * given up its own share and the last part has come; only then do the closing updates and the
 * caller's callback run.
 */
#include "world/hosts/HostRefresh.h"
#include "world/ICreatureHolder.h"
#include "world/IGroundPart.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostCoatings.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/items/CompositeItem.h"
#include "world/items/RiggedModelObject.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

/// A plant or a creature that should have changed by this much is built again.
constexpr float PlantGrowth = 0.5f;
constexpr float CreatureGrowthFactor = 1.1f;
constexpr float DeadlyStress = 0.9f;

}

struct HostRefresh::Kept {
    std::unordered_set<Ref<IGroundPart>> records;
    std::unordered_set<Ref<ICreatureHolder>> holders;
    // Set when an object was removed; the dressing is then cleared as a whole and built anew.
    bool objectsMoved = false;
};

void HostRefresh::BeginRefresh(const ISceneSource& source, std::function<void()> done) {
    // Passing this check also proves that the host has a source, which the later steps dereference
    // without asking.
    if (&source != host_.GetSource().Get() || !IsRefreshIdle()) return;
    // The refresh itself counts as one part, so that it can't end while the source still announces.
    pending_ = 1;
    done_ = std::move(done);
    RequestPartRefresh(ValidateContents());
    OnRefreshPartReady({});
}

HostRefresh::Kept HostRefresh::ValidateContents() {
    Kept kept;
    // Works on a copy, because RemoveSceneObject changes the list during the loop.
    for (auto& object : std::vector(host_.Contents().SceneObjects())) {
        auto record = object->Record();
        if (!record) continue;
        record->Invalidate();
        // The difference counts both ways: a model of size 3 stays for a record of 3.2, but goes
        // for one of 3.6 or 2.4. Other kinds of object stay at any size.
        if (!As<RiggedModelObject>(object) || std::abs(record->GetSize() - object->Size()) < PlantGrowth) {
            kept.records.insert(record);
            continue;
        }
        kept.objectsMoved = true;
        record->Release();
        host_.RemoveSceneObject(object);
    }
    if (kept.objectsMoved) host_.Contents().ClearDressing();
    else RemoveDyingDressing();

    for (auto& creature : std::vector(host_.Contents().Creatures())) {
        auto holder = creature->GetHolder();
        if (!holder) continue;
        // Only growth counts here: a creature of size 5 stays at a capacity of 5.4, a ratio of
        // 1.08, and goes at 6, a ratio of 1.2. A smaller capacity never removes it.
        if (holder->GetCapacity() / creature->GetSize() < CreatureGrowthFactor) kept.holders.insert(holder);
        else host_.RemoveCreature(creature);
    }
    return kept;
}

void HostRefresh::RemoveDyingDressing() {
    auto& source = *host_.GetSource();
    // Water type and stress each suffice: salt water with a coral stress of 0.95 removes both
    // groups.
    DressingGroups dying{.plants = source.IsSaltWater() || source.PlantStress() > DeadlyStress,
                         .corals = source.IsFreshWater() || source.CoralStress() > DeadlyStress};
    if (!dying.plants && !dying.corals) return;
    for (auto& object : host_.Contents().SceneObjects()) {
        if (auto dressable = As<DressablePart>(object)) dressable->RemoveDressingKinds(dying);
        else if (auto composite = As<CompositeItem>(object)) composite->ExportMembers(dying);
    }
    for (auto& part : {As<StrewnPart>(host_.GetGround()), As<StrewnPart>(host_.GetBackgroundWall())})
        if (Alive(part)) part->RemoveDressingKinds(dying);
}

void HostRefresh::RequestPartRefresh(const Kept& kept) {
    auto& source = *host_.GetSource();
    // Parts may arrive after the host is gone, so the callback holds it weakly and reaches this
    // refresh through it.
    source.RefreshParts(kept.records, pending_, [host = WeakRef(&host_)](const Ref<ScenePart>& part) {
        if (Alive(host)) host->Refresh().OnRefreshPartReady(part);
    });
    if (kept.objectsMoved) host_.Contents().RegenerateDressing();
    source.RefreshHolders(kept.holders);
}

void HostRefresh::OnRefreshPartReady(const Ref<ScenePart>& part) {
    --pending_;
    // A part that is empty, dead or no placed item has still been counted above, or the refresh
    // would never end.
    if (auto item = As<PlacedItem>(part); Alive(item)) item->ApplyPlacement();
    if (pending_ > 0) return;

    auto& world = host_.GetWorld();
    world.Options().RefreshGround();
    world.RequestRefresh();
    host_.Contents().EvaluateProbes();
    // Taken out before the call, so that a refresh started from within it can store its own
    // callback.
    auto done = std::exchange(done_, {});
    if (done) done();
    host_.OnContentChanged();
    if (world.Lighting().IsNightMode()) world.Lighting().SetNightMode(true);
    host_.Coatings().RefreshCoatings();
}

}
