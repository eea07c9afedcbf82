/*
 * Tests what generators share: random draws, vertex tints, baking, displacement, scattering and
 * collider hulls. Most tests build a `Cube`, set the choices that a real kind would make itself,
 * and then call one stage of the work. A twin random generator with the cube's seed shows how many
 * numbers a stage has drawn. The last tests leave the cube behind and check a drawn pebble, the
 * shape registry and the mass formula.
 */
#include "engine/graphics/Graphics.h"
#include "geometry/hull/BuildHullMesh.h"
#include "models/ModelBaking.h"
#include "models/SculptedGenerator.h"
#include "models/definitions/RigModelDefinition.h"
#include "support/MeshCheck.h"
#include "support/ModelTest.h"

using namespace engine;
using namespace game;

namespace {

/// A cube whose choices the test makes.
struct Cube : SculptedGenerator {
    // The variant is also the seed, so a `SubtractiveRandom(3)` draws the same numbers as the
    // cube. `FinishShape` comes last and brings the unit box to the scale of 10, with its sides at
    // 5 and -5.
    explicit Cube(const Ref<GeneratedModelAsset>& asset, int segments = 2)
        : SculptedGenerator({.variant = 3, .asset = asset, .scale = 10}) {
        textureSize_ = 64;
        mesh_.BuildBox({}, {1, 1, 1}, segments, segments, segments);
        mesh_.BuildUvIslands();
        FinishShape();
    }
    Vector3 VertexColour(const QuadVertex&) override { return colour; }
    Vector3 VertexExtra(const QuadVertex&) override { return extra; }

