#pragma once
#include "engine/scene/Component.h"
#include <filesystem>
#include <vector>

namespace game {

class ScreenshotSeries;

struct ScreenshotSize {
    int width = 0;   ///< in pixels
    int height = 0;
    std::string name;   ///< ends the name of the file
};

/// Writes what the camera on the same object sees, once for each size, as images for a shop's page. Game time stands still meanwhile.
class ScreenshotSizesTool final : public engine::Component {
public:
    std::vector<ScreenshotSize> sizes = {{2796, 1290, "phone"}, {2752, 2064, "tablet"}, {3840, 2160, "desktop"}};
    std::filesystem::path folder = "Screenshots";   ///< a relative one lies in the folder of the user's pictures
    bool withAlpha = false;

    /// Starts a series. Does nothing while one is running.
    void Capture();
    void OnDisable() override;

private:
    Ref<ScreenshotSeries> series_;
};

}
