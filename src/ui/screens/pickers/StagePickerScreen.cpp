#include "ui/screens/pickers/StagePickerScreen.h"
#include "api/ITally.h"
#include "state/stages/StatePart.h"

namespace game {

void StagePickerScreen::Build(engine::GameObject& object) {
    auto self = object.AddComponent<StagePickerScreen>().Get();
    self->AddParts(DialogPanel(object, {.width = 560, .height = 560}), StageRows);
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

Ref<Stage> StagePickerScreen::GetPresent() const {
    auto game = Request().game.Lock();
    return game ? game->GetKindPart().CurrentStage().Value() : nullptr;
}

}
