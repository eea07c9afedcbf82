#pragma once
#include "api/IGameControls.h"

namespace game {

class ServiceContainer;

/// Carries the screens' commands out in the world, which it requires. While no host is shown, what needs one does nothing, and a
/// command returns its refusal. The camera's commands and the pointer's are in WorldControlsInput.cpp,
/// and what the player sees at the pointer in WorldControlsPicking.cpp.
class WorldControls final : public IGameControls {
public:
    explicit WorldControls(ServiceContainer& context) : context_(context) {}

    /// Blocks without a host, and blocks a pause while an editor is open.
    SwitchCheck CheckPause(bool isPaused) const override;
    /// Blocks turning while bubbles are selected, which have no direction.
    SwitchCheck CheckGizmoMode(GizmoOption option) const override;
    UiModeCheck CheckUiMode(UiMode mode) const override;

    void AnnounceTankHidden(bool isHidden) override;
    void AnnouncePause(bool isPaused) override;
    void AnnounceFrontView(bool isFrontView) override;
    void AnnounceGizmoMode(GizmoOption option) override;
    void AnnounceGroundEdit(bool isGroundEdit) override;
    void AnnounceWalkMode(bool isOn) override;
    void AnnounceNightMode(bool isOn) override;
    void AnnounceRoomDisplay(bool isShown) override;
    void AnnounceInteractionFlag(bool isOn) override;
    /// Sets the host's mode. While the decorations' editor holds an item, the first announcement of another mode only releases it.
    void AnnounceUiMode(UiMode mode) override;

    CommandStatus CheckCameraView(CameraView view) const override;
    /// An unknown view is that from the right.
    CommandStatus ApplyCameraView(CameraView view) override;
    CommandStatus CheckCameraPan(const CameraCommand& command) const override;
    CommandStatus ApplyCameraPan(const CameraCommand& command) override;
    /// Also passes steps forward, back, down and left, though only a drag turns a camera.
    CommandStatus CheckCameraTurn(const CameraCommand& command) const override;
    /// Turns the diver, the walker, or else the camera's rig.
    CommandStatus ApplyCameraTurn(const CameraCommand& command) override;
    CommandStatus CheckCameraZoom(const CameraCommand& command) const override;
    /// Zooms in for a wheel that turns away from the player, and stops following a creature. While walking it zooms the walker.
    /// Refused during a dive.
    CommandStatus ApplyCameraZoom(const CameraCommand& command) override;
    CommandStatus CheckWalkStep(const StepCommand& step) const override;
    /// The step's amount is the seconds that it lasts.
    CommandStatus StepWalkCamera(const StepCommand& step) override;
    CommandStatus CheckDiveStep(const StepCommand& step) const override;
    /// The step lasts one frame, whatever its amount.
    CommandStatus StepDiveCamera(const StepCommand& step) override;
    void SetObserving(bool isObserving) override;

    bool ApplyGizmoAction() override;
    void CancelGizmoAction() override;
    /// Has the front view follow the creature there. Otherwise touches the water there, or else ends the following.
    ClickResult ClickAtScreenPoint(const engine::Vector2& point, bool isHandled) override;
    /// Feeds the creature under the pointer, or drops food there.
    CommandStatus Feed() override;
    CommandStatus KnockOnGlass() override;

    Fish* FindFishAt(const engine::Vector2& point) const override;
    Decoration* FindDecorationAt(const engine::Vector2& point) const override;
    Lamp* FindLampAt(const engine::Vector2& point) const override;
    std::optional<ScreenSpot> FindOnScreen(SelectableRecord record) const override;
    void MoveLampTo(Lamp& lamp, const engine::Vector2& point) override;

    /// An item that is still loading is selected when it stands.
    void SelectDecoration(IDecorationService* decoration) override;
    void SelectFish(IFishService* fish) override;
    void SelectLamp(Lamp* lamp) override;

    GroundBrushSettings GetGroundBrushSettings(const VesselShape&, std::span<const GroundMaterialData* const>) const override;
    void SetGroundBrushRadius(double radius) override;
    void SetGroundBrushStrength(double strength) override;
    DressingBrushSettings GetDressingBrushSettings(const VesselShape&, const DressingData&) const override;
    void SetDressingBrushRadius(double radius) override;
    void SetDressingBrushStrength(double strength) override;
    void SetDressingBrushFalloff(double falloff) override;

    engine::Camera* GetCameraObject() const override;
    /// The marker is hidden without a host, and while the camera is on the other side.
    ViewSetting GetViewSetting(WallSide side) const override;
    std::optional<ThumbnailRecord> CaptureSubject() const override;
    std::optional<DiveSighting> GetDiveSighting() const override;
    DiveMap GetDiveMap() const override;

    VesselShape GetReferenceShape() const override;
    std::vector<Ref<KindSet>> GetFixedKindGroups(GameListKind list) const override;

    /// Gives the world its defaults. If even the newest game is an old one, the catalogue's thumbnails are drawn again for the next game.
    void ReportSaveSurvey(const SaveSurvey& survey) override;
    void OpenShowcase(const std::function<void()>& onReady) override;
    void CloseShowcase() override;

private:
    ServiceContainer& context_;
    WeakRef<Lamp> selectedLamp_;
    bool cameraEnabled_ = true;
    bool pointerOnWater_ = false;   ///< from the beginning of a drag on the water until its end
};

}
