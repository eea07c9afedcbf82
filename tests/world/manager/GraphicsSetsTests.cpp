#include "support/WorldFixture.h"
#include "world/manager/GraphicsSets.h"

namespace game {
namespace {

TEST(GraphicsSets, TheFasterTheDeviceAndTheSmallerTheScreenTheFinerTheSet) {
    constexpr double SmallScreen = 1280 * 720, LargeScreen = 3840 * 2160;
    EXPECT_EQ(GraphicsSets::SuggestFor(0.0001, SmallScreen), GraphicsSet::Full);
    EXPECT_EQ(GraphicsSets::SuggestFor(0.0001, LargeScreen), GraphicsSet::Full);
    EXPECT_EQ(GraphicsSets::SuggestFor(0.0015, SmallScreen), GraphicsSet::Full);
    EXPECT_EQ(GraphicsSets::SuggestFor(0.0015, LargeScreen), GraphicsSet::Plain);
    EXPECT_EQ(GraphicsSets::SuggestFor(0.0023, SmallScreen), GraphicsSet::Light);
    EXPECT_EQ(GraphicsSets::SuggestFor(1, SmallScreen), GraphicsSet::Plain);
}

using GraphicsSetsTest = WorldFixture;

TEST_F(GraphicsSetsTest, TheFinestSetIsWhatAPlayerHasByDefault) {
    auto& options = manager->Options();
    options.ApplyDefaultOptions();
    const auto defaults = options.Values();
    GraphicsSets::Apply(GraphicsSet::Plain, options);
    EXPECT_NE(options.Values(), defaults);
    GraphicsSets::Apply(GraphicsSets::Suggest(), options);   // a world that doesn't draw is fast
    EXPECT_EQ(options.Values(), defaults);
}

}
}
