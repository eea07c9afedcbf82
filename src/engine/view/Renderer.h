#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/scene/Transform.h"
#include <optional>

namespace engine {

class Camera;

enum class ShadowCastingMode : std::uint8_t { Off, On, TwoSided, ShadowsOnly };
enum class ReflectionProbeUsage : std::uint8_t { Off, BlendProbes, BlendProbesAndSkybox, Simple };

/// What a renderer draws for one camera. The renderer keeps the mesh and the bones unchanged until it is asked again.
struct RenderGeometry {
    const Mesh* mesh = nullptr;   ///< null: nothing to draw
    Matrix4x4 model = {};
    std::span<const Matrix4x4> bones = {};   ///< see `DrawCall::bones`
};

/// Base of the components that cameras draw. A derived class supplies its bounds and its geometry;
/// if it overrides `OnEnable` or `OnDisable`, it calls these.
class Renderer : public Component {
public:
    /// One for each sub-mesh; further ones are drawn over the last sub-mesh. Empty and destroyed ones are skipped.
    std::vector<Ref<Material>> sharedMaterials;
    ReflectionProbeUsage reflectionProbeUsage = ReflectionProbeUsage::BlendProbes;
    Ref<Transform> probeAnchor;                                    ///< where the probe is chosen; empty: by the bounds
    ShadowCastingMode shadowCastingMode = ShadowCastingMode::On;   ///< stored only
    bool receiveShadows = true;                                    ///< stored only

    /// The first material, or an empty reference.
    Ref<Material> SharedMaterial() const;
    void SetSharedMaterial(const Ref<Material>& material);
    /// Whether it passed a camera's culling in this frame or the previous one. Doesn't depend on the draw mode.
    bool IsVisible() const;

    /// The mesh's bounds, until others are set.
    Bounds LocalBounds() const { return localBounds_ ? *localBounds_ : MeshBounds(); }
    void SetLocalBounds(const Bounds& bounds) { localBounds_ = bounds; }

    /// In world space. Asked in every culling, also in a world that doesn't draw, so it must be cheap.
    virtual Bounds WorldBounds() const = 0;
    /// Asked once in each render that really draws this renderer, after all of that render's will-render and pre-render calls.
    virtual RenderGeometry GeometryFor(const Camera& camera) = 0;

    /// These register the renderer with the `ViewSystem`, and remove it.
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual Bounds MeshBounds() const { return {}; }
    /// Returns the box along the world's axes that encloses the transformed bounds.
    static Bounds TransformBounds(const Bounds& bounds, const Matrix4x4& matrix);

private:
    friend class DrawList;
    std::optional<Bounds> localBounds_;
    std::optional<int> lastVisibleFrame_;
};

}
