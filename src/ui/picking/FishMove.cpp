#include "ui/picking/FishMove.h"
#include "modules/fish/FishSet.h"
#include "ui/picking/RecordPickers.h"

namespace game {

namespace {

using AddCode = FishModule::AddCode;
using RemoveCode = FishModule::RemoveCode;

/// Returns why the fish has stayed, or null if it has moved. A fish that can't leave its tank isn't left in both.
Text Move(const Ref<Fish>& fish, const ITank& home, const ITank& target) {
    auto& context = home.Context();
    auto copy = New<Fish>(target.Owner(), fish->ToSeed(), target.Shape());
    copy->Name().SetText(fish->Name().GetText());
    if (auto added = target.GetFish().Add(copy, &fish->GetService()); added != AddCode::Ok)
        return TextOf(FishModule::ToResult(added), FishModule::AddTexts, context);
    auto removed = home.GetFish().Remove(fish);
    if (removed == RemoveCode::Ok) return {};
    target.GetFish().Remove(copy);
    return EnumNameText(removed);
}

}

void MoveFish(Dialogs& dialogs, const DialogOptions& options, const Ref<ITank>& home, const Ref<Fish>& fish, const Action& done) {
    OpenPicker(Pickers::Tanks, {home, fish}, [dialogs = Ref(&dialogs), options, done](auto& place, const Ref<ITank>& target) {
        if (!target || !IsInGame(*target)) return;
        if (auto refusal = Move(place.record, *place.tank, *target)) return dialogs->ShowOutcome(options, refusal);
        dialogs->ShowNotice(options, LocalizedText::Create("Fish.Moved", place.Context()), 0.5f);
        if (done) done();
    });
}

}
