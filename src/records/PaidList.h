#pragma once
#include "base/ObservableList.h"
#include "records/PaidOperation.h"

namespace game {

/// A record's values that others watch and that people may change for money one by one, like the targets of a regulator.
/// It works as a PaidSetting does; the record's operation also gets the place of the value:
///
///     static constexpr PaidOperation TargetChange{PricedChange::RegulatorSetpoint, &Regulator::CheckTarget, &Regulator::ApplyTarget};
///     PaidList<TargetChange> targets{*this, {20, 25}};
template <const auto& Operation> class PaidList {
    using Facts = std::remove_cvref_t<decltype(Operation)>;
    using Record = typename Facts::Record;
    using Code = typename Facts::Code;

public:
    using Value = typename Facts::Value;

    PaidList(Record& record, std::vector<Value> initial) : record_(record), values_(std::move(initial)) {}

    const ObservableList<Value>& Values() const { return values_; }

    Amount Cost() const { return Operation.CostFor(record_); }
    template <class... A> auto Check(const Value& value, int place, A&&... arguments) const {
        return Operation.Check(record_, value, place, arguments...);
    }
    /// An error when there is no such place.
    template <class... A> Code Set(const Value& value, int place, A&&... arguments) {
        if (value == Values()[place]) return Facts::Codes.ok;
        auto store = [&](const Value& accepted, auto&& apply) {
            const Value previous = Values()[place];
            return Provisionally(
                Facts::Codes, [&] { Store(accepted, place); }, [&] { Store(previous, place); }, apply);
        };
        return Operation.RunWith(store, record_, value, place, arguments...);
    }

private:
    void Store(const Value& value, int place) {
        values_[place] = value;
        values_.RaiseChanged();
    }
    Record& record_;
    ObservableList<Value> values_;
};

}
