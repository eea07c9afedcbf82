#pragma once
#include <memory>
#include <string>

namespace engine {

/// The program's window on the current world, which must outlive it. It owns the OpenGL context, so it is created before anything is drawn.
/// The user may resize it.
class Window {
public:
    static bool HasDisplay();

    /// Opens the `GraphicsDevice` on the window's context and sets `DrawMode::EveryFrame`. Throws when that is not possible.
    explicit Window(const std::string& title);
    /// Closes the device and sets `DrawMode::Off`.
    ~Window();

    /// Before `World::RunFrame`: hands events to the `InputSystem`, follows focus and size, and applies what `Screen` asks for.
    /// While the world is paused it waits a moment for an event. Returns false once the user has closed the window.
    bool PollEvents();
    /// Goes on after the user has closed the window.
    void StayOpen();
    /// After `World::RunFrame`: shows the screen texture, and waits for the display as `QualitySettings::vSyncCount` says.
    void Present();

private:
    class Native;
    std::unique_ptr<Native> native_;
};

}
