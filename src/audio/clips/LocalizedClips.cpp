/*
 * Builds resource paths by putting a language's folder before a clip's name. The language is
 * chosen from the manager's settings on first use and its name is kept in `languageFolder`, where
 * an empty text means that none has been chosen yet. Saving a language clears that text, so the
 * next path chooses again.
 */
#include "audio/clips/LocalizedClips.h"
#include "audio/AudioManager.h"
#include "base/EnumName.h"
#include "engine/scene/World.h"
#include <unicode/locid.h>

namespace game::LocalizedClips {

namespace {
constexpr auto LanguageKey = "Audio.Language";
std::string languageFolder;

// ICU gives the language alone, without its region: a locale of `de_AT` yields "German". A name
// that the enum lacks becomes `Unknown`.
ClipLanguage SystemLanguage() {
    icu::UnicodeString englishName;
    icu::Locale::getDefault().getDisplayLanguage(icu::Locale::getEnglish(), englishName);
    std::string name;
    return ParseEnumName<ClipLanguage>(englishName.toUTF8String(name)).value_or(ClipLanguage::Unknown);
}

ClipLanguage WantedLanguage(const AudioManagerSettings& settings) {
    if (settings.languageMode == ClipLanguageMode::Fixed) return settings.fixedLanguage;
    return settings.languageMode == ClipLanguageMode::Saved ? GetSavedLanguage() : SystemLanguage();
}

std::string Join(std::string_view folder, std::string_view name) { return std::string(folder) + '/' + std::string(name); }
}

const std::string& CurrentLanguageFolder() {
    if (!languageFolder.empty()) return languageFolder;
    auto& settings = AudioManager::GetInstance()->settings;
    auto wanted = WantedLanguage(settings);
    // `Unknown` takes the same check as the others, so a system or saved language that can't be
    // parsed leads to the fallback, unless the settings list `Unknown` as supported.
    auto supported = std::ranges::find(settings.supportedLanguages, wanted) != settings.supportedLanguages.end();
    languageFolder = EnumName(supported ? wanted : settings.fallbackLanguage);
    return languageFolder;
}

void ClearLanguageCache() { languageFolder.clear(); }

std::string ResourcePath(bool localized, std::string_view name) {
    return localized ? Join(CurrentLanguageFolder(), name) : std::string(name);
}

std::string BuildResourcePath(ClipLanguage language, bool localized, std::string_view name) {
    // Choosing the current folder needs the manager's settings. A name that isn't localized needs
    // neither, and passes through unchanged.
    if (localized && !AudioManager::GetInstanceSilently()) return Join(EnumName(language), name);
    return ResourcePath(localized, name);
}

ClipLanguage GetSavedLanguage() {
    auto& prefs = engine::World::Current().playerPrefs;
    if (prefs.GetString(LanguageKey).empty()) prefs.SetString(LanguageKey, std::string(EnumName(ClipLanguage::Unknown)));
    return ParseEnumName<ClipLanguage>(prefs.GetString(LanguageKey)).value_or(ClipLanguage::Unknown);
}

void SetSavedLanguage(ClipLanguage language) {
    engine::World::Current().playerPrefs.SetString(LanguageKey, std::string(EnumName(language)));
    ClearLanguageCache();
}

}
