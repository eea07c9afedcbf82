#pragma once
#include "modules/decorations/DecorationCoating.h"
#include "modules/decorations/DecorationModule.h"

namespace game {

/// How many groups may lie inside each other. It holds for grouping, for writing and for reading.
inline constexpr int MaxGroupDepth = 16;

struct DecorationSnapshot;

/// The saved form of a group, with all its members.
struct DecorationGroupSnapshot {
    static constexpr FailureCode Failure = FailureCode::DecorationGroup;

    std::string name;
    TypedValue identity = TypedValue::DefaultOf(IdentityKind::DecorationGroup);
    std::vector<DecorationSnapshot> records;
    bool operator==(const DecorationGroupSnapshot& other) const;

    void Write(DataWriter& writer) const;
    static DecorationGroupSnapshot Read(DataReader& reader, std::uint16_t version);
};

/// The saved form of a decoration.
struct DecorationSnapshot : RecordSnapshot<DecorationModule> {
    std::optional<DecorationGroupSnapshot> group{};   ///< stored in place of `source`, which is then the group's identity
    std::optional<DecorationCoatingSnapshot> coating{};
    bool operator==(const DecorationSnapshot&) const = default;

    void Write(DataWriter& writer) const;
    static DecorationSnapshot Read(DataReader& reader, std::uint16_t version);
};

}
