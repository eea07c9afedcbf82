#include "state/tally/TallySnapshot.h"
#include "base/EnumName.h"

namespace game {

namespace {

/// Older versions counted the amounts of many more operations. These are the numbers of such records around `countedEdits`.
struct ObsoleteRecords {
    int before = 0, after = 0;
};
/// Indexed by version.
constexpr ObsoleteRecords Obsolete[TallySnapshot::CurrentVersion + 1]{
    {.before = 1, .after = 31},
    {.after = 31},
    {.after = 39},
    {.after = 43},
    {.after = 43},
    {.after = 45},
    {.after = 45},
    {.after = 49},
    {.after = 45},
    {},
};

void SkipRecords(DataReader& reader, int count) {
    for (; count > 0; --count) reader.ReadObject<CountedAmounts>();
}

/// The fields that follow the counted amounts, for writing and reading.
void Fields(auto& stream, auto& tally, std::uint16_t version) {
    stream.Fields(tally.settingValueCounts, tally.optionValueCounts);
    for (auto& field : TallyFields)
        if (field.since <= version) std::visit([&](auto id) { stream.Fields(tally[id]); }, field.id);
}

/// Returns whether each enumerator has exactly one row; the snapshot's arrays are sized by the rows.
template <class Id> constexpr bool HasOneRowEach() {
    for (std::size_t i = 0; i < TallyFieldCount<Id>; ++i)
        if (std::ranges::count(TallyFields, decltype(TallyField::id)(Id(i)), &TallyField::id) != 1) return false;
    return EnumName(Id(TallyFieldCount<Id>)).empty();
}
static_assert(HasOneRowEach<TallyCounter>() && HasOneRowEach<TallyFlag>());
static_assert(HasOneRowEach<TallySet>() && HasOneRowEach<TallyKeyedCounter>());

}

void TallySnapshot::Write(DataWriter& writer) const {
    writer.WriteVersion(CurrentVersion);
    writer.WriteObject(countedEdits);
    Fields(writer, *this, CurrentVersion);
}

TallySnapshot TallySnapshot::Read(DataReader& reader, std::uint16_t) {
    auto version = reader.ReadVersion(CurrentVersion);
    TallySnapshot tally;
    SkipRecords(reader, Obsolete[version].before);
    reader.Fields(tally.countedEdits);
    SkipRecords(reader, Obsolete[version].after);
    Fields(reader, tally, version);
    return tally;
}

}
