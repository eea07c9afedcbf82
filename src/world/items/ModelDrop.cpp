#include "world/items/ModelDrop.h"
#include "base/ScopeExit.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/TerrainCollider.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelObject.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

/// The part of a stone's size by which it may overlap others: stones lean against each other, and colliders are a little larger than they look.
constexpr float TouchDepth = 1 / 16.0f;

/// Removes the downward part of a push, since the ground is below the model.
Vector3 WithoutFall(Vector3 push) {
    push.y = std::max(push.y, 0.0f);
    return push;
}

}

ModelDrop::ModelDrop(ModelObject& model) : model_(model), host_(*model.GetHost()), size_(model.Size()), start_(model.GetPosition()) {
    Physics::SyncTransforms();
    const auto bounds = model.ColliderBounds();
    foot_ = {bounds.center.x, bounds.Min().y, bounds.center.z};
    // A model that doesn't fit between two panes is centred between them.
    margin_ = Vector3::Min(bounds.extents, host_.GetVolumeBounds().extents);
    margin_.y = 0;
}

void ModelDrop::LandAt(const Vector3& point) {
    const bool isOnGround = point.y < model_.GroundHeight(point) + size_ / 10;
    auto free = isOnGround ? FindFreeOffset(point, 2 * size_) : std::nullopt;
    if (!free) {
        offset_ = OffsetTo(point);
        AvoidOthers();
        // Between many others the pushes may lead far away, or above the tank, although there is free ground nearby.
        const float distance = Vector3::Distance(point, foot_ + offset_);
        if (distance > size_) free = FindFreeOffset(point, distance);
    }
    if (free) offset_ = *free;
    Fall();
}

Vector3 ModelDrop::OffsetTo(Vector3 place) const {
    host_.ClampInside(place, margin_);
    place.y = std::max({place.y, model_.GroundHeight(place), host_.GetFloorHeight()});
    return place - foot_;
}

std::optional<Vector3> ModelDrop::FindFreeOffset(const Vector3& point, float reach) const {
    constexpr int Rings = 15, Directions = 16;
    for (int ring = 0; ring <= Rings; ++ring) {
        for (int direction = 0; direction < (ring == 0 ? 1 : Directions); ++direction) {
            const auto turn = Quaternion::Euler(0, 360.0f * float(direction) / Directions, 0);
            auto place = point + turn * Vector3::back * (reach * float(ring) / Rings);
            place.y = model_.GroundHeight(place);
            const auto offset = OffsetTo(place);
            // A branch that spreads above the place may reach into the model's top.
            const auto push = PushOutOfOthers(offset, size_ / 4);
            if (push.Magnitude() < size_ / 4 && WithoutFall(push).Magnitude() < size_ * TouchDepth) return offset;
        }
    }
    return {};
}

void ModelDrop::AvoidOthers() {
    constexpr int MaxPushes = 20, MaxLifts = 100;
    for (int count = 0; count < MaxPushes; ++count) {
        const auto push = WithoutFall(PushOutOfOthers(offset_));
        if (push.Magnitude() < size_ / 100) break;
        offset_ = OffsetTo(foot_ + offset_ + push);
    }
    // Between others, or between one and the glass, only the way up is left.
    const float lift = host_.GetVolumeBounds().Size().y / MaxLifts;
    for (int count = 0; count < MaxLifts && !IsClearAfter(offset_); ++count) offset_.y += lift;
}

void ModelDrop::Fall() {
    constexpr int MaxSlides = 100, MaxStalls = 5;
    constexpr float SteepestRest = 0.7f;   // the y of the face's normal
    // Plants and fish carry nothing, and a model that reaches above the tank doesn't hang from its lid.
    const auto& layers = host_.GetWorld().Layers();
    auto& body = *model_.Body();
    body.SetExcludeLayers(LayerMask::Of({layers.plantLayer, layers.creatureLayer, layers.groundLayer}));
    ScopeExit restore([&] { body.SetExcludeLayers({}); });
    ApplyOffset();
    int stalls = 0;   // between neighbours it may slide to and fro without getting lower
    float lowest = offset_.y;
    for (int slide = 0; slide < MaxSlides; ++slide) {
        const float heightAboveFloor = std::max(foot_.y + offset_.y - host_.GetFloorHeight(), 0.0f);
        const auto below = body.SweepTest(Vector3::down, heightAboveFloor, QueryTriggerInteraction::Ignore);
        offset_.y -= below ? below->distance : heightAboveFloor;
        ApplyOffset();
        if (!below) return SettleOnFloor();
        if (below->normal.y > SteepestRest || As<TerrainCollider>(below->collider)) return;
        if (offset_.y > lowest - size_ / 20) ++stalls;
        if (stalls == MaxStalls) return;
        lowest = std::min(lowest, offset_.y);
        // A steep face carries nothing, so the model slides on along it.
        const auto outwards = Vector3(below->normal.x, 0, below->normal.z).Normalized();
        const auto further = OffsetTo(foot_ + offset_ + outwards * (size_ / 5));
        if (!IsClearAfter(further - offset_)) return;   // something on the other side holds it
        offset_ = further;
        ApplyOffset();
    }
}

void ModelDrop::SettleOnFloor() {
    const auto& layers = host_.GetWorld().Layers();
    auto& body = *model_.Body();
    body.SetExcludeLayers(LayerMask::Of({layers.plantLayer, layers.creatureLayer}));
    if (const auto floor = body.SweepTest(Vector3::down, Mathf::Infinity, QueryTriggerInteraction::Ignore)) offset_.y -= floor->distance;
    ApplyOffset();
}

void ModelDrop::ApplyOffset() { model_.SetPose(start_ + offset_, model_.GetRotation()); }

bool ModelDrop::IsClearAfter(const Vector3& move) const {
    return PushOutOfOthers(move, size_ * TouchDepth).Magnitude() < size_ * TouchDepth;
}

Vector3 ModelDrop::PushOutOfOthers(const Vector3& move, float enough) const {
    struct Neighbour {
        Ref<Collider> collider;
        Bounds bounds;
    };
    auto& colliders = model_.Colliders();
    const auto room = model_.ColliderBounds();
    const QueryFilter items{LayerMask::Of({host_.GetWorld().Layers().itemLayer}), QueryTriggerInteraction::Ignore};
    std::vector<Neighbour> neighbours;
    for (auto& other : Physics::OverlapBox({room.center + move, room.extents}, items))
        if (!As<TerrainCollider>(other) && std::ranges::find(colliders, other) == colliders.end())
            neighbours.push_back({other, other->GetBounds()});

    Vector3 longest;
    for (auto& collider : colliders) {
        auto& pose = collider->GetTransform();
        auto bounds = collider->GetBounds();
        bounds.center += move;
        for (auto& [other, otherBounds] : neighbours) {
            if (!bounds.Intersects(otherBounds)) continue;
            auto& otherPose = other->GetTransform();
            auto overlap = Physics::ComputePenetration(*collider, pose.Position() + move, pose.Rotation(), *other, otherPose.Position(),
                                                       otherPose.Rotation());
            if (overlap && overlap->distance > longest.Magnitude()) longest = overlap->direction * overlap->distance;
            if (longest.Magnitude() >= enough) return longest;
        }
    }
    return longest;
}

}
