/*
 * Changes, sums and stores a balance with one optional slot per kind. Single amounts are written
 * through SlotFor, which falls back to the Unit slot for an unknown kind, while Get reads such a
 * kind as empty. Each public change raises the event after all its slots are updated, so listeners
 * see the finished balance.
 */
#include "records/money/AmountSlots.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include <algorithm>

namespace game {

static void AddTo(AmountSlots::Slot& slot, const BigInteger& value) {
    if (slot) *slot += value;
    else slot = value;
}
static void DeductFrom(AmountSlots::Slot& slot, const BigInteger& value) {
    // An empty slot counts as zero here: deducting 5 from it leaves -5.
    if (slot) *slot -= value;
    else slot = -value;
}

AmountSlots& AmountSlots::operator=(const AmountSlots& other) {
    slots_ = other.slots_;
    changes_.Raise();
    return *this;
}

const AmountSlots::Slot& AmountSlots::Get(AmountKind kind) const {
    // Static, because the returned reference must outlive the call.
    static const Slot none;
    return AmountKinds::IsKnown(kind) ? slots_[std::size_t(kind)] : none;
}

void AmountSlots::Set(const Amount& amount) {
    SlotFor(amount.Kind()) = amount.Value();
    changes_.Raise();
}
void AmountSlots::Add(const Amount& amount) {
    AddTo(SlotFor(amount.Kind()), amount.Value());
    changes_.Raise();
}
void AmountSlots::Deduct(const Amount& amount) {
    DeductFrom(SlotFor(amount.Kind()), amount.Value());
    changes_.Raise();
}
void AmountSlots::AddAll(const AmountSlots& amounts) {
    for (std::size_t i = 0; i < slots_.size(); ++i)
        if (auto& value = amounts.slots_[i]) AddTo(slots_[i], *value);
    changes_.Raise();
}
void AmountSlots::DeductAll(const AmountSlots& amounts) {
    for (std::size_t i = 0; i < slots_.size(); ++i)
        if (auto& value = amounts.slots_[i]) DeductFrom(slots_[i], *value);
    changes_.Raise();
}

bool AmountSlots::IsShortOf(const Amount& cost) const {
    if (cost.IsZero()) return false;
    auto& held = Get(cost.Kind());
    // An empty slot falls short of every nonzero cost.
    return !held || *held < cost.Value();
}

Amount AmountSlots::Total(AmountKind kind, RoundingMode mode) const {
    BigInteger total;
    // Rounding each slot can shift the total: two slots worth 0.5 each give 2 when rounded up, not
    // 1.
    for (auto each : AmountKinds::All)
        if (auto& value = Get(each)) total += Amount(each, *value).ConvertTo(kind, mode).Value();
    return {kind, std::move(total)};
}

bool AmountSlots::AllAre(bool (AmountSlots::*test)(AmountKind) const) const {
    return std::all_of(AmountKinds::All.begin(), AmountKinds::All.end(), [&](auto kind) { return (this->*test)(kind); });
}

/// The stored order, for writing and reading. A file may list a kind more than once.
static void Fields(auto& stream, auto& kinds, auto& values) {
    constexpr std::int32_t maxEntries = 256;
    stream.Fields(Limited{kinds, maxEntries}, Limited{values, maxEntries});
}
void AmountSlots::Write(DataWriter& writer) const {
    std::vector<AmountKind> kinds;
    std::vector<BigInteger> values;
    for (auto kind : AmountKinds::All)
        if (auto& value = Get(kind)) {
            kinds.push_back(kind);
            values.push_back(*value);
        }
    Fields(writer, kinds, values);
}
AmountSlots AmountSlots::Read(DataReader& reader, std::uint16_t) {
    std::vector<AmountKind> kinds;
    std::vector<BigInteger> values;
    Fields(reader, kinds, values);
    // Kinds and values are read as separate lists and paired by index below, so their lengths must
    // match.
    if (kinds.size() != values.size()) throw DataFormatException();
    AmountSlots amounts;
    // Repeated kinds are summed: entries of 3 and 4 for one kind load as 7.
    for (std::size_t i = 0; i < kinds.size(); ++i) AddTo(amounts.SlotFor(kinds[i]), values[i]);
    return amounts;
}

}
