#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/scene/LayerMask.h"
#include "engine/view/Renderer.h"
#include "world/manager/WorldReflections.h"

namespace game {

class WorldManager;

/// From where a reflection is needed.
enum class MirrorView : std::uint8_t {
    Front,       ///< from the side to which its normal points
    BothSides,   ///< it mirrors the side on which the camera is
    FarRay,      ///< whenever the ray through the top of the camera's image meets its plane
};

struct ReflectionSetup {
    engine::LayerMask cullingMask;
    engine::Vector3 normal;
    float reach = 0;   ///< how deep the space before the mirror is
    MirrorView view = MirrorView::Front;
    /// The materials that get the reflection texture; empty for the renderer's first.
    std::vector<Ref<engine::Material>> materials = {};
};

/// A flat mirror through its scene object's position. It owns the square texture that `PlanarReflectionCamera` draws into.
class ReflectionSurface : public engine::Component, public IReflectionSurface {
public:
    /// Adds a mirror beside the renderer. The caller registers it with the world's reflections.
    static Ref<ReflectionSurface> AddTo(engine::Renderer& renderer, WorldManager& world, ReflectionSetup setup);
    ReflectionSurface(engine::Renderer& renderer, WorldManager& world, ReflectionSetup setup);

    const Ref<engine::RenderTexture>& GetTexture() const { return texture_; }
    const Ref<engine::Renderer>& GetRenderer() const { return renderer_; }
    const ReflectionSetup& GetSetup() const { return setup_; }
    /// Moves the reflection texture from the former materials to the new ones. Keeps the point and the extent metrics.
    void SetSetup(ReflectionSetup setup);
    /// A point of the plane.
    const engine::Vector3& GetPoint() const { return point_; }
    void SetPoint(const engine::Vector3& point) { point_ = point; }
    /// The normal of the side that mirrors at present.
    engine::Vector3 GetSignedNormal() const { return setup_.normal * side_; }
    engine::Vector2 NormalXZ() const { return {setup_.normal.x, setup_.normal.z}; }
    /// The squares of half the width, the reach, half the height and again the reach: the limits for what stands before the mirror.
    const engine::Vector4& ExtentMetrics() const { return extentMetrics_; }
    void SetExtentMetrics(const engine::Vector4& metrics) { extentMetrics_ = metrics; }
    bool IsDirty() const { return dirty_; }

    /// Turns a two-sided mirror towards the camera.
    bool IsVisibleFrom(const engine::Camera& camera);

    void MarkDirty() override { dirty_ = true; }
    void RenderIfDirty() override;
    void SetResolution(int resolution) override;

    void OnWillRenderObject() override;
    void OnDestroy() override { ReleaseTexture(); }

private:
    void CreateTexture(int resolution);
    void ReleaseTexture();
    void SetMaterialsTexture(const Ref<engine::Texture>& texture);

    WeakRef<WorldManager> world_;
    Ref<engine::Renderer> renderer_;
    ReflectionSetup setup_;
    engine::Vector3 point_;
    engine::Vector4 extentMetrics_;
    Ref<engine::RenderTexture> texture_;
    float side_ = 1;
    bool dirty_ = false;
};

}
