#include "ui/screens/pickers/StagePickerScreen.h"
#include "api/ITally.h"

namespace game {

void StagePickerScreen::Build(engine::GameObject& object) {
    auto self = object.AddComponent<StagePickerScreen>().Get();
    self->AddParts(DialogPanel(object, {.width = 560, .height = 560}), StageRows);
    self->list->sorted->sorted = [self] {
        if (auto game = self->Request().game.Lock()) game->GetTally().OnPickerSorted();
    };
}

}
