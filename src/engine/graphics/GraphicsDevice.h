#pragma once

namespace engine {

class RenderTexture;

/// The one OpenGL context of the process, with its programs and its copies of meshes and textures. It outlives worlds,
/// so a test program opens it once. Main thread only.
class GraphicsDevice {
public:
    /// Returns the device, opening a context without a display if none is open. Throws, naming the missing package, when that fails.
    static GraphicsDevice& Get();
    static bool IsOpen();
    /// Opens the device on the OpenGL 4.5 core context that the caller has made current and still owns. A window does this
    /// before anything is drawn. Throws `InvalidOperationError` when the device is open already.
    static void OpenOnCurrentContext();
    /// Frees everything on the device; a window does this before it deletes its context.
    /// Device copies that assets still hold are never used again.
    static void Close();

    /// Scales the texture onto the window's own framebuffer, whose size is given in pixels. The window then swaps buffers.
    void Present(const RenderTexture& screen, int width, int height);
};

}
