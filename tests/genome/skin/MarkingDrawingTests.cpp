#include "genome/TestSpecies.h"
#include "rendering/ShaderNames.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/baking/OffscreenRender.h"
#include "rendering/stock/Masks.h"
#include "rendering/stock/RenderStock.h"
#include "support/PictureTest.h"

namespace game {
namespace {

using namespace engine;
using enum MarkingChannel;

struct MarkingDrawingTest : PictureTest {
    static constexpr StyleId Plain = 0;
    static constexpr StyleId Patterned = 1;

    MarkingDrawingTest() {
        design->Rebuild();
        design->skinStyles = {{.tint = Red, .blendMode = LayerBlendMode::Subtract},
                              {.hasSecondTexture = true,
                               .tint = {0, 0, 0, 0},
                               .size = {10, 20},
                               .secondTextureId = Masks::IdOf(Mask::Solid),
                               .orientation = TextureOrientation::QuarterTurn,
                               .effectiveTint = Green,
                               .secondEffectiveTint = Blue}};
        for (auto& layer : marking.layers) layer = {.entryId = Masks::IdOf(Mask::Solid), .drawIndex = 0, .styleId = Plain};
    }

    /// Starts and ends at its rightmost point, and runs counter-clockwise.
    static Outline2D Circle(float radius) {
        auto r = radius;
        auto k = 0.5523f * radius;
        return Outline2D(
            {{r, 0}, {r, k}, {k, r}, {0, r}, {-k, r}, {-r, k}, {-r, 0}, {-r, -k}, {-k, -r}, {0, -r}, {k, -r}, {r, -k}, {r, 0}});
    }
    /// A fin of 40 by 20 with upright rays, which starts 2 inside a flat back.
    FishPart BoxFin(FinKind kind) {
        design->sideOutline = Outline2D({{100, -2}, {66, -2}, {33, -2}, {0, -2}});
        Outline2D outline({{30, 0}, {30, -7}, {30, -13}, {30, -20}, {43, -20}, {57, -20}, {70, -20}, {70, -13}, {70, -7}, {70, 0}});
        return {.outline = outline, .startParameter = 0.25f, .endParameter = 0.75f, .kind = kind};
    }
    Ref<Mesh> MeshOf(const FishPart* fin = nullptr) { return marking.BuildMesh(*design, Primary, Matrix4x4::identity, fin); }
    Ref<Material> MaterialOf(MarkingChannel channel) { return marking.BuildLayerMaterial(*design, channel, placement); }
    Picture Draw() {
        RenderBatch batch;
        batch.Add({marking.BuildMesh(*design, Primary, placement), MaterialOf(Primary)});
        return Picture(OffscreenRender::RenderBatchToNewTexture(*manager->textureRenderer, {.width = 64, .height = 64}, batch));
    }
    /// Returns a vertex's place in the mask.
    Vector2 MaskPlace(const Mesh& mesh, std::size_t vertex) const {
        auto& entry = *marking.GetLayer(Primary).GetEntry();
        auto uv = mesh.UVs(0).at(vertex);
        return {(uv.x / uv.z - entry.offset.x) / entry.scale.x, (uv.y / uv.z - entry.offset.y) / entry.scale.y};
    }

    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
    Ref<FishDesign> design = DrawDesign(species::RubyTetra);
    Marking marking;
    /// Shows -10 to 10 of both axes, with y downwards as a bake has it.
    Matrix4x4 placement = Matrix4x4::TRS({0.5f, 0.5f, 0}, Quaternion::identity, {0.05f, -0.05f, 1});
};

MATCHER_P2(IsAt, x, y, "") { return std::abs(arg.x - float(x)) < 0.02f && std::abs(arg.y - float(y)) < 0.02f; }

TEST_F(MarkingDrawingTest, EachShapeCoversItsAreaInItsStyle) {
    EXPECT_NEAR(Draw().Share(Red), 100.0f / 400, 0.01f);
    marking.GetLayer(Primary).styleId = Patterned;
    EXPECT_THAT(Draw().Center(), LooksLike(Blue));

    marking.GetLayer(Primary).styleId = NoStyle;
    marking.GetLayer(Primary).ownColor = Green;
    marking.strokeWidthMin = marking.strokeWidthMax = 2;
    marking.outline = Circle(6);
    for (int direction = 0; direction < 2; ++direction) {
        EXPECT_NEAR(Draw().Share(Green), Mathf::PI * 8 * 8 / 400, 0.02f) << "the rim lies outside";
        std::ranges::reverse(marking.outline->points);
        marking.outline->Rebuild();
    }
    marking.centred = true;
    marking.taper = false;
    EXPECT_NEAR(Draw().Share(Green), Mathf::PI * (7 * 7 - 5 * 5) / 400, 0.01f);

    MarkingPattern pattern;
    marking.dropChance = 1;
    pattern.markings = {marking};
    marking = pattern.BuildInstance({}, 0).markings[0];
    EXPECT_EQ(Draw().Share(Color::clear), 1);
}

TEST_F(MarkingDrawingTest, AnUnevenQuadGetsProjectiveWeightsAndMirroredSteps) {
    marking.quad = {{{-3, 0}, {3, 0}, {1, 4}, {-1, 4}}};
    marking.orientation = TextureOrientation::QuarterTurn;
    auto mesh = MeshOf();
    EXPECT_FLOAT_EQ(mesh->UVs(0)[0].z, 4);
    EXPECT_FLOAT_EQ(mesh->UVs(0)[2].z, 4.0f / 3);
    EXPECT_THAT(MaskPlace(*mesh, 0), IsAt(1, 0));
    EXPECT_THAT(MaskPlace(*mesh, 3), IsAt(0, 0));

    auto mirrored = marking.BuildMesh(*design, Primary, Matrix4x4::TRS({}, Quaternion::identity, {-1, -1, 1}));
    EXPECT_THAT(mesh->UVs(2)[0] * 400, IsAt(-0.894, 0));
    EXPECT_THAT(mesh->UVs(3)[0] * 400, IsAt(0, 1));
    EXPECT_THAT(mirrored->UVs(2)[0] * 400, IsAt(0.894, 0));
    EXPECT_THAT(mirrored->UVs(3)[0] * 400, IsAt(0, -1));
}

TEST_F(MarkingDrawingTest, AnOutlineIsSampledByItsLengthWithASeamForEachRepeat) {
    // clang-format off
    const struct { float length; bool centred, closed; float frequency; int vertices, indices; } cases[]{
        {50, false, true,  3, 108, 480},
        {0,  false, true,  1, 6,   21},
        {10, true,  false, 0, 40,  114},
        {10, true,  true,  1, 40,  120},
        {10, true,  false, 3, 44,  126}};
    // clang-format on
    for (auto [length, centred, closed, frequency, vertices, indices] : cases) {
        marking.outline = Outline2D({{0, 0}, {length / 3, 0}, {2 * length / 3, 0}, {length, 0}});
        marking.centred = centred;
        marking.closed = closed;
        marking.waveFrequency = frequency;
        auto mesh = MeshOf();
        EXPECT_EQ(mesh->VertexCount(), vertices);
        EXPECT_EQ(std::ssize(mesh->Triangles()), indices);
        for (auto uv : mesh->UVs(0)) ASSERT_TRUE(std::isfinite(uv.x));
    }
    auto stroke = MeshOf();
    EXPECT_EQ(stroke->Vertices()[14], stroke->Vertices()[16]);
    EXPECT_THAT(MaskPlace(*stroke, 14), IsAt(1, 0));
    EXPECT_THAT(MaskPlace(*stroke, 17), IsAt(0, 1));
    EXPECT_EQ(stroke->Colors()[0].a, 0);
    EXPECT_GT(stroke->Colors()[22].a, 250);
}

TEST_F(MarkingDrawingTest, ABandsQuadsReachFromTheBodyToTheFinsEdge) {
    // clang-format off
    const struct { FinKind kind; float spacing, firstLeft, firstRight, lastRight, rootY, leftU; } cases[]{
        {FinKind::Dorsal,   0,  0, 10, 39.7f,  -1, 0},
        {FinKind::Anal,     1,  0, 5,  39.65f, -1, 1},
        {FinKind::Pectoral, -1, 0, 40, 40,     1,  0}};
    // clang-format on
    for (auto [kind, spacing, firstLeft, firstRight, lastRight, rootY, leftU] : cases) {
        auto fin = BoxFin(kind);
        marking.bandShape = PartBandShape{.spanEnd = 1, .segments = 4, .spacing = spacing};
        auto mesh = MeshOf(&fin);
        ASSERT_EQ(mesh->VertexCount(), 16);
        EXPECT_THAT(mesh->Vertices()[0], IsAt(firstLeft, rootY));
        EXPECT_THAT(mesh->Vertices()[2], IsAt(firstRight, -20));
        EXPECT_THAT(mesh->Vertices()[14], IsAt(lastRight, -20));
        EXPECT_THAT(MaskPlace(*mesh, 0), IsAt(leftU, 0));
    }
    EXPECT_FALSE(MeshOf());
}

TEST_F(MarkingDrawingTest, ABandOfOneSegmentOrWithoutLengthStaysInPlace) {
    auto fin = BoxFin(FinKind::Dorsal);
    marking.bandShape = PartBandShape{.spanEnd = 1, .segments = 1};
    EXPECT_THAT(MeshOf(&fin)->Vertices()[2], IsAt(40, -20));
    marking.bandShape = PartBandShape{.spanStart = 0.5f, .spanEnd = 0.5f, .segments = 2, .mode = BandMode::Flared};
    auto mesh = MeshOf(&fin);
    EXPECT_THAT(mesh->Vertices()[6], IsAt(20, -20));
    EXPECT_THAT(MaskPlace(*mesh, 6), IsAt(1, 1));
}

TEST_F(MarkingDrawingTest, ACaudalBandStartsWhereTheSideOutlineIsOpen) {
    marking.bandShape = PartBandShape{.spanEnd = 1, .segments = 4};
    for (auto [kind, rootY] : {std::pair{FinKind::Caudal, -4}, {FinKind::Dorsal, 28}}) {
        auto fin = BoxFin(kind);
        // A cup that opens towards the fin at y = -5, with its bottom at 27.
        design->sideOutline = Outline2D({{100, -5}, {100, 5}, {100, 15}, {100, 27}, {66, 27}, {33, 27}, {0, 27}, {0, 15}, {0, 5}, {0, -5}});
        EXPECT_THAT(MeshOf(&fin)->Vertices()[0], IsAt(0, rootY));
    }
}

TEST_F(MarkingDrawingTest, ARibbonStraddlesTheFinsEdgeAndMayTaper) {
    auto fin = BoxFin(FinKind::Dorsal);
    marking.bandShape = PartBandShape{.spanEnd = 1, .segments = 4, .mode = BandMode::TaperedRibbon};
    auto mesh = MeshOf(&fin);
    ASSERT_EQ(mesh->VertexCount(), 18);
    EXPECT_EQ(mesh->Triangles().size(), 36u);
    EXPECT_THAT(mesh->Vertices()[0], IsAt(5, -15));
    EXPECT_THAT(mesh->Vertices()[5], IsAt(15, -30));
    EXPECT_THAT(mesh->Vertices()[12], IsAt(25, -20 + 9.7 / 2 / 3));
    EXPECT_THAT(MaskPlace(*mesh, 2), IsAt(1, 0.5));
}

TEST_F(MarkingDrawingTest, StyleAndChannelChooseTheShader) {
    // clang-format off
    const struct { StyleId style; MarkingChannel channel; ShaderKind shader; float sign; } cases[]{
        {Plain,           Primary, ShaderKind::Decal,                -1},
        {Plain,           Offset,  ShaderKind::OffsetDecal,          -1},
        {FlatReliefStyle, Offset,  ShaderKind::Decal,                1},
        {Patterned,       Overlay, ShaderKind::PatternedDecal,       1},
        {Patterned,       Offset,  ShaderKind::OffsetPatternedDecal, 1}};
    // clang-format on
    for (auto [style, channel, shader, sign] : cases) {
        marking.GetLayer(channel).styleId = style;
        EXPECT_EQ(MaterialOf(channel)->GetShader(), GeneratedMaterials::GetShader(shader));
        EXPECT_EQ(MaterialOf(channel)->GetFloat(ShaderProperties::BlendSign), sign);
    }
    EXPECT_THAT(MaterialOf(Offset)->GetVector(ShaderProperties::PatternDirection), IsAt(1, 0.5));
    EXPECT_EQ(marking.BuildLayerMaterial(*design, Offset, std::nullopt)->GetVector(ShaderProperties::PatternDirection),
              Vector4(-20, 10, 0, 1));
}

TEST_F(MarkingDrawingTest, AdjustmentsApplyToAllButRelief) {
    EXPECT_FALSE(TintSettings().HasAdjust());
    for (auto& layer : marking.layers) layer.tint = {.colour = Green, .adjust = {0.25f, 0, 0.5f, 0.25f}};
    EXPECT_TRUE(marking.GetLayer(Primary).tint.HasAdjust());
    auto colour = MaterialOf(Primary);
    auto& entry = *marking.GetLayer(Primary).GetEntry();
    EXPECT_TRUE(colour->IsKeywordEnabled(ShaderKeywords::Outline) && colour->IsKeywordEnabled(ShaderKeywords::Ragged));
    EXPECT_FALSE(colour->IsKeywordEnabled(ShaderKeywords::Blur));
    EXPECT_NEAR(colour->GetFloat(ShaderProperties::OutlineWidth), float(entry.texture->Width()) * entry.scale.x / 4, 0.5f);
    EXPECT_EQ(colour->GetFloat(ShaderProperties::CommonStrength), 0.75f);
    EXPECT_EQ(MaterialOf(Offset)->GetFloat(ShaderProperties::CommonStrength), 1);
    EXPECT_FALSE(MaterialOf(Offset)->IsKeywordEnabled(ShaderKeywords::Outline));
}

TEST_F(MarkingDrawingTest, AnUnknownMaskOrStyleSkipsTheLayerAndIsLoggedOnce) {
    design->skinStyles[Patterned].secondTextureId = 98;
    auto known = marking.GetLayer(Primary).entryId;
    for (auto [entryId, styleId] : {std::pair<MaterialEntryId, StyleId>{99, Plain}, {known, 7}, {known, Patterned}}) {
        marking.GetLayer(Primary) = {.entryId = entryId, .drawIndex = 0, .styleId = styleId};
        EXPECT_EQ(Draw().Share(Color::clear), 1);
        EXPECT_FALSE(MaterialOf(Primary));
    }
    EXPECT_EQ(std::ranges::count(world.log.Entries(), LogKind::Warning, &LogEntry::kind), 3);
    marking.GetLayer(Offset).drawIndex = MarkingLayer::NotDrawn;
    EXPECT_FALSE(MaterialOf(Offset));
}

}
}
