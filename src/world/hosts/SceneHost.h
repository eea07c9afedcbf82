#pragma once
#include "core/ContextBehaviour.h"
#include "world/ISceneSource.h"
#include "world/WallSide.h"
#include "world/hosts/CoatingLayer.h"
#include "world/hosts/HostBrush.h"
#include "world/hosts/HostMode.h"

namespace game {

class HostBoundary;
class HostCoatings;
class HostContents;
class HostFlow;
class HostFurnishing;
class HostLights;
class HostProbes;
class HostRefresh;
class HostSelection;
class HostSurround;
class InterestPoints;
class ISceneCreature;
class PlacedItem;
class ReflectionSurface;
class SceneSettings;
class SeededRandom;
class WaterSurface;
class WorldManager;
struct GroundEntry;

enum class HostKind : std::uint8_t {
    Empty,   ///< has no volume
    Tank,
    Showcase,   ///< a tank's volume without walls
    DiveSite,
};

struct ScenePose {
    engine::Vector3 position;
    engine::Quaternion rotation;
};

/// A place on a wall, and the direction from there into the water.
struct WallEntry {
    engine::Vector3 position;
    engine::Vector3 normal;
};

/// The mesh of what a tank stands in. The host destroys mesh and materials with it.
struct SurroundMesh {
    Ref<engine::Mesh> mesh;
    std::vector<Ref<engine::Material>> materials;
};

enum class SurroundVariant : std::uint8_t { WithoutBase, WithBase };

/// One scene that can be shown: ground, water, glass, lights, objects and creatures. Its source says what to build and reports each
/// part when it is ready. Each topic is a class of its own that the host holds.
/// The base has no volume: all queries about it return neutral values.
class SceneHost : public ContextBehaviour {
public:
    static constexpr engine::Color WarmColour{0.3f, 0.15f, 0, 1};
    static constexpr engine::Color NightColour{0.05f, 0.05f, 1, 1};

    /// Requires a world manager.
    SceneHost();
    ~SceneHost() override;

    virtual HostKind GetKind() const { return HostKind::Empty; }
    WorldManager& GetWorld() const;
    /// Empty for the default host.
    const Ref<ISceneSource>& GetSource() const { return source_; }
    /// Whether there is a source whose time is running.
    bool IsMemberActive() const { return source_ && source_->IsActive(); }
    float GlassThickness() const { return glassThickness_; }
    const ViewValues& GetViewValues() const { return viewValues_; }
    HostBrush& GetBrush() { return brush_; }
    /// What counts as far in this scene.
    float WorldScale() const { return worldScale_; }
    /// Returns a distance as a fraction of what counts as far in this scene.
    float ScaleDistance(float distance) const { return distance / worldScale_; }

    // Modes; see SceneHostModes.cpp.
    HostMode GetMode() const { return mode_; }
    /// Ends what the present mode has begun, and sets creatures, dressing, pause and camera up for the new one.
    void SetMode(HostMode mode);
    /// Renders the tank's thumbnail by day and passes it to the source; mode, selection and view are as before afterwards.
    /// Returns it with `keep`, and otherwise destroys it. Does nothing for a host without a source or a box of water.
    Ref<engine::Texture2D> CaptureThumbnail(bool keep);

    // The topics.
    HostContents& Contents() const { return *contents_; }
    HostFlow& Flow() const { return *flow_; }
    InterestPoints& Interests() const { return *interests_; }
    HostCoatings& Coatings() const { return *coatings_; }
    HostBoundary& Boundary() const { return *boundary_; }
    HostProbes& Probes() const { return *probes_; }
    HostLights& Lights() const { return *lights_; }
    HostSurround& Surround() const { return *surround_; }
    HostFurnishing& Furnishing() const { return *furnishing_; }
    HostRefresh& Refresh() const { return *refresh_; }
    HostSelection& Selection() const { return *selection_; }

