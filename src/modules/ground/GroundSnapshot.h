#pragma once
#include "modules/ground/GroundCoating.h"
#include "records/NullableSnapshot.h"

namespace game {

/// The saved form of a ground.
struct GroundSnapshot {
    static constexpr FailureCode Failure = FailureCode::Ground;

    std::string name;
    TypedValue identity = TypedValue::DefaultOf(IdentityKind::Ground);
    std::vector<TypedValue> materials;
    std::optional<GroundCoatingSnapshot> coating;
    Bytes serviceState;
    std::uint16_t version = 0;   ///< the version of the file that it was read from; not stored

    bool operator==(const GroundSnapshot&) const = default;
    void Write(DataWriter& writer) const;
    static GroundSnapshot Read(DataReader& reader, std::uint16_t version);
};

/// What a tank's file holds for its ground.
using GroundSlotSnapshot = NullableSnapshot<GroundSnapshot>;

}
