#include "creatures/fins/ClothSim.h"

namespace game {

using namespace engine;

VectorRig& ClothSim::AddAnchor(const VectorRig::Setup& setup) {
    auto& anchor = anchors_.emplace_back(setup);
    particles_.push_back(&anchor);
    return anchor;
}

TrailingPoint& ClothSim::AddPoint(const Vector3& position, const VectorRig& parent, float firmness, bool stiffens) {
    auto& point = points_.emplace_back(position, parent, firmness, stiffens);
    particles_.push_back(&point);
    springs_.emplace_back(TrailingConstraint(point));
    return point;
}

int ClothSim::Step(float seconds) {
    UpdateAnchors();
    accumulator_ += seconds;
    auto due = Mathf::FloorToInt(accumulator_ / SubStepSeconds);
    if (due < 1) return 0;
    accumulator_ = std::fmod(std::max(accumulator_ - float(due) * SubStepSeconds, 0.0f), SubStepSeconds);
    auto count = std::min(due, MaxSubSteps);
    // If the bones took the way of many sub-steps at once, the points would trail far behind them.
    const float subStep = 1 / float(due);
    if (due > count) {
        MoveAnchors(1 - float(count) * subStep);
        RestPoints();
    }
    for (int left = count - 1; left >= 0; --left) {
        if (count > 1) MoveAnchors(1 - float(left) * subStep);
        RunSubStep();
    }
    return count;
}

void ClothSim::MoveAnchors(float progress) {
    skeleton_.PoseBetweenUpdates(progress);
    FollowBones();
}

void ClothSim::FollowBones() {
    for (auto& anchor : anchors_) {
        anchor.Update(skeleton_);
        KeepInBounds(anchor);
    }
}

void ClothSim::RunSubStep() {
    for (auto& point : points_) {
        if (point.Stiffens()) point.SetStiffness(value_);
        point.Step();
    }
    for (auto& spring : springs_) std::visit([](auto& each) { each.Solve(); }, spring);
    for (auto& point : points_) {
        point.LimitStretch();
        KeepInBounds(point);
    }
}

void ClothSim::KeepInBounds(RigPoint& point) const { point.position = Vector3::Max(min_, Vector3::Min(max_, point.position)); }

bool ClothSim::IsInBounds(const Vector3& place) const { return Vector3::Max(min_, Vector3::Min(max_, place)) == place; }

void ClothSim::SetBounds(const Vector3& min, const Vector3& max) {
    min_ = min;
    max_ = max;
}

void ClothSim::UpdateAnchors() {
    skeleton_.Update();
    FollowBones();
}

void ClothSim::CarryPoints() {
    for (auto& point : points_) point.MoveBy(-point.Parent().position);
    UpdateAnchors();
    for (auto& point : points_) point.MoveBy(point.Parent().position);
}

void ClothSim::SyncAll() {
    UpdateAnchors();
    RestPoints();
}

void ClothSim::RestPoints() {
    for (auto& point : points_) {
        point.SnapToTarget();
        KeepInBounds(point);
        point.previousPosition = point.position;
    }
}

void ClothSim::ToLocal(const Transform& space) {
    auto toLocal = space.WorldToLocalMatrix();
    for (auto* particle : particles_) particle->position = toLocal.MultiplyPoint3x4(particle->position);
}

void ClothSim::SetValue(float value) { value_ = std::isnan(value) ? 0 : Mathf::Clamp01(value); }

void ClothSim::SetScale(float scale) {
    for (auto& spring : springs_)
        if (auto* link = std::get_if<RigLink>(&spring)) link->SetScale(scale);
    for (auto& anchor : anchors_) anchor.SetScale(scale);
}

}
