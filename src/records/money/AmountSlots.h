#pragma once
#include "core/ObservableValue.h"
#include "records/money/Amount.h"
#include <optional>

namespace game {

class DataReader;
class DataWriter;

/// An observable balance with one slot for each kind of money.
/// A slot that was never written is empty, which differs from zero. A balance can go negative: call IsShortOf first.
class AmountSlots final : public IChangeNotifier {
public:
    using Slot = std::optional<BigInteger>;

    AmountSlots() = default;
    explicit AmountSlots(const Amount& first) { SlotFor(first.Kind()) = first.Value(); }
    /// Copies the amounts but not the listeners, so a change can be tried out on the copy.
    AmountSlots(const AmountSlots& other) : IChangeNotifier(), slots_(other.slots_) {}
    /// Keeps this object's listeners and notifies them.
    AmountSlots& operator=(const AmountSlots& other);
    bool operator==(const AmountSlots& other) const { return slots_ == other.slots_; }
    Event<>& Changes() override { return changes_; }

    /// Returns an empty slot for an unknown kind.
    const Slot& Get(AmountKind kind) const;
    /// Each of these notifies the listeners once. An unknown kind counts as Unit.
    void Set(const Amount& amount);
    void Add(const Amount& amount);
    void Deduct(const Amount& amount);
    void AddAll(const AmountSlots& amounts);
    void DeductAll(const AmountSlots& amounts);

    /// Returns true if the balance can't cover the cost. A cost of zero is always covered.
    bool IsShortOf(const Amount& cost) const;
    /// Returns the sum of all slots, each converted and rounded separately.
    Amount Total(AmountKind kind, RoundingMode mode) const;

    bool Has(AmountKind kind) const { return Get(kind).has_value(); }
    bool IsNegative(AmountKind kind) const { return Has(kind) && Get(kind)->Sign() < 0; }
    bool IsZero(AmountKind kind) const { return Has(kind) && Get(kind)->IsZero(); }
    bool IsPositive(AmountKind kind) const { return Has(kind) && Get(kind)->Sign() > 0; }
    bool IsNegativeOrEmpty(AmountKind kind) const { return !Has(kind) || IsNegative(kind); }
    bool IsZeroOrEmpty(AmountKind kind) const { return !Has(kind) || IsZero(kind); }
    bool IsPositiveOrEmpty(AmountKind kind) const { return !Has(kind) || IsPositive(kind); }
    bool AllNegativeOrEmpty() const { return AllAre(&AmountSlots::IsNegativeOrEmpty); }
    bool AllZeroOrEmpty() const { return AllAre(&AmountSlots::IsZeroOrEmpty); }
    bool AllPositiveOrEmpty() const { return AllAre(&AmountSlots::IsPositiveOrEmpty); }

    /// Writes the kinds that are set, then their values.
    void Write(DataWriter& writer) const;
    static AmountSlots Read(DataReader& reader, std::uint16_t version);

private:
    Slot& SlotFor(AmountKind kind) { return slots_[AmountKinds::IsKnown(kind) ? std::size_t(kind) : 0]; }
    bool AllAre(bool (AmountSlots::*test)(AmountKind) const) const;

    std::array<Slot, AmountKinds::All.size()> slots_;
    Event<> changes_;
};

}
