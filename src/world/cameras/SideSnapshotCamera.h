#pragma once
#include "engine/view/Camera.h"
#include "world/WallSide.h"

namespace engine {
class Texture2D;
}

namespace game {

class SceneHost;

/// Whether a snapshot shows what surrounds the water: sky, glass, base and lamps.
enum class SnapshotBackdrop : std::uint8_t { Hidden, Shown };

/// Takes screenshots of the current host from the front, with a camera of its own. Requires a world manager.
class SideSnapshotCamera : public engine::Component {
public:
    static Ref<SideSnapshotCamera> Create();
    explicit SideSnapshotCamera(Ref<engine::Camera> camera) : camera_(std::move(camera)) {}

    engine::Camera& GetCamera() const { return *camera_; }
    /// Empty while nothing is shown.
    static Ref<SceneHost> GetHost();
    /// Returns a new texture, or an empty reference without a host. Leaves the world as it was, also when it throws.
    Ref<engine::Texture2D> Capture(int width, int height, SnapshotBackdrop backdrop);
    /// Stands where that side of the host fills the view, with a margin. Requires a host.
    void Frame(WallSide side);

private:
    Ref<engine::Camera> camera_;
};

}
