#pragma once
#include "engine/math/Shapes.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class ParticleSystem;
}

namespace game {

class DiveSiteSceneHost;

/// Keeps a particle system's box at a dive site's surface, where the top of the camera's view meets it.
/// The particles grow fewer with the camera's distance from the box, and with its depth.
class SurfaceViewEmitter : public engine::Component {
public:
    /// Returns an emitter of glittering specks, on a new object below the parent, which must lie at the origin.
    static Ref<SurfaceViewEmitter> Create(engine::Transform& parent);
    /// The system's z axis points up, and its y axis towards -z.
    explicit SurfaceViewEmitter(Ref<engine::ParticleSystem> particles);
    ~SurfaceViewEmitter() override;

    /// The emitter changes nothing until it has both.
    void AttachHost(const Ref<DiveSiteSceneHost>& host);
    void SetCamera(const Ref<engine::Camera>& camera);
    const engine::ParticleSystem& Particles() const { return *particles_; }

    /// Returns where the ray's line crosses the height, ahead or behind; the origin for a level ray.
    static engine::Vector3 RayAtHeight(const engine::Ray& ray, float height);

    void Update() override;
    void OnDestroy() override;

private:
    const Ref<engine::ParticleSystem> particles_;
    WeakRef<DiveSiteSceneHost> host_;
    WeakRef<engine::Camera> viewCamera_;
};

}
