#pragma once
#include "api/CameraCommand.h"
#include "api/ISceneControls.h"
#include "api/SceneViewValues.h"
#include "api/kinds/GameListKind.h"
#include "base/Ranges.h"
#include <functional>
#include <span>
#include <vector>

namespace engine {
class Camera;
}

namespace game {

class IDecorationService;
class IFishService;
class KindSet;
class VesselShape;
enum class WallSide : std::uint8_t;
struct DressingData;
struct GroundMaterialData;

/// Whether one of the player's view switches may take a value. The numbers are fixed.
enum class SwitchCheck : std::uint8_t { Allowed, Blocked };

/// The numbers are fixed.
enum class UiModeCheck : std::uint8_t {
    Allowed,
    AnnounceFirst,   ///< the scene has to release an item: announce the mode, and switch to it two fixed steps later
};

/// The side from which the camera looks at a tank. The numbers are fixed.
enum class CameraView : std::uint8_t { Front, Left, Back, Right };

/// What a click on the scene has done. The numbers are fixed.
enum class ClickResult : std::uint8_t { Ignored, CreatureFollowed, NothingHit, WaterTouched };

/// Where a thing is on the screen, in pixels from the lower left.
struct ScreenSpot {
    engine::Vector2 centre;
    float radius = 0;
};

/// One slider of a brush. A range without a span means that the brush has no such setting.
struct BrushSetting {
    FloatRange range;
    float initial = 0;

    bool operator==(const BrushSetting&) const = default;
};

struct GroundBrushSettings {
    BrushSetting radius;
    BrushSetting strength;
};

struct DressingBrushSettings {
    BrushSetting radius;
    BrushSetting strength;
    BrushSetting falloff;
};

/// What the screens found in the save slots at the start.
struct SaveSurvey {
    int loadableCount = 0;
    int maxVersion = 0;   ///< of the games' formats
    int minVersion = 0;
};

/// The operations of the game's content that only the screens call. The content registers one, beside its IGameApi.
/// The opposite direction is ISceneControls.
class IGameControls : public virtual Shared {
public:
    // The player's view switches. The screens check a value, store it, and announce it if it has changed.
    virtual SwitchCheck CheckTankHidden(bool /*isHidden*/) const { return SwitchCheck::Allowed; }
    virtual SwitchCheck CheckPause(bool /*isPaused*/) const { return SwitchCheck::Allowed; }
    virtual SwitchCheck CheckFrontView(bool /*isFrontView*/) const { return SwitchCheck::Allowed; }
    virtual SwitchCheck CheckGizmoMode(GizmoOption) const { return SwitchCheck::Allowed; }
    virtual SwitchCheck CheckGroundEdit(bool /*isGroundEdit*/) const { return SwitchCheck::Allowed; }
    virtual SwitchCheck CheckWalkMode(bool /*isOn*/) const { return SwitchCheck::Allowed; }
    virtual SwitchCheck CheckNightMode(bool /*isOn*/) const { return SwitchCheck::Allowed; }
    virtual SwitchCheck CheckRoomDisplay(bool /*isShown*/) const { return SwitchCheck::Allowed; }
    virtual UiModeCheck CheckUiMode(UiMode) const { return UiModeCheck::Allowed; }

    /// Hides the glass, the surface, the lamps and the room.
    virtual void AnnounceTankHidden(bool isHidden) = 0;
    virtual void AnnouncePause(bool isPaused) = 0;
    virtual void AnnounceFrontView(bool isFrontView) = 0;
    virtual void AnnounceGizmoMode(GizmoOption option) = 0;
    virtual void AnnounceGroundEdit(bool isGroundEdit) = 0;
    virtual void AnnounceWalkMode(bool isOn) = 0;
    virtual void AnnounceNightMode(bool isOn) = 0;
    virtual void AnnounceRoomDisplay(bool isShown) = 0;
    /// While this is off, the scene is paused and not drawn.
    virtual void AnnounceInteractionFlag(bool isOn) = 0;
    virtual void AnnounceUiMode(UiMode mode) = 0;

