/*
 * Follows a water filter through its life: fitted to a tank, adjusted, filled with media, aged,
 * cared for and finally left without its tank. Most steps change the filter and then read its
 * status, its media or the fake service behind it. Time comes from the tank's clock and is counted
 * in seconds, with ages worked out from the times of placing, servicing, refreshing and renewing.
 * Those times are kept apart, so that caring for one part doesn't hide the wear of another.
 */
#include "FilterFixture.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using enum FilterMediumKind;
using enum WaterFilterKindCode;
using enum WaterFilterSizeClass;

namespace {

constexpr int Day = 86400;

struct WaterFilterTest : FilterFixture {};

// Derives from Shared so that a Ref can hold it while the list calls back.
struct Listener : virtual Shared {
    void OnChanged() { ++changes; }
    int changes = 0;
};

TEST_F(WaterFilterTest, ANewFilterFitsItsTank) {
    struct Case {
        WaterFilterKindCode kind;
        float litres;
        WaterFilterSizeClass size;
        float level;
        std::vector<float> subLevels;
        std::vector<FilterMediumKind> entries, extras;
        double amount;
        RecordKind recordKind;
    };
    // The upper limits belong to the smaller size: 100 litres is still small and 500 still medium,
    // while 100.5 and 501 are the next size up. Amounts are per slot, as in 7.0 / 3 for a filter
    // with three slots. A skimmer's sub-level is nine tenths of its level, for example 0.7 * 0.9 =
    // 0.63.
    const Case cases[]{
        {SpongeFilter, 100, SmallTank, 0.5f, {}, {CoarseSponge}, {}, 0.25, RecordKind::SpongeFilter},
        {CanisterFilter, 100.5f, MediumTank, 0.5f, {}, {Empty, Empty, Empty}, {}, 7.0 / 3, RecordKind::CanisterFilter},
        {PowerFilter, 501, LargeTank, 0.5f, {}, {Empty, Empty, Empty}, {}, 5.0 / 3, RecordKind::PowerFilter},
        {ProteinSkimmer, 1, SmallTank, 0.8333f, {0.75f}, {Empty}, {SkimmerFoam}, 3, RecordKind::ProteinSkimmer},
        {ProteinSkimmer, 500, MediumTank, 0.7f, {0.63f}, {Empty}, {SkimmerFoam}, 8, RecordKind::ProteinSkimmer},
        {ProteinSkimmer, 9000, LargeTank, 0.7083f, {0.6375f}, {Empty}, {SkimmerFoam}, 25, RecordKind::ProteinSkimmer},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.litres);
        // Install takes both the seed and the attachment from the current tank, so it must be
        // replaced first.
        tank = New<FakeTank>(expected.litres);
        auto filter = Install(expected.kind);
        EXPECT_EQ(filter->SizeClass(), expected.size);
        EXPECT_NEAR(filter->level.Get(), expected.level, 1e-4);
        EXPECT_THAT(filter->subLevels.Values().ToArray(), testing::Pointwise(testing::FloatEq(), expected.subLevels));
        EXPECT_EQ(KindsOf(filter->Entries()), expected.entries);
        EXPECT_EQ(KindsOf(filter->Extras()), expected.extras);
        EXPECT_NEAR(filter->Entries()[0]->Amount(), expected.amount, 1e-6);
        EXPECT_EQ(filter->Kind(), expected.recordKind);
    }
}

TEST_F(WaterFilterTest, SettingsAreCheckedPaidAndPassedOn) {
    auto skimmer = Install(ProteinSkimmer);
    // The cast relies on the fixture, which registers its models with this service type.
    auto& service = static_cast<Service&>(skimmer->GetService());
    EXPECT_EQ(skimmer->level.Set(1.2f), ValueStatus::OutOfRange);
    EXPECT_EQ(skimmer->level.Set(NAN), ValueStatus::OutOfRange);
    EXPECT_EQ(skimmer->subLevels.Set(-0.1f, 0), ValueStatus::OutOfRange);
    EXPECT_THROW(skimmer->subLevels.Set(0.5f, 1), IndexError);
    // Check reports a bad index as a status, whereas Set throws for it.
    EXPECT_EQ(skimmer->subLevels.Check(0.5f, 1).status, ValueStatus::Failed);
    EXPECT_EQ(Money(), 100);

    // Both ends of the range, 1 here and 0 below, are accepted. The three changes together cost
    // 15, while the refused ones above cost nothing.
    EXPECT_EQ(skimmer->level.Set(1), ValueStatus::Accepted);
    EXPECT_EQ(skimmer->subLevels.Set(0, 0), ValueStatus::Accepted);
    EXPECT_EQ(skimmer->enabled.Set(false), ChangeStatus::Done);
    EXPECT_EQ(service.level, 1);
    EXPECT_FALSE(service.enabled);
    EXPECT_EQ(Money(), 85);
}

