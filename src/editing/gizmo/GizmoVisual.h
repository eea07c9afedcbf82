#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Mesh;
}

namespace game {

/// Base of everything that the gizmo draws: one mesh with a material of its own, on the gizmo's layer. Both are destroyed with it.
class GizmoVisual : public engine::Component {
public:
    /// Throws `NullReferenceError` once the resources are released.
    engine::Material& GetMaterial() const;
    /// May be called more than once.
    void ReleaseResources();

    void OnDestroy() override { ReleaseResources(); }

protected:
    GizmoVisual();
    ~GizmoVisual() override;
    void Show(Ref<engine::Mesh> mesh, const char* shader, int renderQueue);

private:
    Ref<engine::Mesh> mesh_;
    Ref<engine::Material> material_;
};

}
