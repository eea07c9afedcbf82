/*
 * Moves a fish between tanks by adding a copy to the target before taking the original out of its
 * home, so that a refusal at either step leaves the fish where it was.
 */
#include "ui/picking/FishMove.h"
#include "modules/fish/FishSet.h"
#include "ui/picking/FishRefusal.h"
#include "ui/picking/RecordPickers.h"

namespace game {

Text TryMoveFish(const Ref<Fish>& fish, const ITank& home, const ITank& target) {
    using AddCode = FishModule::AddCode;
    using RemoveCode = FishModule::RemoveCode;
    auto copy = fish->Duplicate(target.Owner(), target.Shape());
    // Only Ok counts as added: a discouraged fish, whose tank the picker does offer, is refused
    // here with its reason.
    if (auto added = target.GetFish().Add(copy); added != AddCode::Ok) return FishRefusalText(FishModule::ToResult(added), *copy, target);
    auto removed = home.GetFish().Remove(fish);
    if (removed == RemoveCode::Ok) return {};
    target.GetFish().Remove(copy);   // a fish that can't leave its tank isn't left in both
    return TextOf(removed, {}, home.Context());
}

void MoveFish(Dialogs& dialogs, const DialogOptions& options, const Ref<ITank>& home, const Ref<Fish>& fish, const Action& done) {
    OpenPicker(Pickers::Tanks, {home, fish}, [dialogs = Ref(&dialogs), options, done](auto& place, const Ref<ITank>& target) {
        // Null means that the player confirmed without a choice. The picker has found the home and
        // the fish again by now, but not the target, which may have left the game.
        if (!target || !IsInGame(*target)) return;
        if (auto refusal = TryMoveFish(place.record, *place.tank, *target)) return dialogs->ShowOutcome(options, refusal);
        dialogs->ShowNotice(options, LocalizedText::Create("Fish.Moved", place.Context()), 2);
        if (done) done();
    });
}

}
