#include "engine/graphics/Window.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/graphics/StoredScreenMode.h"
#include "engine/graphics/WindowInput.h"
#include "engine/input/InputSystem.h"
#include "engine/view/ScreenSystem.h"
#include <SDL.h>
#include <chrono>
#include <cstdlib>
#include <thread>

namespace engine {

namespace {

constexpr int PausedWaitMilliseconds = 100;
constexpr double AssumedRefreshRate = 60;

/// Keeps SDL's video subsystem open.
class VideoSubsystem {
public:
    VideoSubsystem() : started_(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {}
    VideoSubsystem(const VideoSubsystem&) = delete;
    ~VideoSubsystem() {
        if (started_) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    /// Without a display SDL starts all the same, on a driver that shows nothing.
    bool HasDisplay() const {
        if (!started_) return false;
        std::string_view driver = SDL_GetCurrentVideoDriver();
        return driver == "x11" || driver == "wayland";
    }

private:
    bool started_;
};

Resolution ResolutionOf(const SDL_DisplayMode& mode) { return {mode.w, mode.h, std::uint32_t(mode.refresh_rate), 1}; }

/// Returns the largest centred area of the window that has the screen's shape.
Rect FitInto(const Vector2& windowSize, const Vector2& screenSize) {
    auto size = screenSize * std::min(windowSize.x / screenSize.x, windowSize.y / screenSize.y);
    auto margin = (windowSize - size) / 2;
    return {margin.x, margin.y, size.x, size.y};
}

/// Returns the least time between two frames, in seconds.
double MinFrameTime(const World& world, const Resolution& display) {
    auto targetRate = world.application.targetFrameRate;
    if (world.quality.vSyncCount <= 0) return targetRate > 0 ? 1.0 / targetRate : 0;
    // Some drivers accept a swap interval and then don't wait. The margin leaves the timing to those that do.
    constexpr double Margin = 0.95;
    return Margin * world.quality.vSyncCount / (display.RefreshRate() > 0 ? display.RefreshRate() : AssumedRefreshRate);
}

}

class Window::Native {
public:
    explicit Native(const std::string& title);
    ~Native();
    bool PollEvents();
    void StayOpen() { closed_ = false; }
    void Present();

private:
    using WallClock = std::chrono::steady_clock;

    void Handle(const SDL_Event& event);
    void Handle(const SDL_WindowEvent& event);
    Vector2 WindowSize() const;
    void ReadDisplayModes();
    void FollowWindowSize();
    void ApplyScreenMode();
    /// Asks for the mode that the last run ended with. Called before there is a window, which then gets its size.
    void RestoreMode();
    /// Notes what the window was set to.
    void KeepMode(const ScreenMode& mode);
    /// Feeds a place in the window.
    void FeedPointer(int x, int y);
    void FollowTextFields();
    void ReadClipboard();
    void WriteClipboard();

    World& world_ = World::Current();
    ScreenSystem& screen_ = ScreenSystem::Current();
    VideoSubsystem video_;
    std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window_{nullptr, SDL_DestroyWindow};
    std::unique_ptr<void, decltype(&SDL_GL_DeleteContext)> context_{nullptr, SDL_GL_DeleteContext};
    ScreenMode shown_ = screen_.Mode();                      ///< what the window was last set to
    std::string clipboard_ = world_.application.clipboard;   ///< the desktop's, as last read or written
    WallClock::time_point nextFrame_ = WallClock::now();
    int swapInterval_ = -1;
    bool closed_ = false;
};

Window::Native::Native(const std::string& title) {
    if (GraphicsDevice::IsOpen()) throw game::InvalidOperationError("The window has to open before anything is drawn.");
    if (!video_.HasDisplay()) throw game::Error("There is no display for a window.");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 4);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 5);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);   // the window only shows the screen texture
    ReadDisplayModes();
    RestoreMode();
    window_.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, shown_.width, shown_.height,
                                   SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE));
    if (window_) context_.reset(SDL_GL_CreateContext(window_.get()));
    if (!context_)
        throw game::Error(std::string("The display offers no OpenGL 4.5; install the packages libgl1 and libgl1-mesa-dri. ") +
                          SDL_GetError());

    SDL_StopTextInput();
    ReadKeyLabels();
    ReadDisplayModes();   // of the display on which the window is
    GraphicsDevice::OpenOnCurrentContext();
    world_.drawMode = DrawMode::EveryFrame;
}

Window::Native::~Native() {
    world_.drawMode = DrawMode::Off;
    GraphicsDevice::Close();
}

bool Window::Native::PollEvents() {
    auto& application = world_.application;
    if (!application.isFocused && !application.runsInBackground) SDL_WaitEventTimeout(nullptr, PausedWaitMilliseconds);
    ApplyScreenMode();   // before the events, so that a late report of the old size doesn't undo the game's request
    FollowTextFields();
    for (SDL_Event event; SDL_PollEvent(&event);) Handle(event);
    int x = 0;
    int y = 0;
    SDL_GetMouseState(&x, &y);
    FeedPointer(x, y);   // the window may have moved below it
    WriteClipboard();
    return !closed_;
}

