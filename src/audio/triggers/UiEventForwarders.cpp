/*
 * Hands the interface's events on to an `AudioEventTrigger`. `AddTo` walks a table that pairs
 * kinds of event with functions, and calls the functions of the kinds that the trigger has a
 * record for. Such a function puts one small component on the trigger's object, which implements
 * the handler interfaces that its event needs and passes the kind to `Notify`.
 */
#include "audio/triggers/UiEventForwarders.h"
#include "audio/triggers/AudioEventTrigger.h"
#include "engine/ui/events/Handlers.h"

namespace game {

namespace {

using Kind = TriggerEventKind;
using Pointer = engine::PointerEvent;

class UiEventForwarder : public engine::Component {
public:
    // Weak, so that a forwarder doesn't keep its trigger in memory. `Add` sets it right after the
    // component is made.
    WeakRef<AudioEventTrigger> trigger;

protected:
    void Forward(Kind kind) const {
        // The locked reference holds the trigger while `Notify` runs. If the trigger is gone, the
        // event is dropped.
        if (auto alive = trigger.Lock(); engine::Alive(alive)) alive->Notify(kind);
    }
};

struct EnterForwarder : UiEventForwarder, engine::IPointerEnterHandler {
    void OnPointerEnter(const Pointer& /*event*/) override { Forward(Kind::UiPointerEnter); }
};
struct ExitForwarder : UiEventForwarder, engine::IPointerExitHandler {
    void OnPointerExit(const Pointer& /*event*/) override { Forward(Kind::UiPointerExit); }
};
struct DownForwarder : UiEventForwarder, engine::IPointerDownHandler {
    void OnPointerDown(const Pointer& /*event*/) override { Forward(Kind::UiPointerDown); }
};
/// An object gets the end of a press only if it handles the beginning, and likewise for drags.
struct UpForwarder : UiEventForwarder, engine::IPointerDownHandler, engine::IPointerUpHandler {
    // Stays empty so that `DownForwarder` alone reports the press. With records for both kinds the
    // object has two handlers of it, and forwarding here as well would report it twice.
    void OnPointerDown(const Pointer& /*event*/) override {}
    void OnPointerUp(const Pointer& /*event*/) override { Forward(Kind::UiPointerUp); }
};
struct ClickForwarder : UiEventForwarder, engine::IPointerClickHandler {
    void OnPointerClick(const Pointer& /*event*/) override { Forward(Kind::UiPointerClick); }
};
struct DragForwarder : UiEventForwarder, engine::IDragHandler {
    void OnDrag(const Pointer& /*event*/) override { Forward(Kind::UiDrag); }
};
struct BeginDragForwarder : UiEventForwarder, engine::IDragHandler, engine::IBeginDragHandler {
    // Stays empty for the same reason: with records for the beginning, the drag and the end, three
    // components handle each drag, and only `DragForwarder` may report it.
    void OnDrag(const Pointer& /*event*/) override {}
    void OnBeginDrag(const Pointer& /*event*/) override { Forward(Kind::UiBeginDrag); }
};
struct EndDragForwarder : UiEventForwarder, engine::IDragHandler, engine::IEndDragHandler {
    void OnDrag(const Pointer& /*event*/) override {}
    void OnEndDrag(const Pointer& /*event*/) override { Forward(Kind::UiEndDrag); }
};
struct DropForwarder : UiEventForwarder, engine::IDropHandler {
    void OnDrop(const Pointer& /*event*/) override { Forward(Kind::UiDrop); }
};
struct ScrollForwarder : UiEventForwarder, engine::IScrollHandler {
    void OnScroll(const Pointer& /*event*/) override { Forward(Kind::UiScroll); }
};
struct SelectForwarder : UiEventForwarder, engine::ISelectHandler {
    void OnSelect() override { Forward(Kind::UiSelect); }
};
struct DeselectForwarder : UiEventForwarder, engine::IDeselectHandler {
    void OnDeselect() override { Forward(Kind::UiDeselect); }
};
struct UpdateSelectedForwarder : UiEventForwarder, engine::IUpdateSelectedHandler {
    void OnUpdateSelected() override { Forward(Kind::UiUpdateSelected); }
};
struct MoveForwarder : UiEventForwarder, engine::IMoveHandler {
    // The direction is dropped: the trigger learns only that there was a move.
    void OnMove(const engine::Vector2& /*direction*/) override { Forward(Kind::UiMove); }
};
struct SubmitForwarder : UiEventForwarder, engine::ISubmitHandler {
    void OnSubmit() override { Forward(Kind::UiSubmit); }
};
struct CancelForwarder : UiEventForwarder, engine::ICancelHandler {
    void OnCancel() override { Forward(Kind::UiCancel); }
};

// Each instance has the same signature, so the table can hold them as plain function pointers.
template <class Forwarder> void Add(AudioEventTrigger& trigger) { trigger.GetGameObject().AddComponent<Forwarder>()->trigger = &trigger; }

struct ForwarderFacts {
    Kind kind;
    void (*add)(AudioEventTrigger&);
};
// A new kind of interface event needs a forwarder and a row here; without the row, its records get
// no component from `AddTo`.
constexpr ForwarderFacts Forwarders[] = {
    {Kind::UiPointerEnter, Add<EnterForwarder>},
    {Kind::UiPointerExit, Add<ExitForwarder>},
    {Kind::UiPointerDown, Add<DownForwarder>},
    {Kind::UiPointerUp, Add<UpForwarder>},
    {Kind::UiPointerClick, Add<ClickForwarder>},
    {Kind::UiBeginDrag, Add<BeginDragForwarder>},
    {Kind::UiDrag, Add<DragForwarder>},
    {Kind::UiEndDrag, Add<EndDragForwarder>},
    {Kind::UiDrop, Add<DropForwarder>},
    {Kind::UiScroll, Add<ScrollForwarder>},
    {Kind::UiSelect, Add<SelectForwarder>},
    {Kind::UiDeselect, Add<DeselectForwarder>},
    {Kind::UiUpdateSelected, Add<UpdateSelectedForwarder>},
    {Kind::UiMove, Add<MoveForwarder>},
    {Kind::UiSubmit, Add<SubmitForwarder>},
    {Kind::UiCancel, Add<CancelForwarder>},
};

}

// Call this once for a trigger, when its records are in place. It doesn't look for forwarders that
// were added before, and a record that comes later gets none.
void UiEventForwarders::AddTo(AudioEventTrigger& trigger) {
    for (auto& [kind, add] : Forwarders)
        if (trigger.eventRecords.ContainsKey(kind)) add(trigger);
}

}
