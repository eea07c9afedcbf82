#include "LanternFixture.h"
#include "records/catalogue/SortLinks.h"
#include "support/TextContext.h"
#include "text/language/LanguageSettings.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

using Link = ModuleLink<CatalogueData>;

int loads;
Ref<CatalogueData> Load(ServiceContainer&, const TypedValue& identity) {
    if (++loads == 1) throw Error("Not yet");
    return identity.GetKey() == "moss" ? New<CatalogueData>() : nullptr;
}

TEST(ModuleLink, LoadsItsDataOnceAndAgainOnlyAfterAnError) {
    ServiceContainer services;
    auto data = New<CatalogueData>();
    EXPECT_EQ(New<Link>(services, data)->GetOrCreate(), data);

    loads = 0;
    auto link = New<Link>(services, TypedValue(IdentityKind::None, "moss"), Load), unknown = New<Link>(services, TypedValue(), Load);
    EXPECT_THROW(link->GetOrCreate(), Error);
    auto found = link->GetOrCreate();
    EXPECT_TRUE(found);
    EXPECT_EQ(link->GetOrCreate(), found);
    EXPECT_FALSE(unknown->GetOrCreate());
    EXPECT_FALSE(unknown->GetOrCreate());
    EXPECT_EQ(loads, 3);
}

TEST(SortByText, FollowsTheCultureAndKeepsTheOrderAmongEquals) {
    LanternFixture fixture;
    fixture.services.Register<ILanguageSettings>(New<LanguageSettings>(fixture.services));
    std::vector<Ref<Lantern>> lanterns;
    for (auto name : {"Zebra", "äpfel", "apfel", "Birne", "apfel"}) lanterns.push_back(fixture.MakeLantern(name));
    auto first = lanterns[2];
    auto sorted = [&](SortDirection direction) {
        SortByText(lanterns, direction, fixture.services, [](auto& lantern) { return lantern.Name().GetText(); });
        std::string names;
        for (auto& lantern : lanterns) names += lantern->Name().GetText()->GetString() + ' ';
        return names;
    };
    EXPECT_EQ(sorted(SortDirection::Ascending), "apfel apfel äpfel Birne Zebra ");
    EXPECT_EQ(lanterns[0], first);
    EXPECT_EQ(sorted(SortDirection::Descending), "Zebra Birne äpfel apfel apfel ");
    EXPECT_EQ(lanterns[3], first);
}

TEST(SortLinks, FollowsTheHeaderOfTheList) {
    TextContext context;
    std::vector<Ref<Link>> links;
    for (auto key : {"Name.Game", "Name.BredSpecies"}) {   // "My aquarium", "New breed"
        auto data = New<CatalogueData>();
        data->nameKey = key;
        data->rank = -int(links.size());
        links.push_back(New<Link>(context, data));
    }
    auto game = links[0];
    for (auto [code, first] : {std::pair(1, true), {2, false}, {1, true}, {0, false}, {1, true}, {7, false}}) {
        SortLinks(links, std::uint8_t(code), context);
        EXPECT_EQ(links[0] == game, first) << code;
    }
}

}
