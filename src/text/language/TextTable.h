#pragma once
#include "base/BigInteger.h"
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace game {

/// The rows that a key may have for some counts: for exactly 0 and 1, and for the plural forms of the language.
enum class TextForm : std::uint8_t { Plain, ExactlyZero, ExactlyOne, One, Few, Many };

/// The texts of one language, by key. The top of assets/texts/en.txt describes the format.
class TextTable {
public:
    TextTable() = default;
    /// Skips malformed lines. Of two rows with the same key, the first is used. The culture decides on the plural forms.
    TextTable(std::string_view content, const char* culture);

    /// Returns the text for that count, else the plain one, else null.
    const std::string* Find(std::string_view key, const BigInteger* count = nullptr) const;

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    using Forms = std::array<std::optional<std::string>, 6>;
    void Add(std::string_view key, std::string_view text);
    TextForm FormOf(const BigInteger& count, const Forms& forms) const;
    std::unordered_map<std::string, Forms, Hash, std::equal_to<>> rows_;
    struct Plurals;
    std::shared_ptr<const Plurals> plurals_;   ///< empty in a table without texts
};

}
