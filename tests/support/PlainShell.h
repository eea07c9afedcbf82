#pragma once
#include "world/WorldShell.h"
#include <utility>
#include <vector>

namespace game {

/// A shell without a screen. Its transitions advance only when `Advance` is called.
struct PlainShell : WorldShell {
    /// Covers the screen for the new transitions, and ends those that are ready.
    void Advance() {
        for (auto& transition : std::exchange(requested, {})) {
            transition.cover();
            loading.push_back(transition);
        }
        for (auto& transition : std::exchange(loading, {})) {
            if (transition.isReady()) transition.reveal();
            else loading.push_back(transition);
        }
    }

    int GetPointerOverUiCount() const override { return pointerOverUiCount; }
    engine::Vector2 GetPlacementPoint() const override { return pointer; }
    bool IsFrontViewOn() const override { return frontView; }
    bool IsNightModeOn() const override { return nightMode; }
    bool IsRoomDisplayOn() const override { return roomDisplay; }
    bool IsGroundEditOn() const override { return false; }
    bool IsGroundBrushBlocked() const override { return groundBrushBlocked; }
    float GroundBrushRadius() const override { return 6; }
    float GroundBrushStrength() const override { return 0.5f; }
    GizmoMode GetGizmoMode() const override { return gizmoMode; }
    void RunTimedOperation(SceneTransition transition) override { requested.push_back(std::move(transition)); }
    void SaveBoolOptions() override { ++saveCount; }
    void SaveLevelOptions() override { ++levelSaveCount; }
    void SaveChoiceOptions() override { ++choiceSaveCount; }

    int pointerOverUiCount = 0;
    engine::Vector2 pointer;
    bool frontView = false;
    bool nightMode = false;
    bool roomDisplay = true;
    bool groundBrushBlocked = false;
    GizmoMode gizmoMode = GizmoMode::Move;
    int saveCount = 0;
    int levelSaveCount = 0;
    int choiceSaveCount = 0;
    std::vector<SceneTransition> requested;
    std::vector<SceneTransition> loading;
};

}
