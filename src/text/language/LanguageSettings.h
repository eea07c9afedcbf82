#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "text/language/NumberFormat.h"
#include <array>

namespace game {

/// A language of the game.
struct LanguageFacts {
    const char* code;      ///< also the name of its file in assets/texts
    const char* culture;   ///< the ICU locale for numbers, dates and sorting
    const char* nameKey;
};
/// Indexed by `Language`, which the player's settings store.
inline constexpr std::array<LanguageFacts, 9> Languages{{
    {"en", "en_US", "Language.English"},
    {"de", "de_DE", "Language.German"},
    {"fr", "fr_FR", "Language.French"},
    {"es", "es_ES", "Language.Spanish"},
    {"it", "it_IT", "Language.Italian"},
    {"pt", "pt_BR", "Language.Portuguese"},
    {"ru", "ru_RU", "Language.Russian"},
    {"ja", "ja_JP", "Language.Japanese"},
    {"zh", "zh_CN", "Language.Chinese"},
}};
inline constexpr Language DefaultLanguage = 0;

class LanguageSettings final : public ILanguageSettings {
public:
    /// Starts with the system's language.
    explicit LanguageSettings(ServiceContainer& context);

    Language CurrentLanguage() const override { return language_; }
    /// Ignores an unknown language. A change raises the text service's `LanguageChanged`.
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
