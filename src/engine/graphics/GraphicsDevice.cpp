/*
 * Turns draw states, textures and dispatches into OpenGL calls on one device for the whole
 * process. Get opens a context on demand and holds later callers to the thread that opened it.
 * Draw, Clear and CopyTarget find their images through TargetImages and return early if there are
 * none; images that were drawn, cleared or copied into are marked as drawn afterwards. Close needs
 * the context to be current still, as it frees the device's objects before the context goes.
 */
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/device/DrawSequence.h"
#include "engine/graphics/device/GlShader.h"
#include "engine/graphics/device/SurfacelessContext.h"
#include "engine/graphics/device/TargetImages.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace engine {

namespace {

// Plain pointers: an open device is left to the end of the process, where the driver may be unloaded before our destructors run.
GraphicsDevice* openDevice = nullptr;
// Set only when Get made the context itself. It stays null on a caller's context, so Close never
// deletes what the caller owns.
SurfacelessContext* ownContext = nullptr;

void GLAPIENTRY LogDriverMessage(GLenum source, GLenum type, GLuint, GLenum, GLsizei, const char* message, const void*) {
    // The compiler's messages are thrown instead, with file and line.
    if (type == GL_DEBUG_TYPE_ERROR && source != GL_DEBUG_SOURCE_SHADER_COMPILER) Debug::LogError(std::string("OpenGL: ") + message);
}

void SetPermanentState() {
    glEnable(GL_DEBUG_OUTPUT);
    // Synchronous output calls back on the calling thread, within the call at fault. The log thus
    // keeps its order and isn't entered from a driver thread.
    glEnable(GL_DEBUG_OUTPUT_SYNCHRONOUS);
    glDebugMessageCallback(LogDriverMessage, nullptr);
    glEnable(GL_TEXTURE_CUBE_MAP_SEAMLESS);
    glDisable(GL_DITHER);
    // Rows are packed without gaps. Under OpenGL's default alignment of 4, a row of three one-byte
    // pixels would take up 4 bytes.
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    GlMesh::SetChannelDefaults();
}

int Limit(GLenum name) {
    GLint value = 0;
    glGetIntegerv(name, &value);
    return value;
}

DeviceTraits QueryTraits() {
    DeviceTraits traits{.name = reinterpret_cast<const char*>(glGetString(GL_RENDERER))};
    // One sample count has to suit colour and depth alike, so the smaller limit counts: 8 and 4
    // give 4.
    traits.maxSamples = std::min(Limit(GL_MAX_COLOR_TEXTURE_SAMPLES), Limit(GL_MAX_DEPTH_TEXTURE_SAMPLES));
    traits.isSoftware = traits.name.find("llvmpipe") != std::string::npos;
    // In software, anisotropic filtering makes a frame 1.6 times as slow.
    if (!traits.isSoftware && epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic"))
        traits.maxAnisotropy = Limit(GL_MAX_TEXTURE_MAX_ANISOTROPY_EXT);
    return traits;
}

RectInt AreaOf(const Texture& texture) { return {0, 0, texture.Width(), texture.Height()}; }

// Reads from the first level and layer of the image. The span should hold area.width times
// area.height pixels; its size in bytes goes along, so OpenGL reports an error instead of writing
// past the end of a shorter one.
template <class Pixel> void ReadImage(const Attachment& image, const RectInt& area, GLenum type, std::span<Pixel> pixels) {
    auto read = [&](GLenum channels, GLenum channelType, auto buffer) {
        glGetTextureSubImage(image.texture, 0, area.x, area.y, 0, area.width, area.height, 1, channels, channelType,
                             GLsizei(buffer.size_bytes()), buffer.data());
    };
    if (!image.isDepth) return read(GL_RGBA, type, pixels);
    // Depth has a single channel, so it is read as floats and then spread over red, green and
    // blue: 0.5 becomes a mid grey.
    std::vector<float> depths(pixels.size());
    read(GL_DEPTH_COMPONENT, GL_FLOAT, std::span(depths));
    std::ranges::transform(depths, pixels.begin(), [](float depth) { return Pixel(Color(depth, depth, depth)); });
}

}

// Members are initialised in the order of declaration: traits must stay before resources, whose
// texture units are built from it. A context has to be current by then, because QueryTraits asks
// OpenGL.
struct GraphicsDevice::Parts {
    const std::thread::id thread = std::this_thread::get_id();
    const DeviceTraits traits = QueryTraits();
    DrawResources resources{.units = TextureUnits(traits)};
    /// Stays bound, so that OpenGL detaches a deleted texture from it and can free the memory.
    Framebuffer target;

