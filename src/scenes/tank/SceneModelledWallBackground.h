#pragma once
#include "scenes/tank/PartDelivery.h"
#include "scenes/tank/SceneWallBackground.h"
#include "scenes/tank/states/RecordStates.h"
#include "scenes/tank/states/StateSlot.h"
#include "world/walls/IBackgroundWallOwner.h"

namespace game {

/// The service of a relief wall: its seed and dressing, and the wall while its tank is shown. The default background is behind it.
class SceneModelledWallBackground final : public SceneWallBackground, public IBackgroundWallOwner {
public:
    explicit SceneModelledWallBackground(const ServiceSetup<WallBackgroundModule>& setup);
    ~SceneModelledWallBackground() override;

    /// Includes what has been done to the wall in the scene.
    const WallState& State() const;
    /// Sets what the next `CreateRelief` builds.
    void SetState(WallState state) { state_.value = std::move(state); }

    // In the scene
    /// Returns the unbuilt wall, which the caller hands to the host. `ready` is called exactly once: with an empty reference if the
    /// model is unknown, which is logged, or if the background is removed first.
    Ref<BackgroundWall> CreateRelief(SceneHost& host, ScenePartReadyHandler ready);
    bool IsLoading() const { return delivery_.IsPending(); }
    /// Releases the wall, which the host is about to destroy.
    void Remove();
    /// Releases the wall when the host is being taken down.
    void Detach();

    // IWallBackgroundService
    int Choice() const override { return state_.value.seed; }
    /// The dressing is lost with the former shape.
    void SetChoice(int choice) override;
    Bytes ExportState() const override;
    void RestoreState(const Bytes& state, std::uint16_t version) override;
    void OnCoatingChanged(IWallCoatingService*, IWallCoatingService*) override { ShowCoating(); }

    // IBackgroundWallOwner
    void Attach(const Ref<BackgroundWall>& wall) override;
    std::string GetTextureKey() const override;
    float GetTextureScale() const override;

private:
    Ref<WallBackgroundDefinition> FlatLook() const override;
    WaterEffect ComputeWaterEffect() const override;
    void ForgetWall();
    void ShowCoating();
    void ReadBack() const;

    mutable StateSlot<WallState> state_;
    WeakRef<BackgroundWall> wall_;
    PartDelivery delivery_;
};

}
