#include "core/ObservableValue.h"
#include "support/EditorHand.h"
#include "support/LanguageUnits.h"
#include "support/ScreenTest.h"
#include "ui/fields/ValueHost.h"

using namespace engine;

namespace game {
namespace {

/// Something with a length from 10 to 30, of which the tests see how often it was written and counted.
struct Stick final : virtual Shared {
    ObservableValue<float> length{20};
    int writes = 0;
    int edits = 0;
    float longest = 30;   ///< longer ones are refused
};

constexpr ValueRow<Stick> RowFor(ValueTiming timing) {
    return {
        .hintKey = "Common.Size",
        .captionKey = "Common.Size",
        .value = [](Stick& stick) { return stick.length.Value(); },
        .range = [](Stick&) { return FloatRange(10, 30); },
        .observe = [](Stick& stick, const RowObserver& observe) { observe(stick.length); },
        .set =
            [](Stick& stick, float value) {
                if (value > stick.longest) return TriState::Refused;
                ++stick.writes;
                // half centimetres
                stick.length.Set(std::round(value * 2) / 2);
                return stick.length.Value() == value ? TriState::Passed : TriState::Adjusted;
            },
        .edited = [](Stick& stick) { ++stick.edits; },
        .timing = timing,
    };
}
constexpr ValueRow<Stick> OnRelease = RowFor(ValueTiming::OnRelease);
constexpr ValueRow<Stick> WhileDragging = RowFor(ValueTiming::WhileDragging);
constexpr ValueRow<Stick> OnApply = RowFor(ValueTiming::OnApply);

struct ValueEditorTest : EditorHand<ScreenTest> {
    ValueEditorTest() {
        services.Register<IUnitChoices>(New<LanguageUnits>(services));
        Edit(OnRelease);
    }
    void Edit(const ValueRow<Stick>& row) { editor->SetHost(New<ValueHost<Stick>>(services, row, stick)); }

    Ref<Stick> stick = New<Stick>();
};

TEST_F(ValueEditorTest, ADragIsWrittenAndCountedAsItsTimingSays) {
    struct Case {
        const ValueRow<Stick>& row;
        bool writesWhileDragging, writesOnRelease;
    };
    for (auto& [row, writesWhileDragging, writesOnRelease] :
         {Case{OnRelease, false, true}, {WhileDragging, true, true}, {OnApply, false, false}}) {
        SCOPED_TRACE(int(row.timing));
        stick = New<Stick>();
        Edit(row);
        DragTo(1);
        EXPECT_EQ(editor->GetValue(), 30) << "the editor shows what was chosen";
        EXPECT_EQ(stick->length.Value(), writesWhileDragging ? 30 : 20);
        EXPECT_EQ(stick->edits, 0);
        Release();
        EXPECT_EQ(stick->length.Value(), writesOnRelease ? 30 : 20);
        EXPECT_EQ(stick->edits, writesOnRelease);
        EXPECT_EQ(CanApply(), !writesOnRelease);
        Apply();
        EXPECT_EQ(stick->length.Value(), 30);
        EXPECT_EQ(stick->edits, 1);
        EXPECT_FALSE(CanApply());
    }
}

TEST_F(ValueEditorTest, APanelThatClosesDuringADragWritesNothing) {
    DragTo(1);
    editor->GetGameObject().SetActive(false);
    Release();
    editor->GetGameObject().SetActive(true);
    Run();
    EXPECT_EQ(editor->slider->Value(), 20);
    EXPECT_EQ(stick->writes, 0);
}

TEST_F(ValueEditorTest, TypedTextsAreTakenLimitedOrForgotten) {
    struct Case {
        const char* typed;
        const char* shown;
        float value;
    };
    for (auto& [typed, shown, value] : {Case{"25", "25.0", 25},
                                        {" +2.2e1 ", "22.0", 22},
                                        {"45", "30.0", 30},
                                        {"21.3", "21.5", 21.5f},
                                        {"1,000", "20.0", 20},
                                        {"NaN", "20.0", 20},
                                        {"infinity", "20.0", 20},
                                        {"12 cm", "20.0", 20},
                                        {"", "20.0", 20}}) {
        SCOPED_TRACE(typed);
        stick = New<Stick>();
        Edit(OnRelease);
        TypeValue(typed);
        EXPECT_EQ(stick->length.Value(), value);
        EXPECT_EQ(editor->field->GetText(), shown);
        EXPECT_EQ(editor->slider->Value(), value);
        EXPECT_EQ(stick->edits, value != 20);
    }
}

TEST_F(ValueEditorTest, LookingAtARoundedNumberChangesNothing) {
    stick->length.Set(20.04f);
    Run();
    Click(editor->field->GetGameObject());
    Type(KeyCode::Return);
    EXPECT_EQ(stick->length.Value(), 20.04f);
    EXPECT_EQ(stick->writes, 0);
}

TEST_F(ValueEditorTest, LengthsAreShownAndTypedInThePlayersUnit) {
    constexpr Language English = 0, German = 1;
    auto row = OnRelease;
    row.measure = Measure::Length;
    for (auto [language, typed, shown, stored] : {std::tuple(English, "10", "10.0", 25.5f), std::tuple(German, "21,5", "21,5", 21.5f)}) {
        services.Resolve<ILanguageSettings>().SetLanguage(language);
        stick = New<Stick>();
        Edit(row);
        TypeValue(typed);
        EXPECT_EQ(stick->length.Value(), stored);
        EXPECT_EQ(editor->field->GetText(), shown);
    }
    services.Resolve<ILanguageSettings>().SetLanguage(English);
    Run();
    EXPECT_EQ(editor->field->GetText(), "8.5") << "the player has chosen other units";
    editor->SetHost({});
}

TEST_F(ValueEditorTest, ARefusedValueIsShownAsItWasAndPaidByNobody) {
    stick->longest = 25;
    DragTo(1);
    Release();
    EXPECT_EQ(editor->slider->Value(), 20);
    EXPECT_EQ(stick->edits, 0);

    Edit(OnApply);
    DragTo(1);
    Release();
    Apply();
    EXPECT_EQ(editor->slider->Value(), 30);
    EXPECT_TRUE(CanApply()) << "the player can try again";
    EXPECT_EQ(stick->edits, 0);
}

TEST_F(ValueEditorTest, FollowsItsObjectUntilItHasAnother) {
    stick->length.Set(12);
    Run();
    EXPECT_EQ(editor->field->GetText(), "12.0");
    EXPECT_EQ(stick->writes, 0) << "showing a change doesn't write it";

    Edit(OnApply);
    DragTo(1);
    Release();
    auto former = std::exchange(stick, New<Stick>());
    Edit(OnApply);
    EXPECT_EQ(editor->GetValue(), 20);
    EXPECT_FALSE(CanApply()) << "what was chosen for the former one is forgotten";
    EXPECT_EQ(former->length.Value(), 12);

    stick = nullptr;
    editor->SetHost(editor->GetHost());
    EXPECT_FALSE(editor->slider->IsInteractable()) << "its object is gone";
    DragTo(1);
    Release();
    EXPECT_EQ(services.errors->reports, 0);
}

}
}
