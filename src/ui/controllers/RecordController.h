#pragma once
#include "api/kinds/UiMode.h"
#include "base/FunctionRef.h"
#include "core/ObservableValue.h"
#include "records/RecordCodes.h"
#include "ui/controllers/ChoiceSteps.h"
#include "ui/controllers/Controller.h"

namespace game {

/// The player's selection among a tank's fish, decorations or lamps, and what can be done with all of them.
///
///     fish.TrySelect(tank, found);
///     fish.Sell({.reportFailures = true, .confirmFirst = true}, tank, fish.Selected().Value());
template <class Record> class RecordController : public Controller {
public:
    explicit RecordController(const ControllerParts& parts);

    /// Is null while nothing is selected. Leaving the editor of these records clears it.
    IObservableProperty<Ref<Record>>& Selected() { return selected_; }
    /// Returns whether this record can't be selected because it isn't in the tank. Either may be null; "no record" is never excluded.
    bool IsExcluded(const ITank* tank, const Ref<Record>& record) const;
    /// Returns whether the record is selected afterwards.
    bool TrySelect(const ITank* tank, const Ref<Record>& record);
    void ClearSelection() { Select({}); }
    void DeselectIfSelected(const Ref<Record>& record);

    /// Call it when the player turns to another tank, a dive site or nothing.
    virtual void OnTargetChanged(const Ref<ITank>& /*tank*/) { ClearSelection(); }
    /// Call it when another game begins.
    virtual void OnGameChanged() { ClearSelection(); }

    /// Refuses a locked record.
    void Sell(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Record>& record);
    /// Sells all records of the tank, or the unlocked ones.
    void SellInScope(const DialogOptions& options, const Ref<ITank>& tank, RecordScope scope);
    /// Locks an unlocked record, and the other way round.
    ActionStatus ToggleLock(const DialogOptions& options, const Ref<Record>& record);
    /// Calls `run` if there is a record and it isn't locked.
    ActionStatus RunIfUnlocked(const DialogOptions& options, const Ref<Record>& record, FunctionRef<void(Record&)> run);

protected:
    ActionStatus ReportRefusal(const DialogOptions& options, ActionStatus status) const;
    virtual void Select(const Ref<Record>& record);

private:
    void OnModeChanged(const UiMode& mode);

    ObservableValue<Ref<Record>> selected_;
};

}
