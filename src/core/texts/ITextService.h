#pragma once
#include "base/Event.h"
#include "core/texts/TextParam.h"
#include <cstdint>
#include <span>

namespace game {

/// A language of the game, by number. Language 0 uses US units.
using Language = std::uint8_t;

/// Turns keys into strings of the current language. Main thread only.
class ITextService : public virtual Shared {
public:
    /// Returns an empty string when no table has the key. {i} is replaced by argument i.
    /// The first integer argument selects the zero, one or many form.
    virtual std::string Translate(std::string_view key, std::span<const TextParam> arguments = {}) = 0;
    virtual Event<Language>& LanguageChanged() = 0;
};

/// The user's language and its number format. Main thread only.
class ILanguageSettings : public virtual Shared {
public:
    virtual Language CurrentLanguage() const = 0;
    /// The settings may choose another language instead; `CurrentLanguage` returns the one in effect.
    virtual void SetLanguage(Language language) = 0;
    /// Selects the system's language, or else the default one.
    virtual void Reset() = 0;
    /// Returns the ICU name of the culture for numbers and dates ("en_US").
    virtual const std::string& Culture() const = 0;
    /// Formats with exactly `decimals` decimals and no grouping. `isSigned` puts a plus before positive numbers.
    virtual std::string FormatNumber(double value, int decimals, bool isSigned) const = 0;
    virtual std::string FormatNumber(const BigInteger& value) const = 0;
};

}
