#include "rendering/ProfileStepValue.h"
#include "rendering/RenderManager.h"
#include "rendering/stock/RenderStock.h"
#include "support/SceneTest.h"
#include "world/EmbeddedDataBlock.h"
#include "world/cameras/RenderScaleController.h"

namespace game {
namespace {

using namespace engine;
using SceneValuesTest = SceneTest;

TEST_F(SceneValuesTest, AVariantStepsOnlyWithVariationAndDropsItsPaletteWhereItWraps) {
    auto& profile = RenderStock::AddToScene(RenderQuality::Small)->Profile();
    const auto palette = ColorRemapPalette::FromSeed(3);
    EXPECT_EQ(ProfileStepValue(7, palette).Next(), ProfileStepValue(8, palette));
    EXPECT_EQ(ProfileStepValue(7, palette).Previous(), ProfileStepValue(6, palette));
    EXPECT_EQ(ProfileStepValue(INT32_MAX, palette).Next(), ProfileStepValue(INT32_MIN));
    EXPECT_EQ(ProfileStepValue(INT32_MIN, palette).Previous(), ProfileStepValue(INT32_MAX));

    profile.variationEnabled = false;
    EXPECT_EQ(ProfileStepValue(7).GetValue(), 0);
    EXPECT_FALSE(ProfileStepValue(7).Next());
    EXPECT_FALSE(ProfileStepValue(7).Previous());
}

TEST_F(SceneValuesTest, TheRenderScaleIsAppliedWhenItReallyChanges) {
    auto controller = Add<RenderScaleController>(Add<Camera>());
    for (auto [wanted, applied] : {std::pair(0.5f, 0.5f), {0.5000001f, 0.5f}, {0.75f, 0.75f}}) {
        controller->renderScale = wanted;
        world.RunFrame(0.02f);
        EXPECT_EQ(world.quality.renderScale, applied);
    }
}

TEST(EmbeddedDataTest, IsTheSameEachTime) {
    EXPECT_EQ(EmbeddedDataBlock::Get().firstBlock.size(), 334'827);
    EXPECT_EQ(EmbeddedDataBlock::Get().secondBlock.size(), 221'574);
    EXPECT_TRUE(EmbeddedDataBlock::Get() == EmbeddedDataBlock::Get());
}

}
}
