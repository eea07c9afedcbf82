#include "LanternGarden.h"
#include "records/SortByText.h"
#include "text/LanguageSettings.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Data : IIdentified {
    const TypedValue& GetIdentity() const override { return identity; }
    TypedValue identity{IdentityKind::None, "moss"};
};
static int loads;
static Ref<Data> Load(ServiceContainer&, const TypedValue& identity) {
    if (++loads == 1) throw Error("Not yet");
    return identity.GetKey() == "moss" ? New<Data>() : nullptr;
}

TEST(ModuleLink, FetchesItsDataOnceAndAgainOnlyAfterAnError) {
    ServiceContainer services;
    auto data = New<Data>();
    EXPECT_EQ(New<ModuleLink<Data>>(services, data)->GetOrCreate(), data);

    loads = 0;
    auto link = New<ModuleLink<Data>>(services, data->identity, Load), unknown = New<ModuleLink<Data>>(services, TypedValue(), Load);
    EXPECT_THROW(link->GetOrCreate(), Error);
    auto found = link->GetOrCreate();
    EXPECT_TRUE(found);
    EXPECT_EQ(link->GetOrCreate(), found);
    EXPECT_FALSE(unknown->GetOrCreate());
    EXPECT_FALSE(unknown->GetOrCreate());
    EXPECT_EQ(loads, 3);
}

TEST(SortByText, FollowsTheCultureAndKeepsTheOrderAmongEquals) {
    LanternGarden garden;
    garden.services.Register<ILanguageSettings>(New<LanguageSettings>(garden.services));
    std::vector<Ref<Lantern>> lanterns;
    for (auto name : {"Zebra", "äpfel", "apfel", "Birne", "apfel"}) lanterns.push_back(garden.MakeLantern(name));
    auto first = lanterns[2];
    auto sorted = [&](SortDirection direction) {
        SortByText(lanterns, direction, garden.services, [](auto& lantern) { return lantern.Name().GetText(); });
        std::string names;
        for (auto& lantern : lanterns) names += lantern->Name().GetText()->GetString() + ' ';
        return names;
    };
    EXPECT_EQ(sorted(SortDirection::Ascending), "apfel apfel äpfel Birne Zebra ");
    EXPECT_EQ(lanterns[0], first);
    EXPECT_EQ(sorted(SortDirection::Descending), "Zebra Birne äpfel apfel apfel ");
    EXPECT_EQ(lanterns[3], first);
}

}
