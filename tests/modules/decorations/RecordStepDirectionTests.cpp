#include "modules/decorations/RecordStepDirection.h"
#include "support/TextContext.h"
#include <gtest/gtest.h>

using namespace game;

TEST(RecordStepDirectionTest, OppositeDirectionsShareTheirAxis) {
    using enum RecordStepDirection;
    TextContext context;
    const RecordStepDirection unknown{7};
    const std::tuple<RecordStepDirection, RecordStepDirection, std::string> axes[]{
        {Back, Forward, "Forward and back"}, {Right, Left, "Left and right"}, {Down, Up, "Up and down"}, {unknown, unknown, ""}};
    for (auto& [one, other, label] : axes) {
        EXPECT_EQ(Opposite(one), other);
        EXPECT_EQ(Opposite(other), one);
        EXPECT_TRUE(PairLabel(one, context)->GetString().starts_with(label));
        EXPECT_EQ(PairLabel(other, context)->GetString(), PairLabel(one, context)->GetString());
    }
}
