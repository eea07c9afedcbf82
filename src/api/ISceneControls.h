#pragma once
#include "api/kinds/UiMode.h"
#include "base/Ref.h"
#include <cstdint>
#include <optional>
#include <variant>

namespace game {

class Decoration;
class Fish;
class IScreenEventListener;
class ITank;
class Lamp;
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
    bool isTankHidden = false;
    bool isInteractionOn = true;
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

/// The time over which a frame rate is measured: 0.1, 0.5, 1 or 5 seconds.
enum class FrameRateWindow : std::uint8_t { Short, HalfSecond, Second, Long };

/// A record for the editor of its kind. A null pointer means none of that kind.
using SelectableRecord = std::variant<Fish*, Decoration*, Lamp*>;

/// The user interface as the scene sees it. The service that is the IUiService is registered under this interface too.
class ISceneControls : public virtual Shared {
public:
    virtual UiMode GetUiMode() const = 0;
    virtual ViewOptions GetViewOptions() const = 0;
    /// The number of the screens' elements under the pointer.
    virtual int GetPointerOverUiCount() const = 0;
    virtual BrushControls GetGroundBrush() const = 0;
    virtual BrushControls GetDressingBrush() const = 0;
    /// Returns nothing until the rate has been measured.
    virtual std::optional<float> GetFrameRate(FrameRateWindow window) const = 0;

    /// Returns whether the record's editor would refuse to select it. The tank may be null.
    virtual bool IsExcluded(ITank* tank, SelectableRecord record) const = 0;
    /// Returns whether the editor has selected it.
    virtual bool TrySelect(ITank* tank, SelectableRecord record) = 0;
    /// Replaces the former listener.
    virtual void SetScreenListener(const Ref<IScreenEventListener>& listener) = 0;
    /// Queues the question whether the player wants to keep a fish that was found.
    virtual OfferStatus TryQueueFoundFish(const FishSeed& fish) = 0;
};

}
