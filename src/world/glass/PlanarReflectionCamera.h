#pragma once
#include "engine/view/Camera.h"

namespace game {

class ReflectionSurface;
class WorldManager;

/// Renders a reflection: the scene from the view camera's mirror image, without what lies behind the mirror.
class PlanarReflectionCamera : public engine::Component {
public:
    /// The manager owns the component.
    explicit PlanarReflectionCamera(WorldManager& world) : world_(world) {}

    /// Returns the matrix that mirrors points in the plane (unit normal, distance).
    static engine::Matrix4x4 CalculateReflectionMatrix(const engine::Vector4& plane);
    /// Returns, in the camera's space, the plane that lies just before the one through `point`.
    static engine::Vector4 CameraSpacePlane(const engine::Camera& camera, const engine::Vector3& point, const engine::Vector3& normal,
                                            float sideSign);

    /// Sets the camera whose view is mirrored; at first that of the camera rig.
    void SetViewCamera(engine::Camera& camera) { viewCamera_ = &camera; }
    const Ref<engine::Camera>& ViewCamera() const { return viewCamera_; }
    /// Mirrors show creatures only with this and with continuous reflections.
    void SetIncludeCreatures(bool include) { includeCreatures_ = include; }

    bool IsRendering() const { return currentSurface_ != nullptr; }
    bool IsSurfaceVisible(ReflectionSurface& surface) const;
    /// Does nothing while another reflection is being rendered.
    void RenderReflection(ReflectionSurface& surface);

    void Awake() override;
    void OnDestroy() override;

private:
    class RenderScope;

    void MirrorViewCamera(const engine::Vector3& point, const engine::Vector3& normal);
    /// Returns the part of the picture that the mirror can show.
    engine::Rect SeenPartOf(const ReflectionSurface& surface) const;
    engine::LayerMask CullingMaskFor(const ReflectionSurface& surface) const;
    bool IsOwnRender(const engine::Camera& camera) const { return IsRendering() && &camera == reflectionCamera_.Get(); }
    void OnCameraPreCull(engine::Camera& camera);
    void OnCameraPreRender(engine::Camera& camera);
    void OnCameraPostRender(engine::Camera& camera);

    WorldManager& world_;
    Ref<engine::Camera> viewCamera_;
    Ref<engine::Camera> reflectionCamera_;
    ReflectionSurface* currentSurface_ = nullptr;   ///< set only while its reflection is rendered
    bool includeCreatures_ = true;
};

}
