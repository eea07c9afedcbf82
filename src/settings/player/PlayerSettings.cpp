/*
 * Holds the player's settings in memory and moves them between one file and the services that use
 * them. Load tries the file first, then the settings of an old saved game, and otherwise resets
 * the content's options. ApplyRecord hands a record out to the services and CreateRecord gathers
 * the same parts again, so a new setting needs a line in both. Save works only after Load, and
 * looks at mustKeepFile_ to see whether the file must be set aside before it is overwritten.
 */
#include "settings/player/PlayerSettings.h"
#include "api/IUiService.h"
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "engine/scene/Time.h"
#include "persistence/files/StoreJob.h"
#include "settings/options/ContentOptions.h"
#include "settings/options/IOptionsService.h"
#include "text/language/UsualUnits.h"

namespace game {
namespace {

// The shortest gap between two saves that aren't forced.
constexpr float RoutineSaveSeconds = 1;
constexpr float NoticeDelaySeconds = 0.1f;

constexpr std::string_view OlderSettingsKey = "Game.OlderSettings";
constexpr std::string_view NewerSettingsKey = "Game.NewerSettings";
constexpr std::string_view LoadFailedKey = "Game.SettingsLoadFailed";
constexpr std::string_view ResetKey = "Game.SettingsReset";

}

// The usual units come from GetLanguage, which needs context_; this works because context_ is
// declared before units_. The loop then makes a field for each slot up to and including Last, so
// that CreateRecord stores them all.
PlayerSettings::PlayerSettings(ServiceContainer& context, FileName fileName)
    : context_(context),
      fileName_(std::move(fileName)),
      store_(New<FileStore>(context, StreamMode::CompressedEnciphered, StoragePath(StorageRoot::PersistentData, {"Settings"}))),
      units_(UsualUnits(GetLanguage())) {
    for (int slot = 0; slot <= int(SaveSlot::Last); ++slot) GetNamedItem(SaveSlot(slot));
}

Language PlayerSettings::GetLanguage() const { return context_.Resolve<ILanguageSettings>().CurrentLanguage(); }
void PlayerSettings::SetLanguage(Language language) { context_.Resolve<ILanguageSettings>().SetLanguage(language); }

// SetLanguage ignores an unknown language, so without the reset first the language from before
// would stay.
void PlayerSettings::ApplyLanguage(Language language) {
    context_.Resolve<ILanguageSettings>().Reset();
    SetLanguage(language);
}

// Takes the folder as given. Whether it exists is checked by SetFolder, when a later run loads it.
void PlayerSettings::SetFolderByName(const std::string& folder) { folder_.Set(StoragePath(StorageRoot::None, {folder})); }
void PlayerSettings::SetFolder(const StoragePath& path) {
    folder_.Set(!path.IsEmpty() && path.DirectoryExists(context_) ? path : StoragePath());
}

// Makes the field at the first request for a slot. A std::map doesn't move its elements, so
// references handed out earlier stay valid when another slot is added.
NamedItemField& PlayerSettings::GetNamedItem(SaveSlot slot) { return slotNames_.try_emplace(slot, context_).first->second; }

void PlayerSettings::Load(const std::optional<SettingsTakeOver>& takeOver) {
    try {
        LoadFile(takeOver);
    } catch (...) {
        context_.Resolve<IErrorReporter>().Report(typeid(*this), std::current_exception());
        mustKeepFile_ = true;
        ShowNoticeSoon(ResetKey);
        // Guarded on its own, because an exception from inside a catch block would leave Load.
        ReportErrors(context_, typeid(*this), [&] { ResetContentOptions(); });
    }
    // Set after a failure too, so that what the player changes from now on can be saved.
    isLoaded_ = true;
}

void PlayerSettings::LoadFile(const std::optional<SettingsTakeOver>& takeOver) {
    auto loaded = store_->Load<PlayerSettingsRecord>(fileName_);
    if (auto& record = loaded.value) {
        if (record->version < PlayerSettingsRecord::FirstVersion) return;
        ApplyRecord(*record);
        if (record->version < SaveVersion) ShowNoticeSoon(OlderSettingsKey);
        return;
    }
    // Nothing stored is the normal case of a new player. With any other failure there is a file
    // that couldn't be used, and it has to survive the next save.
    if (loaded.code != LoadStatus::NothingStored) {
        mustKeepFile_ = true;
        ShowNotice(IsFromNewerVersion(loaded.outcome) ? NewerSettingsKey : LoadFailedKey);
    } else if (takeOver && takeOver->gameVersion < PlayerSettingsRecord::FirstVersion) {
        // Reached with version 9, for example. A game of version 10 or later goes on to the plain
        // reset, because its settings were never part of the saved game.
        return TakeOver(*takeOver);
    }
    ResetContentOptions();   // without a notice: a new player had no settings to lose
}

/// For games from before the settings had a file.
void PlayerSettings::TakeOver(const SettingsTakeOver& takeOver) {
    if (auto& old = takeOver.settings) {
        // The oldest games have fewer choices; the others keep their defaults.
        std::size_t next = 0;
        // Uses up one byte for each call, and leaves the choice as it is once the bytes have run
        // out.
        auto take = [&]<class T>(T& choice) {
            if (next < old->choices.size()) choice = T(old->choices[next++]);
        };
        // Starts with the current language, so that ApplyLanguage sets the same one again when the
        // game has fewer than four choices.
        auto language = GetLanguage();
        auto takeAll = [&](auto&... choices) { (take(choices), ...); };
        // The comma fold runs from left to right, so the order of these arguments is the order of
        // the stored bytes. Four bytes, for example, set length, temperature, volume and language,
        // and leave the five other units alone. The settings file uses a different order.
        takeAll(units_.length, units_.temperature, units_.volume, language, units_.carbonateHardness, units_.salinity,
                units_.generalHardness, units_.concentration, units_.light);
        ApplyLanguage(language);
        SetFolder(old->folder);
        context_.Resolve<IContentOptions>().ImportState(old->contentState, takeOver.gameVersion);
    } else {
        ResetContentOptions();
    }
    ShowNoticeSoon(OlderSettingsKey);
}

void PlayerSettings::ApplyRecord(const PlayerSettingsRecord& record) {
    units_ = record.units;
    ApplyLanguage(record.language);
    SetFolder(record.folder);
    // A slot that the record doesn't list would otherwise keep its name from before.
    for (auto& [slot, field] : slotNames_) field.Name().SetText({});
    // Indexing slotNames by the position in namedSlots relies on the record's reader, which
    // rejects a record with fewer names than slots.
    for (std::size_t i = 0; i < record.namedSlots.size(); ++i)
        GetNamedItem(SaveSlot(record.namedSlots[i])).Name().TrySetText(TextFactory::FromPlainString(record.slotNames[i]));
    context_.Resolve<IContentOptions>().ImportState(record.contentState, record.version);
    context_.Resolve<IOptionsService>().Load(record.optionsPage, OptionPage::Player);
}

void PlayerSettings::ResetContentOptions() { context_.Resolve<IContentOptions>().ImportState({}, SaveVersion); }

void PlayerSettings::Save(SaveUrgency urgency) {
    auto now = engine::Time::UnscaledNow();
    // After a save at 10.0 seconds, an unforced one at 10.5 is dropped and one at 11.0 goes
    // through. A dropped save isn't made up for later; the next call has to do it.
    if (!isLoaded_ || (urgency != SaveUrgency::Forced && lastSaveTime_ && now < *lastSaveTime_ + RoutineSaveSeconds)) return;
    ReportErrors(context_, typeid(*this), [&] {
        // A failure to set the file aside throws here, before anything is written. The flag then
        // stays set, and the next save tries again.
        if (mustKeepFile_) store_->SetAside(fileName_, ToStatus(PlayerSettingsRecord::Failure)).ThrowIfFailed();
        mustKeepFile_ = false;
        auto record = CreateRecord();
        // Writing holds up the frame, and these saves come with each that the game makes of itself.
        if (urgency != SaveUrgency::Background || record != lastSaved_) store_->Save(record, fileName_).outcome.ThrowIfFailed();
        // Both are updated only if nothing threw. After a failed write the old time stands, so the
        // next save isn't held back by this attempt, and the record still counts as changed.
        lastSaved_ = std::move(record);
        lastSaveTime_ = now;
    });
}

// The version stays at its default, the current one. The map is walked in the order of the slots,
// so unchanged settings give an equal record, which Save needs for its comparison with lastSaved_.
PlayerSettingsRecord PlayerSettings::CreateRecord() {
    PlayerSettingsRecord record;
    record.contentState = context_.Resolve<IContentOptions>().ExportState();
    record.optionsPage = context_.Resolve<IOptionsService>().Save(OptionPage::Player);
    record.folder = folder_.Value();
    record.units = units_;
    record.language = GetLanguage();
    for (auto& [slot, field] : slotNames_) {
        record.namedSlots.push_back(std::uint8_t(slot));
        record.slotNames.push_back(field.Name().GetText()->GetString());
    }
    return record;
}

void PlayerSettings::ShowNotice(std::string_view key) { context_.Resolve<IUiService>().ShowMessage(LocalizedText::Create(key, context_)); }

void PlayerSettings::ShowNoticeSoon(std::string_view key) {
    // The weak reference lets the service go away during the delay; the notice is then dropped.
    // The action keeps only a view of the key, so pass text that outlives the delay, such as the
    // constants above.
    auto show = [self = WeakRef<PlayerSettings>(this), key] {
        if (auto settings = self.Lock()) settings->ShowNotice(key);
    };
    context_.Resolve<IActionScheduler>().ScheduleAfter(show, NoticeDelaySeconds);
}

}
