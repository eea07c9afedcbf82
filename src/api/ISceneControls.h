#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace game {

struct FishSeed;

/// What the gizmo does to the selected item. The numbers are fixed.
enum class GizmoOption : std::uint8_t { Move, Turn, Off };

/// The player's switches for looking at the scene.
struct ViewOptions {
    GizmoOption gizmo = GizmoOption::Off;
    bool isGroundEditOn = false;
    bool isFrontViewOn = false;
    bool isWalkModeOn = false;
    bool isNightModeOn = false;
    bool isRoomShown = true;
};

/// A brush as its editor shows it.
struct BrushControls {
    bool isInUse = false;   ///< false while its editor shows no tool
    double radius = 10;
    double strength = 1;
    double falloff = 0;   ///< only the dressing's brush has one
};

/// The answer to a fish that the scene offers to the player. The numbers are fixed.
enum class OfferStatus : std::uint8_t { Queued, Refused, NoGame };

/// The user interface as the scene sees it. The service that is the IUiService is registered under this interface too.
class ISceneControls : public virtual Shared {
public:
    virtual ViewOptions GetViewOptions() const = 0;
    /// The number of the screens' elements under the pointer.
    virtual int GetPointerOverUiCount() const = 0;
    virtual BrushControls GetGroundBrush() const = 0;
    virtual BrushControls GetDressingBrush() const = 0;
    /// Queues the question whether the player wants to keep a fish that was found.
    virtual OfferStatus TryQueueFoundFish(const FishSeed& fish) = 0;
};

}
