/*
 * Checks the life of the OpenGL device: when it opens, what survives its closing, how its objects
 * are given back and how failures are reported. `Scene` is the common workload, since one draw of
 * it needs a mesh, a texture, a shader and a multisampled target on the device. Tests close the
 * device first where they need a known start, and then look at IsOpen, at the log or at OpenGL's
 * own object names.
 */
#include "engine/graphics/ComputeShader.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SystemInfo.h"
#include "support/PictureTest.h"
#include <epoxy/gl.h>
#include <future>

namespace engine {
namespace {

struct Device : PictureTest {
    /// Draws a black texture onto a mesh, into a texture with samples and depth.
    struct Scene {
        void Draw() const {
            RenderTexture::SetActive(target);
            material->SetMainTexture(texture);
            material->SetPass(0);
            Graphics::DrawMeshNow(mesh);
        }
        Ref<Mesh> mesh = Quad();
        Ref<Texture2D> texture = New<Texture2D>(2, 2, TextureFormat::RGB24);
        Ref<RenderTexture> target = New<RenderTexture>(RenderTextureDescriptor{.width = 4, .height = 4, .depthBits = 24, .samples = 4});
        Ref<Material> material = MaterialOf(R"(
            @property sampler2D mainTexture
            @pass 0 A
            @vertex
            layout(location = 0) in vec3 position;
            void main() { gl_Position = vec4(position, 1); }
            @fragment
            void main() { result = texture(mainTexture, vec2(0)); })");
    };

    /// Asks OpenGL itself. The driver hands out low names first.
    static int CountObjects() {
        // Each glIs function returns 1 or 0, so the sum counts objects. Name 0 is skipped because
        // it never denotes one. A current context is required.
        int count = 0;
        for (GLuint name = 1; name < 1000; ++name)
            count +=
                glIsTexture(name) + glIsBuffer(name) + glIsVertexArray(name) + glIsFramebuffer(name) + glIsProgram(name) + glIsShader(name);
        return count;
    }
};

// Each graphics call here must do nothing, without an error. The text of the compute shader isn't
// GLSL, so compiling it would be noticed. The pixel starts red to show that ReadPixels still
// overwrites it with clear.
TEST_F(Device, AWorldThatIsNotToldToDrawOpensNoContext) {
    GraphicsDevice::Close();
    World logic(Application::Below(folder.path));
    Scene scene;
    scene.target->Create();
    scene.texture->Apply();
    scene.Draw();
    GL::Clear(GL::Buffers::ColorAndDepth, Red);
    Graphics::Blit(scene.texture, scene.target);
    Graphics::CopyTexture(New<Texture2D>(4, 4), scene.target);
    New<ComputeShader>(Shader::Parse("Test", "@pass 0 A\n@compute\nnot even GLSL"))->Dispatch(0, 1, 1, 1);
    auto read = New<Texture2D>(1, 1);
    read->SetPixel(0, 0, Red);
    read->ReadPixels({0, 0, 1, 1});
    logic.RunFrame(0.02f);

    EXPECT_EQ(read->GetPixel(0, 0), Color::clear);
    EXPECT_FALSE(SystemInfo::IsSoftwareRenderer());
    EXPECT_FALSE(GraphicsDevice::IsOpen());
    EXPECT_FALSE(logic.log.HadError());
}

TEST_F(Device, ItOpensAtTheFirstDrawAndAssetsOutliveItsClosing) {
    Scene scene;
    // The second round draws the same scene on a new device, so its contents must be uploaded
    // again from memory. The black is opaque and so differs from an untouched, clear target.
    for (int opening = 0; opening < 2; ++opening) {
        GraphicsDevice::Close();
        EXPECT_FALSE(GraphicsDevice::IsOpen());
        scene.Draw();
        EXPECT_TRUE(GraphicsDevice::IsOpen());
        EXPECT_EQ(Picture(scene.target).Share(Color::black), 1);
    }
    EXPECT_TRUE(SystemInfo::IsSoftwareRenderer());
    EXPECT_THROW(GraphicsDevice::OpenOnCurrentContext(), game::InvalidOperationError);
}

TEST_F(Device, WhateverIsDestroyedOrDroppedGivesItsObjectsBack) {
    GraphicsDevice::Close();
    GraphicsDevice::Get();
    // Counted after opening, so that objects belonging to the device itself cancel out.
    auto before = CountObjects();
    Scene scene;
    scene.Draw();
    EXPECT_EQ(Picture(scene.target).Center(), Color::black);
    EXPECT_GT(CountObjects(), before);

    // The scene still refers to these three, so their objects must go because of Destroy. The mesh
    // loses its last reference on a thread without the context, so its objects have to wait for
    // the main thread, which the frame below gives a chance to delete them.
    for (auto& object : std::vector<Ref<Object>>{scene.target, scene.texture, scene.material->GetShader()}) Object::Destroy(object);
    std::thread([&] { scene.mesh = nullptr; }).join();
    world.RunFrame(0.02f);
    EXPECT_EQ(CountObjects(), before);
}

TEST_F(Device, DriverErrorsAreLoggedAndOtherThreadsRefused) {
    GraphicsDevice::Get();
    expectedError = "OpenGL: ";
    // Zero is no valid capability, so OpenGL reports an invalid enum. The log must hold it by the
    // next line.
    glEnable(0);
    EXPECT_EQ(world.log.Count(LogKind::Error, expectedError), 1);
    // The async policy forces a real second thread; a deferred call would run on this one inside
    // get().
    auto clear = std::async(std::launch::async, [] { GL::Clear(GL::Buffers::Color); });
    EXPECT_THROW(clear.get(), game::MainThreadRequiredException);
}

TEST(MissingOpenGLDeathTest, TheErrorNamesThePackage) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");   // a new process, which has not loaded the driver yet
    // Runs in the child process, so the changed variable doesn't affect other tests. The message
    // goes to stderr because EXPECT_EXIT matches its pattern there, and exit code 1 means that no
    // device was opened.
    auto openWithout = [](const char* variable) {
        setenv(variable, "/nowhere", 1);
        try {
            GraphicsDevice::Get();
        } catch (const game::Error& error) {
            std::cerr << error.what();
        }
        std::_Exit(GraphicsDevice::IsOpen() ? 0 : 1);
    };
    EXPECT_EXIT(openWithout("__EGL_VENDOR_LIBRARY_FILENAMES"), testing::ExitedWithCode(1), "Install the package libegl-mesa0");
    EXPECT_EXIT(openWithout("LIBGL_DRIVERS_PATH"), testing::ExitedWithCode(1), "Install the package libgl1-mesa-dri");
}

}
}
