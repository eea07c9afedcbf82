/*
 * Counts losses per thread and reports those since the watch was created. The counters only grow,
 * so ShowLosses must run on the thread that did the restoring.
 */
#include "records/catalogue/SkipWatch.h"
#include "api/IUiService.h"
#include "core/texts/LocalizedText.h"

namespace game {

void SkipWatch::NoteUnknownFish() {
    NoteSkip();
    ++counts_.unknownFish;
}

void SkipWatch::NoteDefaultGround() {
    NoteSkip();
    ++counts_.defaultGrounds;
}

void SkipWatch::ShowLosses(ServiceContainer& context) const {
    auto show = [&](std::string_view key) {
        // Each message is guarded separately, so failing to show one doesn't stop the other.
        ReportErrors(context, typeid(*this), [&] { context.Resolve<IUiService>().ShowMessage(LocalizedText::Create(key, context)); });
    };
    if (counts_.defaultGrounds != before_.defaultGrounds) show("Game.NewGround");
    if (SawUnknownFish()) show("Game.UnknownFish");
}

}
