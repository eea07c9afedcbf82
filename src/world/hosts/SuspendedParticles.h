#pragma once
#include "engine/scene/GameObject.h"

namespace engine {
class Material;
class MeshFilter;
}

namespace game {

class SceneHost;

/// The fine specks that drift in the water: one static mesh of tiny triangles, which their shader moves.
class SuspendedParticles : public engine::Component {
public:
    /// Scatters five specks a litre through the host's volume, in place of the former ones.
    void BuildSuspendedParticles(const SceneHost& host);
    void ReleaseSuspendedParticles();
    /// Until the first build they count as hidden, and can't be shown.
    bool AreSuspendedParticlesHidden() const { return !Alive(particleObject_) || !particleObject_->IsActiveSelf(); }
    void SetSuspendedParticlesHidden(bool hidden);

    void OnDestroy() override;

private:
    void EnsureSuspendedParticleObject(int layer);

    Ref<engine::GameObject> particleObject_;
    Ref<engine::MeshFilter> particleFilter_;
    Ref<engine::Material> material_;
};

}
