/*
 * Places a camera before its host's volume, and swaps global render state around each of its
 * renders. OnPreRender saves the state and replaces it, and OnPostRender puts it back. The two
 * must run in pairs, because fog, keywords and shader values are shared with the other cameras.
 */
#include "dives/showcase/HostViewCamera.h"
#include "engine/view/RenderSettings.h"
#include "rendering/ShaderNames.h"
#include "world/ShaderGlobals.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

// The position in this list is also the index into savedKeywords_, so the two must have the same
// length and the order must not change between saving and restoring.
static std::array<KeywordId, 5> IsolatedKeywords() {
    using namespace ShaderKeywords;
    return {SimpleShading, FineShading, LightEffects, DiveSite, DiveWater};
}

void HostViewCamera::FrameHost() {
    auto& camera = GetCamera();
    auto size = host_.GetVolumeBounds().Size();
    // Measured from the volume's centre. Taking off half the depth makes the width fit at the far
    // face: a fit of 324 with a depth of 75 gives 286.5, and clip planes at 211.5 and 361.5.
    auto distance = FitDistance(Camera::VerticalToHorizontalFieldOfView(camera.fieldOfView, camera.Aspect()), size.x) - size.z / 2;
    GetTransform().SetLocalPosition({0, 0, -distance});
    camera.nearClipPlane = std::max(distance - size.z, 0.01f);
    camera.farClipPlane = distance + size.z;
}

float HostViewCamera::FitDistance(float horizontalFieldOfView, float width) const {
    // The lower limit keeps FrameHost's distance at 1.25 depths or more, so the camera stays
    // outside the volume.
    return std::max(width / 2 / std::tan(horizontalFieldOfView / 2 * Mathf::Deg2Rad), 1.75f * host_.GetVolumeBounds().Size().z);
}

void HostViewCamera::IsolateRenderState() {
    auto& settings = RenderSettings::Current();
    savedFog_ = std::exchange(settings.fog, false);
    savedAmbient_ = std::exchange(settings.ambientLight, ambientColour);
    auto keywords = IsolatedKeywords();
    for (std::size_t i = 0; i < keywords.size(); ++i) {
        savedKeywords_[i] = Shader::IsKeywordEnabled(keywords[i]);
        Shader::DisableKeyword(keywords[i]);
    }
    savedLightCount_ = Shader::Globals().GetFloat(ShaderGlobals::LightCount);
    savedDaylight_ = Shader::Globals().GetFloat(ShaderGlobals::Daylight);
    Shader::SetGlobalFloat(ShaderGlobals::LightCount, 0);
    Shader::SetGlobalFloat(ShaderGlobals::Daylight, 0);
    ApplyVolumeBoundsToShaders(&host_);
}

void HostViewCamera::RestoreRenderState() {
    auto& settings = RenderSettings::Current();
    settings.fog = savedFog_;
    settings.ambientLight = savedAmbient_;
    auto keywords = IsolatedKeywords();
    // IsolateRenderState has turned the whole list off, so only those that were on need a change.
    for (std::size_t i = 0; i < keywords.size(); ++i)
        if (savedKeywords_[i]) Shader::EnableKeyword(keywords[i]);
    Shader::SetGlobalFloat(ShaderGlobals::LightCount, savedLightCount_);
    Shader::SetGlobalFloat(ShaderGlobals::Daylight, savedDaylight_);
    ApplyVolumeBoundsToShaders(host_.GetWorld().CurrentHost().Get());
}

void HostViewCamera::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    ViewportScaleCamera::OnRenderImage(source, destination);
    GetCamera().rect = {0, 0, 1, 1};
}

}
