#pragma once
#include "api/kinds/UnitChoices.h"
#include "core/texts/ITextService.h"
#include "persistence/files/StoragePath.h"
#include "persistence/streams/SaveVersion.h"
#include "persistence/streams/StoredObject.h"

namespace game {

/// The contents of the settings file.
struct PlayerSettingsRecord {
    static constexpr FailureCode Failure = FailureCode::PlayerSettings;
    /// Earlier versions have no fields: the settings were part of the saved game.
    static constexpr std::uint16_t FirstVersion = 10;

    /// The version that was read. Writing always gives the current one.
    std::uint16_t version = SaveVersion;
    Bytes contentState;
    Bytes optionsPage;
    StoragePath folder;
    UnitChoices units;
    Language language = 0;
    /// The slots that have a name, and their names in the same order.
    Bytes namedSlots;
    std::vector<std::string> slotNames;

    bool operator==(const PlayerSettingsRecord&) const = default;
    void Write(DataWriter& writer) const;
    static PlayerSettingsRecord Read(DataReader& reader, std::uint16_t);
};

}
