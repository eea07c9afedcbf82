#pragma once
#include "engine/scene/World.h"
#include "engine/system/Resolution.h"
#include <optional>

namespace engine {

/// The size of the screen texture, and whether the window shows it on the whole display.
struct ScreenMode {
    int width = 0;
    int height = 0;
    bool fullScreen = false;

    bool operator==(const ScreenMode&) const = default;
};

/// The state behind `Screen`: the display's modes and the mode that the game has asked for.
class ScreenSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Screen;
    static ScreenSystem& Current() { return World::Current().GetSystem<ScreenSystem>(); }

    // The window or a test sets these. The defaults stand in where there is no display.
    Resolution displayMode = {1280, 720};
    std::vector<Resolution> displayModes = {displayMode};
    /// What the window returns to from full screen.
    ScreenMode windowMode = {displayMode.width, displayMode.height};

    ScreenMode Mode() const;
    /// The mode that the next frame will have.
    ScreenMode NextMode() const { return requested_ ? *requested_ : Mode(); }
    /// Of several requests before a frame, the last valid one wins.
    void Request(const ScreenMode& mode);

    /// Resizes the screen texture to a resolution that was set in the previous frame.
    void OnFrameBegin() override;

private:
    std::optional<ScreenMode> requested_;
    bool fullScreen_ = false;
};

}
