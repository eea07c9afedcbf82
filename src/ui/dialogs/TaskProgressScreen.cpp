#include "ui/dialogs/TaskProgressScreen.h"
#include "core/texts/LocalizedText.h"
#include "motion/transitions/ViewTransition.h"
#include "state/operations/OperationTexts.h"

namespace game {

using namespace engine;

/// A tank is shown when all its parts stand, not while they arrive one by one.
static void CoverScene(GameObject& screen) {
    auto color = Style::DeepGlass;
    color.a = 1;
    screen.GetComponent<Image>()->SetColor(color);
}

void TaskProgressScreen::Build(GameObject& object, bool withTip) {
    auto screen = object.AddComponent<TaskProgressScreen>();
    screen->appearsAtOnce = withTip;   // what takes a moment is over before it could be read
    auto panel = DialogPanel(object, {.width = PanelWidth});
    auto head = panel.Row();
    screen->titleLabel = head.Label(TextLook::Heading, {}, {.grow = 1});
    screen->progressLabel = head.Label(TextLook::Heading);
    if (withTip) {
        screen->messageLabel = panel.Paragraph(TextLook::Body);
        CoverScene(object);
    }

    auto track = panel.Part("Track", {.height = Style::TrackHeight});
    track.Surface(Style::Track, Style::TrackHeight / 2);
    auto bar = track.Part("Bar");
    bar.Surface(Style::Accent, Style::TrackHeight / 2);
    screen->progressBar = &bar.Rect();

    auto buttons = panel.Row({.packing = 1});
    screen->cancelButton = buttons.Action({});
    screen->cancelButton->onClick.Add(Bind<&TaskProgressScreen::OnCancel>(screen.Get()));
}

void TaskProgressScreen::Refresh() {
    titleLabel->Show(OperationTexts::TitleText(Context()));
    if (messageLabel) {
        messageLabel->Show(OperationTexts::StatusText(Request().operation->Kind(), Context()));
        messageLabel->GetGameObject().SetActive(!messageLabel->GetText().empty());
    }
    ShowOperation();
}

void TaskProgressScreen::ShowOperation() {
    auto& request = Request();
    if (shown_ == 0) progressLabel->Show({});
    progressBar->SetAnchors({0, 0}, {shown_, 1});
    progressBar->SetSizeDelta({});
    cancelButton->label->Show(LocalizedText::Create("Button.Cancel", Context()));
    cancelButton->GetGameObject().SetActive(request.options.isClosable);
    if (request.operation->State() == OperationState::Created) request.operation->Start();
}

void TaskProgressScreen::SetProgress(double fraction) {
    shown_ = std::max(shown_, Mathf::Lerp(start_, 1, float(fraction)));
    progressLabel->Show(OperationTexts::ProgressText(shown_, Context()));
    progressBar->SetAnchors({0, 0}, {shown_, 1});
}

void TaskProgressScreen::Rebind(IQueuedOperation& operation) {
    Request().operation = &operation;
    Request().options.isClosable = operation.HasDone();
    framesLeft_.reset();
    if (!messageLabel) shown_ = 0;   // operations without a tip have nothing to do with each other
    start_ = shown_;
    ShowOperation();
}

bool TaskProgressScreen::IsWaiting() const {
    const auto state = Request().operation->State();
    return messageLabel && state != OperationState::Created && state != OperationState::Running;
}

void TaskProgressScreen::Close() {
    if (messageLabel && !IsWaiting()) return;
    if (messageLabel) framesLeft_ = WaitingFrames;
    else ScreenView::Close();
}

void TaskProgressScreen::Update() {
    if (!framesLeft_) return;
    --*framesLeft_;
    if (*framesLeft_ <= 0) ScreenView::Close();
}

bool TaskProgressScreen::AllowsClosing() {
    // the queue closes the screen, or shows the next operation on it
    Ref operation = Request().operation;
    return operation->Cancel() == OperationStatus::NotShown;
}

}
