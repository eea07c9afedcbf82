#pragma once
#include "base/ObservableList.h"
#include "records/money/PaidOperation.h"

namespace game {

/// An observable list of a record's values, each of which is changed for money, such as the targets of a regulator.
/// Works like PaidSetting; the record's operation also receives the index of the value:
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
    template <class... A> auto Check(const Value& value, int index, A&&... arguments) const {
        return Operation.Check(record_, value, index, arguments...);
    }
    /// Throws IndexError for an invalid index.
    template <class... A> Code Set(const Value& value, int index, A&&... arguments) {
        if (value == Values()[index]) return Facts::Codes.ok;
        auto store = [&](const Value& stored) { Store(stored, index); };
        return Operation.RunAndStore(store, Values()[index], record_, value, index, arguments...);
    }

private:
    void Store(const Value& value, int index) {
        values_[index] = value;
        values_.RaiseChanged();
    }
    Record& record_;
    ObservableList<Value> values_;
};

}
