#pragma once
#include "api/kinds/FailureCode.h"
#include "core/values/Uuid.h"
#include "settings/player/IPlayerSettings.h"
#include "state/storage/SavedStates.h"
#include <optional>
#include <string>
#include <vector>

namespace game {

class DataReader;
class DataWriter;

/// The saved form of an IdentifiedRecord.
struct IdentifiedRecordSnapshot {
    static constexpr FailureCode Failure = FailureCode::GameState;
    static constexpr std::uint16_t CurrentVersion = 6;

    std::int32_t saveCount = 1;
    Bytes identity = Uuid::Random().ToBytes();
    std::uint8_t mark = 0;
    std::int64_t accumulated = 0;
    SavedStates states{};
    std::vector<std::string> nameKeys{}, nameTexts{};   ///< the identities of species, and at the same index their names
    Bytes levelCategories{};                            ///< the kinds of the parameter sets that the player has changed
    std::vector<Bytes> levelValues{};                   ///< at the same index the six parameters of each set
    std::uint16_t version = CurrentVersion;             ///< the version that it was read with; not stored
    std::optional<OldSettings> oldSettings{};   ///< the player's settings, which games held up to version 5; read, but never written

    /// Makes it the record of another game.
    void RenewIdentity() { identity = Uuid::Random().ToBytes(); }

    /// Writes its own version, then the fields. Throws for whatever is too long to be read again.
    void Write(DataWriter& writer) const;
    /// Reads every version up to the current one. Ignores the enclosing version.
    static IdentifiedRecordSnapshot Read(DataReader& reader, std::uint16_t enclosingVersion);
};

}