    // The camera. A check changes nothing, and a command that is refused doesn't either.
    virtual CommandStatus CheckCameraView(CameraView view) const = 0;
    virtual CommandStatus ApplyCameraView(CameraView view) = 0;
    virtual CommandStatus CheckCameraPan(const CameraCommand& command) const = 0;
    /// The drag goes to the gizmo or to the water instead, if it began there.
    virtual CommandStatus ApplyCameraPan(const CameraCommand& command) = 0;
    virtual CommandStatus CheckCameraTurn(const CameraCommand& command) const = 0;
    virtual CommandStatus ApplyCameraTurn(const CameraCommand& command) = 0;
    virtual CommandStatus CheckCameraZoom(const CameraCommand& command) const = 0;
    virtual CommandStatus ApplyCameraZoom(const CameraCommand& command) = 0;
    virtual CommandStatus CheckWalkStep(const StepCommand& step) const = 0;
    virtual CommandStatus StepWalkCamera(const StepCommand& step) = 0;
    virtual CommandStatus CheckDiveStep(const StepCommand& step) const = 0;
    virtual CommandStatus StepDiveCamera(const StepCommand& step) = 0;
    /// While this is on, the diver observes what is in the middle of the view.
    virtual void SetObserving(bool isObserving) = 0;

    // Pointer and keys on the scene
    /// Called when a button goes down. Returns whether the gizmo has taken the pointer.
    virtual bool ApplyGizmoAction() = 0;
    /// Called when the button comes up.
    virtual void CancelGizmoAction() = 0;
    /// `isHandled` tells that the screens have used the click themselves.
    virtual ClickResult ClickAtScreenPoint(const engine::Vector2& point, bool isHandled) = 0;
    /// Feeds the creature under the pointer, or drops food there.
    virtual CommandStatus Feed() = 0;
    /// Knocks on the glass.
    virtual CommandStatus KnockOnGlass() = 0;

    // What the player sees of the tank that is shown. The pointers are null if there is no such thing at the point of the screen.
    virtual Fish* FindFishAt(const engine::Vector2& point) const = 0;
    virtual Decoration* FindDecorationAt(const engine::Vector2& point) const = 0;
    virtual Lamp* FindLampAt(const engine::Vector2& point) const = 0;
    /// Returns nothing while the record isn't shown, and while it is behind the camera.
    virtual std::optional<ScreenSpot> FindOnScreen(SelectableRecord record) const = 0;
    /// Moves the lamp, at its height, to where the player sees the point. It stays where it is if another lamp is in the way.
    virtual void MoveLampTo(Lamp& lamp, const engine::Vector2& point) = 0;

    // The editors' selections. Null selects nothing.
    virtual void SelectDecoration(IDecorationService* decoration) = 0;
    virtual void SelectFish(IFishService* fish) = 0;
    virtual void SelectLamp(Lamp* lamp) = 0;

    // The brushes
    /// Requires at least one material.
    virtual GroundBrushSettings GetGroundBrushSettings(const VesselShape& tank,
                                                       std::span<const GroundMaterialData* const> materials) const = 0;
    virtual void SetGroundBrushRadius(double radius) = 0;
    virtual void SetGroundBrushStrength(double strength) = 0;
    virtual DressingBrushSettings GetDressingBrushSettings(const VesselShape& tank, const DressingData& dressing) const = 0;
    virtual void SetDressingBrushRadius(double radius) = 0;
    virtual void SetDressingBrushStrength(double strength) = 0;
    virtual void SetDressingBrushFalloff(double falloff) = 0;

    // What the screens show of the scene
    /// Returns null if the content has no camera.
    virtual engine::Camera* GetCameraObject() const = 0;
    virtual ViewSetting GetViewSetting(WallSide side) const = 0;
    /// Takes what the player sees. Returns nothing while no tank and no dive site is shown.
    virtual std::optional<ThumbnailRecord> CaptureSubject() const = 0;
    /// Returns nothing unless the diver sees a fish that can be observed.
    virtual std::optional<DiveSighting> GetDiveSighting() const = 0;
    /// Without a dive site the diver is in the middle of nothing.
    virtual DiveMap GetDiveMap() const = 0;

    // What the screens show of the catalogue
    /// The tank for which a record is previewed that is meant for none.
    virtual VesselShape GetReferenceShape() const = 0;
    /// Returns the groups of a list's filter that depend on no tank.
    virtual std::vector<Ref<KindSet>> GetFixedKindGroups(GameListKind list) const = 0;

    // The title screen
    virtual void ReportSaveSurvey(const SaveSurvey& survey) = 0;
    /// Opens the scene behind the title, and then calls `onReady` if it is set.
    virtual void OpenShowcase(const std::function<void()>& onReady) = 0;
    virtual void CloseShowcase() = 0;
};

}
