#pragma once
#include "core/IErrorReporter.h"
#include "text/language/LanguageSettings.h"
#include "text/language/TextService.h"

namespace game {

/// Keeps the messages of the errors that were reported.
struct ReportedErrors final : IErrorReporter {
    void Report(const std::type_info&, const std::exception_ptr& error) noexcept override {
        try {
            std::rethrow_exception(error);
        } catch (const std::exception& e) { messages.push_back(e.what()); }
    }
    std::vector<std::string> messages;
};

/// Services that show texts: the game's own, in English, unless another folder is given.
struct TextContext : ServiceContainer {
    explicit TextContext(const std::filesystem::path& folder = "assets/texts") {
        Register<IErrorReporter>(errors);
        Register<ILanguageSettings>(New<LanguageSettings>(*this));
        Register<ITextService>(New<TextService>(*this, folder));
        Resolve<ILanguageSettings>().SetLanguage(DefaultLanguage);
    }
    Ref<ReportedErrors> errors = New<ReportedErrors>();
};

}