void Window::Native::Handle(const SDL_Event& event) {
    if (event.type == SDL_QUIT) closed_ = true;
    else if (event.type == SDL_WINDOWEVENT) Handle(event.window);
    else if (event.type == SDL_DISPLAYEVENT) ReadDisplayModes();
    else if (event.type == SDL_CLIPBOARDUPDATE) ReadClipboard();
    else {
        if (event.type == SDL_MOUSEMOTION) FeedPointer(event.motion.x, event.motion.y);
        if (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP) FeedPointer(event.button.x, event.button.y);
        FeedInputEvent(event);
    }
}

void Window::Native::Handle(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            world_.SetFocused(true);
            return ReadClipboard();   // the user may have copied something in another program
        case SDL_WINDOWEVENT_FOCUS_LOST: return world_.SetFocused(false);
        case SDL_WINDOWEVENT_RESIZED: return FollowWindowSize();
        case SDL_WINDOWEVENT_DISPLAY_CHANGED: return ReadDisplayModes();
    }
}

Vector2 Window::Native::WindowSize() const {
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(window_.get(), &width, &height);
    return {float(width), float(height)};
}

void Window::Native::ReadDisplayModes() {
    const int display = window_ ? SDL_GetWindowDisplayIndex(window_.get()) : 0;
    SDL_DisplayMode mode;
    if (SDL_GetDesktopDisplayMode(display, &mode) != 0) return;
    screen_.displayMode = ResolutionOf(mode);
    screen_.displayModes.clear();
    for (int i = SDL_GetNumDisplayModes(display) - 1; i >= 0; --i)   // SDL lists the largest first
        if (SDL_GetDisplayMode(display, i, &mode) == 0) screen_.displayModes.push_back(ResolutionOf(mode));
}

void Window::Native::RestoreMode() {
    const StoredScreenMode stored(world_.playerPrefs);
    shown_ = stored.Window(shown_, screen_.displayMode);
    screen_.windowMode = shown_;
    screen_.Request(stored.FullScreen(screen_.displayMode).value_or(shown_));
}

void Window::Native::KeepMode(const ScreenMode& mode) {
    shown_ = mode;
    if (!mode.fullScreen) screen_.windowMode = mode;
    StoredScreenMode(world_.playerPrefs).Write(screen_.windowMode, mode, screen_.displayMode);
}

void Window::Native::FollowWindowSize() {
    if (shown_.fullScreen) return;
    auto size = WindowSize();
    KeepMode({int(size.x), int(size.y)});
    screen_.Request(shown_);
}

void Window::Native::ApplyScreenMode() {
    auto mode = screen_.NextMode();
    if (mode == shown_) return;
    if (SDL_SetWindowFullscreen(window_.get(), mode.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) != 0) {
        Debug::LogWarning(std::string("The window can't change its mode. ") + SDL_GetError());
        return screen_.Request(shown_);
    }
    KeepMode(mode);
    if (mode.fullScreen) return;
    SDL_RestoreWindow(window_.get());   // a maximised window keeps its size
    SDL_SetWindowSize(window_.get(), mode.width, mode.height);
}

void Window::Native::FeedPointer(int x, int y) {
    auto windowSize = WindowSize();
    Vector2 pixelCenter(float(x) + 0.5f, windowSize.y - float(y) - 0.5f);   // SDL counts from the top
    auto area = FitInto(windowSize, {float(shown_.width), float(shown_.height)});
    InputSystem::Current().FeedPointer((pixelCenter - area.Position()) * (float(shown_.width) / area.width));
}

void Window::Native::FollowTextFields() {
    bool wantsText = InputSystem::Current().wantsText;
    if (wantsText == bool(SDL_IsTextInputActive())) return;
    if (wantsText) SDL_StartTextInput();
    else SDL_StopTextInput();   // or an input method takes the letter keys from the game
}

void Window::Native::ReadClipboard() {
    if (!world_.application.isFocused) return;
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    if (!text) return;
    clipboard_ = text.get();
    world_.application.clipboard = clipboard_;
}

void Window::Native::WriteClipboard() {
    if (clipboard_ == world_.application.clipboard) return;
    clipboard_ = world_.application.clipboard;
    SDL_SetClipboardText(clipboard_.c_str());
}

void Window::Native::Present() {
    auto interval = std::max(world_.quality.vSyncCount, 0);
    if (swapInterval_ != interval) {
        swapInterval_ = interval;
        SDL_GL_SetSwapInterval(interval);
    }

    int width = 0;
    int height = 0;
    SDL_GL_GetDrawableSize(window_.get(), &width, &height);
    auto& screen = *GraphicsSystem::Current().ScreenTexture();
    auto area = FitInto({float(width), float(height)}, {float(screen.Width()), float(screen.Height())});
    auto round = Mathf::RoundToInt;
    GraphicsDevice::Get().Present(screen, {round(area.x), round(area.y), round(area.width), round(area.height)});
    SDL_GL_SwapWindow(window_.get());

    std::this_thread::sleep_until(nextFrame_);
    std::chrono::duration<double> frameTime(MinFrameTime(world_, screen_.displayMode));
    nextFrame_ = WallClock::now() + std::chrono::duration_cast<WallClock::duration>(frameTime);
}

bool Window::HasDisplay() {
    // asking SDL loads its drivers, so look first whether there can be a display at all
    return (std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY")) && VideoSubsystem().HasDisplay();
}

Window::Window(const std::string& title) : native_(std::make_unique<Native>(title)) {}
Window::~Window() = default;
bool Window::PollEvents() { return native_->PollEvents(); }
void Window::StayOpen() { native_->StayOpen(); }
void Window::Present() { native_->Present(); }

}
