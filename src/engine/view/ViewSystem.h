#pragma once
#include "base/Event.h"
#include "engine/assets/Mesh.h"
#include "engine/scene/World.h"
#include "engine/view/RenderSettings.h"

namespace engine {

class Camera;
class CameraRender;
class Light;
class Projector;
class ReflectionProbe;
class Renderer;
struct RenderBuffers;

/// Whether a registered component still takes part: a call may have disabled or destroyed it since it was collected.
inline bool IsRunning(const Component& component) { return component.IsActiveAndEnabled() && !component.IsDestroyed(); }

/// A world's cameras, renderers, lights, probes and projectors, and its render settings.
class ViewSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::View;
    static ViewSystem& Current() { return World::Current().GetSystem<ViewSystem>(); }

    // The running components, in the order in which they were enabled. Each adds and removes itself.
    std::vector<Camera*> cameras;
    std::vector<Renderer*> renderers;
    std::vector<Light*> lights;
    std::vector<ReflectionProbe*> probes;
    std::vector<Projector*> projectors;

    RenderSettings settings;
    game::Event<Camera&> preCull;
    game::Event<Camera&> preRender;
    game::Event<Camera&> postRender;

    /// While false, the enabled cameras draw nothing, as if `World::DrawsThisFrame` were false, and the screen keeps its image below the
    /// canvases. Explicit renders draw.
    bool drawsCameras = true;

    ViewSystem();
    ~ViewSystem() override;

    /// Renders the enabled cameras by depth. They cull and make their calls even when `World::DrawsThisFrame` is false.
    void OnRender() override;

private:
    friend class CameraRender;
    RenderBuffers& BuffersAt(std::size_t nesting);

    const Ref<Mesh> skyMesh_;
    CameraRender* innermostRender_ = nullptr;
    std::vector<std::unique_ptr<RenderBuffers>> buffers_;   ///< one for each level of nested renders
    std::vector<Camera*> camerasByDepth_;
};

}
