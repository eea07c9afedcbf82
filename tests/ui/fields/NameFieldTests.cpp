#include "api/IFieldTextRules.h"
#include "core/texts/LocalizedText.h"
#include "records/naming/NamedItemField.h"
#include "support/ScreenTest.h"
#include "ui/fields/NameFieldEditor.h"

using namespace engine;

namespace game {
namespace {

/// Names have at most six letters.
struct ShortNames final : IFieldTextRules {
    Text DefaultText(RecordKind) const override { return New<PlainText>("Nemo"); }
    int MaxLength(RecordKind) const override { return 6; }
};
struct NamedThing final : virtual Shared {
    explicit NamedThing(ServiceContainer& context) : field(context) {}
    FieldBinding& Name() { return field.Name(); }
    NamedItemField field;
};

struct NameFieldTest : ScreenTest {
    NameFieldTest() {
        services.Register<IFieldTextRules>(New<ShortNames>());
        auto panel = DialogPanel(AddScreen(), {.width = 500});
        panel.Add<HoverView>()->SetContext(services);
        editor = NameFieldEditor::AddTo(panel, NameFieldKind::Tank);
        editor->SetItem(thing);
        Run(2);
    }
    void Rename(std::string_view name) {
        Click(editor->field->GetGameObject());
        Type(KeyCode::A, {KeyCode::LeftControl});
        if (name.empty()) Type(KeyCode::Backspace);
        else Type(name);
        Type(KeyCode::Return);
    }

    Ref<NamedThing> thing = New<NamedThing>(services);
    Ref<NameFieldEditor> editor;
};

TEST_F(NameFieldTest, ShowsWhatTheObjectHasKept) {
    EXPECT_EQ(editor->label->GetText(), "Name");
    EXPECT_EQ(editor->field->GetText(), "Nemo");
    for (auto [typed, kept] : {std::pair("Rio", "Rio"), std::pair("Amazonas", "Amazon"), std::pair("", "Amazon")}) {
        Rename(typed);
        EXPECT_EQ(editor->field->GetText(), kept);
        EXPECT_EQ(thing->Name().GetText()->GetString(), kept);
    }
    thing->Name().TrySetText(New<PlainText>("Neon"));
    Run();
    EXPECT_EQ(editor->field->GetText(), "Neon") << "renamed elsewhere";
}

TEST_F(NameFieldTest, ANameOfTheGamesOwnFollowsTheLanguage) {
    constexpr Language German = 1;
    thing->Name().TrySetText(LocalizedText::Create("Common.Size", services));
    Run();
    EXPECT_EQ(editor->field->GetText(), "Size");
    services.Resolve<ILanguageSettings>().SetLanguage(German);
    Run();
    EXPECT_EQ(editor->field->GetText(), "Größe");
}

TEST_F(NameFieldTest, AFixedNameAndAnObjectThatIsGoneCantBeRenamed) {
    editor->SetKind(NameFieldKind::FixedGame);
    EXPECT_EQ(editor->label->GetText(), "Name of the game");
    Rename("Rio");
    EXPECT_EQ(editor->field->GetText(), "Nemo");

    editor->SetKind(NameFieldKind::Tank);
    thing = nullptr;
    Rename("Rio");
    EXPECT_EQ(editor->field->GetText(), "");
}

}
}
