#include "../ContentFixture.h"
#include "modules/dressing/Dressing.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct DressingContentTest : testing::Test, ContentFixture {
    std::vector<Ref<Dressing::Link>> links = Links().List<DressingModule>();
    Ref<Dressing> dressing = New<Dressing>(game, Dressing::Seed::Of(links.at(6)));
    IDressingState& service = dressing->GetService();
};

TEST_F(DressingContentTest, TheWaterEffectFollowsTheEntry) {
    ASSERT_EQ(links.size(), 17);
    EXPECT_EQ(service.GetWaterEffect(),
              (WaterEffect{.nitrifyingRoom = 14, .denitrifyingRoom = 7, .tannin = 7, .algaeRoom = {.hardscape = 14}, .plantSize = 100}));
    dressing->ChangeLink(links.back());
    service.InvalidateWaterEffect();
    EXPECT_EQ(service.GetWaterEffect().tannin, 17);
}

TEST_F(DressingContentTest, CountsWhatWasStrewn) {
    service.Clear();
    service.Plant();
    service.Plant();
    service.Clear();
    EXPECT_TRUE(service.HasAny());
    service.Clear();
    EXPECT_FALSE(service.HasAny());

    service.Plant();
    service.Plant();
    service.ClearAll();
    EXPECT_FALSE(service.HasAny());
}

TEST_F(DressingContentTest, ARefusalHasItsSentence) {
    EXPECT_EQ(TextOf(DressingStatus::CannotStrew, DressingStatusTexts, services)->GetString(), "Nothing can be scattered right now.");
}

}
