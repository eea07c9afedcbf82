#pragma once
#include "core/ObservableValue.h"
#include "records/money/Amount.h"
#include <optional>

namespace game {

class DataReader;
class DataWriter;

/// What somebody holds of each kind of money, and who wants to know when it changes.
/// A kind that was never written is empty, which is not the same as zero. Nothing keeps a holding from going below zero: ask IsShortOf first.
class AmountSlots final : public IChangeNotifier {
public:
    using Slot = std::optional<BigInteger>;

    AmountSlots() = default;
    explicit AmountSlots(const Amount& first) { SlotFor(first.Kind()) = first.Value(); }
    /// Copies what is held. A copy starts unwatched, which makes it right for trying out a change.
    AmountSlots(const AmountSlots& other) : IChangeNotifier(), slots_(other.slots_) {}
    /// Those who watch this one stay and are told.
    AmountSlots& operator=(const AmountSlots& other);
    bool operator==(const AmountSlots& other) const { return slots_ == other.slots_; }
    Event<>& Changes() override { return changes_; }

    /// Empty for a number that is no kind.
    const Slot& Get(AmountKind kind) const;
    /// Each change tells those who watch, once. What is no kind counts as Unit.
    void Set(const Amount& amount);
    void Add(const Amount& amount);
    void Deduct(const Amount& amount);
    void AddAll(const AmountSlots& amounts);
    void DeductAll(const AmountSlots& amounts);

    /// Whether a cost can't be paid from what is held. Nobody is short of zero.
    bool IsShortOf(const Amount& cost) const;
    /// Everything held, each kind converted by itself.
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

    /// Stored as the kinds that are held, then their values.
    void Write(DataWriter& writer) const;
    static AmountSlots Read(DataReader& reader, std::uint16_t version);

private:
    Slot& SlotFor(AmountKind kind) { return slots_[AmountKinds::IsKnown(kind) ? std::size_t(kind) : 0]; }
    bool AllAre(bool (AmountSlots::*test)(AmountKind) const) const;

    std::array<Slot, AmountKinds::All.size()> slots_;
    Event<> changes_;
};

}
