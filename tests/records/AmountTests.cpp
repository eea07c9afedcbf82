/*
 * Covers money from the single amount up to the check that a payment took place. An amount is a
 * number with a kind, and arithmetic stays within that kind unless a conversion is asked for.
 * AmountSlots holds one number per kind, tells its listeners of changes and can be stored and read
 * back. The last test watches such balances through AmountSet and SingleAmountSet, which must be
 * created before the payment and checked after it.
 */
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "records/money/AmountSet.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

using enum AmountKind;

TEST(Amount, ConvertsBetweenKindsByTheirWorth) {
    struct Case {
        Amount amount;
        AmountKind kind;
        int up, down, nearest;
    };
    // Down drops the fraction, Up goes to the larger number and Nearest takes a half upwards. So
    // 2.5 gives 3, 2 and 3, while -2.5 gives -2 in all three modes. The unnamed kind 9 is worth as
    // much as Unit: 20 of it make 2 Ten.
    for (auto& [amount, kind, up, down, nearest] : {
             Case{{Unit, 25}, Ten, 3, 2, 3},
             Case{{Unit, -25}, Ten, -2, -2, -2},
             Case{{Hundred, 7}, Ten, 70, 70, 70},
             Case{{Thousand, 1234}, Hundred, 12340, 12340, 12340},
             Case{{SecondTen, 1}, SecondHundred, 1, 0, 0},
             Case{{AmountKind(9), 20}, Ten, 2, 2, 2},
         }) {
        EXPECT_EQ(amount.ConvertTo(kind, RoundingMode::Up), Amount(kind, up));
        EXPECT_EQ(amount.ConvertTo(kind, RoundingMode::Down), Amount(kind, down));
        EXPECT_EQ(amount.ConvertTo(kind, RoundingMode::Nearest), Amount(kind, nearest));
    }
}

TEST(Amount, AddsAndComparesWithinItsKind) {
    Amount coins{Ten, 9'000'000'000'000'000'000};
    // The argument is the target itself, so it changes during the addition. The sum exceeds a
    // signed 64-bit integer, hence the comparison as text below.
    EXPECT_TRUE(coins.AddInPlace(coins));
    EXPECT_EQ(coins.Value().ToString(), "18000000000000000000");
    // An amount of another kind is not converted: SubtractInPlace reports false, and Plus returns
    // its left side unchanged.
    EXPECT_FALSE(coins.SubtractInPlace({Unit, 1}));
    EXPECT_EQ(coins.Plus({Unit, 1}), coins);
    EXPECT_EQ(coins.Minus(coins), Amount(Ten, 0));

    struct Case {
        Amount a, b;
        AmountComparison result;
    };
    // The kind decides before the number does, so 9 SecondUnit come before 1 Thousand. An unknown
    // kind has no place in that order, and equal numbers do not help.
    for (auto& [a, b, result] : {
             Case{{SecondUnit, 9}, {Thousand, 1}, AmountComparison::KindBefore},
             Case{{Thousand, 1}, {SecondUnit, 9}, AmountComparison::KindAfter},
             Case{{SecondHundred, 7}, {SecondHundred, 9}, AmountComparison::Smaller},
             Case{{SecondHundred, 9}, {SecondHundred, 7}, AmountComparison::Greater},
             Case{{SecondHundred, 7}, {SecondHundred, 7}, AmountComparison::Equal},
             Case{{AmountKind(9), 7}, {Unit, 7}, AmountComparison::Incomparable},
         })
        EXPECT_EQ(a.CompareTo(b), result);
    EXPECT_LT(Amount(Ten, 50), Amount(SecondUnit, 1));
}

struct Listener : Shared {
    void OnChanged() { ++calls; }
    int calls = 0;
};

TEST(AmountSlots, NotifiesOncePerChange) {
    AmountSlots balance({Unit, 10});
    auto listener = New<Listener>();
    balance.Changes().Add(Bind<&Listener::OnChanged>(listener.Get()));
    AmountSlots reward({Ten, 3});
    reward.Add({Thousand, 2});

    // Two kinds change here, yet listeners hear of it once, after a single call.
    balance.AddAll(reward);
    EXPECT_EQ(listener->calls, 1);
    // A kind that was not held before may be deducted; it starts from nothing and ends at -7.
    balance.Deduct({SecondHundred, 7});
    EXPECT_EQ(listener->calls, 2);
    EXPECT_EQ(balance.Get(SecondHundred), BigInteger(-7));
    EXPECT_EQ(balance.Total(Unit, RoundingMode::Down), Amount(Unit, 10 + 30 + 2000 - 700));

    auto trial = balance;   // a copy has no listeners
    trial.DeductAll(reward);
    EXPECT_EQ(listener->calls, 2);
    EXPECT_TRUE(trial.IsZero(Thousand));
    // Assignment takes over the amounts but keeps the listeners of the left side, which are told
    // once.
    balance = trial;
    EXPECT_EQ(listener->calls, 3);
    EXPECT_EQ(balance, trial);
}

