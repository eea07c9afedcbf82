/*
 * Connects the settings and the renderer to the callbacks of the camera. Changes mark the effect
 * as dirty, and `OnPreCull` or `OnRenderImage` rebuilds it before it is used. `PrepareFrame` runs
 * in the hook that `FocusMode` names, `OnRenderImage` draws the image, and `OnPostRender` takes
 * the target off the camera that `OnPreCull` put on.
 */
#include "rendering/effects/PostEffect.h"
#include "engine/graphics/Graphics.h"
#include "engine/view/CameraRender.h"
#include "engine/view/ViewSystem.h"
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/effects/PostEffectRenderer.h"

namespace game {

using namespace engine;

namespace {

bool IsDrawing() { return World::Current().drawMode != DrawMode::Off && !CameraRender::SkipsFrame(); }

}

// `settings_` is declared before `renderer_`, so it already exists when it is handed over here.
PostEffect::PostEffect() : renderer_(std::make_unique<PostEffectRenderer>(settings_)) {}

// Defined here because the `unique_ptr` needs the complete `PostEffectRenderer` to delete it, and
// the header only declares that class.
PostEffect::~PostEffect() = default;

Ref<PostEffect> PostEffect::Instance() {
    // Weak, so that the cache doesn't keep the effect alive. A search without a result isn't
    // cached and is repeated at the next call.
    static WeakRef<PostEffect> cached;
    if (auto instance = cached.Lock(); Alive(instance)) return instance;
    for (auto camera : ViewSystem::Current().cameras) {
        if (auto instance = camera->GetGameObject().GetComponent<PostEffect>()) {
            cached = instance;
            return instance;
        }
    }
    return {};
}

void PostEffect::Rebuild() {
    // Cleared first, so that a change marked during the rebuild still leads to another one.
    dirty_ = false;
    renderer_->Rebuild(GetCamera().Get());
}

Ref<Camera> PostEffect::GetCamera() const { return Alive(camera_) ? camera_.Lock() : nullptr; }

const Ref<Material>& PostEffect::GetMaterial() const { return renderer_->GetMaterial(); }

float PostEffect::RenderScale() const { return ScaledTarget::RenderScaleOf(settings_); }

float PostEffect::AutoFocusDistance() const { return renderer_->Focus().AutoFocusDistance(); }

void PostEffect::SetFocusDistanceOverride(std::function<float(float)> mapping) { renderer_->Focus().distanceOverride = std::move(mapping); }

void PostEffect::StartClosurePulse(float duration, float peak) {
    if (duration > 0) StartCoroutine(ClosurePulse(duration, peak));
}

Coroutine::Step PostEffect::ClosurePulse(float duration, float peak) {
    return [self = WeakRef<PostEffect>(this), duration, peak, start = std::optional<float>(), progress = 0.0f, rising = true]() mutable {
        // The end of the rise restarts the clock for the fall, and the end of the fall ends the
        // routine.
        if (progress >= 1) {
            if (!rising) return Wait::Done();
            rising = false;
            start.reset();
        }
        if (!start) start = Time::Now();
        progress = duration > 0 ? std::min((Time::Now() - *start) / duration, 1.0f) : 1;
        // Halfway, both directions give 0.75 of the peak: 0.5 * 1.5 while rising, 1 - 0.25 while
        // falling. They meet at the full peak, so the turn doesn't jump.
        self->SetVignetteClosure(peak * (rising ? progress * (2 - progress) : 1 - progress * progress));
        return Wait::FrameEnd();
    };
}

void PostEffect::OnEnable() {
    camera_ = GetGameObject().GetComponent<Camera>();
    // Comes before the rebuild, so that the values of the profile are part of the same upload.
    if (settings_.ApplyProfileOnEnable && Alive(profile_)) profile_->ApplyTo(*this);
    if (IsDrawing()) Rebuild();
    else MarkDirty();
}

void PostEffect::OnDisable() { renderer_->Release(GetCamera().Get()); }

void PostEffect::Update() {
    // `FollowMotion` writes to the material without checking it, so one has to exist.
    if (GetMaterial() && Alive(camera_)) renderer_->FollowMotion(GetTransform());
}

void PostEffect::OnPreCull() {
    auto camera = GetCamera();
    if (!camera || !IsDrawing()) return;
    // In every render, because a capture puts the camera's former settings back.
    if (settings_.Mode != RenderPath::Minimal) camera->depthTextureMode = DepthTextureMode::Depth;
    // Has to precede the preparation and the target, since both read the settings and a rebuild
    // can still change them.
    if (dirty_) Rebuild();
    if (settings_.FocusMode == PreparationHook::PreCull) renderer_->PrepareFrame(*camera);
    renderer_->Target().Attach(*camera, settings_);
}

void PostEffect::OnPreRender() {
    auto camera = GetCamera();
    if (camera && IsDrawing() && settings_.FocusMode == PreparationHook::PreRender) renderer_->PrepareFrame(*camera);
}

void PostEffect::OnPostRender() {
    // Doesn't ask `IsDrawing`, so a target is also detached if drawing was turned off after
    // culling.
    if (auto camera = GetCamera()) renderer_->Target().Detach(*camera);
}

void PostEffect::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (!IsDrawing()) return;
    auto camera = GetCamera();
    // Catches settings that changed after culling. A disabled effect is left alone, because
    // `OnDisable` released the materials and a rebuild would create them again.
    if (dirty_ && IsEnabled()) Rebuild();
    if (camera && GetMaterial() && IsEnabled()) renderer_->Render(*camera, source, destination);
    else Graphics::Blit(source, destination);
}

}
