#pragma once
#include "tank/ITank.h"
#include "ui/panels/ScreenRequest.h"
#include "ui/switches/RowOwners.h"
#include <utility>
#include <vector>

namespace game {

template <class Record> struct ListFacts;

/// Opens a list from which the player picks one record:
///
///     auto request = New<PickerRequest<RoomLink, Room>>(context, ScreenId::RoomPicker, [=] { return ListRooms(*tank); }, assign);
///     request->marked = tank->GetRoom().CurrentLink();
///     request->tank = tank;
///     context.Resolve<UiManager>().Open(request);
///
/// `Picked` is what the screen makes from the listed record, where that differs. Closing the screen answers nobody.
template <class Listed, class Picked = Listed> struct PickerRequest : ScreenRequest {
    using ListFunction = std::function<std::vector<Ref<Listed>>()>;
    using AnswerFunction = std::function<void(const Ref<Picked>& picked)>;

    const ListFunction list;   ///< returns the candidates as they are now
    Ref<Listed> marked;        ///< the present choice; may be null
    /// Keeps the list's order and filters. Without one the program does.
    WeakRef<ITank> tank;
    /// Names what the candidates depend on; the list is loaded again after a change. May be empty.
    std::function<void(const RowObserver& observe)> observe;
    /// How the list shows its records, where one screen has several such lists. Null: as its prefab was built.
    const ListFacts<Listed>* rows = nullptr;

    PickerRequest(ServiceContainer& context, ScreenId screen, ListFunction list, AnswerFunction answer, ShowOptions options = {})
        : ScreenRequest(context, screen, std::move(options)), list(std::move(list)), answer_(std::move(answer)) {}

    /// Hands over what was picked, once. Call it after closing the screen.
    void Answer(const Ref<Picked>& picked) {
        auto answer = std::exchange(answer_, {});
        if (answer) answer(picked);
    }

private:
    AnswerFunction answer_;
};

}
