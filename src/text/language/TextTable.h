#pragma once
#include "base/BigInteger.h"
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace game {

/// The plural form of a text. A key may have separate rows for zero, one and many.
enum class TextForm : std::uint8_t { Plain, Zero, One, Many };
TextForm FormOf(const BigInteger& count);

/// The texts of one language, by key. The top of assets/texts/en.txt describes the format.
class TextTable {
public:
    TextTable() = default;
    /// Skips malformed lines. Of two rows with the same key, the first is used.
    explicit TextTable(std::string_view content);

    /// Returns the text in that form, else the plain one, else null.
    const std::string* Find(std::string_view key, TextForm form = TextForm::Plain) const;

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    using Forms = std::array<std::optional<std::string>, 4>;
    void Add(std::string_view key, std::string_view text);
    std::unordered_map<std::string, Forms, Hash, std::equal_to<>> rows_;
};

}
