#pragma once
#include "world/items/DressablePart.h"

namespace engine {
class ParticleSystem;
}

namespace game {

/// A stream of bubbles that rises from whatever lies below it, and bursts into ripples at the surface. It has no mesh and no body.
/// A small one makes many fine, fast bubbles; a large one few and slow.
class BubbleEmitter : public DressablePart {
public:
    static constexpr float MinSize = 0.1f;
    static constexpr float MaxSize = 0.5f;

    /// Returns a built emitter whose stream is fully formed. The size is clamped. The host may be empty.
    static Ref<BubbleEmitter> Create(const Ref<SceneHost>& host, float size, std::optional<engine::Vector3> position = {});
    /// Adds a particle system with what all bubbles have in common. `material` is one of `Shaders::Bubble`.
    static Ref<engine::ParticleSystem> AddStream(engine::GameObject& object, const Ref<engine::Material>& material);
    /// Whether the option "continuous reflections" is on.
    static bool IsLightingOptionOn();

    /// Empty once the emitter is released.
    const Ref<engine::ParticleSystem>& Stream() const { return stream_; }
    /// Clamps the size, and starts a new stream if it differs.
    void SetSize(float size) override;
    bool PlaysAudio() const override { return true; }

    // The pose. An emitter never turns.
    void SetPosition(const engine::Vector3& position);
    void SetPositionOnGround(const engine::Vector3& position);
    /// `SetPositionOnGround`, but so that the whole stream starts inside the host.
    void PlaceAt(engine::Vector3 position);
    void SetPose(const engine::Vector3& position, const engine::Quaternion& /*rotation*/) override { SetPosition(position); }
    void MoveTo(const engine::Vector3& target, const engine::Quaternion& /*rotation*/) override { SetPositionOnGround(target); }
    void MoveConstrained(const engine::Vector3& target) override { PlaceAt(target); }
    /// Takes the height of the ground or the item below the host's top; without either, that of the floor.
    void FollowGround() override;
    /// A held emitter shows a column from the floor to the top.
    void SetHeld(bool held) override;

    /// Holds the stream still whatever the host does, or lets it run at once.
    void SetPaused(bool paused);
    /// The stream goes on a moment after the host does, unless it is paused itself.
    void SetHostPaused(bool paused) override;
    void SetVisualHidden(bool hidden) override;

    void Initialize(SceneHost& host, PartMotion motion) override { CreateVisual(host, motion); }
    void Release() override;
    /// Stirs up dust while the emitter stands on the ground.
    void Update() override;

protected:
    void Rebuild() override { SetupParticles(); }

private:
    void SetupParticles();
    void BurstAtSurface(SceneHost& host);
    void FormStream();
    void DelayedStart();
    void ShowColumn(bool show);
    void MoveColumn();
    float EmitterRadius() const { return 2 * size_; }
    /// From 0 at the smallest size to 1 at the largest.
    float Coarseness() const;

    Ref<engine::ParticleSystem> stream_;
    Ref<engine::Material> bubbleMaterial_;
    Ref<engine::GameObject> column_;
    Ref<engine::Material> columnMaterial_;
    bool onTerrain_ = false;
    float puffTimer_ = 0;   ///< seconds until the next cloud of dust
    bool paused_ = false;
    bool hostPaused_ = false;
    Ref<engine::Coroutine> pendingStart_;
};

}
