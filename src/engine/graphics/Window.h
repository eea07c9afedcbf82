#pragma once
#include <memory>
#include <string>

namespace engine {

/// The program's window on the current world. It owns the OpenGL context, so it is created before anything is drawn.
class Window {
public:
    static bool HasDisplay();

    /// Opens the `GraphicsDevice` on the window's context and sets `DrawMode::EveryFrame`. Throws when that is not possible.
    explicit Window(const std::string& title);
    /// Closes the device.
    ~Window();

    /// Before `World::RunFrame`: hands events to the `InputSystem`, follows focus and size, and applies what `Screen` asks for.
    /// Returns false once the user has closed the window.
    bool PollEvents();
    /// After `World::RunFrame`: shows the screen texture, and waits for the display as `QualitySettings::vSyncCount` says.
    void Present();

private:
    struct Native;
    std::unique_ptr<Native> native_;
};

}
