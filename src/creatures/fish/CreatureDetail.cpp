#include "creatures/fish/CreatureDetail.h"
#include "creatures/fish/Creature.h"
#include "engine/view/Camera.h"

namespace game {

using namespace engine;

/// The fraction of the viewport that a fish's diagonal must span for full detail.
static constexpr float MinViewportSpan = 0.05f;

void CreatureDetail::SetMode(DetailMode mode) {
    if (mode == mode_) return;
    mode_ = mode;
    auto pending = std::exchange(pendingReduction_, {});
    if (pending) pending->Stop();

    creature_.Body().SetActive(mode == DetailMode::Full);
    if (mode == DetailMode::Full) creature_.Look().SetAnimated(true);
    else ReduceLookLater();
}

/// Waits for the locked joints to straighten the body, so that the fins stiffen where the rest pose has them.
void CreatureDetail::ReduceLookLater() {
    pendingReduction_ = creature_.StartCoroutine([this, step = 0]() mutable {
        if (++step == 1) return Wait::FixedStep();
        if (step == 2) return Wait::FrameEnd();
        creature_.Look().SetAnimated(false);
        return Wait::Done();
    });
}

void CreatureDetail::Update(const Camera& camera) {
    if (creature_.Look().Skin().IsVisible()) SetMode(IsInsignificant(camera) ? DetailMode::Reduced : DetailMode::Full);
}

bool CreatureDetail::IsInsignificant(const Camera& camera) const {
    auto& eye = camera.GetTransform();
    auto position = creature_.GetTransform().Position();
    if (Vector3::Dot(position - eye.Position(), eye.Forward()) < 0) return true;

    auto corner = (eye.Right() + eye.Up()) * (creature_.GetSize() / 2);
    auto span = camera.WorldToViewportPoint(position + corner) - camera.WorldToViewportPoint(position - corner);
    return Vector2(span.x, span.y).Magnitude() < MinViewportSpan;
}

}
