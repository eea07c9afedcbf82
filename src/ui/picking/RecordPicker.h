#pragma once
#include "ui/panels/UiManager.h"
#include "ui/picking/PickPlace.h"
#include "ui/picking/PickerRequest.h"

namespace game {

/// The facts of a list from which the player picks a record. The rows stand in RecordPickers.h.
template <class R, class P, class L, class K = L> struct RecordPicker {
    using Place = PickPlace<R, P>;
    using Listed = L;
    using Picked = K;   ///< what the screen makes from the listed record

    ScreenId screen;
    const ListFacts<L>* rows;   ///< how the list shows the records, and who keeps its order and its filter
    std::vector<Ref<L>> (*list)(const Place& place);
    /// Returns the present choice, or null.
    Ref<L> (*marked)(const Place& place) = [](const Place&) { return Ref<L>(); };
    /// For pickers whose list depends on the place. Null: always `rows`.
    const ListFacts<L>* (*rowsFor)(const Place& place) = nullptr;
};

/// Lists depend on the tanks of the game: a place in a tank that is sold has no candidates.
void ObserveTanks(const WeakRef<IGameState>& game, const RowObserver& observe);

/// Opens the picker for this place. `answer` gets the place and what was picked, or null if the player has confirmed without a choice.
/// It is not called if the place is gone by then.
template <class R, class P, class L, class K, class Answer>
void OpenPicker(const RecordPicker<R, P, L, K>& picker, const PickPlace<R, P>& place, Answer answer) {
    auto list = [&picker, weak = WeakPlace(place)] {
        auto found = weak.Find();
        return found ? picker.list(*found) : std::vector<Ref<L>>();
    };
    auto answerIfFound = [answer, weak = WeakPlace(place)](const Ref<K>& picked) {
        if (auto found = weak.Find()) answer(*found, picked);
    };
    auto request = New<PickerRequest<L, K>>(place.Context(), picker.screen, list, answerIfFound);
    request->marked = picker.marked(place);
    request->tank = place.tank;
    request->rows = picker.rowsFor ? picker.rowsFor(place) : picker.rows;
    request->observe = [game = WeakRef(place.Owner())](const RowObserver& observe) { ObserveTanks(game, observe); };
    place.Context().template Resolve<UiManager>().Open(request);
}

}
