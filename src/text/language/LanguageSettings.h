#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "text/language/NumberFormat.h"
#include <array>

namespace game {

/// A language of the game: the file of its texts, and the culture by which its people write numbers and dates.
struct LanguageFacts {
    const char* texts;
    const char* culture;
};
/// By number, which player settings store.
inline constexpr std::array<LanguageFacts, 9> Languages{{
    {"en", "en_US"},
    {"de", "de_DE"},
    {"fr", "fr_FR"},
    {"es", "es_ES"},
    {"it", "it_IT"},
    {"pt", "pt_BR"},
    {"ru", "ru_RU"},
    {"ja", "ja_JP"},
    {"zh", "zh_CN"},
}};
inline constexpr Language DefaultLanguage = 0;

class LanguageSettings final : public ILanguageSettings {
public:
    /// Starts with the system's language.
    explicit LanguageSettings(ServiceContainer& context);

    Language CurrentLanguage() const override { return language_; }
    /// Numbers without a language change nothing. A change is told by the text service, so that what is shown follows.
    void SetLanguage(Language language) override;
    void Reset() override;
    const std::string& Culture() const override { return culture_; }
    std::string FormatNumber(double value, int decimals, bool isSigned) const override {
        return numbers_.Format(value, decimals, isSigned);
    }
    std::string FormatNumber(const BigInteger& value) const override { return numbers_.Format(value); }

private:
    ServiceContainer& context_;
    Language language_;
    std::string culture_;
    NumberFormat numbers_;
};

}
