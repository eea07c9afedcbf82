#include "content/DefinitionTable.h"
#include <gmock/gmock.h>

using namespace game;
using enum IdentityKind;

namespace {

struct WickData : CatalogueData {
    int thickness = 0;
};
using Table = DefinitionTable<WickData>;

TEST(DefinitionTableTest, FindsEntriesAsItsLookupSays) {
    struct Case {
        Lookup lookup;
        TypedValue asked;
        std::optional<TypedValue> found;
    };
    const TypedValue first{FilterMedium, "01"}, second{FilterMedium, "2"};
    const Case cases[]{
        {Lookup::ByIdentity, second, second},          {Lookup::ByIdentity, {Species, "2"}, {}},
        {Lookup::ByIdentity, {FilterMedium, "1"}, {}}, {Lookup::ByName, {Species, "2"}, second},
        {Lookup::ByName, {FilterMedium, "1"}, first},  {Lookup::ByName, {FilterMedium, "3"}, {}},
    };
    for (auto& [lookup, asked, found] : cases) {
        auto table = New<Table>(lookup);
        table->Add(FilterMedium, "01");
        table->Add(FilterMedium, "2");
        EXPECT_EQ(table->Find(asked), found) << asked.GetText();
        EXPECT_THROW(table->Add(FilterMedium, "2"), DuplicateKeyError);
        EXPECT_EQ(table->Entries().size(), 2);
    }
}

TEST(DefinitionTableTest, PicksTheFirstEntryOfEachCode) {
    auto table = New<Table>(Lookup::ByName);
    table->Add(FilterMedium, "1").thickness = 4;
    table->Add(FilterMedium, "2").thickness = 4;
    table->Add(FilterMedium, "3").thickness = 7;
    auto& entries = table->Entries();
    EXPECT_THAT(table->FirstOfEach(std::array{7, 5, 4, 7}, &WickData::thickness), testing::ElementsAre(entries[2], entries[0], entries[2]));
}

TEST(DefinitionTableTest, DevicesWithAnEvenNameSuitSaltWater) {
    const std::pair<const char*, bool> cases[]{
        {"10", true}, {"-4", true}, {"7", false}, {"01", false}, {"2x", false}, {"", false}, {"184467440737095516150000000002", true}};
    auto table = New<Table>(Lookup::ByName);
    for (auto [name, suitsSaltWater] : cases) {
        auto& device = table->Add<DeviceDefinition<WickData>>(FilterMedium, name);
        EXPECT_EQ(device.Test(ItemKind::SaltWater), suitsSaltWater) << name;
        EXPECT_TRUE(device.Test(ItemKind::FreshWater));
        EXPECT_FALSE(device.Test(ItemKind::Stone));
    }
}

}
