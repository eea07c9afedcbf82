#pragma once
#include "base/FunctionRef.h"
#include "base/Map.h"
#include "world/ISceneCreature.h"
#include "world/hosts/SphereSet.h"
#include "world/items/PlacedItem.h"

namespace game {

class DressingObject;

/// The creatures, objects and dressing in a host, and the counts that limit what may be added. The limits are for callers to ask:
/// adding never refuses.
class HostContents {
public:
    static constexpr int MaxCreatures = 50;
    static constexpr int MaxObjects = 1000;
    static constexpr int VertexBudget = 1'000'000;   ///< of the objects, and again of the dressing

    explicit HostContents(SceneHost& host);
    ~HostContents();

    // The bodies of the host's operations of these names. Others call those.
    /// Adding a member, or removing what is none, does nothing.
    void AddCreature(const Ref<ISceneCreature>& creature);
    /// Adds a creature to a host with a camera of its own. Leaves the camera rig alone.
    void AddCreature(const Ref<ISceneCreature>& creature, engine::Camera& camera);
    void RemoveCreature(Ref<ISceneCreature> creature);
    /// Logs a warning for an object that is no member.
    void RemoveSceneObject(Ref<PlacedItem> object);
    void SetPaused(bool paused);

    // Creatures.
    const std::vector<Ref<ISceneCreature>>& Creatures() const { return creatures_; }
    bool CanAddCreature() const { return int(creatures_.size()) < MaxCreatures; }
    /// For a member whose model has arrived after it was added: makes it found by its colliders.
    void AddCollidersOf(const Ref<ISceneCreature>& creature);
    int CreatureVertexCount() const { return creatureVertexCount_; }
    /// Replaces the creature by one of the rounded size, which `holder` then holds, and returns that one.
    /// Returns the creature itself if it has that size already or can't be built again.
    Ref<ISceneCreature> ResizeCreature(Ref<ISceneCreature> creature, float size, const Ref<ICreatureHolder>& holder);
    /// Triggers find no creature.
    Ref<ISceneCreature> FindCreatureByCollider(const Ref<engine::Collider>& collider) const;
    bool HasCreatureWithIdentity(std::string_view identity) const;
    bool HasOtherCreatureWithIdentity(const ISceneCreature& creature) const;
    /// Empty when there are none.
    Ref<ISceneCreature> RandomCreature() const;
    /// Has every creature take a free place.
    void SettleCreatures();
    /// Has every creature drop its tasks.
    void NotifyCreatures();
    /// Has every creature react to a knock on the glass.
    void SignalCreatures();
    /// Suspends or resumes every creature; with `settle` it takes a free place first.
    void SetCreatureModes(bool suspended, bool settle);
    /// Has a tenth of the creatures choose their level of detail. The rig calls it in every frame.
    void UpdateCreaturesStaggered(const engine::Camera& camera);
    /// The game time at which a stuck fish last backed off. All fish share it.
    float lastBackOffTime = 0;

    // Objects. One without a mesh counts against no limit.
    const std::vector<Ref<PlacedItem>>& SceneObjects() const { return sceneObjects_; }
    bool HasSceneObject(const Ref<PlacedItem>& object) const;
    bool AnyObjectHasAudio() const;
    bool CanAddObject() const { return objectCount_ < MaxObjects; }
    bool IsOverObjectVertexBudget() const { return objectVertexCount_ >= VertexBudget; }
    /// While decorations are edited, the selected one is put down first.
    void AddSceneObject(const Ref<PlacedItem>& object);
    Ref<ScenePart> FindPartByCollider(const Ref<engine::Collider>& collider) const;
    /// Throws for a collider that is mapped already.
    void AddColliderMapping(const Ref<ScenePart>& part, const Ref<engine::Collider>& collider);
    void RemoveColliderMapping(const Ref<engine::Collider>& collider);
    /// Places the objects again that follow what lies below them.
    void EvaluateProbes();
    /// Puts every falling object down.
    void SettleAll();
    /// Holds the plants still while the scene is edited.
    void SetObjectsEditing(bool editing);
    void SetObjectsHidden(bool hidden);
    void ClearBrushHighlights();
    bool IsLowDetail() const { return lowDetail_; }
    /// Shows ground, background wall and objects in their override materials, or in their own again.
    void SetLowDetail(bool lowDetail);

    // Dressing: the small meshes that are scattered over ground, wall and objects.
    const std::vector<Ref<DressingObject>>& Dressing() const { return dressing_; }
    bool CanAddDressing() const { return dressingVertexCount_ < VertexBudget; }
    int DressingVertexCount() const { return dressingVertexCount_; }
    void AddDressing(const Ref<DressingObject>& element);
    void RemoveDressing(Ref<DressingObject> element);
    /// These two change only the count: for the time in which an element changes its mesh.
    void CountDressing(const ScenePart& element);
    void UncountDressing(const ScenePart& element);
    void SetDressingHidden(bool hidden);
    /// Destroys the dressing of objects, ground and wall, and all interest points. The anchors stay.
    void ClearDressing();
    /// Builds the dressing of each object that has none, and then the ground's and the wall's, unless the mode hides it.
    void RegenerateDressing();
    SphereSet& DressingSpheres() { return dressingSpheres_; }

    bool IsPaused() const { return paused_; }
    /// Returns true once after the host's creation, and once after each end of a pause.
    bool TakeChanged() { return std::exchange(changed_, false); }
    /// Destroys all objects and creatures.
    void Release();

private:
    /// Members may be added and removed by the calls.
    void ForEachCreature(FunctionRef<void(ISceneCreature&)> call) const;
    void NotifyDressingChanged();
    /// Returns the vertices that were counted for the member, and forgets them.
    std::optional<int> TakeCountedVertices(const Shared* member);

    SceneHost& host_;
    std::vector<Ref<ISceneCreature>> creatures_;
    std::vector<Ref<PlacedItem>> sceneObjects_;
    std::vector<Ref<DressingObject>> dressing_;
    SphereSet dressingSpheres_;
    Map<Ref<engine::Collider>, Ref<ISceneCreature>> creatureByCollider_;
    Map<Ref<engine::Collider>, Ref<ScenePart>> partByCollider_;

    /// What each creature and object added to its total. Its meshes may have changed by the time it is removed.
    Map<const Shared*, int> countedVertices_;
    int creatureVertexCount_ = 0;
    int objectCount_ = 0;
    int objectVertexCount_ = 0;
    int dressingVertexCount_ = 0;

    bool lowDetail_ = false;
    bool paused_ = false;
    bool changed_ = true;
};

}
