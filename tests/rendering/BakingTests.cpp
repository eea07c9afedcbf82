/*
 * Bakes small layered pictures through the offscreen rig and reads their pixels back. Helpers
 * build mesh and material pairs, a batch draws them in order into a temporary texture, and Picture
 * makes the result comparable. Besides colours, blending and relief, the tests pin down ownership:
 * a batch disposes of the meshes and materials it is given, and of temporary textures they refer
 * to, while a single mesh drawn by itself stays with its caller. For that reason layers are built
 * anew for each bake.
 */
#include "engine/graphics/Graphics.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/baking/OffscreenRender.h"
#include "rendering/stock/Masks.h"
#include "rendering/stock/RenderStock.h"
#include "support/PictureTest.h"

namespace game {

using namespace engine;
using GeneratedMaterials::CreateForKind;

struct BakingTest : PictureTest {
    // A relief pixel stores a direction as colour, each component c standing for 2c - 1. This one
    // is about (0, 0, 1), a surface without slope.
    static constexpr Color Flat = {0.5f, 0.5f, 1};
    static constexpr Color Grey = {0.5f, 0.5f, 0.5f};
    static constexpr int Half = Side / 2;

    // Changes the given mesh in place. Each list has four entries, one for each corner of a quad,
    // and channels 2 and 3 carry the left and up offsets.
    static Ref<Mesh> Tinted(Ref<Mesh> mesh, const Color& colour) {
        mesh->SetColors(std::vector(4, colour));
        mesh->SetUVs(2, std::vector(4, GeneratedMaterials::OffsetLeft * 4));
        mesh->SetUVs(3, std::vector(4, GeneratedMaterials::OffsetUp * 4));
        return mesh;
    }
    static MeshMaterialPair Fill(const Color& colour, float left = 0, float right = 1) {
        return {Tinted(Quad(left, 0, right, 1), colour), CreateForKind(BakeMaterialKind::VertexColour)};
    }
    /// The mask once, all over the unit square. `turns` are quarter turns.
    static MeshMaterialPair Decal(Mask mask, const Color& colour, BakePass pass = BakePass::Primary,
                                  LayerBlendMode mode = LayerBlendMode::Normal, int turns = 0) {
        auto mesh = Tinted(Quad(0, 0, 1, 1), colour);
        auto entry = MaterialLibrary::Instance()->FindEntry(Masks::IdOf(mask));
        std::vector<Vector3> uvs;
        // Moves the unit square's coordinates into the part of the library texture that holds this
        // mask.
        for (auto uv : mesh->UVs(0)) uvs.push_back(entry->ApplyScaleOffset({uv.x, uv.y, 2}));
        // The corners stay where they are and take over the coordinates of their neighbours, which
        // turns the mask without turning the mesh.
        std::rotate(uvs.begin(), uvs.begin() + turns, uvs.end());
        mesh->SetUVs(0, uvs);
        auto material = GeneratedMaterials::CreateOutlineDecorMaterial(Masks::IdOf(mask), mode, pass);
        // The bounds of the mask's own part of the texture, in the same coordinates as the mapped
        // corners.
        material->SetVector(ShaderProperties::MaskMin, {entry->offset.x, entry->offset.y, 0, 0});
        material->SetVector(ShaderProperties::MaskMax, {entry->GetMax().x, entry->GetMax().y, 0, 0});
        return {mesh, material};
    }
    // The returned texture is a temporary one, and the layers' meshes and materials are gone
    // afterwards, so callers must not use them for a second bake.
    Ref<RenderTexture> BakePart(std::vector<MeshMaterialPair> layers, BakePass pass = BakePass::Primary) {
        RenderBatch batch(pass);
        for (auto& layer : layers) batch.Add(layer);
        return OffscreenRender::RenderBatchToTemporary(rig, canvas, batch);
    }
    Picture Bake(std::vector<MeshMaterialPair> layers, BakePass pass = BakePass::Primary) { return Picture(BakePart(layers, pass)); }
    // Idle means that the camera's object is switched off and that nothing from the last drawing,
    // be it target, mesh or material, is still attached.
    bool IsRigIdle() const {
        return !rig.camera->GetGameObject().IsActiveSelf() && !rig.camera->targetTexture && !rig.meshFilter->sharedMesh &&
               rig.meshRenderer->sharedMaterials.empty();
    }

