/*
 * Bakes the textures of whole designs and compares pixels with what the markings, styles and fins
 * ask for. A design is drawn from facts and rebuilt, then baked through the shared render manager,
 * whose active profile holds the cache; helpers translate points on the body into atlas pixels.
 * Other tests stop earlier and inspect the batches of geometry, or look at the mesh that uses the
 * atlas. Several change a built design directly, which has to happen before its textures are
 * requested.
 */
#include "genome/DesignAssets.h"
#include "genome/TestSpecies.h"
#include "genome/body/FinPreparation.h"
#include "genome/body/ShapeUtil.h"
#include "genome/skin/bake/PartBatchBuilder.h"
#include "genome/species/SpeciesStock.h"
#include "rendering/baking/OffscreenRender.h"
#include "rendering/stock/RenderStock.h"
#include "support/FishMesh.h"
#include "support/PictureTest.h"

namespace game {

using namespace engine;

namespace {

struct BakeTest : PictureTest {
    static constexpr int AtlasSide = 128;

    BakeTest() {
        auto& sizes = manager->Profile().textureDetail;
        // All textures get the same side length, so one texture coordinate leads to the same pixel
        // in each of them.
        sizes.primarySize = sizes.offsetSize = sizes.secondarySize = AtlasSide;
        sizes.smallDesignSize = 0;
        sizes.largeDesignSize = 1000;
    }

    static Ref<FishDesign> Built(const SpeciesFacts& facts) {
        auto design = DrawDesign(facts);
        design->Rebuild();
        return design;
    }
    /// A black body that has only these markings and textures.
    static Ref<FishDesign> Painted(SpeciesFacts facts, std::span<const MarkingFacts> markings,
                                   std::span<const TextureFacts> textures = {}) {
        // Night has no variety, so its black stays exactly black and any other colour on the body
        // must come from a marking or texture.
        static constexpr StyleFacts Styles[]{{.name = "Night", .tint = Color::black, .variety = 0}, {.name = "Red", .tint = Red}};
        // Replaces the whole skin of the species. The gill line is made clear so that it leaves no
        // trace on the black body.
        facts.skin = {.styles = Styles, .markings = markings, .textures = textures, .gillLine = Color::clear};
        return Built(facts);
    }
    DesignTextureSet Textures(FishDesign& design, int variant = 0) {
        // Seeded with the variant, so the same variant draws the same numbers each time.
        SubtractiveRandom random(variant);
        return DesignAssets::GetDesignTextures(*manager, design, DesignBodySurface(design), random, variant);
    }
    static Picture Read(const Ref<Texture>& texture) { return Picture(As<RenderTexture>(texture)); }
    // Cuts off the fraction: 0.5 reads pixel 64 of 128. A coordinate of 1 would already lie
    // outside the atlas.
    static Color At(const Picture& atlas, const Vector2& uv) { return atlas.At(int(uv.x * AtlasSide), int(uv.y * AtlasSide)); }
    static Vector2 OnBody(const FishDesign& design, const Vector2& point) {
        // Goes from body units to normalised part units, and from there into the body's slot of
        // the atlas.
        return design.bodySlot->MapUv(ShapeUtil::ScaleToPart(design, point, SkinUnits::Normalized));
    }
    static int DifferingPixels(const Ref<Texture>& first, const Ref<Texture>& second) {
        auto a = Read(first);
        auto b = Read(second);
        int count = 0;
        // Walks the pixels row by row and compares them exactly, without a tolerance.
        for (int i = 0; i < AtlasSide * AtlasSide; ++i) count += a.At(i % AtlasSide, i / AtlasSide) != b.At(i % AtlasSide, i / AtlasSide);
        return count;
    }
    static std::vector<AtlasRect> SlotsOf(const FishDesign& design) {
        std::vector slots{*design.bodySlot, design.eye.region, design.GetMouthShape().region, design.GetGillSettings().region};
        for (auto fin : design.GetAllParts()) slots.push_back(fin->region);
        for (const auto& appendage : design.appendages) slots.insert(slots.end(), {appendage.firstSideRegion, appendage.secondSideRegion});
        // Slots without width take no room in the atlas. Dropping them lets the number be compared
        // with the slot count of the design.
        std::erase_if(slots, [](const AtlasRect& slot) { return slot.outer.width == 0; });
        return slots;
    }

