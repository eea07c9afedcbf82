#pragma once
#include "audio/clips/ClipLanguage.h"
#include <string>
#include <string_view>

/// The resource paths of clips that exist once for each language.
namespace game::LocalizedClips {

/// The name of the language that the manager's settings choose, or of their fallback if it isn't supported.
/// Cached until `ClearLanguageCache` or the next manager's start-up. Throws `NullReferenceError` if it must be chosen without a manager.
const std::string& CurrentLanguageFolder();
void ClearLanguageCache();

/// The name itself, or the name below the current language's folder.
std::string ResourcePath(bool localized, std::string_view name);
/// Like `ResourcePath`, but uses the given language while there is no manager.
std::string BuildResourcePath(ClipLanguage language, bool localized, std::string_view name);

/// Returns `Unknown` if no language, or no known one, was saved. In the first case it saves that.
ClipLanguage GetSavedLanguage();
void SetSavedLanguage(ClipLanguage language);

}
