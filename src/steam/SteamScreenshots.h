#pragma once
#include "core/ObservableValue.h"
#include "steam/WorkshopCodes.h"
#include "steam/client/SteamLink.h"
#include <map>

namespace game {

/// Adds the player's screenshots to those on Steam.
class SteamScreenshots final : public virtual Shared {
public:
    explicit SteamScreenshots(SteamLink link);

    /// The player's choice, which is saved with the game. Off at first.
    ObservableValue<bool>& IsEnabled() { return isEnabled_; }
    Ref<AsyncResult<WorkshopActionCode>> AddScreenshotAsync(const std::filesystem::path& file, int width, int height);

private:
    void OnScreenshotReady(ScreenshotHandle handle, SteamResult result);
    /// Returns false when no request waits for this handle.
    bool Answer(ScreenshotHandle handle, SteamResult result);

    SteamLink link_;
    ObservableValue<bool> isEnabled_;
    std::map<ScreenshotHandle, Ref<AsyncResult<WorkshopActionCode>>> pending_;
};

}