TEST(AmountSlots, DistinguishesEmptyFromZero) {
    AmountSlots balance({Ten, 2});
    EXPECT_FALSE(balance.Has(Unit));
    EXPECT_TRUE(balance.IsZeroOrEmpty(Unit) && balance.IsNegativeOrEmpty(Unit) && balance.AllPositiveOrEmpty());
    EXPECT_FALSE(balance.IsZero(Unit) || balance.IsPositive(Unit) || balance.AllZeroOrEmpty());
    // An empty kind counts as 0 when something is to be paid, and holding exactly the price is
    // enough.
    EXPECT_FALSE(balance.IsShortOf({Unit, 0}) || balance.IsShortOf({Ten, 2}));
    EXPECT_TRUE(balance.IsShortOf({Unit, 1}) && balance.IsShortOf({Ten, 3}) && balance.IsShortOf(Amount::Maximum));
}

TEST(AmountSlots, CountsUnknownKindsAsUnits) {
    AmountSlots balance({Unit, 10});
    balance.Add({AmountKind(9), 4});
    balance.Deduct({AmountKind(9), 1});
    // Kind 9 gets no slot of its own; its changes go to Unit: 10 + 4 - 1 = 13.
    EXPECT_EQ(balance.Get(Unit), BigInteger(13));
    EXPECT_FALSE(balance.Has(AmountKind(9)));
}

TEST(AmountSlots, AreStoredAsKindsAndValues) {
    ServiceContainer services;
    AmountSlots balance({Hundred, 7});
    balance.Add({Unit, -1});
    DataWriter writer(services);
    writer.WriteObject(balance);
    Bytes stored{2, 0, 0, 0, 0, 3, 2, 0, 0, 0, 1, 0, 0, 0, 0xFF, 1, 0, 0, 0, 7};
    EXPECT_EQ(writer.Finish(), stored);
    EXPECT_EQ(DataReader(services, stored).ReadObject<AmountSlots>(), balance);

    stored[4] = 3;   // the same kind twice adds up
    // Both numbers now belong to Hundred, and -1 + 7 = 6.
    EXPECT_EQ(DataReader(services, stored).ReadObject<AmountSlots>(), AmountSlots({Hundred, 6}));
    Bytes uneven{1, 0, 0, 0, 3, 0, 0, 0, 0};
    EXPECT_THROW(DataReader(services, uneven).ReadObject<AmountSlots>(), DataFormatException);
}

struct Owner : ICodeTarget {
    void SetMark(std::uint8_t code) override { mark = code; }
    int mark = 0;
};

TEST(AmountSet, MarksAPaymentThatDeductedNothing) {
    struct Case {
        int balance, paid;
        bool marked;
    };
    // Only the first payment passes: 5 falls to 3. The others leave the amount as it was, raise
    // it, or end below zero, as 1 - 2 and -3 - 1 do.
    for (auto [balance, paid, marked] : {Case{5, 2, false}, Case{5, 0, true}, Case{5, -2, true}, Case{1, 2, true}, Case{-3, 1, true}}) {
        Owner owner;
        AmountSlots account({Ten, balance});
        // This second kind never changes, and that alone must not cause a mark.
        account.Add({Unit, 8});
        Amount purse{Ten, balance};
        AmountSet set(owner, account, 1);
        SingleAmountSet single(owner, purse, 2);
        account.Deduct({Ten, paid});
        purse.SubtractInPlace({Ten, paid});
        EXPECT_EQ(set.Check(), marked);
        EXPECT_EQ(owner.mark, marked ? 1 : 0);
        EXPECT_EQ(single.Check(), marked);
        // Both checks write to the same owner, so the 2 replaces the 1 set before; without a mark
        // the value stays 0.
        EXPECT_EQ(owner.mark, marked ? 2 : 0);
    }
}

}
