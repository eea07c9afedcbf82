#pragma once
#include "world/hosts/SceneHost.h"

namespace engine {
class Camera;
}

namespace game {

class TankShell;
class WallBackgroundDefinition;

/// What stands around a host's water: the base, and the glass box with its wall backgrounds.
/// An operation on the glass does nothing before the first build.
class HostSurround {
public:
    explicit HostSurround(SceneHost& host);
    ~HostSurround();

    /// Creates the glass at first use, and the base from `SceneHost::BuildSurroundMesh` unless it is built.
    void BuildSurround(SurroundVariant variant);
    void BuildDefaultSurround() { BuildSurround(SurroundVariant::WithoutBase); }
    /// Destroys the base, and keeps the glass.
    void DestroySurround();
    /// The height of the base's underside.
    float SurroundOffset() const { return surroundOffset_; }
    /// Builds the base again.
    void SetSurroundOffset(SurroundVariant variant, float offset);
    const std::vector<Ref<engine::Material>>& SurroundMaterials() const { return surround_.materials; }
    /// These two set a property of the base's first material.
    void SetSurroundColour(const engine::Color& colour);
    void SetSurroundTint(const engine::Vector3& tint);
    bool IsSurroundShown() const;

    /// Empty before the first build.
    const Ref<TankShell>& GetTankShell() const { return tankShell_; }
    /// Whether the wall has a background.
    bool HasBackground(WallSide side) const;

    // These concern the wall of `SceneHost::GetWallSide`.
    /// Logs an error before the first build.
    void SetWallBackground(const WallBackgroundDefinition& definition);
    void ApplyDefaultWallBackground();
    /// Also destroys the host's relief wall.
    void ClearWallBackground();
    /// Width over height. Throws `NullReferenceError` before the first build.
    float GetWallAspect() const;

    /// Gives the glass and the base their night or day look.
    void SetNight(bool night);
    /// Sets the camera that decides which panes are shown.
    void SetCamera(engine::Camera& camera);
    /// Hides the panes between the camera and the water.
    void UpdateVisibility();
    /// Also holds for what is built later.
    void SetVisible(bool visible);
    void Release();

private:
    void CreateSurroundObject();
    std::optional<engine::Color> SourceColour() const;

    SceneHost& host_;
    float surroundOffset_ = -80;
    bool surroundBuilt_ = false;
    bool isVisible_ = true;
    SurroundMesh surround_;
    Ref<engine::GameObject> surroundObject_;   ///< empty without a mesh
    Ref<TankShell> tankShell_;
};

}
