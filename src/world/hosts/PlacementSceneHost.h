#pragma once
#include "world/hosts/SceneHost.h"

namespace game {

class WallPaint;
struct GroundScatterBrush;

/// A patch of a volume's floor and the water above it. All values are shares of the volume's size.
struct RegionSpec {
    float x = 0.5f;          ///< the centre, from the left
    float z = 0.5f;          ///< the centre, from the front
    float reach = 0;         ///< from the centre to each side, and from the floor upwards
    bool wideArea = false;   ///< at a dive site: shares of the area that reaches beyond its walls
};

/// The relief wall that a layout has drawn, and the dressing to strew on it. Both are empty for a flat background.
struct DrawnWall {
    Ref<ScenePart> wall;
    std::span<const GroundScatterBrush> placements;
};

/// The host of a box of water: a tank.
class PlacementSceneHost : public SceneHost {
public:
    explicit PlacementSceneHost(const engine::Bounds& volumeBounds);
    ~PlacementSceneHost() override;

    /// Returns a bare volume of 60 × 40 × 40 without a source.
    static Ref<PlacementSceneHost> CreateDefault();
    /// Returns a host that has begun to load the tank.
    static Ref<PlacementSceneHost> CreateForTank(const Ref<ISceneSource>& tank);

    HostKind GetKind() const override { return HostKind::Tank; }
    WallPaint& Paint() const { return *paint_; }
    /// Nothing that was built for the former bounds changes.
    void SetVolumeBounds(const engine::Bounds& bounds) { volumeBounds_ = bounds; }

    engine::Bounds GetVolumeBounds() const override { return volumeBounds_; }
    float GetVolume() const override;
    float GetFloorHeight() const override { return volumeBounds_.Min().y; }
    float GetTopHeight() const override { return volumeBounds_.Max().y; }
    float GetSurfaceHeight() const override { return GetTopHeight() - 1; }
    float FramingRadius() const override { return framingRadius_; }
    std::vector<engine::Vector3> GetCorners() const override;
    engine::Bounds GetFaceExtremes(WallSide side) const override;
    /// The region is clipped to the volume.
    virtual engine::Bounds GetRegion(const RegionSpec& spec) const;
    bool IsBackClosed() const override;

    bool ContainsPoint(const engine::Vector3& point) const override { return volumeBounds_.Contains(point); }
    engine::Vector3 ClosestPoint(const engine::Vector3& point) const override { return volumeBounds_.ClosestPoint(point); }
    bool ClampInside(engine::Vector3& point, const engine::Vector3& margin) const override;
    engine::Vector3 PushOutOfOuterBounds(const engine::Vector3& position, const engine::Vector3& pivot) const override;
    engine::Vector3 RandomPoint() const override { return RandomPointWithMargin(0); }
    engine::Vector3 RandomPointWithMargin(float margin) const override;
    std::optional<ScenePose> FindFreePose(const engine::Bounds& bounds) const override;
    std::optional<WallEntry> FindWallEntry(const engine::Transform& body, float size) const override;
    std::optional<ScenePose> GetSideView(WallSide side) const override;

    engine::Vector3 GetFlowAt(const engine::Vector3& point) const override;
    /// Reads the source's pumps and jets and the bubble emitters, and renews the currents and the drips on the surface.
    void RebuildCurrentField() override;
    void ApplyCoatings(std::span<const CoatingLayer> layers, float turbidity) override;

    const GroundEntry* GetBuildEntries(const SceneSettings& settings, SeededRandom& random) override;
    /// Draws one of the layout's wall backgrounds and puts it up. `ready` is called only for a relief wall.
    DrawnWall CreateRandomWallBackground(const SceneSettings& settings, SeededRandom& random, const ScenePartReadyHandler& ready);

    /// Hands the source a new thumbnail, if the scene is complete and the world draws.
    void SaveContent() override;

    void BuildBoundaryColliders() override;
    void BuildReflectionProbes() override;
    SurroundMesh BuildSurroundMesh(SurroundVariant variant) const override;

    void OnInitialized() override { RebuildCurrentField(); }
    void OnObjectsSettled() override { RebuildCurrentField(); }
    void BeforeProbeRender(bool enabled) override;
    /// Also renews the currents soon after the source's pumps and jets have changed.
    void Update() override;
    void Release() override;

protected:
    static engine::Bounds RegionOf(const engine::Bounds& volume, const RegionSpec& spec);

private:
    engine::Bounds volumeBounds_;
    engine::Bounds outerBounds_;   ///< cameras stay outside
    float framingRadius_;
    FlowOutputs flowOutputs_;   ///< as the currents follow them
    const std::unique_ptr<WallPaint> paint_;
};

}
