#pragma once
#include "api/ISceneControls.h"
#include "base/Bytes.h"
#include "core/values/TypedValue.h"
#include "world/WorldShell.h"
#include <vector>

namespace engine {
class Texture2D;
}

namespace game {

class SceneDecoration;
class ISceneCreature;
class LayoutGrid;
class ServiceContainer;
struct ModelEntry;

/// The world's way to the game's services. It resolves them at each call, so it may be created before they are.
class WorldBridge final : public WorldShell {
public:
    explicit WorldBridge(ServiceContainer& context) : context_(context) {}

    // The screens
    int GetPointerOverUiCount() const override { return Controls().GetPointerOverUiCount(); }
    engine::Vector2 GetPlacementPoint() const override;
    bool IsFrontViewOn() const override { return Controls().GetViewOptions().isFrontViewOn; }
    bool IsNightModeOn() const override { return Controls().GetViewOptions().isNightModeOn; }
    bool IsRoomDisplayOn() const override { return Controls().GetViewOptions().isRoomShown; }
    bool IsGroundEditOn() const override { return Controls().GetViewOptions().isGroundEditOn; }
    GizmoMode GetGizmoMode() const override { return GizmoModeFor(Controls().GetViewOptions().gizmo); }
    static GizmoMode GizmoModeFor(GizmoOption option);
    bool IsGroundBrushBlocked() const override { return !Controls().GetGroundBrush().isInUse; }
    float GroundBrushRadius() const override { return float(Controls().GetGroundBrush().radius); }
    float GroundBrushStrength() const override { return float(Controls().GetGroundBrush().strength); }
    /// Runs the transition as an operation of the queue, which shows its progress.
    void RunTimedOperation(SceneTransition transition) override;

    // The options
    void SaveBoolOptions() override;
    void SaveLevelOptions() override;
    void SaveChoiceOptions() override;

    // The catalogue and the game
    const std::vector<Ref<ModelEntry>>& GetAllModels() const;
    /// Returns the catalogue's identity of a fish. Returns nothing for any other creature, and for an unknown design.
    std::optional<TypedValue> GetCreatureKey(const ISceneCreature& creature) const;
    /// Offers the player a fish like this one.
    OfferStatus ReportCreature(const ISceneCreature& creature) const;
    bool OfferCreature(const ISceneCreature& creature) const override { return ReportCreature(creature) == OfferStatus::Queued; }
    /// Counts the decoration's model as shown.
    void SendPlaceable(const SceneDecoration& decoration) const;
    /// Sends decorations.
    void OnItemMoved(const IGroundPart& record) const override;

    // Stored data
    /// Logs an error and returns nothing if the cells don't match their counts. Other damage makes the reader throw.
    std::optional<LayoutGrid> LoadVolumeGrid(const Bytes& stored) const;
    Bytes SaveVolumeGrid(const LayoutGrid& grid) const;
    /// Returns a packed texture, and destroys the given one. Returns the given one if it can't be packed.
    Ref<engine::Texture2D> ConvertImage(const Ref<engine::Texture2D>& image, bool hasAlpha) const;

private:
    const ISceneControls& Controls() const;

    ServiceContainer& context_;
};

}
