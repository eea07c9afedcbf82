#pragma once
#include "state/tally/TallySnapshot.h"
#include "support/StoredBytes.h"
#include <map>
#include <string>
#include <string_view>

namespace game {

/// Spells out stored tallies byte by byte. Fields are numbered in their stored order, from 1.
namespace TallyBytes {

using namespace std::string_literals;

/// The forms of the fields from 6 on: n number, f flag, S set of texts, K keyed counters.
inline const std::string Forms = [] {
    std::string forms;
    for (auto& field : TallyFields) forms += "nfSK"[field.id.index()];
    return forms;
}();
inline constexpr int FirstNumbered = 6, LastField = FirstNumbered + int(std::size(TallyFields)) - 1;
inline const std::string CurrentVersion{char(TallySnapshot::CurrentVersion), '\0'};

inline std::string Int(int value) { return {char(value), char(value >> 8), char(value >> 16), char(value >> 24)}; }
/// A big integer from -128 to 127.
inline std::string Number(int value) { return "\1\0\0\0"s + char(value); }
inline std::string String(const std::string& text) { return char(text.size()) + text; }

/// Fields 1 to 5 of a new tally: no edit, which cost 0 of the first kind of money; then four empty arrays.
inline const std::string NoEdits = Number(0) + Int(1) + '\0' + Int(1) + Number(0), NoValueCounts = Int(0) + Int(0) + Int(0) + Int(0);

/// A field that has counted so many times, under one identity if it has identities.
struct Counted {
    int count = 0;
    std::string identity{};
};
using Fields = std::map<int, Counted>;

inline std::string Field(char form, const Counted& value) {
    if (form == 'n') return Number(value.count);
    if (form == 'f') return {char(value.count != 0)};
    if (value.count == 0) return Int(0);
    return Int(1) + String(value.identity) + (form == 'K' ? Number(value.count) : "");
}

/// The fields from 6 to `last`. Those that are not in `fields` are empty.
inline std::string Numbered(Fields fields, int last = LastField) {
    std::string bytes;
    for (int field = FirstNumbered; field <= last; ++field) bytes += Field(Forms[field - FirstNumbered], fields[field]);
    return bytes;
}

/// A whole tally of the current version.
inline std::string Current(const Fields& fields = {}, const std::string& firstFive = NoEdits + NoValueCounts) {
    return CurrentVersion + firstFive + Numbered(fields);
}

inline std::string Of(ServiceContainer& context, const auto& snapshot) {
    auto bytes = WriteToBytes(context, snapshot);
    return {bytes.begin(), bytes.end()};
}

}

}
