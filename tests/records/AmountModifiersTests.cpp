/*
 * Checks how a changing set of modifiers alters amounts, with results worked out by hand. Summed
 * modifiers add their shares before they are applied, compound ones act as factors, and either
 * sort must come out again on removal without a trace. The uneven amounts show that rounding comes
 * last, after all factors.
 */
#include "records/money/AmountModifiers.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

using enum AmountKind;
using enum ModifierDirection;
using enum ModifierMode;

TEST(AmountModifiers, SummedSharesAddUpAndCompoundOnesMultiply) {
    AmountModifiers modifiers;
    auto applied = [&](Amount amount, RoundingMode rounding = RoundingMode::Nearest) {
        return modifiers.Apply(amount, rounding).Value().ToInt64();
    };
    const AmountModifier fifth{Hundred, Lowers, 20}, tenth{Hundred, Lowers, 10}, otherBase{Hundred, Lowers, 10, 50};
    modifiers.Add(fifth);
    EXPECT_EQ(applied({Hundred, 500}), 400);
    modifiers.Add(tenth);
    modifiers.Add(otherBase);
    // 350 is 500 less 20 and 10 hundredths: otherBase, counted per 50, has no effect beside
    // modifiers counted per 100.
    EXPECT_EQ(applied({Hundred, 500}), 350);
    EXPECT_EQ(applied({Unit, 500}), 500);
    modifiers.Remove(otherBase);
    modifiers.Remove(fifth);
    EXPECT_EQ(applied({Hundred, 500}), 450);

    const AmountModifier less{Unit, Lowers, 20, 100, Compound}, more{Unit, Raises, 50, 100, Compound};   // for all kinds
    modifiers.Add(less);
    modifiers.Add(more);
    // 333 * 0.8 * 1.5 = 399.6. Rounding after the first factor would give 266 and then 399, not
    // 400.
    EXPECT_EQ(applied({Unit, 333}), 400);
    EXPECT_EQ(applied({Unit, 333}, RoundingMode::Down), 399);
    // tenth is still in the set and applies as well: 500 * 0.9 * 0.8 * 1.5 = 540.
    EXPECT_EQ(applied({Hundred, 500}), 540);
    modifiers.Remove(less);
    EXPECT_EQ(applied({Unit, 333}, RoundingMode::Down), 499);
}

TEST(AmountModifiers, ModifiersThatCancelOutStayActive) {
    for (auto mode : {Summed, Compound}) {
        AmountModifiers modifiers;
        // 200 of 100 doubles, 50 of 100 halves; summed 50 and -50
        const AmountModifier up{Ten, Raises, mode == Summed ? 50 : 100, 100, mode}, down{Ten, Lowers, 50, 100, mode};
        modifiers.Add(up);
        modifiers.Add(down);
        EXPECT_EQ(modifiers.Apply({Ten, 80}, RoundingMode::Down), Amount(Ten, 80));
        // An unchanged result must not be mistaken for an empty set: once up is gone, down has to
        // halve 80 to 40.
        modifiers.Remove(up);
        EXPECT_EQ(modifiers.Apply({Ten, 80}, RoundingMode::Down), Amount(Ten, 40));
    }
}

TEST(AmountModifiers, RefuseWhatWouldDivideByZero) {
    AmountModifiers modifiers;
    // The second one would be a factor of 0, which no division can take out again. Removing a
    // refused modifier must change nothing either, so 7 stays 7 below.
    for (auto& refused : {AmountModifier{.amount = 1, .base = 0}, AmountModifier{.amount = 100, .mode = Compound}}) {
        EXPECT_FALSE(modifiers.Add(refused));
        modifiers.Remove(refused);
    }
    EXPECT_EQ(modifiers.Apply({Unit, 7}, RoundingMode::Up), Amount(Unit, 7));
    EXPECT_TRUE(modifiers.Add({.amount = 100}));   // a gift
    EXPECT_TRUE(modifiers.Apply({Unit, 7}, RoundingMode::Up).IsZero());
}

TEST(AmountModifiers, ApplyToEveryKindWithinTheRanges) {
    AmountModifiers modifiers;
    modifiers.Add({.direction = Raises, .amount = 50});
    AmountSlots prices({Ten, 100});
    prices.Add({Thousand, 4});
    const AmountRange ranges[]{{Ten, 0, 120}, {Thousand, 10, {}}, {Unit, 5, 5}};
    // 100 rises to 150 and is cut to 120; 4 rises to 6 and is lifted to 10. The range for Unit
    // adds no amount, because prices were given none of that kind.
    auto changed = modifiers.ApplyAll(prices, RoundingMode::Up, ranges);
    AmountSlots expected(Amount::Zero);
    expected.Add({Ten, 120});
    expected.Add({Thousand, 10});
    EXPECT_EQ(changed, expected);
    EXPECT_FALSE(ranges[0].Contains({Ten, 121}) || ranges[0].Contains({Unit, 1}));
    EXPECT_TRUE(ranges[0].Contains({Ten, 120}) && ranges[1].Contains({Thousand, 10}));
}

}