    // Created before the constructor body, which then adjusts its profile.
    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
};

TEST_F(BakeTest, ANameAndVariantAlwaysGiveTheSameTexturesAndAnotherVariantOtherTints) {
    auto design = Built(species::RubyTetra);
    auto first = Textures(*design, 3);
    // Kept aside because the next request, for variant 4, writes another tint into the same
    // design.
    auto ground = design->skinStyles[0].effectiveTint;
    auto other = Textures(*design, 4);
    EXPECT_NE(design->skinStyles[0].effectiveTint, ground);
    // At least a fifth of the 16384 pixels must change.
    EXPECT_GT(DifferingPixels(first.colours, other.colours), AtlasSide * AtlasSide / 5);
    // The set comes back from the cache, although the design now carries the tint of variant 4.
    EXPECT_EQ(Textures(*design, 3), first);

    // Another profile has another cache.
    auto profile = RenderStock::CreateProfile(RenderQuality::Small);
    // The sizes must match, or the pixel comparison below would not compare like with like.
    profile->textureDetail = manager->Profile().textureDetail;
    manager->SetActiveProfile(profile);
    auto again = Textures(*Built(species::RubyTetra), 3);
    // The sets must be different objects, since otherwise equal pixels would say nothing about
    // baking the same twice.
    ASSERT_NE(again, first);
    for (auto texture : {&DesignTextureSet::colours, &DesignTextureSet::normals, &DesignTextureSet::sheen})
        EXPECT_EQ(DifferingPixels(first.*texture, again.*texture), 0);

    // Both sets go by the same key, the name and variant joined by &. The release also passes the
    // set itself, so the one cached under the new profile stays.
    DesignAssets::ReleaseTextureSet(*manager, "RubyTetra&3", first);
    manager->PurgeCaches();
    EXPECT_TRUE(DesignAssets::HasTextureSet(*manager, *design, 3)) << "the old fish released the new fish's textures";
    // This set was requested once, so one release is enough for the purge to remove it.
    DesignAssets::ReleaseTextureSet(*manager, "RubyTetra&3", again);
    manager->PurgeCaches();
    EXPECT_FALSE(DesignAssets::HasTextureSet(*manager, *design, 3));
}

TEST_F(BakeTest, EveryTextureCoordinateLiesInASlotAndEverySlotIsPaintedAndUsed) {
    std::vector all{SolidFinned, BottomDweller};
    all.insert(all.end(), SpeciesStock::All().begin(), SpeciesStock::All().end());
    for (const auto& facts : all) {
        SCOPED_TRACE(facts.name);
        auto design = Built(facts);
        auto set = Textures(*design);
        auto colours = Read(set.colours);
        auto normals = Read(set.normals);
        auto slots = SlotsOf(*design);
        ASSERT_EQ(std::ssize(slots), design->slotCount);
        for (const auto& slot : slots) {
            // The middle of a slot must hold a normal that points mostly outwards, which shows as
            // a high blue value, and a colour other than black.
            EXPECT_GT(At(normals, slot.MapUv(0.5f, 0.5f)).b, 0.6f) << slot.ToText();
            EXPECT_FALSE(IsNear(At(colours, slot.MapUv(0.5f, 0.5f)), Color::black, 0.001f)) << slot.ToText();
        }

        std::vector<int> uses(slots.size());
        auto mesh = BuildFishMesh(*design);
        for (const auto& uv : mesh->UVs(0)) {
            // The mesh counts v from the opposite edge of the atlas, hence 1 - uv.y.
            auto slot = std::ranges::find_if(slots, [&](const AtlasRect& each) { return each.outer.Contains({uv.x, 1 - uv.y}); });
            // Stops here if no slot was found, because the next line uses the position as an
            // index.
            ASSERT_NE(slot, slots.end()) << uv.x << ", " << uv.y;
            ++uses[std::size_t(slot - slots.begin())];
        }
        EXPECT_EQ(std::ranges::count(uses, 0), std::ssize(design->GetAllParts())) << "only the soft fins are meshed apart";
    }
    EXPECT_TRUE(world.log.Entries().empty());
}

TEST_F(BakeTest, MarkingsAndDecorationsLieWhereTheBodyShowsThem) {
    // The height is a share of the body: 0.25 lies on the back, at y -8, whereas 0.5 would be the
    // middle at y 0. The same place at y 8 must therefore stay black.
    constexpr MarkingFacts Spot[]{{.shape = Patch{{60, 0.25f}, {12, 12}}, .style = "Red", .sheen = {{.metal = 1}}}};
    constexpr TextureFacts Decorations[]{{.use = TextureUse::EyeSpot, .mask = Mask::Solid, .colour = Green},
                                         {.use = TextureUse::PectoralBand, .mask = Mask::Solid, .colour = Blue, .size = {2, 0}}};
    auto design = Painted(species::RubyTetra, Spot, Decorations);
    auto& cover = std::get<SideGills>(design->gills).covers[0];
    cover.primaryFillColour = Color::white;
    // A wide stroke of one width makes sure that the pixel under the middle of the outline is
    // covered by it.
    cover.strokeWidthMin = cover.strokeWidthMax = 12;
    design->pectoralParts[0].crossX = 42;
    design->sectionOutlines.resize(1);   // so that the band is only as high as the base of the fin
    auto set = Textures(*design);
    auto colours = Read(set.colours);

    const std::pair<Vector2, Color> places[]{{{60, -8}, Red},  {{60, 8}, Color::black}, {{12, -1.4f}, Green},
                                             {{42, 11}, Blue}, {{42, 0}, Color::black}, {cover.outline.PointAt(0.5f), Color::white}};
    for (const auto& [point, colour] : places)
        EXPECT_THAT(At(colours, OnBody(*design, point)), LooksLike(colour)) << point.x << ", " << point.y;
    // Full metal ends up in the green channel of the sheen texture, so the spot that is red in the
    // colours reads as green here.
    EXPECT_THAT(At(Read(set.sheen), OnBody(*design, {60, -8})), LooksLike(Green));
}

TEST_F(BakeTest, TheVariedGroundLiesOverTheUnvariedTint) {
    auto design = Painted(species::RubyTetra, {});
    design->skinStyles = {{.tint = Red, .effectiveTint = Green}, {.tint = Red, .effectiveTint = {0, 0, 1, 0.5f}}};
    // The effective tint is laid over the plain one. Opaque green hides the red, and half
    // transparent blue gives 0.5 red and 0.5 blue. The last two styles are not in the list of the
    // design: one gives mid grey, the other white.
    const std::pair<StyleId, Color> cases[]{{0, Green}, {1, {0.5f, 0, 0.5f}}, {MidGreyStyle, {0.5f, 0.5f, 0.5f}}, {NoStyle, Color::white}};
    for (auto [style, colour] : cases) {
        PartLayers part{.markings = MarkingPattern(), .matrix = Matrix4x4::identity};
        part.markings.defaultStyleIds[ChannelIndex(MarkingChannel::Primary)] = style;
        auto batch = PartBatchBuilder::BuildPartBatch(DesignBodySurface(*design), BakePass::Primary, part);
        // With no markings the background of the batch carries the ground colour, so it has to be
        // passed on to the canvas.
        OffscreenRender::BakeTarget canvas{.width = 4, .height = 4, .background = batch.background};
        EXPECT_THAT(Picture(OffscreenRender::RenderBatchToNewTexture(*manager->textureRenderer, canvas, batch)).Center(), LooksLike(colour))
            << style;
    }
}

TEST_F(BakeTest, EachLipIsARibbonOnItsSideOfTheMouth) {
    constexpr TextureFacts Lips[]{{.use = TextureUse::UpperLip, .colour = Red}, {.use = TextureUse::LowerLip, .colour = Green}};
    for (const auto& facts : {species::RubyTetra, BottomDweller}) {
        auto design = Painted(facts, {}, Lips);
        RenderBatch batch;
        PartBatchBuilder::AddOutlineDecorations(DesignBodySurface(*design), batch);
        // Each lip has 40 vertices, which is 20 pairs across the ribbon. The 19 quads between them
        // need 19 * 6 = 114 indices.
        ASSERT_EQ(batch.VertexCount(), 2 * 40);
        EXPECT_EQ(batch.IndexCount(), 2 * 114);
        auto upperToLower = batch.Items()[1].mesh->bounds.center - batch.Items()[0].mesh->bounds.center;
        // The first item is the upper lip. With a sliding mouth the lower lip follows it along x;
        // otherwise it lies below, at a smaller y.
        EXPECT_GT(design->UseSlidingMouth() ? upperToLower.x : -upperToLower.y, 0) << facts.name;
    }
}

TEST_F(BakeTest, AFinIsSeeThroughInsideItsOutlineAndAbsentOutside) {
    auto design = Painted(species::RubyTetra, {});
    // Without patterns only the ground of the fin is left, so its opacity can be compared with one
    // number.
    for (auto fin : design->GetAllParts()) fin->patterns[0].Clear();
    auto colours = Read(Textures(*design).colours);
    EXPECT_EQ(At(colours, OnBody(*design, {50, 0})).a, 1);
    for (auto fin : design->GetAllParts()) {
        // The layout with its bounds is read only after this call.
        PrepareFin(*fin, DesignBodySurface(*design), FullDetail(), 5);
        const auto& layout = fin->layout;
        // A cross part has its own outline and bounds. Outline and bounds must belong together, or
        // the points would land elsewhere in the slot.
        auto outline = layout.crossOutline.value_or(fin->outline);
        auto min = fin->IsCrossPart() ? layout.crossBoundsMin : layout.boundsMin;
        auto size = (fin->IsCrossPart() ? layout.crossBoundsMax : layout.boundsMax) - min;
        auto opacityAt = [&](const Vector2& point) {
            // Turns a point into its share of the bounds, from 0 to 1 on either axis, which is
            // what the slot expects.
            return At(colours, fin->region.MapUv((point.x - min.x) / size.x, (point.y - min.y) / size.y)).a;
        };
        // The base is the middle between both ends of the outline, and toEdge leads from there to
        // the middle of the fin's parameter range.
        auto base = (outline.FirstPoint() + outline.LastPoint()) / 2;
        auto toEdge = outline.PointAt((fin->startParameter + fin->endParameter) / 2) - base;
        EXPECT_NEAR(opacityAt(base + toEdge * 0.55f), 0.4f, 0.05f) << int(fin->kind);
        // Beyond the edge by 13 percent of the diagonal of the bounds, far enough not to read the
        // soft rim.
        EXPECT_LT(opacityAt(base + toEdge + toEdge.Normalized() * (size.Magnitude() * 0.13f)), 0.1f) << int(fin->kind);
    }
}

TEST_F(BakeTest, AnUnknownMaskOrStyleSkipsItsLayerAndIsLoggedOnce) {
    constexpr MarkingFacts Spots[]{{.shape = Patch{{40, 0.5f}, {12, 12}}, .style = "Red"},
                                   {.shape = Patch{{60, 0.5f}, {12, 12}}, .style = "Red"},
                                   {.shape = Patch{{80, 0.5f}, {12, 12}}, .style = "Red"}};
    auto design = Painted(species::RubyTetra, Spots);
    auto spots = std::span(design->bodyPattern.markings).subspan(1);   // above the undercoat
    // The first spot gets a mask that is not known and the second a style that is not known. The
    // third stays intact to show that the remaining layers are still painted.
    spots[0].GetLayer(MarkingChannel::Primary).entryId = 77;
    spots[1].GetLayer(MarkingChannel::Primary).styleId = 99;
    design->overlayTextures.primary = design->upperLipTextures.primary = design->eyeSpotTextures.primary = {{.entryId = 77}};
    // A solid mask would cover the body if the layer were not disabled.
    design->underlayTextures.primary = {{.entryId = Masks::IdOf(Mask::Solid), .enabled = false}};
    for (int variant : {0, 1}) {
        auto colours = Read(Textures(*design, variant).colours);
        EXPECT_THAT(At(colours, OnBody(*design, {40, 0})), LooksLike(Color::black));
        EXPECT_THAT(At(colours, OnBody(*design, {60, 0})), LooksLike(Color::black));
        EXPECT_THAT(At(colours, OnBody(*design, {80, 0})), LooksLike(Red));
    }
    // One entry for the mask and one for the style, although mask 77 is used in four places and
    // two variants are baked.
    EXPECT_EQ(world.log.Entries().size(), 2u);
}

TEST_F(BakeTest, ABakeThatFailsCachesNothingAndTakesItsScalesBack) {
    auto design = Built(species::RubyTetra);
    // This layer count makes the bake throw partway, after the design itself was built without
    // trouble.
    design->parts[0].patterns[0].layerCounts[ChannelIndex(MarkingChannel::Primary)] = 1;
    EXPECT_THROW(Textures(*design), IndexError);
    EXPECT_FALSE(DesignAssets::HasTextureSet(*manager, *design, 0));
    // The material library must not go on holding a texture of the failed bake, nor may a render
    // target stay active, since later drawing would end up in it.
    EXPECT_FALSE(MaterialLibrary::Instance()->FirstTexture());
    EXPECT_FALSE(RenderTexture::Active());
}

TEST_F(BakeTest, TheThroatIsShadedUpToThreeTimes) {
    auto design = Painted(species::RubyTetra, {});
    PartLayers mouth{.markings = MarkingPattern(), .matrix = Matrix4x4::identity, .flags = {.gradientStrips = true}};
    // The mouth has two items without shading. Strength 1 adds one strip, 2.5 adds three, and 7 is
    // held at three.
    const std::pair<float, int> cases[]{{0, 0}, {1, 1}, {2.5f, 3}, {7, 3}};
    for (auto [strength, strips] : cases) {
        design->GetMouthShape().shadingStrength = strength;
        EXPECT_EQ(std::ssize(PartBatchBuilder::BuildPartBatch(DesignBodySurface(*design), BakePass::Primary, mouth).Items()), 2 + strips);
    }
}

TEST_F(BakeTest, ScalesCoverTheirSquareButForHoles) {
    SubtractiveRandom random(1);
    EXPECT_EQ(ScaleTexture().BuildMesh(random)->VertexCount(), 3840);
    // A single column and row must still give bounds with finite numbers.
    EXPECT_TRUE(std::isfinite(ScaleTexture{.columns = 1, .rows = 1}.BuildMesh(random)->bounds.Size().Magnitude()));
    // No shape texture is set here, so there is nothing to draw and the result is empty.
    EXPECT_FALSE(ScaleTexture().Render(*manager->textureRenderer, 32, random));

    // Returns the share of pixels left black. With no holes the scales must cover nearly the whole
    // square, and with a chance of 1 nothing is drawn.
    auto bareShare = [&](float holeChance) {
        ScaleTexture scales{.columns = 5, .rows = 4, .holeChance = holeChance, .shapeTexture = Masks::TextureOf(ScaleShape::Round)};
        return Picture(scales.Render(*manager->textureRenderer, 32, random).Get()).Share(Color::black);
    };
    EXPECT_LT(bareShare(0), 0.01f);
    EXPECT_EQ(bareShare(1), 1);
}

TEST_F(BakeTest, FactsThatNameNothingAreRefused) {
    // The shape is one the body accepts, so only the name of the style can be the reason for the
    // refusal. In the next line the style is known and the shape is the reason.
    constexpr MarkingFacts UnknownStyle[]{{.shape = Patch{}, .style = "Mauve"}};
    constexpr MarkingFacts BandOnBody[]{{.shape = Band{}, .style = "Red"}};
    EXPECT_THROW(Painted(species::RubyTetra, UnknownStyle), ArgumentError);
    EXPECT_THROW(Painted(species::RubyTetra, BandOnBody), ArgumentError);
}

}

}
