#include "state/GameState.h"
#include "state/IdentifiedRecord.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>
#include <unordered_set>

using namespace game;

namespace {

struct GameStateTest : testing::Test, GameFixture {};

TEST_F(GameStateTest, NoIdentityRepeatsWithinARunOrInAnother) {
    std::unordered_set<TypedValue> identities;
    for (int run = 0; run < 3; ++run) {
        auto state = New<GameState>(services, GameKind::Relaxed);
        for (auto kind : {IdentityKind::Fish, IdentityKind::Fish, IdentityKind::Room}) {
            auto identity = state->NewIdentity(kind);
            EXPECT_EQ(identity.GetKind(), kind);
            EXPECT_TRUE(identities.insert(TypedValue::Parse(identity.GetText())).second);
        }
    }
}

TEST_F(GameStateTest, StartsWithoutMoneyAndReportsItsMark) {
    auto state = New<GameState>(services, GameKind::Simulation);
    EXPECT_TRUE(state->GetAmounts().IsZero(AmountKind::Unit));
    state->SetMark(1);
    EXPECT_EQ(state->GetSecondPart().GetMark(), 1);
    EXPECT_EQ(api->mark, 1);
}

}
