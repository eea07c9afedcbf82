/*
 * Holds the table of built-in dressings and turns each row into settings for the
 * `ScatterMeshService`. `AddToScene` creates the service, gives it one settings object per row and
 * the mesh functions by form, and then rebuilds its registry. Materials and icons are handed over
 * as functions that paint when called, and these refer back to the rows. A row's form leads
 * through `ShapeOf` to the shape facts, which decide the shader and how the texture is divided
 * into tiles.
 */
#include "world/dressing/stock/DressingStock.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "models/FixedNames.h"
#include "rendering/ShaderNames.h"
#include "rendering/painting/TexturePainter.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/dressing/shapes/ScatterForms.h"
#include "world/dressing/stock/PieceIcon.h"
#include "world/dressing/stock/PieceMeshes.h"
#include "world/dressing/stock/PiecePictures.h"

namespace game::DressingStock {

using namespace engine;

namespace {

/// Plants die in salt water, and sea life in fresh water.
enum class Nature : std::uint8_t { Lifeless, Plant, SeaLife };

// What pieces are made of. Here `pieceSize` is that of a piece of scale 1.
constexpr ScatterSubstance Solid{.pieceSize = 0.25f, .nitrifyingRoom = 0.1f};
// This has the most room of both kinds; of the five substances, only this one and `Woody` have any
// denitrifying room.
constexpr ScatterSubstance Spongy{.pieceSize = 0.25f, .nitrifyingRoom = 0.8f, .denitrifyingRoom = 0.4f};
// The sizes hold for scale 1 and grow with the cube of the scale. Twigs average 2.6, which makes
// 0.04 about 0.7.
constexpr ScatterSubstance Woody{.pieceSize = 0.04f, .nitrifyingRoom = 0.5f, .denitrifyingRoom = 0.1f, .tannin = 1};
// The size looks tiny because leaves have large scales: an average of 3.8 multiplies it by about
// 55, to 0.22. Its tannin value is five times that of `Woody`.
constexpr ScatterSubstance Litter{.pieceSize = 0.004f, .nitrifyingRoom = 0.5f, .tannin = 5};
// This is the default of `DressingFacts`. Each plant and sea creature in the table relies on it,
// while each lifeless row names a substance of its own.
constexpr ScatterSubstance Living{.pieceSize = 0.003f, .nitrifyingRoom = 0.3f};

// One row of the table. Designated initialisers have to follow the order of these fields, so
// moving a field means reordering the rows that name it. Fields that a row leaves out keep the
// defaults given here.
struct DressingFacts {
    const char* key;
    // Several rows may share a form. They then share its shape facts and its meshes, and differ in
    // picture, colours, scales and the like.
    ScatterForm form;
    // This decides the group flags of the settings, and whether the material lets light through.
    Nature nature = Nature::Lifeless;
    // A function that is called for each texel with a place within a tile and the number of that
    // tile, so that it can vary the picture from tile to tile.
    PiecePictures::Picture picture;
    // Only forms with `CopyFacts` need it. A later row of the same form that set it too would
    // replace the earlier function for both.
    ScatterMeshSet (*meshes)() = nullptr;   ///< given by the first dressing of a form, for all of that form
    Vector2 scales;                         ///< of the smallest and the largest pieces
    Vector2 densities;                      ///< the least and the greatest coefficient
    float sway = 0;
    float gloss = 0.15f;
    float flatness = 0;   ///< of a funnel
    // Only the lathe builder takes such a flag, so it belongs on rows whose form is a stalk.
    bool markers = false;
    // Pieces draw their colour between these two. Forms that show just the first, which are the
    // stalks with `oneColour` and the rosettes, have the same colour twice.
    std::array<Color, 2> colours;
    Color accent;
    ScatterSubstance substance = Living;
};

using enum Nature;
using enum ScatterForm;
using namespace PiecePictures;

// clang-format off
/// The order is that of the lists, and that in which dressings claim their room.
constexpr DressingFacts Dressings[] = {
    {.key = DressingNames::Default, .form = FirstTumbledMesh, .picture = Pebble, .meshes = PieceMeshes::Pebbles,
     .scales = {0.8f, 2.4f}, .densities = {0.3f, 2.2f}, .gloss = 0.35f,
     .colours = {{{0.27f, 0.26f, 0.27f}, {0.80f, 0.66f, 0.50f}}}, .accent = {0.92f, 0.89f, 0.82f}, .substance = Solid},
    {.key = "SlateChips", .form = FlattenedMesh, .picture = Slate, .meshes = PieceMeshes::SlateChips,
     .scales = {0.9f, 2.2f}, .densities = {0.3f, 2.2f}, .gloss = 0.3f,
     .colours = {{{0.19f, 0.21f, 0.25f}, {0.42f, 0.45f, 0.49f}}}, .accent = {0.52f, 0.40f, 0.28f}, .substance = Solid},
    {.key = "LavaChips", .form = SecondTumbledMesh, .picture = Porous, .meshes = PieceMeshes::LavaChips,
     .scales = {0.8f, 2.4f}, .densities = {0.3f, 2.2f}, .gloss = 0.05f,
     .colours = {{{0.20f, 0.15f, 0.15f}, {0.56f, 0.24f, 0.15f}}}, .accent = {0.30f, 0.20f, 0.18f}, .substance = Spongy},
    {.key = "CoralRubble", .form = PackedMesh, .picture = Porous, .meshes = PieceMeshes::CoralRubble,
     .scales = {1, 2.2f}, .densities = {0.6f, 5}, .gloss = 0.05f,
     .colours = {{{0.98f, 0.92f, 0.79f}, {0.80f, 0.70f, 0.57f}}}, .accent = {0.58f, 0.42f, 0.42f}, .substance = Spongy},
    {.key = "Seashells", .form = ThirdCoverMesh, .picture = Shell, .meshes = PieceMeshes::Seashells,
     .scales = {1.2f, 2.6f}, .densities = {0.03f, 0.16f}, .gloss = 0.45f,
     .colours = {{{0.72f, 0.46f, 0.32f}, {0.50f, 0.38f, 0.42f}}}, .accent = {0.90f, 0.84f, 0.74f}, .substance = Solid},
    {.key = "Barnacles", .form = SecondCoverMesh, .picture = Barnacle, .meshes = PieceMeshes::Barnacles,
     .scales = {0.7f, 1.5f}, .densities = {0.08f, 0.3f},
     .colours = {{{0.93f, 0.89f, 0.80f}, {0.76f, 0.72f, 0.68f}}}, .accent = {0.66f, 0.46f, 0.50f}, .substance = Solid},
    {.key = "OakLeaves", .form = FirstCoverMesh, .picture = OakLeaf, .meshes = PieceMeshes::FallenLeaves,
     .scales = {2.6f, 5}, .densities = {0.05f, 0.6f}, .sway = 0.1f,
     .colours = {{{0.34f, 0.17f, 0.07f}, {0.80f, 0.48f, 0.16f}}}, .accent = {0.82f, 0.64f, 0.34f}, .substance = Litter},
    {.key = "AlmondLeaves", .form = FirstCoverMesh, .picture = AlmondLeaf,
     .scales = {4.5f, 9}, .densities = {0.05f, 0.5f}, .sway = 0.06f, .gloss = 0.25f,
     .colours = {{{0.30f, 0.11f, 0.05f}, {0.66f, 0.30f, 0.11f}}}, .accent = {0.80f, 0.56f, 0.28f}, .substance = Litter},
    {.key = "Twigs", .form = PackedMesh, .picture = Wood,
     .scales = {1.6f, 3.6f}, .densities = {0.4f, 3.5f}, .gloss = 0.05f,
     .colours = {{{0.24f, 0.15f, 0.09f}, {0.50f, 0.35f, 0.20f}}}, .accent = {0.66f, 0.56f, 0.40f}, .substance = Woody},
    {.key = "AlderCones", .form = FirstTumbledMesh, .picture = ConeScales,
     .scales = {1.2f, 2}, .densities = {0.08f, 0.6f}, .gloss = 0.05f,
     .colours = {{{0.22f, 0.12f, 0.07f}, {0.38f, 0.22f, 0.11f}}}, .accent = {0.62f, 0.44f, 0.26f}, .substance = Woody},
    {.key = "Bark", .form = FlattenedMesh, .picture = Wood,
     .scales = {1.3f, 3}, .densities = {0.3f, 2.2f}, .gloss = 0.05f,
     .colours = {{{0.26f, 0.13f, 0.07f}, {0.56f, 0.29f, 0.14f}}}, .accent = {0.70f, 0.50f, 0.30f}, .substance = Woody},
    {.key = "SnailShells", .form = FirstTumbledMesh, .picture = Whorls,
     .scales = {1.1f, 2.2f}, .densities = {0.05f, 0.4f}, .gloss = 0.45f,
     .colours = {{{0.94f, 0.86f, 0.68f}, {0.86f, 0.62f, 0.28f}}}, .accent = {0.36f, 0.18f, 0.09f}, .substance = Solid},
    {.key = "GlassBeads", .form = FirstTumbledMesh, .picture = Bead,
     .scales = {0.9f, 1.7f}, .densities = {0.3f, 2.2f}, .gloss = 1,
     .colours = {{{0.06f, 0.22f, 0.86f}, {0.08f, 0.74f, 0.62f}}}, .accent = {0.80f, 0.96f, 1}, .substance = Solid},

    {.key = DressingNames::Moss, .form = ShortBlade, .nature = Plant, .picture = Sprigs,
     .scales = {0.7f, 1.3f}, .densities = {3, 10}, .sway = 0.25f, .gloss = 0,
     .colours = {{{0.16f, 0.33f, 0.08f}, {0.31f, 0.50f, 0.13f}}}, .accent = {0.54f, 0.68f, 0.24f}},
    {.key = "MossTufts", .form = BroadTuft, .nature = Plant, .picture = Sprigs,
     .scales = {1, 2}, .densities = {0.6f, 2.5f}, .sway = 0.3f, .gloss = 0,
     .colours = {{{0.13f, 0.34f, 0.09f}, {0.28f, 0.50f, 0.13f}}}, .accent = {0.48f, 0.76f, 0.26f}},
    {.key = "StarMoss", .form = SecondCone, .nature = Plant, .picture = MossStar,
     .scales = {0.6f, 1.1f}, .densities = {0.6f, 2.4f}, .sway = 0.2f,
     .colours = {{{0.10f, 0.40f, 0.14f}, {0.30f, 0.60f, 0.12f}}}, .accent = {0.72f, 0.88f, 0.28f}},
    {.key = "Liverwort", .form = ShallowCone, .nature = Plant, .picture = Liverwort,
     .scales = {0.8f, 1.5f}, .densities = {0.5f, 1.7f}, .sway = 0.12f, .gloss = 0.35f,
     .colours = {{{0.07f, 0.34f, 0.17f}, {0.18f, 0.52f, 0.20f}}}, .accent = {0.46f, 0.76f, 0.34f}},
    {.key = "Hairgrass", .form = NarrowTuft, .nature = Plant, .picture = Blade,
     .scales = {2, 4.5f}, .densities = {1, 12}, .sway = 0.7f,
     .colours = {{{0.19f, 0.42f, 0.09f}, {0.38f, 0.60f, 0.16f}}}, .accent = {0.66f, 0.76f, 0.32f}},
    {.key = "DwarfSwords", .form = BladeTuft, .nature = Plant, .picture = Blade,
     .scales = {2.5f, 6}, .densities = {0.4f, 7}, .sway = 0.6f, .gloss = 0.3f,
     .colours = {{{0.12f, 0.44f, 0.14f}, {0.34f, 0.62f, 0.14f}}}, .accent = {0.74f, 0.42f, 0.18f}},
    {.key = "Clover", .form = FirstLeafyMesh, .nature = Plant, .picture = CloverLeaf, .meshes = PieceMeshes::Clover,
     .scales = {1.1f, 2.2f}, .densities = {0.25f, 1}, .sway = 0.35f, .gloss = 0.25f,
     .colours = {{{0.14f, 0.38f, 0.11f}, {0.34f, 0.58f, 0.16f}}}, .accent = {0.62f, 0.78f, 0.40f}},
    {.key = "Ferns", .form = UprightMesh, .nature = Plant, .picture = Frond, .meshes = PieceMeshes::Ferns,
     .scales = {3, 6.5f}, .densities = {0.05f, 0.6f}, .sway = 0.4f,
     .colours = {{{0.09f, 0.38f, 0.14f}, {0.22f, 0.54f, 0.15f}}}, .accent = {0.52f, 0.78f, 0.24f}},
    {.key = "HairAlgae", .form = ThinStalk, .nature = Plant, .picture = Stalk,
     .scales = {1, 2.2f}, .densities = {3, 10}, .sway = 1.6f, .gloss = 0,
     .colours = {{{0.38f, 0.74f, 0.18f}, {0.38f, 0.74f, 0.18f}}}, .accent = {0.60f, 0.82f, 0.30f}},

    {.key = "SeaLettuce", .form = SecondLeafyMesh, .nature = SeaLife, .picture = Lettuce, .meshes = PieceMeshes::SeaLettuce,
     .scales = {2, 4.5f}, .densities = {0.08f, 0.7f}, .sway = 0.6f, .gloss = 0.35f,
     .colours = {{{0.22f, 0.43f, 0.13f}, {0.38f, 0.54f, 0.17f}}}, .accent = {0.60f, 0.72f, 0.34f}},
    {.key = "RedAlgae", .form = CrossedBlade, .nature = SeaLife, .picture = Plume,
     .scales = {2, 4.5f}, .densities = {0.3f, 2.2f}, .sway = 0.8f,
     .colours = {{{0.38f, 0.11f, 0.15f}, {0.56f, 0.22f, 0.21f}}}, .accent = {0.72f, 0.40f, 0.34f}},
    {.key = "MushroomCorals", .form = Rosette, .nature = SeaLife, .picture = Mushroom,
     .scales = {1, 1.9f}, .densities = {1, 6}, .sway = 0.5f, .gloss = 0.3f,
     .colours = {{{0.42f, 0.24f, 0.20f}, {0.42f, 0.24f, 0.20f}}}, .accent = {0.40f, 0.46f, 0.30f}},
    {.key = "ButtonPolyps", .form = FirstCone, .nature = SeaLife, .picture = Button,
     .scales = {0.7f, 1.2f}, .densities = {0.3f, 0.8f}, .sway = 0.15f, .gloss = 0.3f, .flatness = 0.7f,
     .colours = {{{0.76f, 0.44f, 0.20f}, {0.60f, 0.28f, 0.32f}}}, .accent = {0.36f, 0.47f, 0.29f}},
    {.key = "FeatherDusters", .form = RoundCone, .nature = SeaLife, .picture = Duster,
     .scales = {1, 2}, .densities = {0.05f, 0.22f}, .sway = 0.35f,
     .colours = {{{0.74f, 0.40f, 0.22f}, {0.46f, 0.26f, 0.46f}}}, .accent = {0.92f, 0.86f, 0.76f}},
    {.key = DressingNames::Polyps, .form = Star, .nature = SeaLife, .picture = Crown,
     .scales = {0.6f, 1}, .densities = {1.6f, 2.6f}, .sway = 0.5f,
     .colours = {{{0.52f, 0.54f, 0.28f}, {0.42f, 0.50f, 0.30f}}}, .accent = {0.74f, 0.60f, 0.42f}},
    {.key = DressingNames::Tentacles, .form = TaperedStalk, .nature = SeaLife, .picture = Stalk,
     .scales = {2, 4}, .densities = {1, 9}, .sway = 1, .gloss = 0.35f, .markers = true,
     .colours = {{{0.66f, 0.57f, 0.41f}, {0.66f, 0.57f, 0.41f}}}, .accent = {0.66f, 0.42f, 0.58f}},
    {.key = DressingNames::BulbTentacles, .form = BulbedStalk, .nature = SeaLife, .picture = Stalk,
     .scales = {1.6f, 3.2f}, .densities = {1, 7}, .sway = 0.7f, .gloss = 0.4f, .markers = true,
     .colours = {{{0.58f, 0.28f, 0.23f}, {0.68f, 0.40f, 0.27f}}}, .accent = {0.87f, 0.64f, 0.57f}},
};

/// In the order of the alternatives of `ShapeFacts`.
constexpr const char* ShapeShaders[std::variant_size_v<ShapeFacts>] = {
    Shaders::DressingCopies,   Shaders::DressingStrands, Shaders::DressingCones,
    Shaders::DressingRosettes, Shaders::DressingLathes,  Shaders::DressingStars,
};
// clang-format on

ScatterAtlas AtlasOf(const ShapeFacts& shape) {
    // Only strands and cones carry an atlas. The other shapes get the default of one tile, so
    // their picture fills the whole texture and is called with number 0.
    if (auto strands = std::get_if<StrandFacts>(&shape)) return strands->atlas;
    if (auto cones = std::get_if<ConeFacts>(&shape)) return cones->atlas;
    return {};
}

// Paints a square texture in which each tile shows the picture with another number. Tiles needn't
// be square: with five columns and one row, a tile of a 256 texture is about 51 texels wide and
// 256 high, while the picture still sees a unit square.
Ref<Texture> PaintAtlas(Picture picture, const ScatterAtlas& atlas, int size) {
    auto texture = TexturePainter::Paint(size, [&](Vector2 uv) {
        // Scaled by the tile counts, the whole part of a coordinate names the tile and the
        // fraction is the place in it. In a two by two atlas, (0.75, 0.25) becomes (1.5, 0.5):
        // column 1, row 0, and the middle of that tile.
        Vector2 place(uv.x * float(atlas.columns), uv.y * float(atlas.rows));
        auto column = int(place.x);
        auto row = int(place.y);
        // Tiles are numbered down the columns, as `ScatterAtlas::Origin` reads them. Column 1, row
        // 0 of two rows is number 2, and `Origin(2)` gives (0.5, 0). Both have to change together,
        // or pieces would show another tile than the one they drew.
        auto texel = picture(place - Vector2(float(column), float(row)), std::uint32_t(column * atlas.rows + row));
        // Red holds half of the shade, green the accent and alpha the cover; blue stays unused.
        return Color(texel.shade / 2, texel.accent, 0, texel.cover);
    });
    // Without clamping, filtering at the outer edges would blend in texels from the opposite side,
    // such as the foot of a blade into its tip.
    texture->wrapMode = TextureWrapMode::Clamp;
    return texture;
}

// Builds the material that all pieces of one dressing share. What differs between pieces, such as
// their colour or tile, is in the channels of the mesh instead.
Ref<Material> CreateMaterial(const DressingFacts& facts, int textureSize) {
    // `ShapeOf` returns null for a form without a row in its table, and this doesn't check for it.
    // A new dressing therefore needs its form listed there first.
    auto& shape = *ShapeOf(facts.form);
    // The index of the variant's alternative selects the shader, so adding or reordering
    // alternatives of `ShapeFacts` means doing the same in `ShapeShaders`.
    auto material = New<Material>(Shader::Find(ShapeShaders[shape.index()]));
    material->SetMainTexture(PaintAtlas(facts.picture, AtlasOf(shape), textureSize));
    material->SetColor(ShaderProperties::AccentColour, facts.accent);
    // Rosettes have no vertex colours, so theirs has to come from the material.
    if (std::holds_alternative<RosetteFacts>(shape)) material->SetColor(ShaderProperties::BaseColour, facts.colours[0]);
    material->SetFloat(ShaderProperties::Gloss, facts.gloss);
    material->SetFloat(ShaderProperties::Translucency, facts.nature == Lifeless ? 0 : 0.7f);
    material->SetFloat(ShaderProperties::Flatness, facts.flatness);
    return material;
}

// Copies a row into settings. `facts` has to be an element of `Dressings` itself: the order is
// worked out from its address, and the functions stored below keep referring to it after this
// returns. A temporary copy of a row would break both.
Ref<SurfaceScatterSettings> CreateSettings(const DressingFacts& facts, int textureSize) {
    auto settings = New<SurfaceScatterSettings>();
    settings->name = facts.key;
    settings->order = int(&facts - Dressings);
    settings->form = facts.form;
    // Lifeless dressings are in neither group.
    settings->inFirstGroup = facts.nature == Plant;
    settings->inSecondGroup = facts.nature == SeaLife;
    settings->placesMarkers = facts.markers;
    settings->scaleAtSmallest = facts.scales.x;
    settings->scaleAtLargest = facts.scales.y;
    settings->densityCoefficientSmall = facts.densities.x;
    settings->densityCoefficientLarge = facts.densities.y;
    settings->firstColour = facts.colours[0];
    settings->secondColour = facts.colours[1];
    // Nothing is painted until this is called. The row is captured by reference, since the table
    // lives as long as the program, but the size by value, since the parameter ends with this
    // call.
    settings->makeMaterial = [&facts, textureSize] { return CreateMaterial(facts, textureSize); };
    // Small pieces swing quickly.
    settings->shaderValue = 2.4f / std::sqrt(facts.scales.y);
    settings->shaderScale = facts.sway;
    settings->receiveShadows = true;
    settings->paintIcon = [&facts] { return PaintPieceIcon(facts.picture, facts.colours, facts.accent); };
    settings->substance = facts.substance;
    // Size grows with the cube of the scale, here the mean of the smallest and the largest. For
    // scales of 0.8 and 2.4 the mean is 1.6 and its cube about 4.1, so 0.25 becomes about 1.02.
    // This changes the settings' own copy, not the shared constant.
    settings->substance.pieceSize *= std::pow((facts.scales.x + facts.scales.y) / 2, 3.0f);
    return settings;
}

}

void AddToScene(RenderQuality quality) {
    // A scene that already has the service is left as it is, so repeated calls add no second set.
    // A different quality in a later call has no effect either.
    if (FindObjectOfType<ScatterMeshService>()) return;
    auto service = New<GameObject>("Dressings")->AddComponent<ScatterMeshService>();
    for (auto& facts : Dressings) {
        // The size is that of the whole atlas, not of a tile. At 32, a tile of a six-column atlas
        // is only about five texels wide.
        service->shapes.push_back(CreateSettings(facts, quality == RenderQuality::Full ? 256 : 32));
        // The function itself is stored, not the meshes it makes. Rows without one are skipped, so
        // they don't overwrite what an earlier row gave for their form.
        if (facts.meshes) service->meshSets[facts.form] = facts.meshes;
    }
    // This comes last, when the shapes and mesh sets of all rows are in place.
    service->RebuildRegistry();
}

}
