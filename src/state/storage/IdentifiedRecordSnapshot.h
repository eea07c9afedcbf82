#pragma once
#include "api/kinds/FailureCode.h"
#include "state/storage/SavedStates.h"
#include <optional>
#include <string>
#include <vector>

namespace game {

/// The player's settings, which games held up to version 5 of their IdentifiedRecordSnapshot. They are read, but never written.
struct FormerSettings {
    std::uint16_t version = 0;   ///< of the IdentifiedRecordSnapshot, which decides the form of `folder` and the number of `choices`
    Bytes state{};
    Bytes folder{};    ///< a stored StoragePath
    Bytes choices{};   ///< one byte for each option

    bool operator==(const FormerSettings&) const = default;
};

/// The saved form of an IdentifiedRecord.
struct IdentifiedRecordSnapshot {
    static constexpr FailureCode Failure = FailureCode::GameState;

    std::int32_t saveCount = 1;
    Bytes identity{};   ///< the 16 bytes of a UUID
    std::uint8_t mark = 0;
    std::int64_t accumulated = 0;
    SavedStates states{};
    std::vector<std::string> nameKeys{}, nameTexts{};   ///< the identities of species, and at the same index their names
    Bytes levelCategories{};                            ///< the kinds of the parameter sets that the player has changed
    std::vector<Bytes> levelValues{};                   ///< at the same index the six parameters of each set
    std::optional<FormerSettings> formerSettings{};

    bool operator==(const IdentifiedRecordSnapshot&) const = default;
};

}
