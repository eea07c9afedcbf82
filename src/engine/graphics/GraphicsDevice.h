#pragma once
#include "engine/graphics/DrawCall.h"
#include "engine/graphics/DrawState.h"
#include "engine/graphics/ValueSources.h"

namespace engine {

struct DeviceTraits {
    std::string name;
    int maxSamples = 4;   ///< the least that OpenGL 4.5 allows
    int maxAnisotropy = 1;
    bool isSoftware = false;
};

/// The one OpenGL context of the process, with its programs and its copies of meshes and textures. It outlives worlds,
/// so a test program opens it once. Main thread only. The game draws through `GraphicsSystem`, `Graphics` and `GL`.
class GraphicsDevice {
public:
    /// Returns the device, opening a context without a display if none is open. Throws, naming the missing package, when that fails.
    /// Throws `MainThreadRequiredException` on any thread but the one that opened it.
    static GraphicsDevice& Get();
    /// Like `Get`, but returns null if the current world doesn't draw.
    static GraphicsDevice* OfCurrentWorld();
    static bool IsOpen();
    /// Opens the device on the OpenGL 4.5 core context that the caller has made current and still owns. A window does this
    /// before anything is drawn. Throws `InvalidOperationError` when the device is open already.
    static void OpenOnCurrentContext();
    /// Frees everything on the device; a window does this before it deletes its context.
    /// Device copies that assets still hold are never used again.
    static void Close();

    const DeviceTraits& Traits() const;

    // The state's target must name a texture. If that texture is destroyed, these do nothing.
    void Draw(const DrawState& state, const ShaderValues& globals, std::span<const DrawCall> calls,
              DrawOutput output = DrawOutput::ColorAndDepth);
    void Clear(const DrawState& state, std::optional<Color> color, std::optional<float> depth);
    void CopyTarget(const DrawState& state, RenderTexture* color, RenderTexture* depth);

    void Dispatch(const Shader& shader, const Shader::Pass& kernel, const ValueSources& values, std::array<int, 3> groups);
    /// Compiles and links the variant with exactly these keywords. Throws `DataFormatException` with file and line.
    void Link(const Shader& shader, const Shader::Pass& pass, const KeywordSet& keywords);

    /// Brings the device's copy up to date.
    void Upload(const Texture& texture);
    void Discard(const RenderTexture& texture);
    /// Copies between flat textures of one size.
    void Copy(const Texture& source, const RenderTexture& destination);
    /// Fills `pixels` from an area that lies within the texture. A depth texture reads as grey, a cube as its first face.
    void Read(const RenderTexture& source, const RectInt& area, std::span<Color32> pixels);
    void Read(const RenderTexture& source, const RectInt& area, std::span<Color> pixels);
    /// Scales the texture onto an area of the window's own framebuffer, and makes the rest black. The window then swaps buffers.
    void Present(const RenderTexture& screen, const RectInt& area);

    /// Gives back the memory of the device copies that were destroyed since the last call.
    void FreeReleased();

private:
    struct Parts;
    GraphicsDevice();
    ~GraphicsDevice();

    const std::unique_ptr<Parts> parts_;
};

}
