#include "ui/screens/pickers/StageStatusScreen.h"
#include "core/texts/LocalizedText.h"
#include "state/operations/OperationTexts.h"
#include "state/stages/TankStage.h"
#include "text/keys/KeyFamily.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/screens/pickers/SiteRows.h"

namespace game {

using namespace engine;

void StageStatusScreen::Build(GameObject& object) {
    auto self = object.AddComponent<StageStatusScreen>().Get();
    auto panel = DialogPanel(object, {.width = 560});
    self->head = ScreenHead::AddTo(panel);
    auto frame = panel.Column({.padding = Style::Small, .extent = {.height = 280}});
    frame.Surface(Style::Field, Style::CardRadius);
    self->picture = GraphicStyleBinding::AddTo(frame, {.grow = 1});
    auto line = panel.Row();
    self->status = line.Label(TextLook::Heading, {}, {.width = 1, .grow = 1});
    self->score = line.Label(TextLook::Heading);
    auto buttons = panel.Row({.packing = 1});
    self->restartButton = buttons.Action({}, ButtonLook::Quiet);
    self->restartButton->onClick.Add(Bind<&StageStatusScreen::OnRestart>(self));
    self->playButton = buttons.Action({}, ButtonLook::Main);
    self->playButton->onClick.Add(Bind<&StageStatusScreen::OnPlay>(self));
}

void StageStatusScreen::Refresh() {
    auto& stage = *Request().stage;
    auto stands = StatusOf(stage);
    head->Show(Request());
    picture->Show(stage.GetIdentity(), [&] { return PictureOf(stage, Context()); });
    status->Show(StatusText(stage));
    auto inTank = dynamic_cast<TankStage*>(&stage);
    auto isScored = inTank && stands == StageStatus::Running;
    if (isScored) score->Show(OperationTexts::ProgressText(inTank->Progress().Value(), Context()));
    score->GetGameObject().SetActive(isScored);
    constexpr KeyFamily<StageStatus> PlayCaptions{"StagePlay"};
    playButton->label->Show(LocalizedText::Create(PlayCaptions.Of(stands), Context()));
    restartButton->label->Show(LocalizedText::Create("Stage.BeginAgain", Context()));
    restartButton->GetGameObject().SetActive(stands != StageStatus::New);
}

void StageStatusScreen::OnPlay() {
    if (IsClosing()) return;
    Ref request = &Request();
    Close();
    if (request->goOn) request->goOn();
}

void StageStatusScreen::OnRestart() {
    if (IsClosing()) return;
    auto question = LocalizedText::Create("Stage.BeginAgainQuestion", Context());
    New<Dialogs>(Context())->AskConfirmation(question, [self = Ref(this)] { self->Restart(); });
}

void StageStatusScreen::Restart() {
    if (IsClosing()) return;
    Ref request = &Request();
    Close();
    if (request->beginAgain) request->beginAgain();
}

}
