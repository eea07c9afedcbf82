/*
 * Keeps the head's recent path as a row of evenly spaced nodes, and a blend that tells how far the
 * segments may rely on it. Steady forward swimming raises the blend; otherwise the path is laid
 * along the body again and the blend sinks.
 */
#include "creatures/fish/swimming/BodyTrail.h"
#include "creatures/fish/body/BodyChain.h"

namespace game {

using namespace engine;

static constexpr std::size_t NodeCount = 18;
static constexpr float SpacingShare = 0.0625f;   ///< of the fish's length
// From 0 to 1 takes 31 steps.
static constexpr float BlendPerStep = 0.033f;

BodyTrail::BodyTrail(const BodyChain& chain, float fishSize)
    : chain_(chain), path_(NodeCount, fishSize * SpacingShare, chain.GetTailTransform().Position()) {
    Resync();
}

void BodyTrail::UpdateSpacing(float fishSize) { path_.SetSpacing(fishSize * SpacingShare); }

void BodyTrail::Update() {
    auto position = chain_.GetRootBody()->Position();
    auto motion = (position - path_.Newest()).Normalized();
    // A head at rest has a motion of zero length, so its product is 0 and it ends up here too.
    if (Vector3::Dot(-chain_.Root().Right(), motion) < 0.5f) return Resync();
    Push(position);
    followBlend_ = Mathf::MoveTowards(followBlend_, 1, BlendPerStep);
}

void BodyTrail::Resync() {
    auto& segments = chain_.Segments();
    // Tail first, since the path's newest point has to be the head.
    for (auto segment = segments.rbegin(); segment != segments.rend(); ++segment) Push(segment->body->Position());
    Push(chain_.GetRootBody()->Position());
    followBlend_ = Mathf::MoveTowards(followBlend_, 0, BlendPerStep);
}

}
