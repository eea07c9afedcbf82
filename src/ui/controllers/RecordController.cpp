/*
 * Keeps one selected record and sells, locks or acts on records in the same way for fish,
 * decorations and lamps. What differs between them comes from RecordFacts. Each change of the
 * selection goes through the virtual Select, which updates the observable value and the scene
 * together. Selling requires the tank twice, before the question and when the confirmed action
 * runs, since the dialog may stay open in between.
 */
#include "ui/controllers/RecordController.h"
#include "tank/ITank.h"
#include "text/messages/Message.h"
#include "ui/controllers/RecordFacts.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

template <class Record> RecordController<Record>::RecordController(const ControllerParts& parts) : Controller(parts) {
    modes_.Observable().SubscribeValue(Bind<&RecordController::OnModeChanged>(this));
}

template <class Record> void RecordController<Record>::OnModeChanged(const UiMode& mode) {
    if (!RecordFacts<Record>::IsEditor(mode)) ClearSelection();
}

// The selection

template <class Record> bool RecordController<Record>::IsExcluded(const ITank* tank, const Ref<Record>& record) const {
    return record && !(tank && RecordFacts<Record>::SetOf(*tank).Items().Contains(record));
}

template <class Record> bool RecordController<Record>::TrySelect(const ITank* tank, const Ref<Record>& record) {
    // The record that is selected already passes without the test, so selecting it again succeeds
    // even if it has left the tank. Null is never excluded and therefore clears the selection.
    if (record != selected_.Value() && IsExcluded(tank, record)) return false;
    Select(record);
    return true;
}

// An override has to call this, because nothing else sets the value and tells the scene.
template <class Record> void RecordController<Record>::Select(const Ref<Record>& record) {
    if (record == selected_.Value()) return;
    selected_.Set(record);
    RecordFacts<Record>::Select(context_.Resolve<IGameControls>(), record.Get());
}

template <class Record> void RecordController<Record>::DeselectIfSelected(const Ref<Record>& record) {
    if (record == selected_.Value()) ClearSelection();
}

// Actions

template <class Record>
void RecordController<Record>::Sell(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Record>& record) {
    if (!RequireTank(options, tank.Get())) return;
    if (!record) return ReportNoRecord(options);
    // The refund and the question are worked out now, for the dialog. The sale itself is left to
    // the set, once the player has agreed.
    const Amount refund = record->RefundValue();
    const auto question = RecordFacts<Record>::RemoveQuestionOf(*record);
    dialogs_.ConfirmRemoval(options, question, refund, [self = Ref(this), options, tank, record] {
        using Module = typename RecordFacts<Record>::Module;
        if (!self->RequireTank(options, tank.Get())) return;
        // The scope is what refuses a locked record. It is applied at the time of the sale, so a
        // record that was locked after the question appeared is refused too.
        auto result = RecordFacts<Record>::SetOf(*tank).Sell(record, RecordScope::Unlocked);
        // The player may have selected another record meanwhile, which must stay selected.
        if (result == Module::RemoveResults.ok) self->DeselectIfSelected(record);
        else self->Report(options, result, Module::RemoveTexts);
    });
}

template <class Record>
void RecordController<Record>::SellInScope(const DialogOptions& options, const Ref<ITank>& tank, RecordScope scope) {
    using Module = typename RecordFacts<Record>::Module;
    if (!RequireTank(options, tank.Get())) return;
    // Adds up the count and the amount for the question. If that fails, nothing is sold.
    auto result = RecordFacts<Record>::SetOf(*tank).TotalAmounts(scope);
    if (!result) return Report(options, Module::RemoveResults.failed);
    const auto total = result.Value();
    auto sell = [self = Ref(this), options, tank, scope] {
        if (!self->RequireTank(options, tank.Get())) return;
        auto result = RecordFacts<Record>::SetOf(*tank).SellInScope(scope);
        // Clears the selection whatever it was, so even a locked record that the scope has spared
        // is no longer selected.
        if (result == Module::RemoveResults.ok) self->ClearSelection();
        else self->Report(options, result, Module::RemoveTexts);
    };
    // A stage's tank gives back what it has in store.
    const bool isStored = tank->GetOrigin() == TankOrigin::ReadyMade;
    // Only the wording depends on the origin of the tank. The amount and the sale are the same for
    // both.
    const Message<std::int32_t> question{isStored ? "Stage.PutBackQuestion" : RecordFacts<Record>::RemoveAllKey};
    // With 3 records the question is given the 3 and the dialog their total amount. With none
    // there is nothing to ask, but the sale still runs, so that the set decides on the result.
    if (total.count > 0) dialogs_.ConfirmRemoval(options, question(total.count, context_), total.amount, sell);
    else sell();
}

template <class Record> ActionStatus RecordController<Record>::ToggleLock(const DialogOptions& options, const Ref<Record>& record) {
    if (!record) return ReportRefusal(options, ActionStatus::NoRecord);
    // A locked record becomes Normal, and one in any other state becomes Locked.
    record->SetFlag(IsLocked(*record) ? ItemState::Normal : ItemState::Locked);
    return ActionStatus::Done;
}

template <class Record>
ActionStatus RecordController<Record>::RunIfUnlocked(const DialogOptions& options, const Ref<Record>& record,
                                                     FunctionRef<void(Record&)> run) {
    if (!record) return ReportRefusal(options, ActionStatus::NoRecord);
    if (IsLocked(*record)) return ReportRefusal(options, ActionStatus::Locked);
    // Called before this method returns and not stored, so a FunctionRef to a temporary lambda of
    // the caller is still valid.
    run(*record);
    return ActionStatus::Done;
}

// Hands the status back, so that a caller can report and return it in one statement.
template <class Record> ActionStatus RecordController<Record>::ReportRefusal(const DialogOptions& options, ActionStatus status) const {
    if (status != ActionStatus::Done) Report(options, status, ActionTexts);
    return status;
}

// The member bodies are in this source file, so other files can link only to the kinds
// instantiated here. A further kind needs its own line and a specialization of RecordFacts.
template class RecordController<Fish>;
template class RecordController<Decoration>;
template class RecordController<Lamp>;

}
