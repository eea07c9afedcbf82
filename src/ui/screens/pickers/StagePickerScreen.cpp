#include "ui/screens/pickers/StagePickerScreen.h"
#include "api/ITally.h"
#include "state/stages/StatePart.h"
#include "text/keys/KeyFamily.h"

namespace game {

void StagePickerScreen::Build(engine::GameObject& object) {
    constexpr float ListWidth = 400, DetailWidth = 460;
    auto self = object.AddComponent<StagePickerScreen>().Get();
    auto panel = DialogPanel(object, {.width = ListWidth + DetailWidth + 2 * Style::PanelPadding + Style::Large, .height = 790});
    self->head = ScreenHead::AddTo(panel);
    auto body = panel.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
    body.Object().GetComponent<engine::Stack>()->stretchesBreadth = true;
    self->AddList(body.Column({.extent = {.width = ListWidth}}), StageRows);
    auto details = body.Column({.spacing = Style::Medium, .extent = {.width = DetailWidth}});
    self->name = details.Label(TextLook::Heading);
    self->goal = StageGoalView::AddTo(details, {.width = DetailWidth});
    self->playButton = details.Action({}, ButtonLook::Main);
    self->playButton->onClick.Add(Bind<&StagePickerScreen::OnPlay>(self));
    self->list->sorted->sorted = [self] {
        if (auto game = self->Request().game.Lock()) game->GetTally().OnPickerSorted();
    };
}

void StagePickerScreen::OnEnable() {
    ListPickerScreen::OnEnable();
    Follow(true);
}

void StagePickerScreen::OnDisable() {
    ListPickerScreen::OnDisable();
    Follow(false);
}

void StagePickerScreen::Follow(bool subscribes) {
    auto game = Request().game.Lock();
    if (game) RowObserver(Bind<&StagePickerScreen::OnCurrentChanged>(this), subscribes)(game->GetKindPart().CurrentStage());
}

void StagePickerScreen::Select(const Ref<Stage>& stage) {
    ListPickerScreen::Select(stage);
    auto& shown = Selected() ? *Selected() : *Request().marked;
    name->Show(shown.KindLabel());
    goal->Show(shown);
    constexpr KeyFamily<StageStatus> PlayCaptions{"StagePlay"};
    playButton->label->Show(LocalizedText::Create(PlayCaptions.Of(StatusOf(shown)), Context()));
    playButton->GetGameObject().SetActive(bool(Selected()));
}

void StagePickerScreen::OnPlay() {
    if (Selected()) Answer(Selected());
}

Ref<Stage> StagePickerScreen::GetPresent() const {
    auto game = Request().game.Lock();
    return game ? game->GetKindPart().CurrentStage().Value() : nullptr;
}

}
