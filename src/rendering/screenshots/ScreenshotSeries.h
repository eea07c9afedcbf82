#pragma once
#include "engine/assets/Texture2D.h"
#include "engine/view/Camera.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/screenshots/ScreenshotSizesTool.h"

namespace game {

/// The coroutine of a `ScreenshotSizesTool`. It freezes game time, which runs again however the series ends.
class ScreenshotSeries final : public Shared {
public:
    explicit ScreenshotSeries(const ScreenshotSizesTool& tool);

    /// An error ends the series and is logged.
    engine::Wait Step();
    bool HasEnded() const { return hasEnded_; }
    /// Lets time run, and gives the camera its own target back.
    void End();

private:
    engine::Wait Continue();
    /// Has the camera draw in the next size for a moment, so that everything that depends on it has settled.
    void Prepare();
    void Save();

    const std::vector<ScreenshotSize> sizes_;
    const std::filesystem::path folder_;
    const engine::TextureFormat format_;
    const std::string stamp_;   ///< begins the names of all files of the series
    const WeakRef<engine::Camera> camera_;
    const Ref<engine::RenderTexture> cameraTarget_;
    std::size_t next_ = 0;
    engine::TemporaryTexture target_;
    bool hasEnded_ = false;
};

}
