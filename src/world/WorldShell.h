#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include "world/GizmoMode.h"
#include <functional>
#include <optional>

namespace game {

class IGroundPart;
class ISceneCreature;

/// The steps of a change of scene, which happens behind a loading screen.
struct SceneTransition {
    /// Exchanges the scene. Called once the screen is covered.
    std::function<void()> cover;
    /// Called once, after `isReady` has returned true and the screen is uncovered.
    std::function<void()> reveal;
    std::function<bool()> isReady;
    /// From 0 to 1; empty when there is nothing to measure.
    std::function<std::optional<float>()> getProgress;
};

/// What the world asks of the application around it: the pointer, the player's view settings, and the loading screen.
class WorldShell : public virtual Shared {
public:
    /// The number of user-interface elements under the pointer. The scene ignores the pointer while it is above 0.
    virtual int GetPointerOverUiCount() const = 0;
    /// The pointer's position, in pixels from the screen's lower left.
    virtual engine::Vector2 GetPlacementPoint() const = 0;

    virtual bool IsFrontViewOn() const = 0;
    virtual bool IsNightModeOn() const = 0;
    virtual bool IsRoomDisplayOn() const = 0;
    virtual bool IsGroundEditOn() const = 0;
    virtual bool IsGroundBrushBlocked() const = 0;
    /// The brush as the ground editor shows it.
    virtual float GroundBrushRadius() const = 0;
    virtual float GroundBrushStrength() const = 0;
    /// The handles that an item gets when it is selected.
    virtual GizmoMode GetGizmoMode() const = 0;

    /// Offers the player a fish like this one. Returns whether it was accepted, which it isn't where nobody asks for fish.
    virtual bool OfferCreature(const ISceneCreature& /*creature*/) const { return false; }

    /// The player has moved or turned an item by its handles.
    virtual void OnItemMoved(const IGroundPart& /*record*/) const {}

    /// Covers the screen, runs the transition's steps and uncovers it again. The steps may run in later frames.
    virtual void RunTimedOperation(SceneTransition transition) = 0;
    /// These store the world's graphics switches, its levels and its modes as the player's.
    virtual void SaveBoolOptions() = 0;
    virtual void SaveLevelOptions() = 0;
    virtual void SaveChoiceOptions() = 0;
};

}
