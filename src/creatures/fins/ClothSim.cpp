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
    // The bones stand still between the sub-steps, so one update serves them all.
    UpdateAnchors();
    accumulator_ += seconds;
    auto due = Mathf::FloorToInt(accumulator_ / SubStepSeconds);
    if (due < 1) return 0;
    accumulator_ = std::fmod(std::max(accumulator_ - float(due) * SubStepSeconds, 0.0f), SubStepSeconds);
    auto count = std::min(due, MaxSubSteps);
    for (int i = 0; i < count; ++i) RunSubStep();
    return count;
}

void ClothSim::RunSubStep() {
    for (auto& point : points_) {
        if (point.Stiffens()) point.SetStiffness(value_);
        point.Step();
    }
    for (auto& spring : springs_) std::visit([](auto& each) { each.Solve(); }, spring);
}

void ClothSim::UpdateAnchors() {
    skeleton_.Update();
    for (auto& anchor : anchors_) anchor.Update(skeleton_);
}

void ClothSim::SyncAll() {
    UpdateAnchors();
    for (auto& point : points_) point.SnapToTarget();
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
