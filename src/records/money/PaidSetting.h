#pragma once
#include "core/ObservableValue.h"
#include "records/money/PaidOperation.h"

namespace game {

// The value types of most settings are compiled once, not in every module.
extern template class ObservableValue<bool>;
extern template class ObservableValue<int>;
extern template class ObservableValue<float>;

/// An observable value of a record that is changed for money. The record's operation checks and applies a new value:
///
///     static constexpr PaidOperation SizeChange{PricedChange::FishSize, &Fish::CheckSize, &Fish::ApplySize};
///     PaidSetting<SizeChange> size{*this, 1.0f};
template <const auto& Operation> class PaidSetting {
    using Facts = std::remove_cvref_t<decltype(Operation)>;
    using Record = typename Facts::Record;
    using Code = typename Facts::Code;

public:
    using Value = typename Facts::Value;

    PaidSetting(Record& record, Value initial) : record_(record), value_(std::move(initial)) {}

    const Value& Get() const { return value_.Value(); }
    IObservableProperty<Value>& Observable() { return value_; }
    /// Stores the value without checking, paying or applying it: for loading, and for changes by the simulation.
    void Restore(Value value) { value_.Set(std::move(value)); }

    Amount Cost() const { return Operation.CostFor(record_); }
    template <class... A> auto Check(const Value& value, A&&... arguments) const { return Operation.Check(record_, value, arguments...); }
    /// Pays for the value, stores it and applies it. If that is refused or throws, the value and the balance are restored.
    template <class... A> Code Set(const Value& value, A&&... arguments) {
        if (value == Get()) return Facts::Codes.ok;
        return Operation.RunAndStore([&](const Value& stored) { Restore(stored); }, Get(), record_, value, arguments...);
    }

private:
    Record& record_;
    ObservableValue<Value> value_;
};

}
