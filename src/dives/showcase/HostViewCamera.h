#pragma once
#include "rendering/ViewportScaleCamera.h"
#include <array>

namespace game {

class SceneHost;

/// Makes the camera on the same object render a host other than the current one. For each render it takes the world's fog, lamps and
/// light effects away, and gives the shaders its host's volume. Its parent must stand at the volume's centre.
class HostViewCamera : public ViewportScaleCamera {
public:
    /// The host owns the component.
    HostViewCamera(SceneHost& host, const engine::Color& ambient) : ViewportScaleCamera(1), ambientColour(ambient), host_(host) {}

    engine::Color ambientColour;

    bool IsCameraEnabled() const { return GetCamera().IsEnabled(); }
    void SetCameraEnabled(bool enabled) { GetCamera().SetEnabled(enabled); }
    /// Stands before the volume so that it fills the view, and fits the clip planes to its depth.
    void FrameHost();
    /// Returns the distance from which that width fills a view of these degrees, but at least 1.75 times the volume's depth.
    float FitDistance(float horizontalFieldOfView, float width) const;

    void OnPreRender() override { IsolateRenderState(); }
    void OnPostRender() override { RestoreRenderState(); }
    /// Leaves the camera with the whole of its target.
    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    void IsolateRenderState();
    void RestoreRenderState();

    SceneHost& host_;
    bool savedFog_ = false;
    engine::Color savedAmbient_;
    float savedLightCount_ = 0;
    float savedDaylight_ = 0;
    std::array<bool, 5> savedKeywords_ = {};
};

}
