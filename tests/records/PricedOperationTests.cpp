#include "records/money/PricedOperation.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Pearl : Shared {};
/// A record whose operation costs 10 and produces a pearl.
struct Oyster : Shared {
    explicit Oyster(GameFixture& fixture) : fixture(fixture) {}
    ServiceContainer& Context() const { return fixture.services; }
    Ref<IGameState> Owner() const { return fixture.game; }
    Amount Price() const { return price; }
    PricedCode CheckRun() const { return check; }
    PricedOutcome<Pearl> Run() {
        if (run == PricedCode::Failed) throw Error("It broke.");
        return {run, run == PricedCode::Done ? New<Pearl>() : nullptr};
    }
    GameFixture& fixture;
    Amount price{AmountKind::Ten, 10};
    PricedCode check{}, run{};
};

TEST(PricedOperation, PaysOnlyForWhatItGets) {
    using enum PricedCode;
    struct Case {
        PricedCode check, run, checked, code;
        int price = 10;
    };
    for (auto& test : {Case{Done, Done, Done, Done}, Case{Locked, Done, Locked, Locked}, Case{Done, Locked, Done, Locked},
                       Case{Done, Failed, Done, Failed}, Case{Done, Done, NotPaid, NotPaid, 101}}) {
        GameFixture fixture;
        auto oyster = New<Oyster>(fixture);
        oyster->check = test.check;
        oyster->run = test.run;
        oyster->price = {AmountKind::Ten, test.price};
        EXPECT_EQ(PricedOperation<Oyster>::Check(*oyster), test.checked);
        auto [code, pearl] = PricedOperation<Oyster>::Run(*oyster);
        EXPECT_EQ(code, test.code);
        EXPECT_EQ(bool(pearl), code == Done);
        EXPECT_EQ(fixture.Money(), code == Done ? 90 : 100);
    }
}

}
