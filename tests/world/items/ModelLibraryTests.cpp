/*
 * Checks how the model library turns its content lists into lookups by key, variant and kind, and
 * how it treats doubled or unknown names. List replaces the variant definitions and rebuilds the
 * tables, leaving the other kinds of content as they are. A variant's key is the part of its name
 * before the first "&", and variants are numbered in the order of the list.
 */
#include "support/ItemFixture.h"
#include <climits>

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;

template <class T> Ref<T> Named(std::string name) {
    auto entry = New<T>();
    entry->name = std::move(name);
    return entry;
}

struct ModelLibraryTest : ItemFixture {
    void List(std::initializer_list<const char*> preparedNames) {
        library->content.variantDefinitions.clear();
        for (auto name : preparedNames) library->content.variantDefinitions.push_back(Named<VariantModelDefinition>(name));
        // The lookups read these tables, so they must be rebuilt after any change to the content.
        library->BuildTables();
    }
};

TEST_F(ModelLibraryTest, VariantsAreListedUnderTheirKey) {
    List({"Rock", "Jar&1", "Jar&2", "Jar&2&old"});
    // The number wraps around by its magnitude: 5 of one gives index 0, and -4 of three gives 4 %
    // 3 = 1. The magnitude of INT_MIN does not fit an int; it is expected to give index 1, as
    // INT_MAX would.
    const std::tuple<const char*, int, const char*> picks[] = {
        {"Rock", 5, "Rock"}, {"Jar", 0, "Jar&1"}, {"Jar", -4, "Jar&2"}, {"Jar", 2, "Jar&2&old"}, {"Jar", INT_MIN, "Jar&2"}};
    for (auto [key, variant, name] : picks) EXPECT_EQ(library->PickVariantDefinition(key, variant)->name, name) << variant;
    // A full variant name is no key, and case matters.
    EXPECT_FALSE(library->PickVariantDefinition("Jar&1", 0));
    EXPECT_FALSE(library->PickVariantDefinition("jar", 0));
    EXPECT_EQ(library->GetVariantCount("Jar"), 3);
    EXPECT_EQ(library->GetVariantCount("Rock"), 1);
    EXPECT_FALSE(library->HasVariants("Rock"));
    EXPECT_EQ(library->IndexOfVariant("Jar", "Jar&2"), 1);
    // A sole entry does not count as a variant, so it has no index even under its own name.
    EXPECT_EQ(library->IndexOfVariant("Rock", "Rock"), -1);
}

TEST_F(ModelLibraryTest, KeysAreListedAndDescribedByTheirKind) {
    auto stone = Named<GeneratedModelDefinition>("Jar");
    stone->maxSize = 9;
    stone->groups = ModelGroups::Stone;
    // Must come before List, which fills in the variants and builds the tables from all three
    // lists.
    library->content = {.generatedDefinitions = {stone}, .riggedDefinitions = {Named<RigModelDefinition>("Fern")}};
    List({"Jar&1", "Rock"});
    // Generated, rigged and variant keys follow one another, with Bubbles last. "Jar" is listed
    // twice because two kinds have it.
    EXPECT_THAT(library->GetModelKeys(), ElementsAre("Jar", "Fern", "Jar", "Rock", "Bubbles"));
    EXPECT_EQ(library->GetModelInfo("Jar"), (ModelInfo{.maxSize = 9, .fixedModel = true, .groups = 1}));
    EXPECT_EQ(library->GetModelInfo("Fern"), (ModelInfo{.fixedModel = true, .overlayForced = true}));
    EXPECT_EQ(library->GetModelInfo("Bubbles"), (ModelInfo{0.1f, 0.5f, false, 7, 16, true, false}));
    // An unknown key gets plain default values instead of an error.
    EXPECT_EQ(library->GetModelInfo("Nothing"), (ModelInfo{1, 1, false, 0, 0, false, false}));
}

TEST_F(ModelLibraryTest, ANameGivenTwiceKeepsTheFirst) {
    expectedError = "The model library lists";
    library->content.generatedDefinitions = {nullptr};
    // Four entries are refused with a log line: the null above, the second "Rock", "Rock&1" after
    // a plain "Rock", and "Jar" after "Jar&1".
    List({"Rock", "Rock", "Rock&1", "Jar&1", "Jar"});
    EXPECT_EQ(library->PickVariantDefinition("Rock", 1), library->content.variantDefinitions[0]);
    EXPECT_EQ(library->PickVariantDefinition("Jar", 1)->name, "Jar&1");
    EXPECT_EQ(LoggedLines(expectedError), 4);
    // Bad entries must not keep the rest of the library from being found.
    EXPECT_TRUE(library->TryGetObject("Moss"));
}

TEST_F(ModelLibraryTest, AnUnknownKeyMakesNothing) {
    Show();
    auto record = New<PlainItemRecord>();
    // The request must leave no trace but one log line: no part, no ready call and nothing linked
    // to the record.
    EXPECT_FALSE(Place({.size = 5, .key = "Pot&1", .record = record}));
    EXPECT_EQ(readyCalls, 0);
    EXPECT_FALSE(record->part.Lock());
    EXPECT_EQ(LoggedLines("Pot&1"), 1);
}

TEST_F(ModelLibraryTest, EveryCoatingHasItsTexturesAndTheHostsOwnAreNotListed) {
    EXPECT_THAT(library->GetKeys(), ElementsAre("Moss", "Lime", "Rust", "Diatoms"));
    // The last two are missing from the key list, yet must be found by name with a full set of
    // textures.
    for (auto key : {"Moss", "Lime", "Rust", "Diatoms", "SoftAlgae", "Coralline"}) {
        auto coating = library->TryGetObject(key);
        EXPECT_TRUE(coating->texture && coating->normals && coating->growth) << key;
    }
}

}
}
