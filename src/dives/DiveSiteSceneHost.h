#pragma once
#include "dives/DiveModes.h"
#include "world/hosts/PlacementSceneHost.h"

namespace engine {
class Camera;
}

namespace game {

class DiveEnclosure;
class DiveLooks;
class IDiveSiteDriver;
class ScanTargets;

/// The host of open water that the player dives through: 1,000 square, and as deep as its template says.
/// It loads its ground, furnishes itself, and then hands the site to the dive camera.
class DiveSiteSceneHost : public PlacementSceneHost {
public:
    /// Returns a host that has begun to build the template of the driver's kind and seed.
    static Ref<DiveSiteSceneHost> Create(const Ref<IDiveSiteDriver>& driver);
    /// Returns a host without a driver. An empty template means the catalogue's default. Throws `ArgumentError`, and creates nothing, for a
    /// template without a ground.
    static Ref<DiveSiteSceneHost> Build(Ref<SceneSettings> settings, Ref<engine::Object> companion, std::int32_t seed, DiveLook look,
                                        DiveActivity activity);
    /// For the factories.
    DiveSiteSceneHost(Ref<SceneSettings> settings, Ref<engine::Object> companion, std::int32_t seed, DiveActivity activity);
    ~DiveSiteSceneHost() override;

    HostKind GetKind() const override { return HostKind::DiveSite; }
    /// Empty for a host from `Build`.
    const Ref<IDiveSiteDriver>& Driver() const { return driver_; }
    const SceneSettings& GetTemplate() const { return *settings_; }
    std::int32_t GetSeed() const { return seed_; }
    DiveActivity GetActivityMode() const { return activity_; }
    void SetActivityMode(DiveActivity activity) { activity_ = activity; }
    /// Whether the site is wide water with shoals, in which the diver is slower and larger.
    bool IsAlternateSetup() const;
    /// How far the diver sees.
    float FarDistance() const { return farDistance_; }
    /// The ground that the seed has picked.
    const GroundEntry& GetGroundEntry() const;

    // The topics.
    DiveLooks& Looks() const { return *looks_; }
    ScanTargets& Targets() const { return *targets_; }
    DiveEnclosure& Enclosure() const { return *enclosure_; }

    // Loading.
    bool AllPartsReady() const override { return setupDone_; }
    std::optional<float> GetLoadProgress() const override;
    /// Runs the driver's `RunScene` until it ends, or the host does.
    void StartDriverRoutine();

    // The volume.
    float GetSurfaceHeight() const override { return GetTopHeight(); }
    /// The volume, widened by the far distance.
    engine::Bounds GetGroundBounds() const;
    engine::Bounds GetRegion(const RegionSpec& spec) const override;
    /// Returns shares of the volume's size: x, z, and the height last.
    engine::Vector3 NormalizePosition(const engine::Vector3& position) const;
    std::optional<ScenePose> FindFreePose(const engine::Bounds& /*bounds*/) const override { return {}; }
    engine::Bounds GetFaceExtremes(WallSide /*side*/) const override { return {}; }

    // The diver's view.
    /// The box around the camera, the surface above it, and the first three quarters of what it sees.
    engine::Bounds GetViewBounds() const override;
    engine::Vector3 GetCameraForward() const;
    /// The camera's place on the floor, from 0 to 1 across the volume.
    engine::Vector2 GetCameraMapPosition() const;

    // The water. It only sways, and has no currents.
    engine::Vector3 GetFlowAt(const engine::Vector3& point) const override;
    void RebuildCurrentField() override {}
    /// The water is never clouded: the look says how far the diver sees.
    void ApplyCoatings(std::span<const CoatingLayer> layers, float turbidity) override;

    // The life.
    /// Also gives the creature a zone that suits its size, and puts it there.
    void AddCreature(const Ref<ISceneCreature>& creature) override;
    bool KeepsInterestPoints() const override { return true; }
    /// Adds one shoal of a random size below the surface.
    void SpawnSwarm();
    void SetPaused(bool paused) override;

    // What the depth map and the build ask.
    float DepthValue() const override;
    bool HasDeepShadows() const override { return IsAlternateSetup(); }
    bool IsTargetCollider(const engine::Collider& collider) const override;
    const GroundEntry* GetBuildEntries(const SceneSettings& settings, SeededRandom& random) override;
    bool AllowsScanTargets() const override;
    bool AllowsPlacement(int index) const override;
    void RegisterTarget(const Ref<PlacedItem>& target) override;

    bool CanSave() const override;
    void OnTakenDown() override;

    void BuildBoundaryColliders() override;
    void BuildReflectionProbes() override;
    void BeforeProbeRender(bool enabled) override;
    void OnContentChanged() override;
    void OnBuildFinishing() override { CreateZones(); }
    void OnBuildFinished() override { EnterDiveView(); }

    void Update() override;
    void Release() override;

private:
    void Setup();
    void CreateGround();
    void CreateZones();
    void AssignZone(ISceneCreature& creature);
    void EnterDiveView();
    void SteerDiver();
    engine::Camera& ViewCamera() const;

    const Ref<SceneSettings> settings_;
    const Ref<engine::Object> companion_;
    const std::int32_t seed_;
    const float farDistance_;
    Ref<IDiveSiteDriver> driver_;
    DiveActivity activity_;
    bool groundArrived_ = false;   ///< until the build has begun
    bool setupDone_ = false;

    const std::unique_ptr<DiveLooks> looks_;
    const std::unique_ptr<ScanTargets> targets_;
    const std::unique_ptr<DiveEnclosure> enclosure_;
};

}
