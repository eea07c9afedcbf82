#pragma once
#include "core/ObservableValue.h"
#include "records/money/PaidOperation.h"

namespace game {

/// A record's value that others watch and that people may change for money. The record's operation checks a value and hands it on:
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
    IObservableProperty<Value>& Watched() { return value_; }
    /// Stores without asking, paying or handing on: for what was saved, and what the simulation changes.
    void Restore(Value value) { value_.Set(std::move(value)); }

    Amount Cost() const { return Operation.CostFor(record_); }
    template <class... A> auto Check(const Value& value, A&&... arguments) const { return Operation.Check(record_, value, arguments...); }
    /// Pays for the value, stores it and hands it on. When that is refused or fails, value and money are back where they were.
    template <class... A> Code Set(const Value& value, A&&... arguments) {
        if (value == Get()) return Facts::Codes.ok;
        auto store = [&](const Value& accepted, auto&& apply) {
            const Value previous = Get();
            return Provisionally(
                Facts::Codes, [&] { Restore(accepted); }, [&] { Restore(previous); }, apply);
        };
        return Operation.RunWith(store, record_, value, arguments...);
    }

private:
    Record& record_;
    ObservableValue<Value> value_;
};

}
