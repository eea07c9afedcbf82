/*
 * Tests an effect that runs a list of render passes over the camera's image and paints it with
 * dabs. The scene is blue on the left and green on the right, so a pixel tells which side its
 * colour came from. Passes read their inputs by name, and those names, the points and the output
 * texture are settled when a frame is drawn, so tests draw before they look at them.
 */
#include "engine/view/ViewTest.h"
#include "rendering/effects/PassChainEffect.h"
#include "rendering/painting/TexturePainter.h"

namespace game {
namespace {

using namespace engine;

struct PassChainTest : ViewTest {
    PassChainTest() {
        AddMesh(Flat(Blue), {}, Quad(-1, -1, 0, 1));
        AddMesh(Flat(Green), {}, Quad(0, -1, 1, 1));
    }
    Ref<PassChainEffect> Add(std::vector<RenderPass> passes = PaintingPasses()) {
        auto effect = camera->GetGameObject().AddComponent<PassChainEffect>(std::move(passes));
        effect->pointCount = 300;
        effect->settings.dabSize = 8;
        return effect;
    }
};

TEST_F(PassChainTest, PaintsTheImageWithDabsOfItsColours) {
    auto plain = DrawFrame();
    auto effect = Add();
    effect->shaderDefines = {{"Soft", 1}, {"Wet", 2}};   // there are no such variants
    auto painted = DrawFrame();
    EXPECT_NE(painted.At(5, 5), plain.At(5, 5));
    EXPECT_GT(painted.At(5, 16).b, 0.6f);
    EXPECT_LT(painted.At(5, 16).g, 0.3f);
    EXPECT_GT(painted.At(26, 16).g, 0.6f);
    EXPECT_LT(painted.At(26, 16).b, 0.3f);
}

TEST_F(PassChainTest, WithoutPassesTheImageStaysAsItIs) {
    auto plain = DrawFrame();
    Add({});
    EXPECT_EQ(DrawFrame().At(5, 5), plain.At(5, 5));
}

TEST_F(PassChainTest, SplitsItsPointsIntoMeshesAndFollowsTheirNumber) {
    auto effect = Add();
    const struct {
        // A point takes three vertices and a mesh holds at most 65535, so 21845 points fill one
        // and the next point opens a second with 3. Fractions are cut off, and a negative number
        // gives no mesh.
        float points;
        std::vector<int> vertices;
    } cases[] = {{21845.9f, {65535}}, {21846, {65535, 3}}, {2, {6}}, {-4, {}}};
    for (auto& [points, vertices] : cases) {
        effect->pointCount = points;
        DrawFrame();
        std::vector<int> counts;
        for (auto& mesh : effect->Points().meshes) counts.push_back(mesh->VertexCount());
        EXPECT_EQ(counts, vertices) << points;
    }
    effect->pointCount = 21846;
    DrawFrame();
    // The x of the first vertex goes on counting from the mesh before instead of starting at 0.
    EXPECT_EQ(effect->Points().meshes.back()->Vertices().front(), Vector3(65535, 1, 2));
}

TEST_F(PassChainTest, TheResultMayGoIntoATextureOfItsOwn) {
    auto plain = DrawFrame();
    auto effect = Add();
    effect->useOutputTexture = true;
    // The screen keeps the plain image while the painted one goes to the texture.
    EXPECT_EQ(DrawFrame().At(5, 5), plain.At(5, 5));
    ASSERT_TRUE(effect->OutputTexture());
    EXPECT_GT(Picture(effect->OutputTexture()).At(5, 16).b, 0.5f);
    effect->useOutputTexture = false;
    // The texture is dropped by the next frame, not by the switch itself.
    DrawFrame();
    EXPECT_FALSE(effect->OutputTexture());
}

TEST_F(PassChainTest, AnotherTextureMayTakeThePlaceOfTheImage) {
    auto effect = Add();
    effect->overrideTexture = TexturePainter::Paint(48, [](Vector2) { return Color(1, 0, 0); });
    auto pixel = DrawFrame().At(5, 16);
    EXPECT_GT(pixel.r, 0.6f);
    EXPECT_LT(pixel.b, 0.3f);
}

TEST_F(PassChainTest, InputsAreFoundByName) {
    auto passes = PaintingPasses();
    // A plain name means a pass or a texture, and @Name.N means input N of that pass. So @Canvas.1
    // leads to @Dabs.0 and on to the picture. @Dabs.7 doesn't exist, and @Canvas.4 stands at index
    // 4 and refers to itself.
    passes[1].inputs = {"Dabs", "@Dabs.0", "@Canvas.1", "@Dabs.7", "@Canvas.4", "Nothing"};
    auto effect = Add(passes);
    DrawFrame();
    auto picture = effect->ResolveTexture(PassChainEffect::Picture);
    EXPECT_NE(effect->ResolveTexture("Dabs"), picture);
    EXPECT_EQ(effect->ResolveTexture("@Canvas.1"), picture);
    EXPECT_EQ(effect->ResolveTexture("@Dabs.1")->Width(), 256);
    EXPECT_EQ(effect->ResolveTexture("SmallNoise")->Width(), 64);
    // A second frame and the lookups below meet the missing names again, yet each is logged once.
    // They fall back to the picture.
    DrawFrame();
    for (auto missing : {"@Dabs.7", "@Canvas.4", "Nothing"}) {
        EXPECT_EQ(effect->ResolveTexture(missing), picture);
        EXPECT_EQ(world.log.Count(LogKind::Warning, std::string("doesn't exist: ") + missing), 1);
    }

    // The only input of this pass names itself, so the search has to end with a warning instead of
    // going round for good.
    auto circle = Add({{.name = "Round", .shader = "effects/Canvas", .inputs = {"@Round.0"}}});
    DrawFrame();
    EXPECT_EQ(world.log.Count(LogKind::Warning, "@Round.0"), 1);
}

TEST_F(PassChainTest, APassWithoutItsShaderIsLeftOut) {
    auto plain = DrawFrame();
    auto passes = PaintingPasses();
    passes[1].shader = "effects/Missing";
    Add(passes);
    // Without the second pass the dabs never reach the image, and repeated frames add no further
    // warning.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(DrawFrame().At(5, 5), plain.At(5, 5));
    EXPECT_EQ(world.log.Count(LogKind::Warning, "effects/Missing"), 1);
}

}
}
