#include "content/ContentFixture.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/supplies/Supply.h"
#include "text/messages/TreatmentTexts.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

using enum TreatmentKind;

struct DosingContentTest : testing::Test, ContentFixture {
    template <class M> Ref<typename M::Record> CreateOnlyModel() {
        auto models = Links().List<M>();
        EXPECT_EQ(models.size(), 1);
        return New<typename M::Record>(game, M::Record::Seed::Of(models.at(0), 2));
    }
};

TEST_F(DosingContentTest, TheDosingUnitOffersEveryTreatment) {
    auto unit = CreateOnlyModel<DosingUnitModule>();
    EXPECT_EQ(unit->GetLink()->GetDisplayName(), "Dosing unit");
    EXPECT_TRUE(unit->GetLink()->Test(ItemKind::DosingUnit));
    EXPECT_FALSE(unit->GetLink()->Test(ItemKind::Supply));
    EXPECT_EQ(unit->GetChoice(), (ChoiceValue{2, 3}));
    EXPECT_EQ(unit->Items().Count(), 3);
    auto treatments = unit->CandidateEntries();
    ASSERT_EQ(treatments.size(), 15);
    EXPECT_EQ(treatments[0]->GetDisplayName(), "Ammonia");
    EXPECT_EQ(treatments[12]->GetIdentity().GetText(), "Treatment:14");
    EXPECT_EQ(TreatmentTexts::Summary(Acid, services)->GetString(), "Lowers KH and pH");
    EXPECT_EQ(TreatmentTexts::Description(Salt, services)->GetString(), "A dose of salt");
}

TEST_F(DosingContentTest, TreatmentsAreFilteredByTheirKind) {
    auto treatments = CreateOnlyModel<DosingUnitModule>()->CandidateEntries();
    auto passing = [&](ItemKind tested) {
        std::vector<TreatmentKind> kinds;
        for (auto& treatment : treatments)
            if (treatment->Test(tested)) kinds.push_back(treatment->GetOrCreate()->kind);
        return kinds;
    };
    EXPECT_EQ(passing(ItemKind::SaltWater).size(), 14);
    EXPECT_THAT(passing(ItemKind::FreshWater),
                ElementsAre(Ammonia, LowBuffer, SecondCalcium, HighBuffer, PhTarget, Acid, Nitrate, Dechlorinator));
    EXPECT_THAT(passing(ItemKind::ChangesMagnesium), ElementsAre(Magnesium, SecondMagnesium, CalciumMagnesium));
    EXPECT_THAT(passing(ItemKind::Always), testing::IsEmpty());
}

TEST_F(DosingContentTest, SavedChannelsFindTheirTreatmentsUnderFormerNames) {
    auto saved = CreateOnlyModel<DosingUnitModule>()->ToSnapshot();
    saved.channels[0].treatment = {IdentityKind::Treatment, "1"};
    saved.channels[1].treatment = {IdentityKind::Treatment, "SaltDose"};
    auto channels = DosingUnit::Restore(game, saved)->ToSnapshot().channels;
    EXPECT_EQ(channels[0].treatment.GetKey(), "01");
    EXPECT_EQ(channels[1].treatment.GetKey(), "8");
    EXPECT_EQ(services.errors->reports, 0);
}

TEST_F(DosingContentTest, TheSupplyTakesItsOneItem) {
    auto supply = CreateOnlyModel<SupplyModule>();
    EXPECT_EQ(supply->GetLink()->GetDisplayName(), "Supply");
    EXPECT_TRUE(supply->GetLink()->Test(ItemKind::Supply));
    EXPECT_EQ(supply->GetValue(), 0.1f);
    auto items = supply->GetItemChoices();
    ASSERT_EQ(items.size(), 1);
    EXPECT_EQ(items[0]->GetDisplayName(), "Supplies");
    EXPECT_EQ(supply->AddEntry(New<ReferenceAmount>(items[0], 3)), AttachCode::Done);
    auto saved = supply->ToSnapshot();
    EXPECT_EQ(Supply::Restore(game, saved)->ToSnapshot(), saved);
}

}
