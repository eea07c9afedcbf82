#pragma once
#include "base/BigInteger.h"
#include "base/Map.h"
#include "core/values/TypedValue.h"
#include <cstdint>

namespace game {

class DataReader;
class DataWriter;

/// The maximum length of a tally's lists of identities. A full list takes no new identity, so that the game can still be saved.
inline constexpr std::int32_t StoredListLimit = 10000;

/// A count for each identity, in the order in which they were first counted.
class KeyedCounters {
public:
    /// Ignores an invalid identity.
    void Add(const TypedValue& identity, int count = 1);
    /// Returns 0 for an identity that was never counted.
    BigInteger CountOf(const TypedValue& identity) const;
    const Map<TypedValue, BigInteger>& Entries() const { return counts_; }

    void Write(DataWriter& writer) const;
    static KeyedCounters Read(DataReader& reader, std::uint16_t version);

private:
    Map<TypedValue, BigInteger> counts_;
};

/// A set of identities in their stored form, in the order in which they were added.
class IdentityTexts {
public:
    /// Ignores an invalid identity.
    void AddKey(const TypedValue& identity);
    /// Keeps the text as it is, even if it names no known kind.
    void AddText(std::string text);
    int Count() const { return texts_.Count(); }
    std::vector<std::string> Texts() const { return texts_.ValuesToArray(); }

    void Write(DataWriter& writer) const;
    static IdentityTexts Read(DataReader& reader, std::uint16_t version);

private:
    Map<TypedValue, std::string> texts_;   ///< by identity, so that a repeated event builds no text
};

/// A count for each value of a one-byte enumeration, in the order in which they were first counted.
class ValueCounts {
public:
    void Add(std::uint8_t value) { counts_.GetOrAdd(value) += 1; }
    const Map<std::uint8_t, BigInteger>& Entries() const { return counts_; }

    /// Writes the values, then their counts.
    void Write(DataWriter& writer) const;
    /// Drops a value without a count, and a count without a value.
    static ValueCounts Read(DataReader& reader, std::uint16_t version);

private:
    Map<std::uint8_t, BigInteger> counts_;
};

}
