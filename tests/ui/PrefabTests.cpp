#include "state/operations/QueuedOperation.h"
#include "support/ScreenTest.h"
#include "ui/dialogs/BusyScreen.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/dialogs/NoticeScreen.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/dialogs/VideoClipScreen.h"
#include "ui/fields/LabeledInputView.h"
#include "ui/fields/NameFieldEditor.h"
#include "ui/fields/OptionChoice.h"
#include "ui/fields/ValueEditor.h"
#include "ui/input/ControlHintRow.h"
#include "ui/switches/FlagToggleView.h"

using namespace engine;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;

namespace game {
namespace {

/// All that the kit builds, one below the other.
void BuildSample(GameObject& object) {
    auto panel = DialogPanel(object, {.width = 700});
    auto head = panel.Row();
    head.Symbol(Icon::Alert, Style::Danger);
    head.Label(TextLook::Title, "Sell the moon angel?", {.grow = 1});
    head.IconAction(Icon::Close);
    panel.Paragraph(TextLook::Body, "You get 9.40 for it. It has lived in your tank for 214 days, and the shop doesn't give fish back.");
    auto card = panel.Card();
    card.Label(TextLook::Caption, "Name");
    card.Field({})->placeholder->SetText("Give it a name");
    card.Choice()->AddOptions({"Soft, slightly acid", "Sea water"});
    card.Slider({});
    card.Line();
    auto row = card.Row();
    row.Label(TextLook::Body, "Feed automatically", {.grow = 1});
    row.CheckBox();
    row.Switch();
    auto buttons = panel.Row({.packing = 1});
    buttons.Action("Keep it", ButtonLook::Quiet);
    buttons.Action("Sell it", ButtonLook::Main, {}, Icon::Fish);
}

Text Plain(const char* text) { return New<PlainText>(text); }

void OpenMessage(ScreenTest& test) {
    auto request = New<MessageDialogRequest>(test.services);
    request->title = Plain("Sell the moon angel?");
    request->message = Plain("You get 9.40 for it. It has lived in your tank for 214 days, and the shop doesn't give fish back.");
    request->firstButton.caption = Plain("Sell it");
    request->secondButton.caption = Plain("Keep it");
    request->thirdButton.caption = Plain("Ask me later");
    request->isWarning = true;
    test.screens->Open(request);
}

template <OperationKind Kind> void OpenProgress(ScreenTest& test) {
    auto ignore = [](IQueuedOperation&) {};
    auto operation = New<QueuedOperation>(test.services, OperationSetup{.kind = Kind, .run = ignore, .done = ignore});
    test.screens->OpenAs<TaskProgressScreen>(New<TaskProgressRequest>(test.services, *operation))->SetProgress(0.5);
}

void OpenNotice(ScreenTest& test) { NoticeScreen::ShowText(test.services, Plain("The moon angel has been sold for 9.40."), 60); }

void OpenColours(ScreenTest& test) { test.screens->Open(New<ColourPickerRequest>(test.services)); }

void OpenBusy(ScreenTest& test) {
    test.screens->Open(New<BusyRequest>(test.services, [] {}));
}

void OpenVideo(ScreenTest& test) {
    auto videos = New<VideoClipService>(test.services, nullptr);
    auto request = New<VideoClipRequest>(test.services);
    request->entry = videos->CreateEntry(ClipKind::Editing);
    test.screens->Open(request);
}

/// Opens a screen with all that it can show at once.
struct Sample {
    ScreenId screen;
    void (*open)(ScreenTest& test);
};
constexpr Sample Samples[] = {
    {ScreenId::MessageDialog, OpenMessage},
    {ScreenId::TaskProgress, OpenProgress<OperationKind::WithTip>},
    {ScreenId::PlainTaskProgress, OpenProgress<OperationKind::Plain>},
    {ScreenId::Notice, OpenNotice},
    {ScreenId::ColourPicker, OpenColours},
    {ScreenId::Busy, OpenBusy},
    {ScreenId::VideoClip, OpenVideo},
};

TEST_F(ScreenTest, EveryScreenFitsASmallWindowAndALongLanguage) {
    for (auto& row : GetScreenTable()) {
        auto sample = std::ranges::find(Samples, row.screen, &Sample::screen);
        ASSERT_NE(sample, std::end(Samples)) << "Screen " << int(row.screen) << " needs a sample above.";
        sample->open(*this);
        WaitForPanels();
        EXPECT_THAT(FindFaults(), IsEmpty()) << "screen " << int(row.screen);
        screens->CloseAll();
        WaitForPanels();
    }
}

/// The pieces of which panels are made, as a panel at the side shows them.
TEST_F(ScreenTest, EveryFieldFitsASidePanelAndALongLanguage) {
    auto plain = [](const char* text) { return New<PlainText>(text); };
    auto panel = GlassPanel(AddScreen(), {.width = Style::SidePanelWidth}, {.right = true, .top = true});
    panel.Add<HoverView>()->SetContext(services);
    for (auto parts : {ValueEditor::Parts{}, {.hasField = true, .hasApply = true, .hasLimits = true}}) {
        auto editor = ValueEditor::AddTo(panel, parts);
        editor->captionLabel->Show(plain("Length (cm)"));
        for (auto& number : {editor->numberLabel, editor->minimumLabel, editor->maximumLabel})
            if (number) number->Show(plain("14.0"));
        if (editor->field) editor->field->SetText("9.5");
        if (editor->applyButton) editor->applyButton->GetGameObject().SetActive(true);
    }
    NameFieldEditor::AddTo(panel, NameFieldKind::Tank)->field->SetText("Amazonas");
    LabeledInputView::AddTo(panel)->Bind({.label = plain("Description"), .placeholder = plain("Tell about your tank")});
    FlagToggleView::AddTo(panel)->label->Show(plain("Front view"));
    for (auto hint : {ControlHint{MouseSign::RightButton, "Control.Pause"},
                      {KeyHintAction::NextFish, "Control.Pause"},
                      {KeyHintAction::Feed, "Control.Pause"},
                      {KeyGroup::FishDeletion, "Control.Pause"},
                      {KeyGroup::Shift, "Control.Pause"},
                      {KeyGroup::WalkMovement, "Control.Pause"}})
        ControlHintRow::AddTo(panel)->SetHint(hint);
    auto choice = OptionChoice::AddTo(GlassPanel(AddScreen(), {.width = 600}, {.left = true, .top = true}));
    choice->label->Show(plain("Music"));
    choice->dropdown->AddOptions({"In the front view"});
    EXPECT_THAT(FindFaults(), IsEmpty());
}

TEST_F(PrefabTest, TheKitFitsASmallWindowAndALongLanguage) {
    BuildSample(AddScreen());
    EXPECT_THAT(FindFaults(), IsEmpty());
}

TEST_F(PrefabTest, AnOpenListStaysOnTheScreen) {
    BuildSample(AddScreen());
    auto choice = canvasObject->GetComponentInChildren<Dropdown>();
    choice->AddOptions(std::vector<std::string>(40, "An option that is longer than the field in which the chosen one stands"));
    choice->Show();
    for (auto [width, height] : {std::pair(1280, 720), std::pair(320, 240), std::pair(3000, 200), std::pair(1, 1)}) {
        graphics.ResizeScreen(width, height);
        Run(2);
        EXPECT_TRUE(Holds(AreaOf(*canvas), AreaOf(*choice->OpenList()->GetComponent<RectTransform>()))) << width << " by " << height;
    }
}

TEST_F(PrefabTest, FindsWhatIsWrong) {
    auto panel = GlassPanel(AddScreen(), {.width = 300, .height = 300});
    panel.Label(TextLook::Body);
    panel.Label(TextLook::Body, "This text is too long for one line.");
    auto row = panel.Row();
    for (auto text : {"Take", "all three", "at once"}) row.Action(text);
    auto loose = panel.Part("Loose", {.height = 50});
    loose.Add<Button>();
    for (auto text : {"One word", "on another"}) loose.Label(TextLook::Body, text, {.width = 200, .height = 30});
    EXPECT_THAT(FindFaults(), IsSupersetOf({HasSubstr("says nothing"), HasSubstr("long for one line.This text is” is cut off"),
                                            HasSubstr("“at onceat ” sticks out of Row"), HasSubstr("Loose has no target graphic"),
                                            HasSubstr("“One wordOne” lies on “on anotheron a”")}));
}

}
}