    // Also brings the copy up to date, which is why Upload needs nothing beyond this call.
    GlTexture& CopyOf(const Texture& texture) const { return GlTexture::Of(texture, traits); }
};

GraphicsDevice::GraphicsDevice() : parts_(std::make_unique<Parts>()) { SetPermanentState(); }
GraphicsDevice::~GraphicsDevice() = default;

GraphicsDevice& GraphicsDevice::Get() {
    if (!openDevice) {
        // The opening thread is the only one that may use the device later, so a wrong one has to
        // be refused before the context exists.
        if (auto world = World::Find()) world->RequireMainThread();
        auto context = std::make_unique<SurfacelessContext>();
        OpenOnCurrentContext();
        // Ownership moves only after the device has opened. If opening throws, the unique pointer
        // destroys the context, openDevice is still null and the next call starts afresh.
        ownContext = context.release();
    }
    // OpenGL ignores calls from another thread without any error.
    if (std::this_thread::get_id() != openDevice->parts_->thread) throw game::MainThreadRequiredException();
    return *openDevice;
}

GraphicsDevice* GraphicsDevice::OfCurrentWorld() {
    auto world = World::Find();
    return world && world->drawMode != DrawMode::Off ? &Get() : nullptr;
}

bool GraphicsDevice::IsOpen() { return openDevice; }

void GraphicsDevice::OpenOnCurrentContext() {
    if (openDevice) throw game::InvalidOperationError("The graphics device is open already.");
    // The version comes as ten times the major number plus the minor: 4.5 gives 45, and a driver
    // with 4.3 gives 43 and is refused.
    if (epoxy_gl_version() < 45)
        throw game::Error("OpenGL can't be used: the driver lacks version 4.5. Install the package libgl1-mesa-dri.");
    openDevice = new GraphicsDevice;
}

void GraphicsDevice::Close() {
    if (!openDevice) return;
    // Goes through Get for its thread check, so a call from another thread throws before anything
    // is freed.
    delete &Get();
    openDevice = nullptr;
    // Follows the deletion of the device, so that objects released by its parts are freed too, and
    // precedes the deletion of the context that they belong to.
    GlObject::DeleteReleased();
    GlObject::EndContext();
    delete std::exchange(ownContext, nullptr);
}

const DeviceTraits& GraphicsDevice::Traits() const { return parts_->traits; }

void GraphicsDevice::Draw(const DrawState& state, const ShaderValues& globals, std::span<const DrawCall> calls, DrawOutput output) {
    FreeReleased();   // many bakes may run within one frame
    auto images = TargetImages::Of(state, Traits());
    if (!images) return;
    images->Bind(parts_->target);
    DrawSequence sequence(parts_->resources, state, globals, output);
    // A failing call doesn't stop the others. If A of the calls A, B and C throws, B and C are
    // still drawn, the target is unbound and marked, and only then is A's error thrown again.
    // Errors after the first are dropped.
    std::exception_ptr firstError;
    for (auto& call : calls) {
        try {
            sequence.Draw(call);
        } catch (...) {
            if (!firstError) firstError = std::current_exception();
        }
    }
    TargetImages::Unbind();
    images->MarkDrawn();
    if (firstError) std::rethrow_exception(firstError);
}

void GraphicsDevice::Clear(const DrawState& state, std::optional<Color> color, std::optional<float> depth) {
    auto images = TargetImages::Of(state, Traits());
    if (!images) return;
    images->Bind(parts_->target);
    RasterState{.writesDepth = true}.Apply();   // a clear obeys the write masks
    if (color) glClearColor(color->r, color->g, color->b, color->a);
    if (depth) glClearDepth(*depth);
    glClear((color ? GL_COLOR_BUFFER_BIT : 0) | (depth ? GL_DEPTH_BUFFER_BIT : 0));
    TargetImages::Unbind();
    images->MarkDrawn();
}

void GraphicsDevice::CopyTarget(const DrawState& state, RenderTexture* color, RenderTexture* depth) {
    auto images = TargetImages::Of(state, Traits());
    if (!images) return;
    // The viewport moves to the origin of the destination: an area of 640 by 360 at (100, 50)
    // lands at (0, 0) with the same size.
    RectInt destinationArea{0, 0, images->viewport.width, images->viewport.height};
    auto copy = [&](const Attachment& source, GlTexture& owner, const Attachment& destination) {
        if (!destination.texture) throw game::ArgumentError("The destination has no such buffer.");
        Framebuffer::Transfer(source, images->viewport, destination, destinationArea);
        owner.MarkDrawn();
    };
    // A target without colour is skipped silently, whereas a destination that lacks the wanted
    // buffer throws in the helper above.
    if (Alive(color) && images->color.texture) {
        auto& owner = parts_->CopyOf(*color);
        copy(images->colorOwner->Resolved(state.target.face), owner, owner.ColorImage());
    }
    if (Alive(depth)) {
        auto& owner = parts_->CopyOf(*depth);
        // Without a depth buffer to copy, the destination is cleared to 1, the farthest depth, so
        // that it doesn't keep old values. The fresh state has no viewport, so all of it is
        // cleared.
        if (images->depth.texture) copy(images->depth, owner, owner.DepthImage());
        else Clear({.target = {.depth = depth}}, {}, 1);
    }
}

void GraphicsDevice::Dispatch(const Shader& shader, const Shader::Pass& kernel, const ValueSources& values, std::array<int, 3> groups) {
    // Keywords that are on but not among the kernel's own are masked out, so they don't ask for a
    // variant of their own.
    auto& program = GlShader::ProgramOf(shader, kernel, values.Keywords() & kernel.keywords);
    program.Use();
    program.SetValues(values, parts_->resources.units);
    glDispatchCompute(GLuint(groups[0]), GLuint(groups[1]), GLuint(groups[2]));
    // OpenGL doesn't order a shader's image writes before later commands by itself. The barrier
    // makes them visible to whatever draws, samples or dispatches next.
    glMemoryBarrier(GL_ALL_BARRIER_BITS);
}

void GraphicsDevice::Link(const Shader& shader, const Shader::Pass& pass, const KeywordSet& keywords) {
    GlShader::ProgramOf(shader, pass, keywords);
}

void GraphicsDevice::Upload(const Texture& texture) {
    FreeReleased();
    if (Alive(&texture) && texture.Width() > 0 && texture.Height() > 0) parts_->CopyOf(texture);
}

void GraphicsDevice::Discard(const RenderTexture& texture) {
    // The contents become undefined but the storage stays, so the texture can be drawn into again.
    // A buffer that the texture lacks has no name and is skipped.
    auto& copy = parts_->CopyOf(texture);
    for (auto& image : {copy.ColorImage(), copy.DepthImage()})
        if (image.texture) glInvalidateTexImage(image.texture, 0);
}

void GraphicsDevice::Copy(const Texture& source, const RenderTexture& destination) {
    auto& from = parts_->CopyOf(source);
    auto& to = parts_->CopyOf(destination);
    // A cube has another storage target and is refused here, as is a mix of colour and depth.
    if (from.GetStorage().target != GL_TEXTURE_2D || to.GetStorage().target != GL_TEXTURE_2D || from.IsDepth() != to.IsDepth())
        throw game::ArgumentError("Only flat textures can be copied, and depth only to depth.");
    Framebuffer::Transfer(from.Resolved(), AreaOf(source), to.IsDepth() ? to.DepthImage() : to.ColorImage(), AreaOf(destination));
    to.MarkDrawn();
}

void GraphicsDevice::Read(const RenderTexture& source, const RectInt& area, std::span<Color32> pixels) {
    // OpenGL can't read back a multisampled texture directly, so the resolved image is read.
    ReadImage(parts_->CopyOf(source).Resolved(), area, GL_UNSIGNED_BYTE, pixels);
}

void GraphicsDevice::Read(const RenderTexture& source, const RectInt& area, std::span<Color> pixels) {
    ReadImage(parts_->CopyOf(source).Resolved(), area, GL_FLOAT, pixels);
}

void GraphicsDevice::Present(const RenderTexture& screen, const RectInt& area) {
    constexpr GLfloat Black[] = {0, 0, 0, 1};
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    RasterState().Apply();   // a clear obeys the write masks
    glClearBufferfv(GL_COLOR, 0, Black);
    // The empty attachment stands for the window's framebuffer. It was cleared first, so what lies
    // outside the area stays black: an image 720 rows high in a window of 800 leaves 80 black
    // rows.
    Framebuffer::Transfer(parts_->CopyOf(screen).Resolved(), AreaOf(screen), {}, area);
}

void GraphicsDevice::FreeReleased() { GlObject::DeleteReleased(); }

}
