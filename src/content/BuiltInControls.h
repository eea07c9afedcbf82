#pragma once
#include "api/IGameControls.h"

namespace game {

class ServiceContainer;

/// The controls of the built-in content. It has no scene, so commands are only checked, and change nothing.
class BuiltInControls : public IGameControls {
public:
    explicit BuiltInControls(ServiceContainer& context) : context_(context) {}

    void AnnounceTankHidden(bool) override {}
    void AnnouncePause(bool) override {}
    void AnnounceFrontView(bool) override {}
    void AnnounceGizmoMode(GizmoOption) override {}
    void AnnounceGroundEdit(bool) override {}
    void AnnounceWalkMode(bool) override {}
    void AnnounceNightMode(bool) override {}
    void AnnounceRoomDisplay(bool) override {}
    void AnnounceInteractionFlag(bool) override {}
    void AnnounceUiMode(UiMode) override {}

    CommandStatus CheckCameraView(CameraView) const override { return CommandStatus::Done; }
    CommandStatus ApplyCameraView(CameraView) override { return CommandStatus::Done; }
    CommandStatus CheckCameraPan(const CameraCommand& command) const override;
    /// A drag of more than 100 pixels is limited.
    CommandStatus ApplyCameraPan(const CameraCommand& command) override;
    CommandStatus CheckCameraTurn(const CameraCommand& command) const override;
    /// A step of more than 1 is limited, and a drag of 100 pixels or more is unavailable.
    CommandStatus ApplyCameraTurn(const CameraCommand& command) override;
    CommandStatus CheckCameraZoom(const CameraCommand& command) const override;
    CommandStatus ApplyCameraZoom(const CameraCommand& command) override { return CheckCameraZoom(command); }
    CommandStatus CheckWalkStep(const StepCommand&) const override { return CommandStatus::Done; }
    CommandStatus StepWalkCamera(const StepCommand&) override { return CommandStatus::Done; }
    CommandStatus CheckDiveStep(const StepCommand&) const override { return CommandStatus::Done; }
    void SetObserving(bool) override {}
    CommandStatus StepDiveCamera(const StepCommand&) override { return CommandStatus::Done; }

    bool ApplyGizmoAction() override { return false; }
    void CancelGizmoAction() override {}
    ClickResult ClickAtScreenPoint(const engine::Vector2&, bool) override { return ClickResult::Ignored; }
    CommandStatus Feed() override { return CommandStatus::Done; }
    CommandStatus KnockOnGlass() override { return CommandStatus::Done; }

    Fish* FindFishAt(const engine::Vector2&) const override { return nullptr; }
    Decoration* FindDecorationAt(const engine::Vector2&) const override { return nullptr; }
    Lamp* FindLampAt(const engine::Vector2&) const override { return nullptr; }
    std::optional<ScreenSpot> FindOnScreen(SelectableRecord) const override { return {}; }
    void MoveLampTo(Lamp&, const engine::Vector2&) override {}

    void SelectDecoration(IDecorationService*) override {}
    void SelectFish(IFishService*) override {}
    void SelectLamp(Lamp*) override {}

    /// The sizes follow the tank's volume. The entries named "2" have no settings.
    GroundBrushSettings GetGroundBrushSettings(const VesselShape& tank,
                                               std::span<const GroundMaterialData* const> materials) const override;
    void SetGroundBrushRadius(double) override {}
    void SetGroundBrushStrength(double) override {}
    DressingBrushSettings GetDressingBrushSettings(const VesselShape& tank, const DressingData& dressing) const override;
    void SetDressingBrushRadius(double) override {}
    void SetDressingBrushStrength(double) override {}
    void SetDressingBrushFalloff(double) override {}

    engine::Camera* GetCameraObject() const override { return nullptr; }
    ViewSetting GetViewSetting(WallSide side) const override;
    /// Returns a grey picture, for the tank that is the game's target.
    std::optional<ThumbnailRecord> CaptureSubject() const override;
    std::optional<DiveSighting> GetDiveSighting() const override { return {}; }
    DiveMap GetDiveMap() const override { return {}; }

    VesselShape GetReferenceShape() const override;
    std::vector<Ref<KindSet>> GetFixedKindGroups(GameListKind list) const override;

    void ReportSaveSurvey(const SaveSurvey&) override {}
    /// Calls `onReady` at once.
    void OpenShowcase(const std::function<void()>& onReady) override;
    void CloseShowcase() override {}

private:
    ServiceContainer& context_;
};

}
