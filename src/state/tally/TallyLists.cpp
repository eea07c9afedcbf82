/*
 * Counts identities and one-byte values, collects identities as texts, and saves and loads these
 * lists. A full list of identities turns new ones away, but goes on counting those it already
 * holds. Reading starts from an empty list and puts the stored entries back in their stored order.
 */
#include "state/tally/TallyLists.h"
#include "persistence/streams/StoredObject.h"

namespace game {

namespace {

// A byte has 256 distinct values, 0 to 255, so a list with one entry per value always fits.
constexpr std::int32_t EnumArrayLimit = 256;

struct StoredCounterEntry : StoredObject<StoredCounterEntry> {
    TypedValue key;
    BigInteger count;
    static void Fields(auto& stream, auto& entry) { stream.Fields(entry.key, entry.count); }
};

}

void KeyedCounters::Add(const TypedValue& identity, int count) {
    if (!identity.IsValid()) return;
    // Known identities are looked up before the limit is tested: with 10000 entries, a new
    // identity is dropped, but a known one still gains its count.
    if (auto total = counts_.TryGetValue(identity)) *total += count;
    else if (counts_.Count() < StoredListLimit) counts_.Add(identity, count);
}

BigInteger KeyedCounters::CountOf(const TypedValue& identity) const {
    auto total = counts_.TryGetValue(identity);
    return total ? *total : BigInteger();
}

void KeyedCounters::Write(DataWriter& writer) const {
    std::vector<StoredCounterEntry> entries;
    for (auto [key, count] : counts_) entries.push_back({.key = key, .count = count});
    writer.WriteObjectArray(entries);
}

KeyedCounters KeyedCounters::Read(DataReader& reader, std::uint16_t) {
    KeyedCounters counters;
    for (auto& entry : reader.ReadObjectArray<StoredCounterEntry>(StoredListLimit))
        counters.counts_.Set(std::move(entry.key), std::move(entry.count));
    return counters;
}

void IdentityTexts::AddKey(const TypedValue& identity) {
    if (identity.IsValid() && !texts_.ContainsKey(identity)) AddText(identity.GetText());
}

void IdentityTexts::AddText(std::string text) {
    // The key is parsed before the text is moved into the map. Texts that parse to equal
    // identities share one entry.
    auto identity = TypedValue::Parse(text);
    if (texts_.Count() < StoredListLimit) texts_.Set(std::move(identity), std::move(text));
}

void IdentityTexts::Write(DataWriter& writer) const { writer.WriteStringArray(Texts()); }

IdentityTexts IdentityTexts::Read(DataReader& reader, std::uint16_t) {
    IdentityTexts set;
    for (auto& text : reader.ReadStringArray(StoredListLimit)) set.AddText(std::move(text));
    return set;
}

void ValueCounts::Write(DataWriter& writer) const {
    // The two arrays run in parallel: the count at index 2 belongs to the value at index 2. Read
    // must take them in this same order.
    writer.WriteBytes(counts_.KeysToArray());
    writer.WriteBigIntegerArray(counts_.ValuesToArray());
}

ValueCounts ValueCounts::Read(DataReader& reader, std::uint16_t) {
    auto values = reader.ReadBytes(EnumArrayLimit);
    auto totals = reader.ReadBigIntegerArray(EnumArrayLimit);
    ValueCounts counts;
    counts.counts_.SetFromArrays(values, totals);
    return counts;
}

}
