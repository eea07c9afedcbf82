#include "rendering/screenshots/ScreenshotSeries.h"
#include "base/FileNameRules.h"
#include "engine/assets/ImageConversion.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "persistence/files/FileOps.h"
#include <chrono>

namespace game {

using namespace engine;

static std::string MillisecondsNow() {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

static Ref<RenderTexture> TargetOf(const Ref<Camera>& camera) { return camera ? camera->targetTexture : nullptr; }

ScreenshotSeries::ScreenshotSeries(const ScreenshotSizesTool& tool)
    : sizes_(tool.sizes),
      folder_(World::Current().application.picturesPath / tool.folder),
      format_(tool.withAlpha ? TextureFormat::ARGB32 : TextureFormat::RGB24),
      stamp_(MillisecondsNow()),
      camera_(tool.GetGameObject().GetComponent<Camera>()),
      cameraTarget_(TargetOf(camera_.Lock())) {
    Time::SetTimeScale(0);
    Debug::LogWarning("Screenshots " + stamp_ + " are written to " + folder_.string() + ".");
}

Wait ScreenshotSeries::Step() {
    auto wait = Wait::Done();
    if (!hasEnded_) Debug::Contain(typeid(ScreenshotSeries), [&] { wait = Continue(); });
    if (wait.until == Wait::Until::Never) End();
    return wait;
}

void ScreenshotSeries::End() {
    if (hasEnded_) return;
    hasEnded_ = true;
    if (auto camera = camera_.Lock()) camera->targetTexture = cameraTarget_;
    target_ = {};
    Time::SetTimeScale(1);
}

Wait ScreenshotSeries::Continue() {
    constexpr float SettlingTime = 0.1f;
    if (!Alive(camera_)) return Wait::Done();
    if (target_) Save();
    if (next_ == sizes_.size()) return Wait::Done();
    Prepare();
    return Wait::RealSeconds(SettlingTime);
}

void ScreenshotSeries::Prepare() {
    auto& size = sizes_[next_];
    target_ = TemporaryTexture({.width = size.width, .height = size.height, .depthBits = 24});
    camera_.Lock()->targetTexture = target_.Get();
}

void ScreenshotSeries::Save() {
    auto& size = sizes_[next_++];
    camera_.Lock()->Render();
    Texture2D picture(size.width, size.height, format_);
    picture.ReadPixels(*target_.Get(), {0, 0, size.width, size.height});
    auto file = folder_ / FileNameRules::Sanitize(stamp_ + "-" + size.name + ".png");
    auto written = FileOps::WriteFile(file, ImageConversion::EncodeToPNG(picture), FileOps::FileStatus);
    if (!written) Debug::LogWarning("A screenshot was lost. " + written.Message());
}

}
