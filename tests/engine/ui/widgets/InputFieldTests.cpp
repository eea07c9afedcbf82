#include "engine/ui/widgets/InputField.h"
#include "support/InterfaceTest.h"

using namespace engine;

namespace {

struct TextListener : game::Shared {
    void OnValueChanged(const std::string& text) { heard.push_back(text); }
    void OnEndEdit(const std::string& text) { heard.push_back("end " + text); }
    std::vector<std::string> heard;
};

struct InputFieldTest : InterfaceTest {
    static constexpr float Width = 200;

    InputFieldTest() {
        auto part = [&](const char* name) {
            auto& object = Add(name, {2, 24}, {}, &fieldObject);
            auto& rect = *object.GetComponent<RectTransform>();
            rect.SetAnchors({0, 0.5f}, {0, 0.5f});
            rect.SetPivot({0, 0.5f});
            return &object;
        };
        fieldObject.AddComponent<RectMask>();
        field->selection = part("Selection")->AddComponent<Image>();
        field->textComponent = part("Text")->AddComponent<TextGraphic>();
        field->textComponent->GetRectTransform().Stretch();
        field->placeholder = part("Placeholder")->AddComponent<TextGraphic>();
        field->caret = part("Caret")->AddComponent<Image>();
    }

    /// Types a key with its modifiers, such as "Shift+Left", or any other text as it is.
    void Press(std::string_view typed) {
        static const std::map<std::string_view, KeyCode> keys = {
            {"Shift", KeyCode::LeftShift},
            {"Control", KeyCode::RightControl},
            {"Left", KeyCode::LeftArrow},
            {"Right", KeyCode::RightArrow},
            {"Home", KeyCode::Home},
            {"End", KeyCode::End},
            {"Back", KeyCode::Backspace},
            {"Delete", KeyCode::Delete},
            {"Return", KeyCode::Return},
            {"Escape", KeyCode::Escape},
            {"A", KeyCode::A},
            {"C", KeyCode::C},
            {"V", KeyCode::V},
            {"X", KeyCode::X},
        };
        std::vector<KeyCode> held;
        for (auto rest = typed; !rest.empty();) {
            auto end = std::min(rest.find('+'), rest.size());
            auto key = keys.find(rest.substr(0, end));
            if (key == keys.end()) return input.FeedText(typed);
            held.push_back(key->second);
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
        for (auto key : held) input.FeedKey(key, true);
        for (auto key : held) input.FeedKey(key, false);
    }
    void Press(std::initializer_list<std::string_view> all) {
        for (auto typed : all) Press(typed);
        Run();
    }
    /// The place on the screen of a caret before the byte, while the text isn't scrolled.
    Vector2 PlaceOf(int byte) {
        return CenterOf(fieldObject) + Vector2(field->textComponent->NaturalLayout().CaretAt(byte) - Width / 2, 0);
    }

    GameObject& fieldObject = AddImage("Field", {Width, 40});
    Ref<InputField> field = fieldObject.AddComponent<InputField>();
};

TEST_F(InputFieldTest, EditsWithTheKeysOfADesktop) {
    struct Case {
        std::string_view before;
        std::initializer_list<std::string_view> typed;   // with all of the text selected
        std::string_view after;
    };
    const Case cases[] = {
        {"Tetra", {"Guppy"}, "Guppy"},
        {"Tetra", {"Left", "a"}, "aTetra"},
        {"Tetra", {"Right", "s"}, "Tetras"},
        {"Tetra", {"Home", "Right", "Right", "Back", "Delete", "."}, "T.ra"},
        {"Tetra", {"Home", "Back", "End", "Delete", "!"}, "Tetra!"},
        {"Tetra", {"Home", "Shift+Right", "Shift+Right", "i"}, "itra"},
        {"Tetra", {"End", "Shift+Left", "Shift+Home", "Shift+Right", "Delete"}, "T"},
        {"Tetra", {"Home", "Shift+End", "Right", "Left", "y"}, "Tetrya"},
        {"Grö\u0308ße \U0001F41F", {"End", "Back", "Back", "Back", "Back", "Back"}, "Gr"},
        {"Tetra", {"Control+C", "End", "Control+V", "Control+V"}, "TetraTetraTetra"},
        {"Tetra", {"Home", "Shift+Right", "Control+X", "End", "Control+V"}, "etraT"},
        {"Tetra", {"Home", "Control+X", "Control+C", "Control+A", "x"}, "x"},
        {"Tetra", {"End", "\r\n2\t\x7F", "\x01"}, "Tetra 2 "},
        {"Tetra", {"\xC3", "\x28\x80"}, "\xC3\x28\x80"},
        {"Tetra", {"Home", "x", "Escape"}, "Tetra"},
    };
    for (auto& [before, typed, after] : cases) {
        events.Select(nullptr);
        field->SetText(std::string(before));
        events.Select(&fieldObject);
        Press(typed);
        EXPECT_EQ(field->GetText(), after) << testing::PrintToString(std::vector(typed));
        EXPECT_EQ(field->textComponent->GetText(), after);
        EXPECT_EQ(field->placeholder->IsEnabled(), after.empty());
    }
}

TEST_F(InputFieldTest, ThePointerPlacesTheCaretAndSelects) {
    field->SetText("neon tetra");
    Run();
    auto drag = [&](int from, int to) {
        MoveTo(PlaceOf(from));
        InterfaceTest::Press();
        MoveTo(PlaceOf(to) + Vector2(1, 0));   // a hand that trembles
        Release();
    };
    drag(4, 4);
    Press({"-"});
    EXPECT_EQ(field->GetText(), "neon- tetra");
    RunFor(1);
    drag(1, 5);
    Press({"ew"});
    EXPECT_EQ(field->GetText(), "new tetra");
    RunFor(1);
    drag(6, 6);
    drag(6, 6);
    Press({"fish"});
    EXPECT_EQ(field->GetText(), "new fish");
}

TEST_F(InputFieldTest, TheFirstClickIntoANameSelectsAllOfIt) {
    field->selectsAllAtFirst = true;
    struct Case {
        std::vector<int> places;   // of clicks, or of a drag's ends
        bool isDrag;
        std::string_view after;
    };
    const Case cases[] = {{{4}, false, "x"}, {{4, 0}, false, "xnew breed"}, {{4, 9}, true, "new x"}};
    for (auto& [places, isDrag, after] : cases) {
        events.Select(nullptr);
        field->SetText("new breed");
        RunFor(1);
        MoveTo(PlaceOf(places[0]));
        InterfaceTest::Press();
        MoveTo(PlaceOf(places[0]) + Vector2(2, 0));   // a hand that trembles
        if (isDrag) MoveTo(PlaceOf(places[1]));
        Release();
        RunFor(1);
        if (!isDrag && places.size() > 1) {
            MoveTo(PlaceOf(places[1]));
            InterfaceTest::Press();
            Release();
        }
        Press({"x"});
        EXPECT_EQ(field->GetText(), after);
    }
}

TEST_F(InputFieldTest, TheLimitCountsAsStoredTextsDo) {
    field->characterLimit = 5;
    events.Select(&fieldObject);
    Press({"\U0001F41F\U0001F41F", "\U0001F41F", "ab"});
    EXPECT_EQ(field->GetText(), "\U0001F41F\U0001F41Fa");
    Press({"Control+A", "catfish"});
    EXPECT_EQ(field->GetText(), "catfi");
    field->SetText("longer than that");
    Press({"End", "x", "Back"});
    EXPECT_EQ(field->GetText(), "longer than tha");
}

TEST_F(InputFieldTest, ReportsWhatTheUserChangesAndWhereTheEditEnds) {
    auto listener = New<TextListener>();
    auto& heard = listener->heard;
    field->onValueChanged.Add(game::Bind<&TextListener::OnValueChanged>(listener.Get()));
    field->onEndEdit.Add(game::Bind<&TextListener::OnEndEdit>(listener.Get()));
    field->SetText("a");
    events.Select(&fieldObject);
    Press({"End", "b", "Left", "Return", "c"});
    Run(2);   // what ends the typing has a frame of its own
    EXPECT_EQ(heard, (std::vector<std::string>{"ab", "end ab"}));
    heard.clear();
    events.Select(&fieldObject);
    Press({"c", "Escape"});
    EXPECT_EQ(heard, (std::vector<std::string>{"c", "ab", "end ab"}));
}

TEST_F(InputFieldTest, ScrollsToTheCaretAndBack) {
    auto caretX = [&] { return CenterOf(field->caret->GetGameObject()).x - CenterOf(fieldObject).x + Width / 2; };
    field->SetText("a text that is much longer than the field, by any measure");
    events.Select(&fieldObject);
    Run(2);
    EXPECT_NEAR(caretX(), Width, 2);
    Press({"Left", "Right"});
    EXPECT_NEAR(caretX(), 0, 20);
    Press({"End", "Left"});
    EXPECT_GT(caretX(), Width - 30);
    events.Select(nullptr);
    EXPECT_EQ(field->textComponent->GetRectTransform().AnchoredPosition(), Vector2());
}

TEST_F(InputFieldTest, TakesAVeryLongText) {
    world.application.clipboard = std::string(100'000, 'x');
    events.Select(&fieldObject);
    Press({"Control+V", "Home", "y", "End", "Back"});
    EXPECT_EQ(field->GetText().size(), 100'000u);
}

}