    // Must stay above the rig, which is a reference obtained through this manager while the
    // members are initialised in order.
    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
    OffscreenRenderRig& rig = *manager->textureRenderer;
    OffscreenRender::BakeTarget canvas = {.width = Side, .height = Side};
};

TEST_F(BakingTest, LayersAreDrawnInOrderAndDisposedOfAndTheSceneStaysOut) {
    // A green object in the ordinary scene, which must not show up in the baked picture.
    auto bystander = New<GameObject>();
    bystander->AddComponent<MeshFilter>(Quad());
    bystander->AddComponent<MeshRenderer>()->SetSharedMaterial(Fill(Green).material);
    auto first = Fill(Red, 0, 0.5f);
    auto withoutMaterial = Quad();
    // Red covers 0 to 0.5 and blue then covers 0.25 to 0.75, so a quarter stays red, half is blue
    // and the last quarter stays clear. The layer without a material draws nothing, yet its mesh
    // is disposed of like the others.
    auto picture = Bake({first, {withoutMaterial, {}}, Fill(Blue, 0.25f, 0.75f)});
    EXPECT_EQ(picture.Share(Red), 0.25f);
    EXPECT_EQ(picture.Share(Blue), 0.5f);
    EXPECT_THAT(picture.At(Side - 1, 0), LooksLike(Color::clear));
    EXPECT_FALSE(Alive(first.mesh) || Alive(first.material) || Alive(withoutMaterial));
    EXPECT_TRUE(IsRigIdle());
    EXPECT_EQ(Bake({}).Share(Color::clear), 1);
}

TEST_F(BakingTest, ADrawingThatFailsLeavesTheRigIdleAndTheTargetAsItWas) {
    auto target = New<RenderTexture>(4, 4, 0);
    RenderTexture::SetActive(target);
    auto layer = Fill(Flat);
    // Layers run from 0 to 31, so 32 makes the drawing throw. The rig must still be reset and the
    // layer's mesh destroyed.
    canvas.layer = 32;
    EXPECT_THROW(Bake({layer}, BakePass::Offset), ArgumentRangeError);
    EXPECT_TRUE(IsRigIdle());
    EXPECT_FALSE(Alive(layer.mesh));
    canvas.layer = 0;
    BakePart({Fill(Flat)}, BakePass::Offset);
    // Compared only now, so that it covers the failed drawing as well as the successful one.
    EXPECT_EQ(RenderTexture::Active(), target);
}

TEST_F(BakingTest, BlendModes) {
    std::pair<LayerBlendMode, Color> cases[] = {
        {LayerBlendMode::Normal, {0.65f, 0.25f, 0.25f}},   {LayerBlendMode::Add, {0.9f, 0.5f, 0.5f}},
        {LayerBlendMode::Screen, {0.7f, 0.5f, 0.5f}},      {LayerBlendMode::Multiply, {0.45f, 0.25f, 0.25f}},
        {LayerBlendMode::Subtract, {0.65f, 0.25f, 0.25f}}, {LayerBlendMode(7), {0.65f, 0.25f, 0.25f}}};
    for (auto [mode, expected] : cases) {
        // The spot's red is 0.8 at half opacity over 0.5. Normal gives 0.4 + 0.25 = 0.65, Add 0.5
        // + 0.4 = 0.9, Screen 1 - 0.6 * 0.5 = 0.7 and Multiply 0.5 * 0.9 = 0.45. Subtract and the
        // unknown mode 7 come out like Normal in this pass.
        auto picture = Bake({Fill(Grey), Decal(Mask::Spot, {0.8f, 0, 0, 0.5f}, BakePass::Primary, mode)});
        EXPECT_THAT(picture.Center(), LooksLike(expected)) << int(mode);
        EXPECT_THAT(picture.At(1, 1), LooksLike(Grey)) << int(mode);
    }
}

TEST_F(BakingTest, AMarkingsEffectsChangeItsEdgeAndLeaveItsMiddle) {
    // Bakes a red spot on black with one effect switched on. The outline colour is set each time
    // but shows only with the outline keyword. Centre and corner must look the same whatever the
    // effect.
    auto bakeWith = [&](KeywordId keyword, PropertyId property, float value) {
        auto spot = Decal(Mask::Spot, Red);
        spot.material->EnableKeyword(keyword);
        spot.material->SetFloat(property, value);
        spot.material->SetColor(ShaderProperties::OutlineColour, Blue);
        auto picture = Bake({Fill(Color::black), spot});
        EXPECT_THAT(picture.Center(), LooksLike(Red)) << keyword.Name();
        EXPECT_THAT(picture.At(0, 0), LooksLike(Color::black)) << keyword.Name();
        return picture;
    };
    auto plain = Bake({Fill(Color::black), Decal(Mask::Spot, Red)});
    EXPECT_GT(bakeWith(ShaderKeywords::Outline, ShaderProperties::OutlineWidth, 12).At(5, Half).b, 0.8f);
    // Blurring mixes the rim with black, so fewer pixels remain plain red.
    EXPECT_LT(bakeWith(ShaderKeywords::Blur, ShaderProperties::BlurRadius, 12).Share(Red), plain.Share(Red) - 0.1f);
    EXPECT_NE(bakeWith(ShaderKeywords::Ragged, ShaderProperties::Raggedness, 1).Share(Red), plain.Share(Red));
}

TEST_F(BakingTest, AReliefSlopesAwayFromItsTopHoweverItsMaskIsTurned) {
    for (auto [mode, turns, sign] :
         {std::tuple(LayerBlendMode::Normal, 0, 1.0f), {LayerBlendMode::Add, 1, 1}, {LayerBlendMode::Subtract, 2, -1}}) {
        // The slope is read near the left and upper rims, where it must lean left and up even
        // though the mask is turned by 0, 1 or 2 quarters. Subtract presses the shape in instead,
        // and its sign of -1 reverses both comparisons.
        auto picture = Bake({Fill(Flat), Decal(Mask::Spot, Red, BakePass::Offset, mode, turns)}, BakePass::Offset);
        EXPECT_THAT(picture.Center(), LooksLike(Flat));
        EXPECT_LT(sign * (picture.At(2, Half).r - 0.5f), -0.1f) << turns;
        EXPECT_GT(sign * (picture.At(Half, Side - 3).g - 0.5f), 0.1f) << turns;
        auto stored = picture.At(2, Half);
        // Decoded back to a direction, the pixel must have length 1; blending colours alone would
        // shorten it.
        EXPECT_NEAR((Vector3(stored.r, stored.g, stored.b) * 2 - Vector3::one).Magnitude(), 1, 0.02f);
    }
    canvas.background = Color::white;
    // The relief pass ignores the white background and starts from the flat colour.
    EXPECT_EQ(Bake({}, BakePass::Offset).Share(Flat), 1);
}

TEST_F(BakingTest, TilesAndPatternsRepeatTheirMask) {
    auto fade = Masks::IdOf(Mask::Fade);
    auto tiles = Tinted(Quad(0, 0, 1, 1), Red);
    // The second coordinate runs to 2, so the mask is repeated twice up the picture.
    tiles->SetUVs(0, std::vector<Vector2>{{0, 0}, {0, 2}, {1, 2}, {1, 0}});
    auto tiled = Bake({Fill(Blue), {tiles, GeneratedMaterials::CreateOverlayMaterial(fade, LayerBlendMode::Normal, BakePass::Primary)}});

    // A scale of 0.5 repeats the pattern twice over the height. The last two components choose the
    // axis: with 1, 0 it runs upwards, and with 0, 1 further down it runs across, which is why
    // that result is read along x.
    LayerPattern pattern{.libraryId = fade, .patternColour = Red, .groundColour = Blue, .direction = {1, 0.5f, 1, 0}};
    auto filled = Bake({{Quad(0, 0, 1, 1), GeneratedMaterials::CreatePatternMaterial(pattern, LayerBlendMode::Normal)}});

    pattern.direction = {1, 0.5f, 0, 1};
    auto marking = Decal(Mask::Solid, Green);
    // Swapping the shader keeps the mask bounds that Decal has set. The pattern's two colours then
    // replace the green completely.
    marking.material->SetShader(GeneratedMaterials::GetShader(ShaderKind::PatternedDecal));
    GeneratedMaterials::ApplyPattern(pattern, *marking.material);
    auto swapped = Bake({marking});
    // Each repeat goes from the ground colour to the pattern colour, so blue returns at the
    // middle, right after red. The tolerance allows for end pixels that are already slightly
    // mixed.
    for (auto [along, colour] : {std::pair(0, Blue), {Half - 1, Red}, {Half, Blue}, {Side - 1, Red}}) {
        EXPECT_TRUE(IsNear(tiled.At(9, along), colour, 0.05f)) << along;
        EXPECT_TRUE(IsNear(filled.At(9, along), colour, 0.05f)) << along;
        EXPECT_TRUE(IsNear(swapped.At(along, 9), colour, 0.05f)) << along;
    }
}

TEST_F(BakingTest, TilesAndPatternsHaveTheReliefOfTheirMask) {
    auto spot = Masks::IdOf(Mask::Spot);
    MeshMaterialPair tiled = {Tinted(Quad(0, 0, 1, 1), Red),
                              GeneratedMaterials::CreateOverlayMaterial(spot, LayerBlendMode::Normal, BakePass::Offset)};
    // The solid mask has no slope at the point compared, so the relief found there has to come
    // from the pattern.
    auto patterned = Decal(Mask::Solid, Red, BakePass::Offset);
    patterned.material->SetShader(GeneratedMaterials::GetShader(ShaderKind::OffsetPatternedDecal));
    GeneratedMaterials::ApplyPattern({.libraryId = spot, .patternColour = Color::white, .direction = {1, 1, 1, 0}}, *patterned.material);
    auto expected = Bake({Fill(Flat), Decal(Mask::Spot, Red, BakePass::Offset)}, BakePass::Offset).At(2, Half);
    for (auto& layer : {tiled, patterned}) EXPECT_THAT(Bake({Fill(Flat), layer}, BakePass::Offset).At(2, Half), LooksLike(expected));
}

TEST_F(BakingTest, AScalesGreyDimsOnlyItsFace) {
    for (auto shape : {ScaleShape::Round, ScaleShape::Pointed, ScaleShape::Plate}) {
        auto bakeIn = [&](const Color& grey) {
            auto material = CreateForKind(BakeMaterialKind::Scales);
            material->SetMainTexture(Masks::TextureOf(shape));
            return Bake({{Tinted(Quad(0, 0, 1, 1), grey), material}});
        };
        auto bright = bakeIn(Color::white);
        auto nearEdge = bright.At(Side - 5, Half);
        EXPECT_GT(nearEdge.r, bright.Center().r + 0.3f);
        EXPECT_THAT(bright.At(Side - 1, 0), LooksLike(Color::clear));
        // Halving the grey halves only the green channel, which carries the face; red, which rises
        // towards the edge, is unchanged.
        EXPECT_THAT(bakeIn(Grey).At(Side - 5, Half), LooksLike(Color(nearEdge.r, nearEdge.g / 2, nearEdge.b)));
    }
}

TEST_F(BakingTest, ASlotStretchesItsTexturesEdgesOverTheMarginAndReturnsTheTemporary) {
    auto part = BakePart({Fill(Red), Fill(Blue, 0.5f, 1)});
    auto mesh = New<Mesh>();
    constexpr float Low = 0.25f;
    constexpr float High = 0.75f;
    // A middle square from 0.25 to 0.75 with a margin on each side. The twelve points leave out
    // the outer corners, so each corner loses a triangle of 0.25 * 0.25 / 2. That leaves 0.875 of
    // the area, or 0.4375 for each colour.
    mesh->SetVertices(std::vector<Vector3>{{Low, High},
                                           {Low, Low},
                                           {High, Low},
                                           {High, High},
                                           {Low, 1},
                                           {High, 1},
                                           {Low, 0},
                                           {High, 0},
                                           {0, High},
                                           {0, Low},
                                           {1, High},
                                           {1, Low}});
    mesh->SetUVs(0, GeneratedMaterials::SlotQuadUvs);
    mesh->SetTriangles(GeneratedMaterials::SlotQuadTriangles);
    auto material = CreateForKind(BakeMaterialKind::AtlasSlot);
    material->SetMainTexture(part);
    auto atlas = Bake({{mesh, material}});
    EXPECT_NEAR(atlas.Share(Red), 0.4375f, 0.02f);
    EXPECT_NEAR(atlas.Share(Blue), 0.4375f, 0.02f);
    EXPECT_THAT(atlas.At(0, Half), LooksLike(Red));
    // Being handed the same texture again shows that the batch returned it to the pool.
    EXPECT_EQ(RenderTexture::GetTemporary(Side, Side), part);
}

TEST_F(BakingTest, TexturesLentToTheLibraryOutliveTheBatch) {
    auto scales = RenderTexture::GetTemporary(4, 4);
    MaterialLibrary::Instance()->SetFirstTexture(scales);
    Bake({{Quad(), GeneratedMaterials::CreateOverlayMaterial(Masks::FirstScaleRims, LayerBlendMode::Normal, BakePass::Primary)}});
    // A different texture comes back, so the lent one is still in use: a batch must not return
    // what belongs to the library.
    EXPECT_NE(RenderTexture::GetTemporary(4, 4), scales);
}

TEST_F(BakingTest, CombineTakesOpacityFromTheOverlayWhereItHasASlot) {
    auto material = CreateForKind(BakeMaterialKind::Combine);
    material->SetMainTexture(BakePart({Fill(Green)}));
    // The overlay covers only the left half. There its grey of 0.25 becomes the opacity of the
    // green, while the right half, where the overlay is clear, stays opaque.
    material->SetTexture(ShaderProperties::OpacityTexture, BakePart({Fill({0.25f, 0.25f, 0.25f}, 0, 0.5f)}));
    auto picture = Bake({{Quad(0, 0, 1, 1), material}});
    EXPECT_THAT(picture.At(2, 2), LooksLike(Color(0, 1, 0, 0.25f)));
    EXPECT_THAT(picture.At(Side - 2, 2), LooksLike(Green));
}

TEST_F(BakingTest, ASingleMeshStaysItsCallersAndMayHaveItsEdgesGrown) {
    auto item = Fill(Red, 0, 0.5f);
    auto kept = As<RenderTexture>(OffscreenRender::RenderMeshToTexture(rig, canvas, item));
    EXPECT_EQ(Picture(kept).Share(Red), 0.5f);
    // The same item can be drawn a second time because this call does not dispose of it.
    auto read =
        As<Texture2D>(OffscreenRender::RenderMeshToTexture(rig, canvas, item, {.applyBlit = true, .readBackAs = TextureFormat::RGBA32}));
    // Red ends before column Half. Growing the edges adds three columns, up to Half + 2, and the
    // next one is still clear.
    EXPECT_EQ(read->GetPixel(Half + 2, 5), Red);
    EXPECT_EQ(read->GetPixel(Half + 3, 5), Color::clear);
    EXPECT_EQ(read->wrapMode, TextureWrapMode::Clamp);
    EXPECT_TRUE(IsRigIdle());
}

}
