#pragma once
#include "base/BigInteger.h"
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace game {

/// Which of a key's sentences is meant: some have their own for no thing, one thing and many things.
enum class TextForm : std::uint8_t { Plain, Zero, One, Many };
TextForm FormOf(const BigInteger& count);

/// What the game says in one language, by key. The head of assets/texts/en.txt tells how it is written.
class TextTable {
public:
    TextTable() = default;
    /// Rows that are none are left out; of two rows for one key the first holds.
    explicit TextTable(std::string_view content);

    /// The sentence of that form, else the plain one; null when there is neither.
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
