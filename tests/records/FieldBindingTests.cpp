/*
 * Covers names that players enter or get by default. A FieldBinding checks a text with general
 * rules and with its owner, then stores it and notifies. FieldTextRules supplies default names,
 * numbered after those in the running game, and FreeName finds a variant of a name that is not
 * taken yet. Each numbered or shortened name must still fit the field.
 */
#include "core/texts/PlainText.h"
#include "records/naming/FreeName.h"
#include "records/naming/NamedItemField.h"
#include "support/FakeGameStates.h"
#include "support/GameFixture.h"
#include "support/TextContext.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

/// A species that refuses the name "Cod".
struct Breed : Shared, IBoundField {
    explicit Breed(ServiceContainer& context) : name(context, *this) { name.Changes().Add(Bind<&Breed::OnChanged>(this)); }
    RecordKind Kind() const override { return RecordKind::BredSpecies; }
    // The status 5 is the owner's own code, and the binding has to pass it on unchanged.
    NameStatus ValidateText(const IText& text) const override { return text.GetString() == "Cod" ? NameStatus(5) : NameStatus::Accepted; }
    void OnChanged() { ++changes; }
    int changes = 0;
    FieldBinding name;
};

TEST(FieldBinding, ValidatesAndShortensNames) {
    // In UTF-8 the first letter takes two bytes, so this text has 40 characters but 41 bytes.
    const std::string longest = "ä" + std::string(39, 'x');
    struct Case {
        std::string entered;
        NameStatus status;
        std::string name;
    };
    for (auto& [entered, status, name] : {
             Case{"Guppy", NameStatus::Accepted, "Guppy"},
             Case{longest, NameStatus::Accepted, longest},
             Case{longest + "yz", NameStatus::Shortened, longest},
             Case{"", NameStatus::Empty, "Old"},
             Case{"Cod", NameStatus(5), "Old"},
         }) {
        GameFixture fixture;
        auto breed = New<Breed>(fixture.services);
        // Sets the starting name without a notification; otherwise the count of changes expected
        // at the end would be one higher.
        breed->name.SetText(TextFactory::FromPlainString("Old"));
        auto text = TextFactory::FromPlainString(entered);
        EXPECT_EQ(breed->name.CheckText(text), status);
        // CheckText gives the same status as TrySetText but must not store anything.
        EXPECT_EQ(breed->name.GetText()->GetString(), "Old");
        EXPECT_EQ(breed->name.TrySetText(text), status);
        EXPECT_EQ(breed->name.GetText()->GetString(), name);
        EXPECT_EQ(breed->changes, name == "Old" ? 0 : 1);
    }
}

TEST(FieldTextRules, ProvideDefaultNames) {
    TextContext context;
    auto playing = New<FakeGameStates>();
    context.Register<IGameStateService>(playing);
    FieldTextRules rules(context);
    // No game is running at this point, so there are no names to look at and counting starts at 1.
    EXPECT_EQ(rules.DefaultText(RecordKind::DiveSite)->GetString(), "Dive site 1");
    auto game = New<GameFixture::Game>(context);
    playing->game = game;
    EXPECT_EQ(rules.DefaultText(RecordKind::Fish)->GetString(), "");
    const std::pair<std::vector<std::string>, std::string> cases[]{
        {{}, "Tank 1"}, {{"Reef", "Tank 7", "Tank 2"}, "Tank 8"}, {{"Tank 12 old", "3", "Tank 99999999999", "Tank 2147483647"}, "Tank 1"}};
    // The highest number is followed, gaps are not filled: 7 and 2 lead to 8. In the last case no
    // name counts: one has text after the number, one lacks the prefix, one is too large for an
    // int, and 2147483647 has no successor in an int.
    for (auto& [present, next] : cases) {
        game->names = present;
        EXPECT_EQ(rules.DefaultText(RecordKind::Tank)->GetString(), next);
    }

    context.Register<IFieldTextRules>(New<FieldTextRules>(context));
    NamedItemField saved(context);
    EXPECT_EQ(saved.Name().GetText()->GetString(), "My aquarium");
    EXPECT_EQ(saved.Name().MaxLength(), 30);
    EXPECT_EQ(saved.Name().TextForCopy()->GetString(), "My aquarium (copy)");
    saved.Name().SetText(TextFactory::FromPlainString(std::string(30, 'x')));
    // The suffix takes 7 of the 30 characters, so the name is cut to 23 and the suffix stays
    // whole.
    EXPECT_EQ(saved.Name().TextForCopy()->GetString(), std::string(23, 'x') + " (copy)");
}

TEST(FreeName, GivesATakenNameTheNextFreeNumber) {
    TextContext context;
    context.Register<IFieldTextRules>(New<FieldTextRules>(context));
    NamedItemField saved(context);
    const std::string longest(30, 'x');
    const std::tuple<std::string, std::vector<std::string>, std::string> cases[]{
        {"Reef", {"Reef 2"}, "Reef"},
        {"Reef", {"Reef", "Reef 2"}, "Reef 3"},
        {"Tank 1", {"Tank 1", "Tank 3"}, "Tank 2"},
        {"Reef 2024", {"Reef 2024"}, "Reef 2024 2"},
        {"7", {"7"}, "8"},
        {longest, {longest}, longest.substr(2) + " 2"},
    };
    // Here the first gap is used: Tank 2 is free although Tank 3 is taken. 2024 is treated as part
    // of the name and gets a counter behind it, while the 7 is counted up. The longest name loses
    // two characters to make room for the new ending.
    for (auto& [name, taken, free] : cases) {
        saved.Name().SetText(TextFactory::FromPlainString(name));
        EXPECT_EQ(FreeName(saved.Name(), taken)->GetString(), free);
    }
}

}
