/*
 * Draws the shafts of one light, whose strength eases up while the light is in view and unblocked
 * and down when it is not. Rebuild uploads the values that stay fixed between frames and notes
 * whether the light is a spot light, so it must run before Render and again when the light
 * changes. Render asks FollowLight for the light's place and strength, then draws into a reduced
 * buffer. The intensity, angle and time carry over from frame to frame.
 */
#include "rendering/effects/stages/ShaftsStage.h"
#include "engine/assets/loading/Resources.h"
#include "engine/physics/Physics.h"
#include "engine/view/Light.h"
#include "engine/view/ViewSystem.h"
#include "rendering/effects/PostEffect.h"
#include <cmath>

namespace game {

using namespace engine;
namespace Ids = PostEffectIds;

namespace {

constexpr float SlowestRate = 0.001f;
constexpr float SunDistance = 1000;
/// From the viewport's middle to where the shafts have faded: a tenth beyond its edge.
constexpr float Reach = 0.6f;
constexpr float NearCentreSquared = 0.00025f;

// Takes the first directional light. Without one the sun stays empty and Render draws nothing.
Ref<Transform> FindSun() {
    for (auto light : ViewSystem::Current().lights)
        if (light->type == LightType::Directional) return &light->GetTransform();
    return {};
}

// The count is sent halved but never below 1, so 6 becomes 3 and 1 stays 1.
Vector4 Packed(const ShaftsFan& fan, float width) { return {fan.length, std::max(float(fan.count) / 2, 1.0f), width, fan.turn}; }

Vector4 Packed(const ShaftsSpot& spot) { return {0, spot.size, spot.position, spot.brightness}; }

}

void ShaftsStage::Rebuild(Material& material, PostEffectSettings& settings) {
    // At a rate of 0 the intensity would never move. The limits are written back to the settings
    // even on the minimal path, which uploads nothing.
    settings.ShaftsRiseRate = std::max(settings.ShaftsRiseRate, SlowestRate);
    settings.ShaftsFallRate = std::max(settings.ShaftsFallRate, SlowestRate);
    if (settings.Mode == RenderPath::Minimal) return;

    material.SetVector(Ids::ShaftsRays,
                       {settings.ShaftsCoreBrightness, settings.ShaftsCoreSize, settings.ShaftsRayFalloff, settings.ShaftsRayBrightness});
    // Keeps both widths above 0 when the settings hold 0: the first by a floor, the second by a
    // small addition.
    material.SetVectorArray(Ids::ShaftsFans, std::array{Packed(settings.ShaftsFirstFan, std::max(settings.ShaftsFirstFan.width, 0.0001f)),
                                                        Packed(settings.ShaftsSecondFan, settings.ShaftsSecondFan.width + 0.0001f)});
    material.SetVectorArray(Ids::ShaftsSpots, std::array{Packed(settings.ShaftsFirstSpot), Packed(settings.ShaftsSecondSpot),
                                                         Packed(settings.ShaftsThirdSpot), Packed(settings.ShaftsFourthSpot)});
    material.SetVector(Ids::ShaftsRing, {settings.ShaftsRingRadius, settings.ShaftsRingSharpness, settings.ShaftsRingBrightness * 100});
    if (auto pattern = Resources::Load<Texture>(PostEffect::ShaftsPatternResource)) {
        pattern->wrapMode = TextureWrapMode::Repeat;
        material.SetTexture(Ids::ShaftsPattern, pattern);
    }

    if (!Alive(settings.ShaftsSun)) settings.ShaftsSun = FindSun();
    auto light = Alive(settings.ShaftsSun) ? settings.ShaftsSun->GetGameObject().GetComponent<Light>() : nullptr;
    isSpotLight_ = light && light->type == LightType::Spot;
}

Vector3 ShaftsStage::FollowLight(const EffectFrame& frame, const Transform& light) {
    auto& settings = frame.settings;
    auto eye = frame.camera.GetTransform().Position();
    // A directional light has no position that matters, so it is placed 1000 units from the eye,
    // against the way it shines.
    auto toLight = isSpotLight_ ? light.Position() - eye : light.Forward() * -SunDistance;
    auto place = frame.camera.WorldToViewportPoint(eye + toLight);

    // Falls from 1 in the middle of the view to 0 at Reach. A light right on the edge, 0.5 away,
    // still has 1 - 0.5 / 0.6, about 0.17. A light behind the camera counts as 0.
    auto nearness = place.z > 0 ? 1 - std::max(std::abs(place.x - 0.5f), std::abs(place.y - 0.5f)) / Reach : 0;
    auto rayLength = isSpotLight_ ? toLight.Magnitude() : frame.camera.farClipPlane;
    // The ray is cast only for a light within reach. It stops at a spot light itself, so that
    // nothing behind the lamp can hide it, and at the far plane for a directional one.
    auto isVisible = nearness > 0 && !Physics::Raycast({eye, toLight}, rayLength, {.layers = settings.ShaftsOcclusionLayers});
    auto wanted = isVisible ? nearness * settings.ShaftsIntensity : 0;
    auto rate = wanted > intensity_ ? settings.ShaftsRiseRate : settings.ShaftsFallRate;
    // Covers a share of the remaining distance in each frame. Unscaled time keeps the fade going
    // at its own pace when game time slows, while the spin follows game time.
    intensity_ = Mathf::Lerp(intensity_, wanted, Time::UnscaledDeltaTime() * EffectStepsPerSecond * rate);
    return place;
}

EffectFrame::Target ShaftsStage::Render(EffectFrame& frame, const EffectFrame::Target& glow) {
    auto& settings = frame.settings;
    if (!settings.ShaftsEnabled || !Alive(settings.ShaftsSun)) return {};
    auto place = FollowLight(frame, *settings.ShaftsSun.Lock());
    if (intensity_ <= 0) return {};

    Vector2 fromCentre(place.x - 0.5f, 0.5f - place.y);
    // Within about 0.016 of the middle, a tiny move of the light would swing the angle widely, so
    // the last one can be held.
    if (!settings.ShaftsHoldAngleNearCentre || fromCentre.SqrMagnitude() > NearCentreSquared)
        angle_ = std::atan2(fromCentre.y, fromCentre.x);
    frame.material.SetColor(Ids::ShaftsTint, settings.ShaftsTint * intensity_);
    frame.material.SetVector(Ids::ShaftsLight, {place.x, place.y, settings.ShaftsSpinSpeed * time_ + 0.5f, angle_});
    frame.material.SetTexture(Ids::ShaftsSource, frame.source);
    time_ += Time::DeltaTime();

    auto buffer = frame.Keep(frame.Width() / settings.ShaftsDownsample, frame.Height() / settings.ShaftsDownsample);
    // The caller's glow is drawn into the buffer along with the shafts, so the result stands for
    // both.
    if (glow) frame.Draw(EffectPasses::ShaftsOverGlow, glow, buffer);
    else frame.Draw(EffectPasses::Shafts, frame.source, buffer);
    return buffer;
}

}
