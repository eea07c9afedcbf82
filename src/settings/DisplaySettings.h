#pragma once
#include "core/ServiceContainer.h"
#include "engine/system/Resolution.h"
#include <span>

namespace game {

/// Whether a list of resolutions gets the display's own mode as well, when its size is listed with another refresh rate.
enum class CurrentMode : std::uint8_t { Omitted, Appended };
enum class PortraitWarning : std::uint8_t { Off, On };

constexpr bool HaveSameSize(const engine::Resolution& a, const engine::Resolution& b) { return a.width == b.width && a.height == b.height; }

/// Returns each size once, in the order of its first occurrence, with its highest refresh rate.
std::vector<engine::Resolution> BestOfEachSize(std::span<const engine::Resolution> modes);

class IDisplaySettings : public virtual Shared {
public:
    /// Returns the size of the window with the refresh rate of the display.
    virtual engine::Resolution GetCurrentResolution() const = 0;
    /// Returns the resolutions that the player may choose.
    virtual std::vector<engine::Resolution> GetResolutions(CurrentMode current) const = 0;
    /// A window stays a window, and a full screen stays one.
    virtual void ApplyResolution(const engine::Resolution& resolution) = 0;
    /// Returns what was set last, also before it takes effect.
    virtual bool IsFullScreen() const = 0;
    /// Takes effect in the next frame.
    virtual void SetFullScreen(bool fullScreen) = 0;
};

/// The resolution of the screen. Warns once when the window has been taller than wide for some seconds.
class DisplaySettings final : public IDisplaySettings {
public:
    static constexpr int PortraitFramesTolerated = 300;

    DisplaySettings(ServiceContainer& context, PortraitWarning warning);

    engine::Resolution GetCurrentResolution() const override;
    std::vector<engine::Resolution> GetResolutions(CurrentMode current) const override;
    void ApplyResolution(const engine::Resolution& resolution) override;
    bool IsFullScreen() const override;
    void SetFullScreen(bool fullScreen) override;

private:
    void CheckPortraitWindow();

    ServiceContainer& context_;
    int portraitFrames_ = 0;
};

}