TEST_F(WaterFilterTest, MediaStayWithinTheSlots) {
    using enum AttachCode;
    auto filter = Install(CanisterFilter, {FinePad, Empty, BioBalls});
    auto listener = New<Listener>();
    filter->Entries().Changes().Add(Bind<&Listener::OnChanged>(listener.Get()));
    auto zeolite = New<FilterMedium>(LinkOf(Zeolite), 1), stranger = New<FilterMedium>(LinkOf(LimeGranules), 1);

    EXPECT_EQ(filter->AddEntry(stranger), NotAllowed);
    // The new medium takes the place of the Empty slot in the middle, after which the filter is
    // full.
    EXPECT_EQ(filter->AddEntry(zeolite), Done);
    EXPECT_THAT(KindsOf(filter->Entries()), ElementsAre(FinePad, Zeolite, BioBalls));
    EXPECT_EQ(filter->AddEntry(New<FilterMedium>(LinkOf(LavaRock), 1)), Full);
    for (auto result :
         {filter->ResetEntry(stranger), filter->ReplaceEntry(stranger, LinkOf(FinePad)), filter->SwapEntries(stranger, zeolite)})
        EXPECT_EQ(result, DetachCode::NotFound);
    for (auto result : {filter->RefreshEntry(stranger), filter->RenewEntry(stranger)}) EXPECT_EQ(result, NotFound);
    // Refused calls must not notify: so far only the addition of zeolite has changed the list.
    EXPECT_EQ(listener->changes, 1);

    EXPECT_EQ(filter->SwapEntries(zeolite, filter->Entries()[0]), DetachCode::Done);
    EXPECT_EQ(filter->RenewEntry(zeolite), Done);
    // Renewing keeps the same object in its slot, so the medium still works. Once reset, it no
    // longer belongs to the filter and its rate falls to 0.
    EXPECT_GT(zeolite->Rate(tank->Shape(), ItemFunction::AmmoniaRemoval), 0);
    EXPECT_EQ(filter->ResetEntry(zeolite), DetachCode::Done);
    EXPECT_EQ(zeolite->Rate(tank->Shape(), ItemFunction::AmmoniaRemoval), 0);
    EXPECT_THAT(KindsOf(filter->Entries()), ElementsAre(Empty, FinePad, BioBalls));
    EXPECT_EQ(filter->CountUsedEntries(), 2);
    EXPECT_EQ(listener->changes, 4);
}

TEST(FilterGrades, AThresholdBelongsToTheWorseGrade) {
    // A grade begins strictly above its threshold: 0.86 is the best one, 0.85 already the next.
    const std::pair<double, int> cases[]{{0.86, 0}, {0.85, 1}, {0.7, 2}, {0.5, 3}, {0.25, 4}, {0.1, 5}, {0, 5}};
    for (auto [fraction, step] : cases) {
        EXPECT_EQ(int(ServiceCondition(fraction).grade), step);
        auto grade = EntryCondition(MediumCare::Replacing, fraction).grade;
        // The grades for replacing follow six others in the enum, so a fraction of 0.5 is step 3
        // here and number 9 there.
        EXPECT_EQ(int(grade), 6 + step);
        EXPECT_EQ(IsGood(grade), fraction > 0.5);
        EXPECT_EQ(IsWorthServicing(grade), fraction <= 0.7);
        EXPECT_EQ(IsBad(grade), fraction <= 0.25);
    }
}

TEST(FilterAgeing, CountsChangesOfTheDay) {
    // 2^62 days in seconds doesn't fit into 64 bits, so the difference has to be taken before
    // anything is narrowed.
    const BigInteger far = BigInteger(std::int64_t(1) << 62) * Day;
    EXPECT_EQ(ElapsedDays(Day - 1, 0), 0);
    // One second apart, but midnight lies between them, so this counts as a day; the 86399 seconds
    // above don't.
    EXPECT_EQ(ElapsedDays(Day, Day - 1), 1);
    EXPECT_EQ(ElapsedDays(far + 3 * Day, far), 3);
    // A start in the future or an unset one gives 0 days, never a negative age.
    EXPECT_EQ(ElapsedDays(0, 90 * Day), 0);
    EXPECT_EQ(ElapsedDays(90 * Day, UnsetTime), 0);
}

