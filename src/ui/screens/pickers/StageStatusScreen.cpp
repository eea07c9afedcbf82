#include "ui/screens/pickers/StageStatusScreen.h"
#include "core/texts/LocalizedText.h"
#include "state/operations/OperationTexts.h"
#include "state/stages/TankStage.h"
#include "text/keys/KeyFamily.h"
#include "text/messages/Message.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/screens/pickers/SiteRows.h"

namespace game {

using namespace engine;

void StageStatusScreen::Build(GameObject& object) {
    constexpr float Width = 640;
    auto self = object.AddComponent<StageStatusScreen>().Get();
    auto panel = DialogPanel(object, {.width = Width});
    self->head = ScreenHead::AddTo(panel);
    auto line = panel.Row();
    self->status = line.Label(TextLook::Heading, {}, {.width = 1, .grow = 1});
    self->score = line.Label(TextLook::Heading);
    self->praise = panel.Paragraph(TextLook::Body);
    self->goal = StageGoalView::AddTo(panel, {.width = Width - 2 * Style::PanelPadding});
    auto buttons = panel.Row({.packing = 1});
    self->restartButton = buttons.Action({}, ButtonLook::Quiet);
    self->restartButton->onClick.Add(Bind<&StageStatusScreen::OnRestart>(self));
    self->visitButton = buttons.Action({});
    self->visitButton->onClick.Add(Bind<&StageStatusScreen::OnVisit>(self));
    self->playButton = buttons.Action({}, ButtonLook::Main);
    self->playButton->onClick.Add(Bind<&StageStatusScreen::OnPlay>(self));
}

void StageStatusScreen::Refresh() {
    auto& request = Request();
    auto& stage = *request.stage;
    const auto stands = request.isUntouched && request.isBeginning ? StageStatus::New : StatusOf(stage);
    const bool isFinished = stands == StageStatus::Finished;
    head->Show(request);
    status->Show(StatusText(stage));
    status->GetGameObject().GetTransform().Parent()->GetGameObject().SetActive(stands != StageStatus::New);
    auto inTank = dynamic_cast<TankStage*>(&stage);
    const bool isScored = inTank && stands == StageStatus::Running;
    if (isScored) score->Show(OperationTexts::ProgressText(inTank->Progress().Value(), Context()));
    score->GetGameObject().SetActive(isScored);
    goal->Show(stage);
    goal->sentence->GetGameObject().SetActive(!isFinished);
    if (isFinished) goal->progress->GetGameObject().SetActive(false);   // the heading says it

    constexpr Message<Text> NextText{"Stage.WellDone"}, PlayNextText{"Stage.PlayNext"};
    constexpr KeyFamily<StageStatus> PlayCaptions{"StagePlay"};
    const bool isHere = isFinished && !request.goOn;
    const auto playText = LocalizedText::Create(isHere ? "Stage.StayHere" : PlayCaptions.Of(stands), Context());
    const auto nextName = OffersNext() ? request.next->KindLabel() : Text();
    praise->Show(nextName ? NextText(nextName, Context()) : LocalizedText::Create("Stage.AllDone", Context()));
    praise->GetGameObject().SetActive(isFinished);
    restartButton->label->Show(LocalizedText::Create("Stage.BeginAgain", Context()));
    restartButton->GetGameObject().SetActive(stands != StageStatus::New && !request.isUntouched);
    visitButton->label->Show(playText);
    visitButton->GetGameObject().SetActive(bool(nextName));
    playButton->label->Show(nextName ? PlayNextText(nextName, Context()) : playText);
}

void StageStatusScreen::Leave(std::function<void()> next) {
    if (IsClosing()) return;
    Close();
    if (next) next();
}

void StageStatusScreen::OnRestart() {
    if (IsClosing()) return;
    auto question = LocalizedText::Create("Stage.BeginAgainQuestion", Context());
    New<Dialogs>(Context())->AskConfirmation(question, [self = Ref(this)] { self->Leave(self->Request().beginAgain); });
}

}