    // The parts that every scene has at most one of. Each may be empty.
    const Ref<GroundBuilder>& GetGround() const { return ground_; }
    /// Logs an error if it replaces a live ground.
    void SetGround(Ref<GroundBuilder> ground);
    const Ref<WaterSurface>& GetSurface() const { return surface_; }
    const Ref<ScenePart>& GetBackgroundWall() const { return backgroundWall_; }
    /// Destroys the present wall, unless it is the same. Logs an error and changes nothing before the glass is built.
    void SetBackgroundWall(Ref<ScenePart> wall);

    // Loading.
    /// Counts one part as delivered; a placed item takes its pose and joins its holder first. The last one completes the scene, which happens only once.
    void OnPartReady(const Ref<ScenePart>& part);
    virtual bool AllPartsReady() const { return pendingParts_ <= 0; }
    /// From 0 to 1; 0 when the source announced no parts.
    virtual std::optional<float> GetLoadProgress() const;

    // The volume.
    virtual engine::Bounds GetVolumeBounds() const { return {}; }
    virtual float GetVolume() const { return 0; }
    virtual float GetFloorHeight() const { return 0; }
    virtual float GetTopHeight() const { return 0; }
    /// The height of the water's surface.
    virtual float GetSurfaceHeight() const { return 0; }
    /// The radius of the sphere that a camera has to see in order to see the scene.
    virtual float FramingRadius() const { return 0; }
    /// The top face's corners, then the bottom's; within each, left before right and front before back.
    virtual std::vector<engine::Vector3> GetCorners() const { return {}; }
    /// Returns the volume flattened onto one of its sides.
    virtual engine::Bounds GetFaceExtremes(WallSide /*side*/) const { return {}; }
    /// The side that takes the wall background.
    virtual WallSide GetWallSide() const { return WallSide::Back; }
    /// Whether a background hides the tank from behind.
    virtual bool IsBackClosed() const { return false; }

    // What the depth map from above and the items ask of a dive site.
    /// The box that the depth map covers.
    virtual engine::Bounds GetViewBounds() const { return GetVolumeBounds(); }
    virtual float DepthValue() const { return 0; }
    virtual bool HasDeepShadows() const { return false; }
    /// Whether the collider belongs to something that a diver has to find. No item is dropped on it.
    virtual bool IsTargetCollider(const engine::Collider& /*collider*/) const { return false; }

    // What a build asks.
    /// Draws the ground of a layout, and gives the host's ground its materials. With a null result the build places nothing.
    virtual const GroundEntry* GetBuildEntries(const SceneSettings& /*settings*/, SeededRandom& /*random*/) { return nullptr; }
    /// A dive site may leave out the things that a diver has to find, or the listed placement of that index among them.
    virtual bool AllowsScanTargets() const { return true; }
    virtual bool AllowsPlacement(int /*index*/) const { return true; }
    virtual void RegisterTarget(const Ref<PlacedItem>& /*target*/) {}

    // Points in the volume.
    virtual bool ContainsPoint(const engine::Vector3& /*point*/) const { return false; }
    virtual engine::Vector3 ClosestPoint(const engine::Vector3& point) const { return point; }
    /// Moves the point to at least `margin` from each side. Returns whether it moved.
    virtual bool ClampInside(engine::Vector3& /*point*/, const engine::Vector3& /*margin*/) const { return false; }
    /// Returns a camera's position, moved back from `pivot` until it keeps its distance from the glass.
    virtual engine::Vector3 PushOutOfOuterBounds(const engine::Vector3& position, const engine::Vector3& /*pivot*/) const {
        return position;
    }
    virtual engine::Vector3 RandomPoint() const { return {}; }
    virtual engine::Vector3 RandomPointWithMargin(float /*margin*/) const { return {}; }
    /// Looks for a pose in which a body with these local bounds touches nothing.
    virtual std::optional<ScenePose> FindFreePose(const engine::Bounds& /*bounds*/) const { return {}; }
    /// Looks for a free place on the wall that a body is close to.
    virtual std::optional<WallEntry> FindWallEntry(const engine::Transform& /*body*/, float /*size*/) const { return {}; }
    /// Returns a place outside a wall, with its rotation relative to the camera; nothing if the camera is on the other side.
    virtual std::optional<ScenePose> GetSideView(WallSide /*side*/) const { return {}; }