TEST_F(WaterFilterTest, StatusFollowsAgeAndCare) {
    // Starting at day 100 shows that ages are counted from the installation and not from 0.
    tank->AdvanceDays(100);
    auto filter = Install(CanisterFilter, {FinePad, Empty, Zeolite});
    auto pad = filter->Entries()[0], zeolite = filter->Entries()[2];
    tank->AdvanceDays(10);
    auto status = filter->Status(tank->now);
    EXPECT_EQ(status.service, ServiceCondition(1 - 10.0 / 49));
    // The Empty slot has no condition, so entries[1] is the zeolite from slot 2.
    ASSERT_EQ(status.entries.size(), 2);
    EXPECT_EQ(status.entries[0], EntryCondition(MediumCare::Cleaning, 1 - 10.0 / 35));
    EXPECT_EQ(status.entries[1], EntryCondition(MediumCare::Replacing, 1 - 10.0 / 42));
    EXPECT_FALSE(status.needsAttention);

    tank->AdvanceDays(24);
    // Health falls with the square of the age, and the filter's factor multiplies the medium's:
    // about 0.759 * 0.151 = 0.114. The conditions above fall in a straight line.
    EXPECT_NEAR(pad->Health(tank->now), (1 - 34.0 * 34 / (49 * 49) * 0.5) * (1 - 34.0 * 34 / (35 * 35) * 0.9), 1e-12);
    filter->RefreshEntry(pad);
    filter->RefreshEntry(zeolite);
    status = filter->Status(tank->now);
    EXPECT_EQ(status.entries[0].grade, EntryGrade::Spotless);
    EXPECT_EQ(status.entries[1].grade, EntryGrade::NearlyUsedUp) << "cleaning doesn't renew";
    EXPECT_EQ(status.goodCount, 1);
    // The zeolite is at 1 - 34 / 42, about 0.19, which is below the limit of 0.25. The filter
    // itself, at about 0.31, is not yet bad.
    EXPECT_EQ(status.badCount, 1);
    EXPECT_TRUE(status.needsAttention);

    tank->AdvanceDays(26);
    filter->RenewEntry(pad);
    filter->RenewEntry(zeolite);
    status = filter->Status(tank->now);
    // After 60 days without service the 49 are used up, so the filter needs attention even with
    // both media renewed.
    EXPECT_EQ(status.service.grade, ServiceGrade::Clogged);
    EXPECT_TRUE(status.needsAttention);
    filter->MarkServiced();
    EXPECT_FALSE(filter->Status(tank->now).needsAttention);
    EXPECT_EQ(filter->PlacedAt(), 100 * Day);
}

TEST_F(WaterFilterTest, DaysHeldFreshDoNotCountLater) {
    auto filter = Install(PowerFilter, {FinePad, Zeolite});
    tank->holdsFresh = true;
    tank->AdvanceDays(200);
    for (int slot : {0, 1}) EXPECT_EQ(filter->Entries()[slot]->Health(tank->now), 1);
    // Health is read again after the hold ends, because the 200 days must not be added afterwards.
    tank->holdsFresh = false;
    for (int slot : {0, 1}) EXPECT_EQ(filter->Entries()[slot]->Health(tank->now), 1);
}

TEST_F(WaterFilterTest, TimesAreShiftedAndReset) {
    auto filter = Install(PowerFilter, {Empty, Zeolite, FinePad});
    auto zeolite = filter->Entries()[1], pad = filter->Entries()[2];
    filter->AddServiceTime(Day);
    EXPECT_EQ(filter->ServicedAt(), Day);
    EXPECT_EQ(zeolite->RenewedAt(), Day);
    // The shift moves the service time and the zeolite's renewal, but not the time at which the
    // pad was refreshed.
    EXPECT_EQ(pad->RefreshedAt(), 0);

    filter->ResetTimes();
    filter->ResetEntryTimes();
    // Unset times must stay unset here. Attaching then fills them with the tank's time, 7 * Day; a
    // time already shifted to some number would show up in the loop below.
    filter->AddServiceTime(Day);
    tank->AdvanceDays(7);
    filter->AttachToTank(*tank);
    for (auto& time : {filter->ServicedAt(), filter->PlacedAt(), zeolite->RenewedAt(), pad->RefreshedAt()}) EXPECT_EQ(time, 7 * Day);
}

TEST_F(WaterFilterTest, MayOutliveItsTankAndMediaTheirFilter) {
    auto filter = Install(SpongeFilter);
    auto sponge = filter->Entries()[0];
    // The shape is copied while the tank still exists, as the rate is asked for after it is gone.
    const auto shape = tank->Shape();
    tank = nullptr;
    filter->MarkServiced();
    EXPECT_EQ(filter->Condition(99 * Day).grade, ServiceGrade::Spotless);
    filter = nullptr;
    EXPECT_EQ(sponge->Health(99 * Day), 1);
    EXPECT_EQ(sponge->Rate(shape, ItemFunction::WasteFiltration), 0);
}

}
