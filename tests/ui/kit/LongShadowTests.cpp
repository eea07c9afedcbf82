/*
 * Tests the long shadow first as a change to a mesh and then as pixels of a drawn frame. The mesh
 * test hands one triangle to ModifyMesh and reads the copies by their vertex index. The frame test
 * samples a point beside a box with the effect absent, enabled and disabled.
 */
#include "engine/view/Camera.h"
#include "support/InterfaceTest.h"
#include "ui/kit/UiLongShadow.h"

using namespace engine;

namespace game {
namespace {

struct LongShadowTest : InterfaceTest {
    LongShadowTest() : InterfaceTest(320, 180) {}
};

TEST_F(LongShadowTest, CopiesBelowTheGraphicMoveAwayAndGrow) {
    auto shadow = Add("Sign", {100, 100}).AddComponent<UiLongShadow>();
    UiMesh mesh;
    for (auto corner : {Vector2(0, 0), Vector2(100, 0), Vector2(0, 100)}) mesh.AddVertex(corner, Color32(Color::white));
    mesh.AddTriangle(0, 1, 2);
    // ModifyMesh changes the mesh it is given, so the plain triangle is kept for the run without
    // copies.
    const auto graphic = mesh;

    shadow->ModifyMesh(mesh);
    // Five copies and the graphic make 6 × 3 vertices. Copy n starts at vertex 3n and the graphic
    // at 15, so 1, 13 and 16 are the same corner in the first copy, the last copy and the graphic.
    ASSERT_EQ(mesh.vertices.size(), 18u);
    EXPECT_EQ(mesh.pieces.size(), 6u);
    EXPECT_EQ(mesh.vertices[1].position, Vector2(100, 0)) << "the first copy lies below the graphic";
    EXPECT_NEAR(mesh.vertices[13].position.x, 101.6f, 1e-4f);
    EXPECT_NEAR(mesh.vertices[13].position.y, -0.8f, 1e-4f);
    EXPECT_EQ(mesh.vertices[13].color.a, 25);
    EXPECT_EQ(mesh.vertices[16].position, Vector2(100, 0)) << "the graphic is drawn last";
    EXPECT_EQ(mesh.vertices[16].color, Color32(Color::white));
    EXPECT_EQ((std::vector(mesh.indices.end() - 3, mesh.indices.end())), (std::vector{15, 16, 17}));

    shadow->SetCopies(0);
    mesh = graphic;
    shadow->ModifyMesh(mesh);
    EXPECT_EQ(mesh.vertices.size(), 3u);
}

TEST_F(LongShadowTest, TheShadowIsDrawnWhileTheEffectIsEnabled) {
    auto& box = AddImage("Box", {400, 400}, {}, Color::white);
    auto lightness = [this] {
        auto color = DrawFrame().At(210, 50);   // to the lower right of the box, which ends at 200 and 50
        return color.r + color.g + color.b;
    };
    New<GameObject>("Camera")->AddComponent<Camera>()->clearFlags = CameraClearFlags::SolidColor;
    auto plain = lightness();
    auto shadow = box.AddComponent<UiLongShadow>();
    shadow->SetColor(Color::white);
    shadow->SetDistance({200, -200});
    // The sum of three channels can reach 3, so 0.3 is a clear change and no rounding.
    EXPECT_GT(lightness(), plain + 0.3f);
    shadow->SetEnabled(false);
    EXPECT_EQ(lightness(), plain);
}

}
}
