/*
 * Keeps the language, its culture and a matching number formatter in step, starting from the
 * system's language.
 */
#include "text/language/LanguageSettings.h"
#include <algorithm>
#include <string_view>
#include <unicode/locid.h>

namespace game {

namespace {
Language SystemLanguage() {
    std::string_view system = icu::Locale::getDefault().getLanguage();
    // Only the language code is compared, so a system set to pt_PT also gets the pt entry, with
    // the culture pt_BR.
    auto known = std::find_if(Languages.begin(), Languages.end(), [system](auto& language) { return system == language.code; });
    return known == Languages.end() ? DefaultLanguage : Language(known - Languages.begin());
}
}

// The initializers rely on the order in which the members are declared, as each uses an earlier
// one.
LanguageSettings::LanguageSettings(ServiceContainer& context)
    : context_(context), language_(SystemLanguage()), culture_(Languages[language_].culture), numbers_(culture_) {}

void LanguageSettings::SetLanguage(Language language) {
    if (language == language_ || language >= Languages.size()) return;
    language_ = language;
    culture_ = Languages[language].culture;
    numbers_ = NumberFormat(culture_);
    // Raised last, so that listeners who ask for the culture or a number already get the new ones.
    if (auto texts = context_.Find<ITextService>()) texts->LanguageChanged().Raise(language);
}

void LanguageSettings::Reset() { SetLanguage(SystemLanguage()); }

}
