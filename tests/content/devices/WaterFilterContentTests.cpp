#include "content/ContentFixture.h"
#include "modules/filters/WaterFilter.h"
#include "modules/filters/WaterFilterTexts.h"
#include "support/FakeTank.h"
#include "support/LanguageUnits.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct WaterFilterContentTest : testing::Test, ContentFixture {
    template <class Links> static std::vector<std::string> NamesOf(const Links& links) {
        std::vector<std::string> names;
        for (auto& link : links) names.push_back(link->GetDisplayName());
        return names;
    }
    auto Models(ItemKind kind) { return NamesOf(Links().List<WaterFilterModule>({}, *New<KindLabel>(kind))); }
    Ref<WaterFilter> Create(const char* name) {
        return New<WaterFilter>(game,
                                WaterFilter::Seed::Of(Links().Find<WaterFilterData>({WaterFilterModule::Source, name}), 2, tank->Shape()));
    }

    Ref<FakeTank> tank = New<FakeTank>();
};

TEST_F(WaterFilterContentTest, ModelsAreListedByKindAndWater) {
    EXPECT_THAT(Models(ItemKind::FreshWater), ElementsAre("Canister filter", "Hang-on filter", "Protein skimmer", "Sponge filter"));
    EXPECT_THAT(Models(ItemKind::SaltWater), ElementsAre("Canister filter", "Protein skimmer"));
    EXPECT_THAT(Models(ItemKind::SpongeFilter), ElementsAre("Sponge filter"));
    EXPECT_THAT(Models(ItemKind::ProteinSkimmer), ElementsAre("Protein skimmer"));
}

TEST_F(WaterFilterContentTest, MediaAreListedByFilterAndFunction) {
    EXPECT_THAT(NamesOf(Create("9")->FittingMedia()), ElementsAre("Coarse sponge", "Fine sponge", ""));
    EXPECT_EQ(Create("8")->FittingMedia().size(), 4);
    auto canister = Create("6");
    EXPECT_EQ(canister->FittingMedia().size(), 15);

    auto media = [&](ItemKind kind) { return NamesOf(Links().Filter(canister->GetData().media, *New<KindLabel>(kind))); };
    EXPECT_THAT(media(ItemKind::MechanicalMedium), ElementsAre("Coarse pad", "Fine pad", "Filter wool"));
    EXPECT_THAT(media(ItemKind::RemovesNitrate), ElementsAre("Porous stone", "Porous block", "Nitrate resin", "Rechargeable resin"));
    EXPECT_THAT(media(ItemKind::RemovesChlorine), ElementsAre("Mixed resin"));
    EXPECT_THAT(media(ItemKind::RemovesCarbonDioxide), testing::IsEmpty());
}

TEST_F(WaterFilterContentTest, RenamedModelsAndMediaAreFound) {
    auto filter = Create("7");
    EXPECT_EQ(filter->GetChoice(), (ChoiceValue{2, 3}));
    auto saved = filter->ToSnapshot();
    saved.version = 11;
    saved.source = {WaterFilterModule::Source, "CanisterLarge"};
    saved.entries[0].source = {IdentityKind::FilterMedium, "ScavengerResin"};
    saved.entries[1].source = {IdentityKind::FilterMedium, "1"};
    WaterFilterModule::Upgrade(saved);

    auto restored = WaterFilter::Restore(game, saved);
    EXPECT_EQ(restored->ToSnapshot().source.GetText(), "WaterFilterModel:6");
    EXPECT_THAT(restored->Describe(*tank), testing::AllOf(HasSubstr("LargeTank"), HasSubstr("RefreshableResin"), HasSubstr("BioBalls")));
}

TEST_F(WaterFilterContentTest, TextsNameKindSizeGradeAndRefusal) {
    using namespace WaterFilterTexts;
    services.Register<IUnitChoices>(New<LanguageUnits>(services));
    const auto kind = WaterFilterKindCode::CanisterFilter;
    const auto size = WaterFilterSizeClass::MediumTank;
    const std::pair<Text, const char*> cases[]{
        {Title(kind, size, Form::Short, services), "Canister filter M"},
        {Title(kind, size, Form::Long, services), "Canister filter For medium tanks"},
        {Note(kind, Form::Short, services), "Holds a lot of media"},
        {Title(WaterFilterKindCode(200), Form::Long, services), ""},
        {LimitText(size, services), "For tanks up to 132\u00A0US gallons"},
        {LimitTextFor(tank->Shape(), services), "For tanks up to 26\u00A0US gallons"},
        {Name(FilterMediumKind::Zeolite, services), "Zeolite"},
        {Name(FilterMediumKind::SkimmerFoam, services), ""},
        {Label(ServiceGrade::ALittleDirty, services), "A little dirty"},
        {Label(EntryGrade::UsedUp, services), "Used up"},
        {TextOf(WaterFilterModule::AddResult::NoRoom, WaterFilterModule::AddTexts, services), "There is no room for another filter."},
        {TextOf(WaterFilterModule::ToResult(WaterFilterModule::AddCode::Discouraged), WaterFilterModule::AddTexts, services),
         "That can’t be done right now."},
    };
    for (auto& [text, expected] : cases) EXPECT_EQ(text->GetString(), expected);
}

}
