#pragma once
#include "world/hosts/PlacementSceneHost.h"

namespace engine {
class MeshRenderer;
class ParticleSystem;
class ReflectionProbe;
}

namespace game {

class FishDesign;
class HostViewCamera;

/// A stage on which five fish of one design swim before a backdrop, seen through a camera of its own. It is never the current host,
/// and may be open while a tank is shown or loads. Each opening shows the next design, in an order that is drawn once.
class ShowcaseSceneHost : public PlacementSceneHost {
public:
    static constexpr int FishCount = 5;
    /// The volume's centre: beyond the reach of every tank, dive site and camera, as all of them share one physics scene.
    static constexpr engine::Vector3 StageCentre{0, 0, 4000};

    /// Returns the scene's stage. It is made at first use, which requires the registry of species and a creature factory.
    static Ref<ShowcaseSceneHost> Instance();
    /// Returns a closed stage. Throws `ArgumentError`, and creates nothing, without a design.
    static Ref<ShowcaseSceneHost> Create(std::vector<Ref<FishDesign>> designs);
    /// For `Create` only.
    explicit ShowcaseSceneHost(std::vector<Ref<FishDesign>> designs);
    ~ShowcaseSceneHost() override;

    HostKind GetKind() const override { return HostKind::Showcase; }
    bool IsOpen() const { return open_; }
    /// Calls `onDone`, if there is one, at the end; also when the stage is open already. Requires the world's creature factory.
    void Open(const std::function<void()>& onDone = {});
    void Close();

    HostViewCamera& ViewCamera() const { return *viewCamera_; }
    engine::ParticleSystem& Particles() const { return *particles_; }

    /// Never fails: in a full volume the pose is at the centre.
    std::optional<ScenePose> FindFreePose(const engine::Bounds& bounds) const override;
    void AddCreature(const Ref<ISceneCreature>& creature) override;
    /// Pauses only the bubbles. They go on a moment after the pause ends.
    void SetPaused(bool paused) override;
    /// The volume's six walls, and four along the edges of the camera's view.
    void BuildBoundaryColliders() override;
    void BuildReflectionProbes() override;

    void Awake() override;

private:
    void FitVolumeToScreen();
    void AddViewWall(std::string name, const engine::Vector3& angles, const engine::Vector3& position, const engine::Vector3& size);
    void RemoveWalls();
    void RenderProbe();
    void StockNextDesign();
    void ResumeParticlesAfterDelay();

    std::vector<Ref<FishDesign>> designs_;   ///< in the order in which they are shown
    std::size_t index_ = 0;
    bool open_ = false;
    bool paused_ = false;
    Ref<engine::Coroutine> pendingResume_;

    Ref<engine::GameObject> stage_;   ///< at the volume's centre
    Ref<HostViewCamera> viewCamera_;
    Ref<engine::MeshRenderer> backdrop_;
    Ref<engine::ParticleSystem> particles_;
    Ref<engine::ReflectionProbe> probe_;
    std::vector<Ref<engine::GameObject>> viewWalls_;
};

}
