#pragma once
#include "world/hosts/SceneHost.h"

namespace engine {
class Camera;
}

namespace game {

class TankShell;

/// What stands around a host's water: the base, and the glass box with its wall backgrounds.
/// An operation on the glass does nothing before the first build.
class HostSurround {
public:
    explicit HostSurround(SceneHost& host) : host_(host) {}

    /// Creates the glass at first use, and the base from `SceneHost::BuildSurroundMesh` unless it is built.
    void BuildSurround(SurroundVariant variant);
    /// The height of the base's underside.
    float GetSurroundOffset() const { return surroundOffset_; }
    /// Builds the base anew.
    void SetSurroundOffset(SurroundVariant variant, float offset);
    const std::vector<Ref<engine::Material>>& GetSurroundMaterials() const { return surround_.materials; }
    /// Empty before the first build.
    const Ref<TankShell>& GetTankShell() const { return tankShell_; }
    /// Whether the wall has a background.
    bool HasBackground(WallSide side) const;

    /// Gives the glass and the base their night or day look.
    void SetNight(bool night);
    /// Sets the camera that decides which panes are shown.
    void SetCamera(engine::Camera& camera);
    /// Hides the panes between the camera and the water.
    void UpdateVisibility();
    void SetVisible(bool visible);
    void Release();

private:
    [[maybe_unused]] SceneHost& host_;
    float surroundOffset_ = -80;
    SurroundMesh surround_;
    Ref<TankShell> tankShell_;
};

}
