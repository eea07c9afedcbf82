#pragma once
#include "api/IUnitChoices.h"
#include "api/kinds/SaveSlot.h"
#include "api/kinds/SaveUrgency.h"
#include "core/ObservableValue.h"
#include "core/texts/ITextService.h"
#include "persistence/files/StoragePath.h"

namespace game {

class NamedItemField;

/// The settings that games held themselves, before the player had a file for them.
struct OldSettings {
    Bytes contentState;
    StoragePath folder;
    /// Up to nine: the units of length, temperature and volume, the language, then the units of carbonate hardness, salinity, general
    /// hardness, concentration and light.
    Bytes choices;
};

/// What the newest of the saved games has to pass on to a player without a settings file.
struct SettingsTakeOver {
    std::optional<OldSettings> settings;
    std::uint16_t gameVersion = 0;
};

/// What belongs to the player rather than to one game.
class IPlayerSettings : public IUnitChoices {
public:
    /// `takeOver` is empty when no saved game can be loaded. Never throws; shows errors to the player.
    virtual void Load(const std::optional<SettingsTakeOver>& takeOver) = 0;
    /// Does nothing before `Load`, so that the defaults never replace a file that wasn't read. A failure is reported.
    virtual void Save(SaveUrgency urgency) = 0;

    virtual void SetUnits(const UnitChoices& units) = 0;
    virtual Language GetLanguage() const = 0;
    /// Ignores an unknown language.
    virtual void SetLanguage(Language language) = 0;

    /// Where exported files go; empty until the player has chosen a folder.
    virtual IObservableProperty<StoragePath>& Folder() = 0;
    /// An empty text clears the choice.
    virtual void SetFolderByName(const std::string& folder) = 0;

    /// Returns the name that the player gave to the slot. It lives as long as the service.
    virtual NamedItemField& GetNamedItem(SaveSlot slot) = 0;
};

}
