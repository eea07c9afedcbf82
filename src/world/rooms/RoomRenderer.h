#pragma once
#include "engine/assets/loading/AssetHandle.h"
#include "world/cameras/IViewpointAnchor.h"
#include "world/rooms/RoomAsset.h"
#include "world/rooms/RoomDescription.h"

namespace engine {
class Material;
class Projector;
}

namespace game {

class SceneHost;

/// Shows one room, placed so that one of its stands carries the tank. Requires a world manager.
class RoomRenderer : public engine::Component, public IViewpointAnchor {
public:
    /// Starts loading the room's asset. If that fails, the room stays empty.
    static Ref<RoomRenderer> Create(const Ref<RoomDescription>& description);
    explicit RoomRenderer(Ref<RoomDescription> description) : description_(std::move(description)) {}

    bool IsLoaded() const { return loaded_; }
    /// Returns false for a room without stands. Throws `IndexError` for a negative stand.
    bool FitsVariant(const SceneHost& host, int stand) const;
    /// Moves the room around the host. Returns false, and changes nothing, if the tank doesn't fit on the stand.
    bool SetUpForHost(SceneHost& host, int stand);
    /// Counts round; empty for a room without views. Throws `IndexError` for a negative index.
    std::optional<engine::Vector3> GetView(int index) const;

    void SetShown(bool shown);
    bool IsShown() const;
    /// Moves a camera that looks at `pivot` towards it until it is inside the room. Does nothing while the room isn't shown, or for
    /// the wall behind the tank, which is invisible from its other side.
    engine::Vector3 KeepInside(const engine::Vector3& camera, const engine::Vector3& pivot, const SceneHost& host) const;
    void SetNight(bool night);
    /// Gives the light that the tank throws on the room the colour of its lamps.
    void RefreshForHost(const SceneHost& host);
    /// Renders the room into the world's room probe, which glass and base reflect. Logs a warning before the room has loaded.
    void RefreshProbe();

    engine::Transform& GetTransform() const override { return Component::GetTransform(); }
    /// From outside, what stands just before the camera is cut away.
    void SetOutsideView(bool outside) override;
    bool IsOutsideView() const { return outsideView_; }
    /// Without the fade nothing is cut away, however near it is.
    void DisableFade() { SetFadeRange({}); }
    void EnableFade() { SetFadeRange({20, 100}); }

    /// `ShadeProjector` and `CausticsProjector` are empty before the first arrangement.
    const Ref<engine::Projector>& ShadeProjector() const { return shadeProjector_; }
    const Ref<engine::Projector>& CausticsProjector() const { return causticsProjector_; }

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void OnDestroy() override;

private:
    void OnLoaded(const engine::AssetHandle<RoomAsset>& handle);
    void AddPiece(const char* pieceName, const Ref<engine::Mesh>& mesh, const Ref<engine::Material>& material);
    void Arrange(SceneHost& host, const RoomStand& stand);
    void SetUpProjectors(const SceneHost& host);
    bool IsReflected() const { return loaded_ && IsShown(); }
    /// Returns the box of the walls in the world.
    engine::Bounds Walls() const;
    /// Brings the materials and projectors that exist by now into line with `night_`.
    void ApplyNight();
    void SetFadeRange(const engine::Vector2& range);

    const Ref<RoomDescription> description_;
    engine::AssetHandle<RoomAsset> loadHandle_;
    bool loaded_ = false;
    std::vector<Ref<engine::Material>> itemMaterials_;
    engine::Bounds walls_;   ///< in the room's own space
    Ref<engine::Projector> shadeProjector_;
    Ref<engine::Projector> causticsProjector_;
    WeakRef<SceneHost> arrangedHost_;
    int arrangedStand_ = 0;
    std::optional<int> pendingProbeRender_;
    bool outsideView_ = false;
    bool night_ = false;
};

}
