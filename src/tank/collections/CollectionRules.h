/*
 * Connects the record containers of a tank with its rules. A container asks its rule before a
 * change; the rule calls the guard named in its row and answers with a code of the module. After a
 * change the container calls the rule again, which notifies the service and the water. Lists and
 * slots share the guard and the notification, and differ in capacity, replacement and release.
 */
#pragma once
#include "tank/collections/TankCollections.h"
#include "tank/time/TankEquipment.h"

namespace game {

/// The codes with which a tank refuses to change the records of module M.
template <class M> struct TankRefusal {
    static constexpr auto Add = M::AddCode::Refused;
    static constexpr auto Remove = M::RemoveCode::Refused;
};
// Chosen for modules derived from SetCodes, whose refusal to add is called Forbidden.
template <std::derived_from<SetCodes> M> struct TankRefusal<M> {
    static constexpr auto Add = M::AddCode::Forbidden;
    static constexpr auto Remove = M::RemoveCode::Refused;
};
// A full specialisation goes before both templates above, whatever WallBackgroundModule derives
// from.
template <> struct TankRefusal<WallBackgroundModule> {
    static constexpr auto Add = WallBackgroundModule::AddCode::Refused;
    static constexpr auto Remove = WallBackgroundModule::RemoveCode::Held;
};

/// Releases a record that has files of its own. A failure is reported.
inline void ReleaseRecord(WallBackground& wall, ReleaseMode mode) {
    // The failure goes to the reporter and not to the caller, so releasing the other records
    // continues.
    if (auto outcome = wall.Release(mode); !outcome) wall.Context().Resolve<IErrorReporter>().Report(typeid(wall), outcome.Exception());
}
// The overload for all other records. The choice is made at compile time, from the static type of
// the argument.
inline void ReleaseRecord(Shared&, ReleaseMode) {}

/// What the rules of lists and slots share: the guard of their row, and the notification of service and water.
/// `SetRule` is IRecordSetRule, or an interface derived from it.
template <class Row, class SetRule> class CollectionRule : public SetRule {
public:
    using M = typename Row::Module;
    using Item = Ref<typename Row::Record>;

    // Keeps references, so the tank and the row must outlive the rule.
    CollectionRule(ITank& tank, const Row& row) : tank_(tank), row_(row) {}

    typename M::AddResult CanAddRecord(const Item&) override { return M::ToResult(AddCode()); }
    typename M::RemoveResult CanRemoveRecord(const Item&) override { return M::ToResult(RemoveCode()); }

protected:
    // The guard is a pointer to a method of ITankRules and is called each time. With CanChangeFish
    // as guard, a ready-made tank gives true; with CanChangeSupplies it gives NotForThisTank, and
    // so false.
    bool IsAllowed() const { return (tank_.GetRules().*row_.guard)() == TankAvailability::Available; }
    auto AddCode() const { return IsAllowed() ? M::Add.ok : TankRefusal<M>::Add; }
    auto RemoveCode() const { return IsAllowed() ? M::Remove.ok : TankRefusal<M>::Remove; }
    // Replacing has no entry in TankRefusal, so each module used here needs a
    // ReplaceCode::Refused.
    auto ReplaceCode() const { return IsAllowed() ? M::Replace.ok : M::ReplaceCode::Refused; }

    void NotifyServiceAndWater(FunctionRef<void(ITankRecordObserver&)> notify) const {
        // The service is notified before the water, with the same function.
        notify(tank_.GetService());
        tank_.GetEquipment().ForwardRecordChange(notify);
    }

    ITank& tank_;
    const Row& row_;
};

template <class Row>
class TankListRule final : public CollectionRule<Row, IRecordSetRule<typename Row::Module>>, public IRecordListRule<typename Row::Module> {
    using M = typename Row::Module;
    using Item = Ref<typename Row::Record>;

public:
    using CollectionRule<Row, IRecordSetRule<M>>::CollectionRule;

    // The rule is passed twice because it serves as both the set rule and the list rule.
    typename Row::Container CreateContainer() { return {this->tank_.Context(), *this, *this}; }

    int MaxCount(const Item&) override { return this->row_.capacity; }
    typename M::AddCode CanAdd(const Item& item) override {
        // The service is asked only if the tank allows the change; its own code is then returned
        // as it is.
        return this->IsAllowed() ? this->tank_.GetService().CanAdd(*item) : TankRefusal<M>::Add;
    }
    typename M::RemoveCode CanRemove(const Item&) override {
        // A row without allowsRemoval refuses for every tank, whatever its guard would say.
        return this->row_.allowsRemoval ? this->RemoveCode() : TankRefusal<M>::Remove;
    }
    typename M::ReplaceCode CanReplace(const Item&, const Item&) override { return this->ReplaceCode(); }
    MoveOutcome CanMove(const Item&, const Item&) override { return this->IsAllowed() ? MoveOutcome::Done : MoveOutcome::NotApplicable; }

    void OnAdded(const Item& item, const Ref<Shared>& context) override {
        this->NotifyServiceAndWater([&](ITankRecordObserver& observer) { observer.OnAdded(*item, context); });
    }
    void OnRemoved(const Item& item, int) override {
        this->NotifyServiceAndWater([&](ITankRecordObserver& observer) { observer.OnRemoved(*item); });
        // Stays after the notification, so that the observers still see the record before its
        // files are released.
        ReleaseRecord(*item, ReleaseMode::Drop);
    }
    void OnReplaced(const Item& old, const Item& item) override {
        this->NotifyServiceAndWater([&](ITankRecordObserver& observer) { observer.OnReplaced(*old, *item); });
        // Only the old record is released; the new one is now in the list.
        ReleaseRecord(*old, ReleaseMode::Drop);
    }
};

template <class Row> class TankSlotRule final : public CollectionRule<Row, IRecordSlotRule<typename Row::Module>> {
    using M = typename Row::Module;
    using Item = Ref<typename Row::Record>;

public:
    using CollectionRule<Row, IRecordSlotRule<M>>::CollectionRule;

    typename Row::Container CreateContainer() { return {this->tank_.Context(), *this}; }

    // Null if the row has no default. Removing the record then leaves the slot empty.
    Item CreateReplacement() override { return this->row_.createDefault ? this->row_.createDefault(this->tank_) : nullptr; }
    typename M::AddCode CanAdd(const Item&) override { return this->AddCode(); }
    typename M::RemoveCode CanRemove(const Item&) override { return this->RemoveCode(); }
    typename M::ReplaceCode CanReplace(const Item&) override { return this->ReplaceCode(); }

    // Adding and removing are both reported as a replacement. Here the old record is null, and on
    // removal without a default the new one is, so observers of OnChanged must accept null on
    // either side.
    void OnAdded(const Item& item, const Ref<Shared>&) override { OnReplaced({}, item); }
    void OnRemoved(const Item& old, const Item& replacement) override { OnReplaced(old, replacement); }
    void OnReplaced(const Item& old, const Item& item) override {
        auto notify = [&](ITankRecordObserver& observer) { observer.OnChanged(old.Get(), item.Get()); };
        // Rows that do not affect the water notify the service alone, which leaves the equipment
        // undisturbed.
        if (this->row_.affectsWater) this->NotifyServiceAndWater(notify);
        else notify(this->tank_.GetService());
    }
};

}