    using SculptedGenerator::displacement_, SculptedGenerator::hullCells_, SculptedGenerator::ScatterOnFaces,
        SculptedGenerator::GetValueNoise;
    // Tests set these two after construction. That is early enough, because the hooks above are
    // read when the bake mesh is built.
    Vector3 colour = NeutralTint;
    Vector3 extra = NeutralTint;
};

TextureLayer PlainLayer(const Color& colour) {
    return {.colours = TexturePainter::Paint(2, [&](Vector2) { return colour; })};
}

Picture PictureOf(const Ref<Texture>& texture) {
    auto copy = New<RenderTexture>(texture->Width(), texture->Height(), 0);
    Graphics::Blit(texture, copy);
    return Picture(copy);
}

// Rounds down to a texel, so both coordinates must be below 1: at exactly 1 the index would be one
// past the last.
Color At(const Picture& picture, const Vector2& uv) {
    return picture.At(int(uv.x * float(picture.Width())), int(uv.y * float(picture.Height())));
}

using Generators = ModelTest;

TEST_F(Generators, AreNotMadeForAnUnknownKindOrASenselessSize) {
    for (int code : {999, -1}) EXPECT_FALSE(Create(GeneratorKind(code), 5, 0)) << code;
    for (float size : {0.0f, -1.0f, NAN, INFINITY}) EXPECT_FALSE(Create(GeneratorKind::Pebble, size, 0)) << size;
}

TEST_F(Generators, DrawOnlyWhatTheyNeed) {
    Cube cube(asset);
    SubtractiveRandom twin(3);
    // An empty or reversed range returns its first bound without a draw. The noise takes one draw
    // for both calls, so the twin needs a single `Next` to catch up.
    EXPECT_EQ(cube.RandomRange(2, 2), 2);
    EXPECT_EQ(cube.RandomRange(3, 1), 3);
    cube.GetValueNoise();
    cube.GetValueNoise();
    twin.Next();
    // A range is drawn in ten thousand steps: a draw of 5000 gives 0.5 * 2 + 1 = 2.
    EXPECT_EQ(cube.RandomRange(1, 3), float(twin.Next(10000)) / 10000 * 2 + 1);

    ModelBaking::CreateModelMaterials(*asset, 2, &twin);
    // Making two materials from the twin takes as many draws as four random vectors, so the two
    // generators are level again.
    for (int i = 0; i < 4; ++i) cube.RandomVector3();
    EXPECT_EQ(cube.RandomSigned(), float(twin.Next(20000)) / 10000 - 1);
}

TEST_F(Generators, AskForEachVertexsTintsOnceAndInOrder) {
    struct Counting : Cube {
        using Cube::Cube;
        // The running count is stored in the tint itself. Dividing by 255 makes a colour byte hold
        // the count unchanged, which works as 3 * 27 = 81 calls stay below 256.
        Vector3 VertexColour(const QuadVertex&) override { return {float(++calls) / 255, 0, 0}; }
        Vector3 VertexExtra(const QuadVertex&) override { return {float(++calls), 0, 0}; }
        float VertexAlpha(const QuadVertex&) override { return float(++calls) / 255; }
        int calls = 0;
    } cube(asset);
    auto mesh = cube.BuildBakeMesh();
    // The vertex in the middle belongs to no face, and is asked for all the same.
    EXPECT_EQ(cube.calls, 3 * 27);
    // The last vertex is asked for its colour, its extra tint and its alpha in turn, so it holds
    // the counts 79, 80 and 81.
    EXPECT_EQ(mesh->Colors().back().r, 79);
    EXPECT_EQ(mesh->UVs(1).back().x, 80);
    EXPECT_EQ(mesh->Colors().back().a, 81);
    EXPECT_EQ(mesh->UVs(0).back().z, 0);
    EXPECT_EQ(cube.GetMesh()->UVs(0).back().z, 1);
}

TEST_F(Generators, BakeTheLayerThatAlphaAndHeightChooseInItsTint) {
    // The texture's alpha is the layer's height: 0.2 here and 0.6 in the second layer. In the
    // second row, a tint a third above neutral turns this red to green, and a last component of 0
    // takes 0.8 down to 0.4.
    asset->firstLayer = PlainLayer({0.8f, 0, 0, 0.2f});
    asset->secondLayer = PlainLayer({0, 0, 0.4f, 0.6f});
    // clang-format off
    const struct { float alpha; float firstRangeMin; Vector3 colour; Vector3 extra; Color expected; } cases[] = {
        {1,    0,    {0.5f, 0.5f, 0.5f},        {0, 0, 0},          {0.8f, 0, 0, 0.2f}},
        {1,    0,    {0.5f + 1 / 3.f, 0.5f, 0}, {0, 0, 0},          {0, 0.4f, 0, 0.2f}},
        {0,    0,    {0, 0, 0},                 {0.5f, 0, 1},       {0.267f, 0.267f, 0.267f, 0.6f}},
        {0.5f, 0,    {0.5f, 0.5f, 0.5f},        {0.5f, 0.5f, 0.5f}, {0, 0, 0.4f, 0.6f}},
        {0.5f, 1,    {0.5f, 0.5f, 0.5f},        {0.5f, 0.5f, 0.5f}, {0.8f, 0, 0, 1}},
    };
    // clang-format on
    for (auto& row : cases) {
        // At alpha 0.5 the higher layer wins, so the fourth row shows the second layer with 0.6
        // over 0.2. In the last row, a minimum of 1 lifts the first layer's height to 1 and it
        // wins instead.
        asset->vertexAlpha = row.alpha;
        asset->firstLayer.rangeMin = row.firstRangeMin;
        Cube cube(asset);
        cube.colour = row.colour;
        cube.extra = row.extra;
        cube.BakeTextures();
        auto picture = PictureOf(cube.Textures().colours);
        // The vertices lie on the islands' borders too, where a seam would show.
        auto mesh = cube.GetMesh();
        for (auto& uv : mesh->UVs(0))
            ASSERT_TRUE(IsNear(At(picture, Vector2(uv)), row.expected, 0.07f)) << testing::PrintToString(At(picture, Vector2(uv)));
    }
}

TEST_F(Generators, BakeAReliefThatLeansAsItsTilesAreTurned) {
    asset->vertexAlpha = 1;
    // A channel `c` stands for 2c - 1, so this normal is (0.6, 0, 0.8): it leans along x by 0.6.
    // Turning the tile by 90 degrees must turn that lean to -y.
    asset->firstLayer.normals = TexturePainter::Paint(2, [](Vector2) { return Color(0.8f, 0.5f, 0.9f); });
    for (auto [angle, lean] : {std::pair{0.0f, Vector3(0.6f, 0, 0)}, {90.0f, Vector3(0, -0.6f, 0)}}) {
        asset->firstLayer.angle = angle;
        Cube cube(asset);
        cube.BakeTextures();
        auto picture = PictureOf(cube.Textures().normals);
        // The relief is baked at half the cube's texture size of 64.
        EXPECT_EQ(picture.Width(), 32);
        auto mesh = cube.GetMesh();
        auto front = std::ranges::find(mesh->Normals(), Vector3::back) - mesh->Normals().begin();
        auto texel = At(picture, Vector2(mesh->UVs(0).at(front)));
        auto tangent = Vector3(mesh->Tangents()[front]);
        // Takes the texel from the surface's own axes back to the model's. The part along the
        // normal is left out, so only the lean remains to compare.
        auto baked = tangent * (2 * texel.r - 1) + Vector3::Cross(Vector3::back, tangent) * (2 * texel.g - 1);
        EXPECT_LT(Vector3::Distance(baked, lean), 0.2f) << MeshCheck::Text(baked);
    }
}

TEST_F(Generators, DisplaceByTheBakedHeightAndReleaseTheirTextures) {
    asset->firstLayer = asset->secondLayer = PlainLayer({0.5f, 0.5f, 0.5f, 1});
    Cube cube(asset);
    cube.displacement_ = {.strength = 0.2f, .smoothing = 0};
    cube.BakeTextures();
    // Needs the bake before it, since the height comes from the baked texture. A height of 1 at
    // strength 0.2 takes the width from 10 to 12.
    cube.DisplaceByTexture();
    EXPECT_NEAR(cube.GetMesh()->bounds.Size().x, 12, 0.001);

    // Keeps its own references, through which the test can see that the textures are destroyed and
    // not merely forgotten by the cube.
    auto textures = cube.Textures();
    cube.ReleaseBakedTextures();
    EXPECT_FALSE(Alive(textures.colours) || Alive(textures.normals) || cube.Textures().colours);
}

TEST_F(Generators, ScatterEvenlyOverTheFacesThatPass) {
    FaceScatter onTop{.dressing = DressingNames::Moss, .count = 10, .baseScale = 2, .minFactor = 1, .maxFactor = 1.5f};
    // Only the cube's top passes. It has 2 * 2 quads, so ten pieces come to 2.5 a quad, which
    // shows below as twos and threes.
    onTop.accepts = [](const QuadVertex& corner) { return corner.normal.y > 0; };
    Cube cube(asset);
    cube.ScatterOnFaces(onTop);
    auto& set = cube.GetScatterSet().value();
    EXPECT_EQ(set.settings->name, "Moss");
    std::map<std::pair<bool, bool>, int> perFace;
    for (auto& piece : set.instances) {
        EXPECT_FLOAT_EQ(piece.position.y, 5);
        // The scale is the base of 2 times a factor from 1 up to 1.5, hence from 2 to below 3.
        EXPECT_TRUE(std::abs(piece.position.x) <= 5 && std::abs(piece.position.z) <= 5 && piece.scale >= 2 && piece.scale < 3);
        ++perFace[{piece.position.x > 0, piece.position.z > 0}];
    }
    EXPECT_THAT(perFace, testing::ElementsAre(testing::Pair(testing::_, 2), testing::Pair(testing::_, 3), testing::Pair(testing::_, 2),
                                              testing::Pair(testing::_, 3)));

    Cube bare(asset);
    // An unknown dressing yields no set but must use up the same draws. Otherwise whatever is
    // drawn next would change with the dressings at hand.
    onTop.dressing = "Unknown";
    bare.ScatterOnFaces(onTop);
    EXPECT_FALSE(bare.GetScatterSet());
    EXPECT_EQ(bare.Random01(), cube.Random01());
}

TEST_F(Generators, MakeAHullForEachCellWhoseFacesSpanAVolume) {
    Cube cube(asset);
    // A count of 0 works as 1, so these cells are just two halves along x, with the second on the
    // positive side.
    cube.hullCells_ = {.x = 2, .y = 0, .z = 1};
    auto halves = cube.GetColliderMeshes();
    ASSERT_EQ(halves.size(), 2u);
    EXPECT_EQ(halves[1]->bounds, Bounds::FromMinMax({0, -5, -5}, {5, 5, 5}));
    EXPECT_THAT(MeshCheck::OpenEdges(*halves[1]), testing::IsEmpty());

    // The middle of each side is one quad, or four in one plane.
    Cube coarse(asset, 3);
    // Of 27 cells, the one in the centre has no faces and the six in the middle of a side are
    // flat. That leaves 8 corners and 12 edges, 20 hulls.
    coarse.hullCells_ = {3, 3, 3};
    EXPECT_EQ(coarse.GetColliderMeshes().size(), 20u);
    EXPECT_EQ(world.log.Count(LogKind::Error), 0);
    // With six segments, each flat cell holds four quads. That is enough to try a hull, so each of
    // the six logs an error and still gives no mesh.
    expectedError = "coplanar";
    Cube fine(asset, 6);
    fine.hullCells_ = {3, 3, 3};
    EXPECT_EQ(fine.GetColliderMeshes().size(), 20u);
    EXPECT_EQ(world.log.Count(LogKind::Error), 6);
}

TEST_F(Generators, ReportAHullOfTooManyTrianglesAndKeepIt) {
    expectedError = "256 triangles";
    std::vector<Vector3D> spindle{{0, 1, 0}, {0, -1, 0}};
    // A ring of 128 points between two tips: each ring edge makes a triangle with either tip, so
    // 256 triangles and 768 indices.
    for (int i = 0; i < 128; ++i) spindle.emplace_back(std::sin(i * M_PI / 64), 0, std::cos(i * M_PI / 64));
    EXPECT_EQ(BuildHullMesh(spindle)->Triangles().size(), 768u);
    EXPECT_EQ(world.log.Count(LogKind::Error), 1);
}

TEST_F(Generators, APebbleIsDrawnLitFromAbove) {
    asset->firstLayer = asset->secondLayer = PlainLayer({0.6f, 0.3f, 0.1f, 0.5f});
    auto picture = Draw(std::array{Build(GeneratorKind::Pebble, 8, 1)}, 32, 1, {});
    // Black is the background, so the pebble has to cover between a tenth and three fifths of the
    // picture.
    EXPECT_THAT(picture.Share(Color::black), testing::AllOf(testing::Gt(0.4f), testing::Lt(0.9f)));
    EXPECT_GT(picture.Center().r, 2 * picture.Center().b);
    // Rows count upwards, so row 19 is above the centre and row 13 below it.
    EXPECT_GT(picture.At(16, 19).r, picture.At(16, 13).r);
}

TEST_F(Generators, TheRegistrySortsItsShapesAndFindsTheLaterOfOneName) {
    auto second = New<SurfaceScatterSettings>();
    second->name = DressingNames::Moss;
    second->order = -1;
    // The null entry must be skipped. The order of -1 sorts the new shape first, although for its
    // name it wins by coming later in the list.
    registry->shapes.insert(registry->shapes.end(), {nullptr, second});
    // The lookup and the sorted list are built here, so a change to `shapes` has to be followed by
    // this call.
    registry->RebuildRegistry();
    EXPECT_EQ(ShapeRegistry::TryGet("Moss"), second);
    EXPECT_EQ(registry->SortedShapes().front(), second);
    EXPECT_FALSE(ShapeRegistry::TryGet("moss"));
    Object::DestroyImmediate(registry);
    EXPECT_FALSE(ShapeRegistry::TryGet("Moss"));
}

TEST(ModelDefinitions, WeighByTheCubeOfTheirSize) {
    auto generated = New<GeneratedModelDefinition>();
    // The cube of size 2 is 8, so an expected 4 means half the cube and 0.16 a fiftieth. The last
    // code weighs the full cube.
    for (auto [code, mass] : {std::pair{9, 4.0f}, {6, 2.0f}, {1001, 0.8f}, {5001, 0.16f}, {12, 8.0f}, {1000000, 8.0f}}) {
        generated->kind = GeneratorKind(code);
        EXPECT_FLOAT_EQ(generated->MassFromSize(2), mass) << code;
    }
    EXPECT_FLOAT_EQ(New<RigModelDefinition>()->MassFromSize(10), 10);
}

}
