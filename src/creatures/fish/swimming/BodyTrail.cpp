#include "creatures/fish/swimming/BodyTrail.h"
#include "creatures/fish/body/BodyChain.h"

namespace game {

using namespace engine;

static constexpr float SpacingShare = 0.0625f;   ///< of the fish's length
static constexpr float BlendPerStep = 0.033f;

BodyTrail::BodyTrail(const BodyChain& chain, float fishSize) : chain_(chain) {
    UpdateSpacing(fishSize);
    nodes_.fill({.position = chain.GetTailTransform().Position()});
    Resync();
}

void BodyTrail::UpdateSpacing(float fishSize) { spacing_ = fishSize * SpacingShare; }

void BodyTrail::Update() {
    auto position = chain_.GetRootBody()->Position();
    auto motion = (position - nodes_[head_].position).Normalized();
    if (Vector3::Dot(-chain_.Root().Right(), motion) < 0.5f) return Resync();
    Push(position);
    followBlend_ = Mathf::MoveTowards(followBlend_, 1, BlendPerStep);
}

void BodyTrail::Resync() {
    auto& segments = chain_.Segments();
    for (auto segment = segments.rbegin(); segment != segments.rend(); ++segment) Push(segment->body->Position());
    Push(chain_.GetRootBody()->Position());
    followBlend_ = Mathf::MoveTowards(followBlend_, 0, BlendPerStep);
}

void BodyTrail::Push(const Vector3& position) {
    nodes_[head_] = {.position = position, .distance = Vector3::Distance(position, NodeOfAge(1).position)};
    if (nodes_[head_].distance < spacing_) return;
    head_ = (head_ + NodeCount - 1) % NodeCount;
    nodes_[head_] = {.position = position};
}

Vector3 BodyTrail::PointAlong(float distance) const {
    if (distance < 0.00001f) return nodes_[head_].position;
    float length = 0;
    for (std::size_t age = 0; age < NodeCount; ++age) {
        auto& node = NodeOfAge(age);
        if (distance <= length + node.distance)
            return Vector3::Lerp(node.position, NodeOfAge(age + 1).position, (distance - length) / node.distance);
        length += node.distance;
    }
    float rest = std::fmod(distance, length);
    return rest > 0 ? PointAlong(rest) : nodes_[head_].position;   // a trail without length leaves NaN
}

}
