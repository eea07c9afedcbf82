/*
 * Covers the library that finds a texture, a rectangle and a channel by id, and the materials made
 * from its entries. Masks are looked up through ids hashed from their names. The library is one
 * shared instance, which the fixture takes after the render stock has been added to the scene, and
 * which Reset replaces.
 */
#include "engine/assets/loading/Resources.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/stock/Masks.h"
#include "rendering/stock/RenderStock.h"
#include "support/SceneTest.h"

namespace game {

using namespace engine;

struct MaterialLibraryTest : SceneTest {
    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
    Ref<MaterialLibrary> library = MaterialLibrary::Instance();

    // Reads one mask the way a shader would: maps uv into the entry's rectangle, then multiplies
    // the texel by the channel mask and sums, so (0, 1, 0, 0) leaves just green. Both axes are
    // scaled by the width, which needs a square atlas.
    float ValueAt(Mask mask, Vector2 uv) const {
        auto entry = library->FindEntry(Masks::IdOf(mask));
        auto atlas = As<Texture2D>(entry->texture);
        auto pixel = entry->MapUV(uv) * float(atlas->Width());
        return Color::Each(std::multiplies(), atlas->GetPixel(int(pixel.x), int(pixel.y)), entry->GetChannelMask()).Sum();
    }
};

// The expected ids are written out, so a change to the hash or to a mask's name shows here.
TEST(MaterialLibrary, IdsAreAFixedHashOfTheName) {
    EXPECT_EQ(MaterialLibrary::HashName(""), 0u);
    EXPECT_EQ(Masks::IdOf(Mask::Ring), 0xb722dbbb7b3cf4d6u);
    EXPECT_EQ(MaterialLibrary::HashName("Größe€\U0001F41F"), 0xf065bdfea58a4723u);
    EXPECT_EQ(Masks::IdOf(Mask::Spot), 0xf2cd2e28275875b0u);
    EXPECT_EQ(Masks::IdOf(Mask::Solid), 0xc62d1a5f1cc9ff50u);
    EXPECT_EQ(Masks::IdOf(Mask::Stroke), 0x81738a702522814bu);
}

TEST(MaterialLibrary, RefusesAnIdThatIsTaken) {
    using Rows = std::vector<MaterialLibrary::Row>;
    EXPECT_THROW(New<MaterialLibrary>(Rows{{.id = 9}, {.id = 9}}), DuplicateKeyError);
    // A single row is enough to clash, because the library already has built-in entries under low
    // ids.
    EXPECT_THROW(New<MaterialLibrary>(Rows{{.id = 5}}), DuplicateKeyError);
}

TEST(MaterialEntry, MapsCoordinatesIntoItsRectangle) {
    MaterialEntry entry{.offset = {0.5f, 0.25f}, .scale = {0.25f, 0.5f}, .channel = 4};
    EXPECT_EQ(entry.MapUV({1, 1}), entry.GetMax());
    // Here z scales the mapped point: x is (0.5 + 0.25 * 1) * 2 = 1.5 and y is (0.25 + 0.5 * 0.5)
    // * 2 = 1, while z is kept.
    EXPECT_EQ(entry.ApplyScaleOffset({1, 0.5f, 2}), Vector3(1.5f, 1, 2));
    // Channels run from 0 to 3.
    EXPECT_THROW(entry.GetChannelMask(), IndexError);
}

TEST_F(MaterialLibraryTest, BuiltInEntriesAreTheChannelsOfTheLentTextures) {
    Ref<Texture> scales = New<Texture2D>(1, 1);
    library->SetSecondTexture(scales);
    EXPECT_EQ(library->FindEntry(4)->texture, scales);
    EXPECT_EQ(library->FindEntry(4)->GetChannelMask(), Color(0, 1, 0, 0));
    // Entry 2 depends on another texture, which hasn't been set.
    EXPECT_FALSE(library->FindEntry(2)->texture);
}

TEST_F(MaterialLibraryTest, StaysLoadedUntilItIsReset) {
    // Gives up the fixture's own reference, which would otherwise keep the library loaded and
    // prove nothing.
    WeakRef<MaterialLibrary> first = std::exchange(library, {});
    Resources::UnloadUnusedAssets();
    EXPECT_TRUE(Alive(first));
    MaterialLibrary::Instance()->SetFirstTexture(New<Texture2D>(1, 1));
    MaterialLibrary::Reset();
    EXPECT_FALSE(MaterialLibrary::Instance()->FirstTexture());
}

TEST_F(MaterialLibraryTest, AnUnknownIdGivesNoMaterialAndIsLoggedOnce) {
    EXPECT_FALSE(GeneratedMaterials::CreateOverlayMaterial(77, LayerBlendMode::Normal, BakePass::Primary));
    EXPECT_FALSE(GeneratedMaterials::CreateOutlineDecorMaterial(77, LayerBlendMode::Normal, BakePass::Offset));
    EXPECT_FALSE(GeneratedMaterials::CreatePatternMaterial({.libraryId = 77}, LayerBlendMode::Normal));
    // Three different creators asked for the id, yet the warning appears once.
    EXPECT_EQ(world.log.Count(LogKind::Warning, "no entry 77"), 1);
    EXPECT_THROW(GeneratedMaterials::CreateForKind(BakeMaterialKind(200)), NullReferenceError);
    EXPECT_THROW(GeneratedMaterials::GetShader(ShaderKind(-1)), IndexError);
}

TEST_F(MaterialLibraryTest, EveryMaskPaintsAndShapesEndBeforeTheirEdges) {
    constexpr int Steps = 37;
    // Stops at FinRays, so a mask added behind it isn't tested until this bound moves.
    for (int index = 0; index <= int(Mask::FinRays); ++index) {
        auto mask = Mask(index);
        float brightest = 0;
        float darkest = 1;
        float brightestOnEdge = 0;
        for (int x = 0; x <= Steps; ++x) {
            for (int y = 0; y <= Steps; ++y) {
                auto value = ValueAt(mask, Vector2(float(x), float(y)) / Steps);
                brightest = std::max(brightest, value);
                darkest = std::min(darkest, value);
                // The remainder is 0 only at 0 and 37, the outer samples on each axis.
                if (x % Steps == 0 || y % Steps == 0) brightestOnEdge = std::max(brightestOnEdge, value);
            }
        }
        EXPECT_GT(brightest, 0.8f) << index;
        EXPECT_EQ(darkest > 0.5f, mask == Mask::Solid) << index;
        // Relies on the order of the enum: masks before Solid are shapes that must fade out before
        // their border, while Solid and those after it must not. A new shape therefore belongs
        // before Solid.
        EXPECT_EQ(brightestOnEdge < 0.05f, mask < Mask::Solid) << index;
    }
}

}