    // The water.
    virtual engine::Vector3 GetFlowAt(const engine::Vector3& point) const;
    virtual void RebuildCurrentField() {}
    /// Spreads algae over the scene and clouds the water.
    virtual void ApplyCoatings(std::span<const CoatingLayer> /*layers*/, float /*turbidity*/) {}

    // The contents. Overrides call these.
    virtual void AddCreature(const Ref<ISceneCreature>& creature);
    virtual void RemoveCreature(const Ref<ISceneCreature>& creature);
    virtual void RemoveSceneObject(const Ref<PlacedItem>& object);
    virtual void SetPaused(bool paused);
    /// Shows or hides what surrounds the water: surface, glass, base and lamps.
    virtual void SetSceneVisible(bool visible);
    /// Renders the reflection probes again.
    virtual void OnContentChanged();
    /// Destroys everything that the host has made. May be called more than once; does nothing while the application quits.
    virtual void Release();

    // What the kinds of host build.
    virtual void BuildBoundaryColliders() {}
    virtual void BuildReflectionProbes() {}
    virtual SurroundMesh BuildSurroundMesh(SurroundVariant /*variant*/) const { return {}; }

    // What the kinds of host may react to.
    /// The source has announced its parts; the lights are built next.
    virtual void OnInitialized() {}
    virtual void OnObjectsSettled() {}
    /// An editing mode was left, or the scene became complete.
    virtual void OnEditingEnded() {}
    virtual void OnContentsCleared() {}
    virtual void OnBackgroundWallReplaced() {}
    virtual void OnBuildFinishing() {}
    virtual void OnBuildFinished() {}
    virtual void SetGroundEditing(bool /*editing*/) {}
    virtual void SetCreatureEditing(bool /*editing*/) {}
    /// Switches the reflection probes on or off. Called with true before they are rendered.
    virtual void BeforeProbeRender(bool /*enabled*/) {}
    /// Called before and after a reflection is rendered.
    virtual void BeforeReflection(ReflectionSurface& /*surface*/) {}
    virtual void AfterReflection() {}
    /// Whether `SaveContent` may be called now: the source decides.
    virtual bool CanSave() const;
    /// Called before the host is taken down and when the application pauses or quits, if `CanSave` allows it.
    virtual void SaveContent() {}
    /// The host is no longer shown and is destroyed next. Notifies the source.
    virtual void OnTakenDown();
    /// While true, a creature keeps the interest point that it has.
    virtual bool KeepsInterestPoints() const { return false; }

    void Update() override;
    void OnDestroy() override { Release(); }
    void OnApplicationQuit() override;

protected:
    /// Attaches the source, has it create its parts, and builds the water's surface and the lights.
    void Initialize(const Ref<ISceneSource>& source, float glassThickness, const ViewValues& viewValues);
    bool IsQuitting() const { return quitting_; }

    HostMode mode_ = HostMode::Normal;
    float worldScale_ = 200;

private:
    void CreateParts();
    void CompleteScene();

    WeakRef<WorldManager> world_;
    Ref<ISceneSource> source_;
    float glassThickness_ = 0;
    ViewValues viewValues_;
    HostBrush brush_;
    Ref<GroundBuilder> ground_;
    Ref<WaterSurface> surface_;
    Ref<ScenePart> backgroundWall_;

    int pendingParts_ = 0;
    int deliveredParts_ = 0;
    std::optional<int> expectedParts_;   ///< empty until the source has announced all its parts
    bool complete_ = false;
    bool quitting_ = false;

    const std::unique_ptr<HostContents> contents_;
    const std::unique_ptr<HostFlow> flow_;
    const std::unique_ptr<InterestPoints> interests_;
    const std::unique_ptr<HostCoatings> coatings_;
    const std::unique_ptr<HostBoundary> boundary_;
    const std::unique_ptr<HostProbes> probes_;
    const std::unique_ptr<HostLights> lights_;
    const std::unique_ptr<HostSurround> surround_;
    const std::unique_ptr<HostFurnishing> furnishing_;
    const std::unique_ptr<HostRefresh> refresh_;
    const std::unique_ptr<HostSelection> selection_;
};

}
