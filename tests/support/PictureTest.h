#pragma once
#include "support/Picture.h"
#include "support/TempFolder.h"

namespace engine {

/// A fixture with a world that draws on request, and a small screen. Any error in the log fails the test.
struct PictureTest : testing::Test {
    static constexpr int Side = 32;
    static constexpr Color Red{1, 0, 0};
    static constexpr Color Green{0, 1, 0};
    static constexpr Color Blue{0, 0, 1};

    PictureTest() {
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
        world.log.SetPrinted(false);
        world.drawMode = DrawMode::OnRequest;
        graphics.ResizeScreen(Side, Side);
    }
    ~PictureTest() override {
        for (auto& entry : world.log.Entries())
            if (entry.kind == LogKind::Error && (expectedError.empty() || entry.text.find(expectedError) == std::string::npos))
                ADD_FAILURE() << "Logged error: " << entry.text;
    }

    static Ref<Material> MaterialOf(std::string_view shaderText) { return New<Material>(Shader::Parse("Test", shaderText)); }
    /// Returns a rectangle in the plane z = 0 whose front faces -z, with normals and with UVs from 0 to 1.
    static Ref<Mesh> Quad(float left = -1, float bottom = -1, float right = 1, float top = 1) {
        auto mesh = New<Mesh>();
        mesh->SetVertices(std::vector<Vector3>{{left, bottom}, {left, top}, {right, top}, {right, bottom}});
        mesh->SetUVs(0, std::vector<Vector2>{{0, 0}, {0, 1}, {1, 1}, {1, 0}});
        mesh->SetTriangles(std::vector{0, 1, 2, 0, 2, 3});
        mesh->RecalculateNormals();
        return mesh;
    }
    /// Runs one frame in which the enabled cameras draw, and returns the screen.
    Picture DrawFrame() {
        world.RequestDrawnFrame();
        world.RunFrame(0.02f);
        return Picture::OfScreen();
    }

    game::TempFolder folder;
    World world{Application::Below(folder.path)};
    GraphicsSystem& graphics = GraphicsSystem::Current();
    std::string expectedError;   ///< logged errors that contain this text don't fail the test
};

}
