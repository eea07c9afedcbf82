/*
 * Tests how catalogue entries are listed and found through their links, and how a selection of
 * kinds narrows such a list. A KindSet holds the chosen kinds out of those allowed, and Describe
 * turns them into the rule that List applies to the entries. Stepping through a numbered choice is
 * tested at the end.
 */
#include "LanternFixture.h"
#include "records/catalogue/KindSet.h"
#include "support/TextContext.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

struct CatalogueTest : testing::Test, LanternFixture {
    // An entry that passes the test for a single kind, so a rule about kinds can tell the entries
    // apart.
    struct OfKind final : LanternData {
        OfKind(std::string name, ItemKind kind) : kind(kind) { identity = {LanternModule::Source, std::move(name)}; }
        bool Test(ItemKind tested) const override { return tested == kind; }
        ItemKind kind;
    };
    Ref<ModuleLink<LanternData>> Add(std::string name, ItemKind kind) {
        catalogue->entries.push_back(New<OfKind>(std::move(name), kind));
        return links.Get(catalogue->entries.back());
    }
    ModuleLinks& links = services.Resolve<ModuleLinks>();
};

TEST_F(CatalogueTest, ListsTheEntriesOfTheChosenKinds) {
    auto slate = Add("slate", ItemKind::Stone), oak = Add("oak", ItemKind::Wood), flint = Add("flint", ItemKind::Stone);
    auto set = New<KindSet>(KindGroup::Hardscape, std::vector{ItemKind::Wood, ItemKind::Stone});
    // The entry paper comes from the fixture and precedes those added here.
    EXPECT_THAT(links.List<LanternModule>(), ElementsAre(links.Get(paper), slate, oak, flint));
    // Nothing is selected yet, and that lets no entry through rather than all of them.
    EXPECT_THAT(links.List<LanternModule>({}, *set->Describe()), ElementsAre());
    set->SelectAll();
    // The result follows the catalogue, not the order of kinds in the set, where Wood comes first.
    EXPECT_THAT(links.List<LanternModule>({}, *set->Describe()), ElementsAre(slate, oak, flint));
    set->Remove(ItemKind::Wood);
    // The link given last is left out of the result, so of the two stones only flint remains.
    EXPECT_THAT(links.List<LanternModule>({}, *set->Describe(), slate), ElementsAre(flint));
    EXPECT_THAT(links.List<LanternModule>({}, *New<KeyedStatusRule>(ItemCondition::Suits)), ElementsAre()) << "all are undecided";
}

TEST_F(CatalogueTest, FindsItemsThatBelongToNoModule) {
    struct WickData : CatalogueData {};
    auto cotton = AddCatalogue<WickData>(IdentityKind::FilterMedium)->Put("cotton");
    const TypedValue asked[]{{IdentityKind::FilterMedium, "silk"}, cotton->identity};
    auto found = links.FindAll<WickData>(asked);
    // The result has one place for each identity asked for, in the same order, with null for the
    // unknown one.
    EXPECT_THAT(found, ElementsAre(nullptr, links.Get(cotton)));
    EXPECT_EQ(found[1]->GetOrCreate(), cotton);
}

TEST(KindSetTest, HoldsAllowedKindsOnceAndNotifiesOnlyOfChanges) {
    using enum ItemKind;
    struct Listener : virtual Shared {
        void OnChanged() { ++changes; }
        int changes = 0;
    };
    auto listener = New<Listener>();
    // Of the initial selection only one Goby is kept: Stone is not among the allowed kinds, and
    // the second Goby is a duplicate.
    auto set = New<KindSet>(KindGroup::Fish, std::vector{Tetra, Barb, Goby}, std::vector{Goby, Stone, Goby});
    set->Kinds().Changes().Add(Bind<&Listener::OnChanged>(listener.Get()));
    EXPECT_FALSE(set->Add(Stone));
    EXPECT_TRUE(set->Add(Tetra));
    EXPECT_THAT(set->Kinds().ToArray(), ElementsAre(Goby, Tetra));
    set->SelectAll();
    set->SelectAll();
    // SelectAll brings the kinds into the order in which they are allowed, whereas Add had put
    // Tetra after Goby.
    EXPECT_THAT(set->Kinds().ToArray(), ElementsAre(Tetra, Barb, Goby));
    set->ClearAll();
    set->ClearAll();
    // Adding Tetra, the first SelectAll and the first ClearAll count; the refused Stone and the
    // two repeated calls do not.
    EXPECT_EQ(listener->changes, 3);
}

TEST(KindSetTest, EveryGroupHasATitle) {
    TextContext texts;
    for (int number = 0; number <= 17; ++number) {
        auto title = texts.Resolve<ITextService>().Translate(KindSet::TitleFor(KindGroup(number)));
        // Numbers 1 to 16 are groups with a title; the numbers on either side give an empty text.
        EXPECT_EQ(title.empty(), number == 0 || number == 17) << number;
    }
}

TEST(ChoiceValueTest, StepsWithinItsCountAndWrapsOnlyForward) {
    struct Case {
        ChoiceValue from;
        std::optional<int> next, wrapped, previous;
    };
    // With a count of 1 even wrapping leads nowhere. Index 7 of 3 is out of range: wrapping goes
    // to 0, but Previous simply gives 6 and does not bring it back into range.
    const Case cases[]{{{0, 1}, {}, {}, {}}, {{1, 1}, {}, {}, {}}, {{0, 2}, 1, 1, {}}, {{1, 2}, {}, 0, 0}, {{7, 3}, {}, 0, 6}};
    for (auto& each : cases) {
        auto at = [&](std::optional<int> index) { return index ? std::optional(ChoiceValue{*index, each.from.count}) : std::nullopt; };
        EXPECT_EQ(each.from.Next(StepMode::Stop), at(each.next));
        EXPECT_EQ(each.from.Next(StepMode::Wrap), at(each.wrapped));
        EXPECT_EQ(each.from.Previous(), at(each.previous));
    }
}

}
