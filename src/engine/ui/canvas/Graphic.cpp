/*
 * Holds the setters, the tint's fade and the lookups that graphics share. Setters ignore equal
 * values, so setting the same colour each frame doesn't rebuild the mesh.
 */
#include "engine/ui/canvas/Graphic.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/canvas/Canvas.h"

namespace engine {

void Graphic::SetColor(const Color& color) {
    if (color_ == color) return;
    color_ = color;
    SetDirty();
}

void Graphic::SetMaterial(const Ref<Material>& material) {
    if (material_ == material) return;
    material_ = material;
    SetDirty();
}

void Graphic::CrossFadeColor(const Color& tint, float seconds) {
    // A running fade to the same goal goes on instead of starting over. Otherwise the new one
    // starts at the present tint, so nothing jumps; without a usable duration the goal is taken at
    // once.
    if (fadeDuration_ > 0 && tint == tintGoal_ && seconds > 0) return;
    tintStart_ = tint_;
    tintGoal_ = tint;
    fadeTime_ = 0;
    fadeDuration_ = seconds > 0 && std::isfinite(seconds) && tint != tint_ ? seconds : 0;
    if (fadeDuration_ > 0 || tint == tint_) return;
    tint_ = tint;
    SetDirty();
}

void Graphic::AdvanceTint(float seconds) {
    if (fadeDuration_ == 0) return;
    fadeTime_ += seconds;
    tint_ = Color::Lerp(tintStart_, tintGoal_, fadeTime_ / fadeDuration_);
    if (fadeTime_ >= fadeDuration_) fadeDuration_ = 0;
    SetDirty();
}

RectTransform& Graphic::GetRectTransform() const {
    if (!rect_) rect_ = GetGameObject().GetComponent<RectTransform>();
    return *rect_;
}

float Graphic::PixelsPerUnit() const {
    // Layouts ask for it again and again, and the running canvases are found without looking at components.
    for (auto running : InterfaceSystem::Current().Canvases())
        if (GetTransform().IsChildOf(running->GetTransform())) return running->Scale();
    // Reached when no running canvas holds the graphic, such as below an inactive one.
    auto canvas = GetGameObject().GetComponentInParent<Canvas>(true);
    return canvas ? canvas->Scale() : 1;
}

}
