#pragma once
#include "base/Event.h"
#include "core/texts/TextParam.h"
#include <cstdint>
#include <span>

namespace game {

/// The languages of the game by number; 0 is the one whose users get US units.
using Language = std::uint8_t;

/// Turns keys into strings of the current language. Main thread only.
class ITextService : public virtual Shared {
public:
    /// Empty when no table has the key. With arguments the first whole number chooses the zero, one or many form, and {i} shows argument i.
    virtual std::string Translate(std::string_view key, std::span<const TextParam> arguments = {}) = 0;
    virtual Event<Language>& LanguageChanged() = 0;
};

/// Which language the user reads, and how numbers are written in it. Main thread only.
class ILanguageSettings : public virtual Shared {
public:
    virtual Language CurrentLanguage() const = 0;
    /// May keep another value: read it back.
    virtual void SetLanguage(Language language) = 0;
    /// Back to the system's language, or the default one.
    virtual void Reset() = 0;
    /// The culture by which numbers and dates are written, as ICU names it ("en_US").
    virtual const std::string& Culture() const = 0;
    /// Exactly so many decimals, no grouping; `isSigned` puts a plus before positive numbers.
    virtual std::string FormatNumber(double value, int decimals, bool isSigned) const = 0;
    virtual std::string FormatNumber(const BigInteger& value) const = 0;
};

}
