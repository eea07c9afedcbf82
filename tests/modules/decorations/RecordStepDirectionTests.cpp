#include "modules/decorations/RecordStepDirection.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>

using namespace game;

TEST(RecordStepDirectionTest, OppositeDirectionsShareTheirAxis) {
    using enum RecordStepDirection;
    GameFixture fixture;
    auto label = [&](RecordStepDirection direction) { return PairLabel(direction, fixture.services)->GetString(); };
    const RecordStepDirection unknown{7};
    const std::tuple<RecordStepDirection, RecordStepDirection, std::string_view> axes[]{{Back, Forward, "Decoration.DepthAxis"},
                                                                                        {Right, Left, "Decoration.WidthAxis"},
                                                                                        {Down, Up, "Decoration.HeightAxis"},
                                                                                        {unknown, unknown, CommonKeys::Empty}};
    for (auto [one, other, key] : axes) {
        EXPECT_EQ(Opposite(one), other);
        EXPECT_EQ(Opposite(other), one);
        EXPECT_EQ(label(one), LocalizedText::Create(key, fixture.services)->GetString());
        EXPECT_EQ(label(other), label(one));
    }
}
