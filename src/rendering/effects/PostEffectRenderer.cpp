/*
 * Turns the settings into a material and draws the camera's image with it. `Rebuild` has to come
 * first, since it chooses the texture format and the material that the other methods use. For each
 * image, `PrepareFrame` renders masks and layers with the auxiliary camera, and `Render` then runs
 * the stages on one `EffectFrame`, ending with the composite. `Release` drops all of this, and the
 * next `Rebuild` creates the materials again.
 */
#include "rendering/effects/PostEffectRenderer.h"
#include "engine/assets/loading/Resources.h"
#include "engine/graphics/SystemInfo.h"
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/SettingsUpload.h"
#include "rendering/effects/stages/PictureStages.h"
#include <algorithm>
#include <cctype>

namespace game {

using namespace engine;

namespace {

/// A device with this in its name gets 8-bit textures and fewer blurs.
constexpr auto WeakDeviceText = "mobile";

bool IsWeakDevice() {
    auto name = SystemInfo::GraphicsDeviceName();
    // Taken as `unsigned char`, because `std::tolower` is undefined for negative values.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    return name.find(WeakDeviceText) != std::string::npos;
}

}

void PostEffectRenderer::Rebuild(const Camera* camera) {
    ChooseFormat();
    ChooseMaterial();
    // Runs before the check of the material, so a preset reaches the settings even if the shader
    // is missing.
    settings_.ApplyPreset();
    if (!material_) return;

    if (settings_.PixelSize > 1) {
        // A reference into the world's quality settings, so the limit applies beyond this effect.
        auto& samples = World::Current().quality.antiAliasing;
        samples = std::min(samples, 1);
        if (settings_.PixelateByTarget) settings_.DitherStrength = 0;
    }
    if (settings_.DirtEnabled && !Alive(settings_.DirtTexture)) settings_.DirtTexture = Resources::Load<Texture>(PostEffect::DirtResource);
    if (settings_.ShaftsEnabled) glow_.Shafts().Rebuild(*material_, settings_);
    // Comes last, because the steps above still change settings.
    UploadSettings(*material_, settings_, camera);
}

void PostEffectRenderer::ChooseFormat() {
    auto isWeak = IsWeakDevice();
    auto hasHalves = !isWeak && SystemInfo::SupportsRenderTextureFormat(RenderTextureFormat::ARGBHalf);
    format_ = hasHalves ? RenderTextureFormat::ARGBHalf : RenderTextureFormat::ARGB32;
    if (!isWeak) return;
    settings_.BloomBlurDownsampleReduced = false;
    settings_.StreakReblur = false;
}

void PostEffectRenderer::ChooseMaterial() {
    auto path = std::size_t(settings_.Mode);
    // An unknown mode keeps the material that was in use.
    if (path >= materials_.size()) return;
    if (auto shader = materials_[path] ? nullptr : Shader::Find(PostEffectIds::PathShaders[path])) {
        materials_[path] = New<Material>(shader);
        materials_[path]->hideFlags = HideFlags::DontSave;
    }
    // Empty if the shader wasn't found. The slot stays empty too, so the next rebuild searches
    // again.
    material_ = materials_[path];
}

void PostEffectRenderer::FollowMotion(const Transform& camera) {
    if (settings_.MotionRiseRate <= 0) return;
    auto steps = Time::DeltaTime() * EffectStepsPerSecond;
    if (Vector3::Approximately(camera.Position(), lastPosition_) && camera.Rotation() == lastRotation_) {
        if (sharpenLoss_ <= 0.001f) return;
        sharpenLoss_ -= settings_.MotionFallRate * steps;
    } else {
        lastPosition_ = camera.Position();
        lastRotation_ = camera.Rotation();
        // With an amount of 2 and a rate of 0.5, the loss heads for 1. At one step per frame it
        // goes from 0 to 0.5 and then 0.75.
        sharpenLoss_ = Mathf::Lerp(sharpenLoss_, settings_.SharpenAmount * settings_.MotionRiseRate, settings_.MotionRiseRate * steps);
    }
    // A rise rate above 1 aims beyond the amount, and the last step of a fall can go below 0.
    sharpenLoss_ = Mathf::Clamp(sharpenLoss_, 0, settings_.SharpenAmount);
    UploadSharpening(*material_, settings_, sharpenLoss_);
}

void PostEffectRenderer::PrepareFrame(const Camera& camera) {
    // Released before the early return, so that masks and layers of an earlier frame don't outlive
    // a change of the mode.
    focus_.ReleaseMasks();
    glow_.ReleaseLayers();
    if (!material_ || settings_.Mode == RenderPath::Minimal) return;
    EffectFrame frame(settings_, material_, camera, format_);
    if (settings_.UsesFocusMasks()) focus_.RenderMasks(frame, auxiliaryCamera_);
    glow_.RenderLayers(frame, auxiliaryCamera_);
}

void PostEffectRenderer::Render(const Camera& camera, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    EffectFrame frame(settings_, material_, camera, format_);
    if (target_.IsSupersampled()) frame.Begin(source, camera.PixelWidth(), camera.PixelHeight());
    else frame.Begin(source, source->Width(), source->Height());

    PictureStages::ResolveSupersampling(frame);
    if (settings_.Mode != RenderPath::Minimal) {
        PictureStages::Pixelate(frame);
        if (settings_.FocusEnabled) {
            auto buffer = focus_.Render(frame);
            // Draws to the destination itself, because returning here skips the composite.
            if (settings_.FocusDebugView) return frame.Draw(EffectPasses::FocusDebug, buffer, destination);
        }
        PictureStages::DrawOutline(frame, OutlineTiming::BeforeBloom);
        glow_.Render(frame);
        if (settings_.ExposureEnabled || settings_.LuminanceShiftEnabled) luminance_.Render(frame);
        PictureStages::DrawOutline(frame, OutlineTiming::AfterLuminance);
    }
    PictureStages::Composite(frame, destination);
}

void PostEffectRenderer::Release(Camera* camera) {
    // Detached while `target_` is still the object that was attached.
    if (camera) target_.Detach(*camera);
    target_ = {};
    focus_.ReleaseMasks();
    glow_.ReleaseLayers();
    luminance_.Release();
    auxiliaryCamera_.Destroy();
    // Refers to one of the materials destroyed below, so it is emptied with them.
    material_ = nullptr;
    for (auto& material : materials_) Object::DestroyImmediate(std::exchange(material, nullptr));
}

}
