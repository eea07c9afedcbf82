#pragma once
#include "persistence/files/FileStore.h"
#include "records/naming/NamedItemField.h"
#include "settings/player/IPlayerSettings.h"
#include "settings/player/PlayerSettingsRecord.h"
#include <map>

namespace game {

class PlayerSettings final : public IPlayerSettings {
public:
    /// Starts with the current language and its usual units.
    explicit PlayerSettings(ServiceContainer& context, FileName fileName = {"Player", "settings"});

    void Load(const std::optional<SettingsTakeOver>& takeOver) override;
    void Save(SaveUrgency urgency) override;

    UnitChoices Units() const override { return units_; }
    void SetUnits(const UnitChoices& units) override { units_ = units; }
    Language GetLanguage() const override;
    void SetLanguage(Language language) override;
    IObservableProperty<StoragePath>& Folder() override { return folder_; }
    void SetFolderByName(const std::string& folder) override;
    NamedItemField& GetNamedItem(SaveSlot slot) override;

    FileStore& Store() const { return *store_; }

private:
    void LoadFile(const std::optional<SettingsTakeOver>& takeOver);
    void TakeOver(const SettingsTakeOver& takeOver);
    PlayerSettingsRecord CreateRecord();
    void ApplyRecord(const PlayerSettingsRecord& record);
    /// An unknown language gives that of the system.
    void ApplyLanguage(Language language);
    /// A folder that doesn't exist clears the choice.
    void SetFolder(const StoragePath& path);
    void ResetContentOptions();
    void ShowNotice(std::string_view key);
    /// Waits until the first screen is up.
    void ShowNoticeSoon(std::string_view key);

    ServiceContainer& context_;
    FileName fileName_;
    Ref<FileStore> store_;
    UnitChoices units_;
    ObservableValue<StoragePath> folder_;
    std::map<SaveSlot, NamedItemField> slotNames_;
    bool isLoaded_ = false;
    /// Set while the stored file holds something that this run couldn't use. The next save first keeps a copy of it.
    bool mustKeepFile_ = false;
    std::optional<float> lastSaveTime_;
    std::optional<PlayerSettingsRecord> lastSaved_;
};

}
