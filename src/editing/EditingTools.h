#pragma once
#include "core/ContextBehaviour.h"
#include "editing/gizmo/WorldGizmo.h"
#include "editing/layout/LayoutGridAids.h"

namespace game {

class CreatureFollowPoint;
class SceneHost;
class WorldManager;

/// What the player handles the shown tank with, and what follows its creatures. It stands on the world manager's object:
///
///     EditingTools::AddTo(world);
///     EditingTools::Of(world).Gizmo().BeginGizmoDrag();
///
/// `WorldPicking` and `HostPainter` need no tools: they are made where they are used.
class EditingTools : public ContextBehaviour {
public:
    static void AddTo(WorldManager& world);
    /// Throws `NullReferenceError` for a world without tools.
    static EditingTools& Of(const WorldManager& world);
    /// For `AddTo`.
    explicit EditingTools(WorldManager& world);
    ~EditingTools() override;

    WorldGizmo& Gizmo() { return gizmo_; }
    CreatureFollowPoint& FollowPoint() const { return *followPoint_; }
    LayoutGridAids& LayoutGrids() { return layoutGrids_; }

    void Awake() override;
    /// Moves the marker of the mode's brush to the pointer.
    void Update() override;

private:
    void OnHostChanged(const Ref<SceneHost>& host);
    void OnSelectedChanged(const Ref<PlacedItem>& item);

    WorldManager& world_;
    WorldGizmo gizmo_;
    LayoutGridAids layoutGrids_;
    Ref<CreatureFollowPoint> followPoint_;
};

}
