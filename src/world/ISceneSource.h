#pragma once
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"
#include "world/ScenePart.h"
#include "world/rooms/RoomDescription.h"
#include <unordered_set>

namespace engine {
class Texture2D;
}

namespace game {

class GroundBuilder;
class ICreatureHolder;
class IGroundPart;
class LampObject;
class LightDefinition;
class SurfaceScatterSettings;

/// How a tank's frame looks.
struct ViewValues {
    float tintStrength = 0;
    engine::Color tint = engine::Color::black;
    float baseThickness = 0;

    bool operator==(const ViewValues&) const = default;
};

/// The levels, from 0 to 1, of the devices that move the water.
struct FlowOutputs {
    std::vector<float> sidePumps;   ///< left, then right
    std::vector<float> sideJets;

    bool operator==(const FlowOutputs&) const = default;
};

/// How much algae and dirt there is, each from 0 to 1.
struct CoatingValues {
    float softAlgaeOnGlass = 0;
    float softAlgaeInWater = 0;
    float softAlgaeOnPlants = 0;
    float softAlgaeOnHardscape = 0;
    float corallineOnGlass = 0;
    float corallineOnHardscape = 0;
    float turbidity = 0;
};

/// The light of a tank that has no lamps of its own.
struct AmbientLight {
    float intensity = 1;
    engine::Color colour = engine::Color::white;
};

/// A tank's own lamps.
struct SourceLights {
    /// The object of each index shows the definition of that index.
    std::vector<Ref<LightDefinition>> definitions;
    std::vector<Ref<LampObject>> objects;
    float baseLevel = 0;   ///< the light outside the lamps' cones
};

/// What a scene host shows, usually one tank.
///
/// An operation that takes `pending` and `ready` adds the number of parts that it will deliver to `pending`, before it delivers the
/// first. It then calls `ready` exactly once for each, at once or later, also for a part that failed to load.
class ISceneSource : public virtual Shared {
public:
    // What the host reads when it is created.
    virtual engine::Bounds GetBounds() const = 0;
    virtual ViewValues GetViewValues() const = 0;
    /// The dressing that the brush paints; may be empty.
    virtual Ref<SurfaceScatterSettings> GetBrushSettings() const = 0;
    /// The room that the tank stands in; by default none.
    virtual RoomPlace GetRoom() const { return {}; }

    // Building the scene, in the order of the calls.
    /// May be called more than once with the same host. The host owns the source, so the source keeps a weak reference.
    virtual void Attach(const Ref<SceneHost>& host) = 0;
    /// May return an empty reference.
    virtual Ref<GroundBuilder> CreateGround(int& pending, const ScenePartReadyHandler& ready) = 0;
    virtual void CreateParts(int& pending, const ScenePartReadyHandler& ready) = 0;
    /// The number of parts that `LoadParts` delivers.
    virtual int ExtraPartCount() const = 0;
    /// Returns a routine that delivers parts over several frames, or an empty one. It ends with the host.
    virtual engine::Coroutine::Step LoadParts(const ScenePartReadyHandler& ready) = 0;
    /// Returns the modelled back wall, or an empty reference.
    virtual Ref<ScenePart> CreateBackgroundWall(int& pending, const ScenePartReadyHandler& ready) = 0;
    virtual AmbientLight GetAmbientLight() const = 0;
    virtual bool HasLightDefinitions() const = 0;
    /// Returns at most `limit` lamps.
    virtual SourceLights CreateLights(int limit) = 0;
    virtual void OnHostCreated() = 0;
    /// Called once.
    virtual void OnAllPartsReady() = 0;
    /// The loading screen is gone.
    virtual void OnShown() = 0;

    // What the host reads while it runs.
    /// Whether the tank's time is running.
    virtual bool IsActive() const = 0;
    virtual FlowOutputs GetFlowOutputs() const = 0;
    /// The square root of the water's unrest.
    virtual float GetFlowBase() const = 0;
    virtual CoatingValues GetCoatingValues() const = 0;
    /// The colour of the base, if the tank has one.
    virtual std::optional<engine::Color> GetSurroundColour() const = 0;
    /// Corals die off in fresh water or above a stress of 0.9; plants in salt water or above that stress.
    virtual bool IsFreshWater() const = 0;
    virtual bool IsSaltWater() const = 0;
    virtual float CoralStress() const = 0;
    virtual float PlantStress() const = 0;

    // Changes.
    /// The ground or the objects have changed.
    virtual void NotifyChanged() = 0;
    /// Delivers the items that are not among `present`. Returns whether there were any.
    virtual bool RefreshParts(const std::unordered_set<Ref<IGroundPart>>& present, int& pending, const ScenePartReadyHandler& ready) = 0;
    /// Delivers the creatures whose holders are not among `present`.
    virtual void RefreshHolders(const std::unordered_set<Ref<ICreatureHolder>>& present) = 0;
    /// Whether a predator may swallow this holder's creature. By default nothing is eaten.
    virtual bool AllowsEating(const ICreatureHolder& /*prey*/) const { return false; }
    /// A predator has swallowed the holder's creature. The source removes it from the host.
    virtual void Eat(ICreatureHolder& /*prey*/) {}
    virtual void StoreThumbnail(const Ref<engine::Texture2D>& thumbnail) = 0;

    // The end.
    /// Whether the host may save its content now.
    virtual bool CanSave() const = 0;
    /// The host is being taken down.
    virtual void OnHostCleared() = 0;
};

}
