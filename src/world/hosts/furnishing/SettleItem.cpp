#include "world/hosts/furnishing/SettleItem.h"
#include "core/values/SeededRandom.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostBoundary.h"
#include "world/items/PlacedItem.h"

namespace game {

using namespace engine;

namespace {

/// How far a collider may reach into the glass.
constexpr float GlassTolerance = 0.05f;
/// A push out of the glass goes by the deepest overlap of each collider, so a corner may need several.
constexpr int MaxPushes = 3;

bool IsInside(const SceneHost& host, const PlacedItem& item) {
    for (auto& wall : host.Boundary().Colliders()) {
        for (auto& collider : item.Colliders()) {
            auto& pose = collider->GetTransform();
            auto overlap = Physics::ComputePenetration(*collider, pose.Position(), pose.Rotation(), *wall, {}, Quaternion::identity);
            if (overlap && overlap->distance > GlassTolerance) return false;
        }
    }
    auto position = item.GetPosition();
    return Vector3::Distance(host.ClosestPoint(position), position) <= GlassTolerance;
}

/// The private scene has no glass, so a drop may have left the item partly outside.
bool KeepInsideTank(const SceneHost& host, PlacedItem& item) {
    if (host.GetKind() == HostKind::DiveSite) return true;
    for (int push = 0; push < MaxPushes; ++push) {
        item.MoveConstrained(item.GetPosition());
        Physics::SyncTransforms();
        if (IsInside(host, item)) return true;
    }
    return false;
}

bool TryPlace(PlacedItem& item, const PlacementRecord& record, const PhysicsScene& scene, SeededRandom& random) {
    if (record.isExplicit) return true;
    DropRequest request{.area = record.region,
                        .belowTopOnly = record.rule->belowTopOnly,
                        .noSimulation = record.rule->noSimulation,
                        .depthOther = record.size * record.rule->firstSizeFactor,
                        .depthGround = record.size * record.rule->secondSizeFactor};
    return item.TryDropPlace(scene, request, random);
}

/// The place is the seed, so that an item that is put there again gets the same dressing.
void Decorate(const SceneHost& host, PlacedItem& item, const PlacementRule& rule) {
    auto seed = Mathf::RoundToInt(item.GetPosition().x * 100);
    SeededRandom random(seed);
    Random::InitState(seed);
    auto request = rule.decoration.Request();
    if (rule.decorationKind != DecorationKind::Ground) item.SeedAnchors(request, random);
    if (rule.decorationKind != DecorationKind::Item) host.GetGround()->ScatterInCircle(request, random, item.GetPosition(), item.Size());
}

}

bool SettleItem(const Ref<PlacedItem>& item, const PlacementRecord& record, const PhysicsScene& scene, SeededRandom& random) {
    auto host = item->GetHost();
    item->ApplyPlacement();
    if (!item->IsBuilt() || !TryPlace(*item, record, scene, random) || !KeepInsideTank(*host, *item)) {
        host->RemoveSceneObject(item);
        return false;
    }

    auto& rule = *record.rule;
    if (Alive(rule.anchor))
        rule.anchor->entries.push_back({record.selector, record.seed, item->GetPosition(), item->GetRotation(), record.size});
    if (rule.kind == PlacementKind::ScanTarget) host->RegisterTarget(item);
    else Decorate(*host, *item, rule);
    return true;
}

}
