#pragma once
#include "state/tally/CountedAmounts.h"
#include "state/tally/TallyFields.h"
#include "state/tally/TallyLists.h"
#include <array>

namespace game {

/// Everything that a tally has counted, as a plain value: `snapshot[TallyCounter::FishBred]`. A new one is that of a new game.
class TallySnapshot {
public:
    static constexpr std::uint16_t CurrentVersion = 9;
    static constexpr FailureCode Failure = FailureCode::GameState;

    CountedAmounts countedEdits;      ///< the edits of fishes' colours
    ValueCounts settingValueCounts;   ///< by EditedSettingKind
    ValueCounts optionValueCounts;    ///< by ToggledOptionKind

    BigInteger& operator[](TallyCounter id) { return counters_[std::size_t(id)]; }
    const BigInteger& operator[](TallyCounter id) const { return counters_[std::size_t(id)]; }
    bool& operator[](TallyFlag id) { return flags_[std::size_t(id)]; }
    bool operator[](TallyFlag id) const { return flags_[std::size_t(id)]; }
    IdentityTexts& operator[](TallySet id) { return sets_[std::size_t(id)]; }
    const IdentityTexts& operator[](TallySet id) const { return sets_[std::size_t(id)]; }
    KeyedCounters& operator[](TallyKeyedCounter id) { return keyedCounters_[std::size_t(id)]; }
    const KeyedCounters& operator[](TallyKeyedCounter id) const { return keyedCounters_[std::size_t(id)]; }

    /// Writes its own version, then the fields.
    void Write(DataWriter& writer) const;
    /// Reads every version up to the current one; a field that the version lacks stays empty. Ignores the enclosing version.
    static TallySnapshot Read(DataReader& reader, std::uint16_t enclosingVersion);

private:
    std::array<BigInteger, TallyFieldCount<TallyCounter>> counters_;
    std::array<bool, TallyFieldCount<TallyFlag>> flags_{};
    std::array<IdentityTexts, TallyFieldCount<TallySet>> sets_;
    std::array<KeyedCounters, TallyFieldCount<TallyKeyedCounter>> keyedCounters_;
};

}
