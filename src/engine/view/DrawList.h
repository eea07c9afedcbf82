#pragma once
#include "engine/graphics/DrawCall.h"
#include "engine/view/Camera.h"
#include "engine/view/LevelChoice.h"
#include "engine/view/Lighting.h"
#include "engine/view/Renderer.h"

namespace engine {

class Projector;

/// Turns the renderers that one camera sees into draw calls in drawing order. Its buffers are reused from render to render.
class DrawList {
public:
    /// Collects the renderers within the camera's mask and frustum, and marks them as visible.
    void Cull(const Camera& camera, std::span<Renderer* const> renderers);
    /// Makes the will-render calls of the collected renderers.
    void NotifyVisible() const;
    /// Asks the collected renderers that still run for their geometry, and makes the calls.
    /// They stay valid until the game's code runs again.
    void Build(const Camera& camera, const ReplacementShader& replacement, Lighting& lighting, std::span<Projector* const> projectors);

    /// The queues up to `RenderQueue::LastOpaque`, then the projectors.
    std::span<const DrawCall> OpaqueCalls() const { return std::span(calls_).first(opaqueCallCount_); }
    /// The later queues, far to near within each.
    std::span<const DrawCall> TransparentCalls() const { return std::span(calls_).subspan(opaqueCallCount_); }
    /// Whether the shader of any call uses the uniform.
    bool Uses(PropertyId id) const;

private:
    struct Visible {
        Renderer* renderer;
        Bounds bounds;
    };
    /// A visible renderer that has something to draw.
    struct Shape {
        RenderGeometry geometry;
        int level;   ///< of the mesh
        Bounds bounds;
        int layer;
    };
    /// One material on one sub-mesh.
    struct Item {
        int queue;
        float distance;        ///< from the eye; 0 in the opaque queues
        std::uint32_t order;   ///< of collection, which decides between equals
        std::uint32_t shape;
        int subMesh;
        bool isOverlay;   ///< drawn over a sub-mesh that has a material already
        const Material* material;
        const ShaderValues* lighting;
    };

    void AddItems(const Visible& visible, const Camera& camera, const LevelChoice& levels, float distance, Lighting& lighting);
    void SortItems();
    DrawCall CallFor(const Item& item) const;
    void AddCalls(std::span<const Item> items, const ReplacementShader& replacement);
    void AddProjectorCalls(std::span<const Item> items, const Projector& projector, ShaderValues& values);

    std::vector<Visible> visible_;
    std::vector<Shape> shapes_;
    std::vector<Item> items_;
    std::vector<DrawCall> calls_;
    std::size_t opaqueCallCount_ = 0;
    std::vector<ShaderValues> projectorValues_;
};

/// Appends a copy of the call for each enabled pass of the material.
void AddEnabledPasses(std::vector<DrawCall>& calls, DrawCall call, const Material& material);

}
