#pragma once
#include "support/CountedErrors.h"
#include "text/language/LanguageSettings.h"
#include "text/language/TextService.h"

namespace game {

/// The text services, set to English. They read the game's own texts unless another folder is given.
struct TextContext : ServiceContainer {
    explicit TextContext(const std::filesystem::path& folder = "assets/texts") {
        Register<IErrorReporter>(errors);
        Register<ILanguageSettings>(New<LanguageSettings>(*this));
        Register<ITextService>(New<TextService>(*this, folder));
        Resolve<ILanguageSettings>().SetLanguage(DefaultLanguage);
    }
    Ref<CountedErrors> errors = New<CountedErrors>();
};

}
