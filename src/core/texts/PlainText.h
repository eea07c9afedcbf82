#pragma once
#include "core/texts/IText.h"
#include <cstdint>
#include <span>

namespace game {

/// Shows one string unchanged: names and other data.
class PlainText final : public IText {
public:
    explicit PlainText(std::string text) : text_(std::move(text)) {}
    static const Text& Empty();
    std::string GetString() const override { return text_; }
    bool Equals(const IText& other) const override;

private:
    std::string text_;
};

enum class JoinSeparator : std::uint8_t { LineBreak, Comma };

namespace TextFactory {
inline Text FromPlainString(std::string text) { return New<PlainText>(std::move(text)); }
const char* GetSeparator(JoinSeparator separator);
/// Returns all parts in one text, which follows the language like they do. A comma is the English one: see `ListText`.
Text Join(JoinSeparator separator, std::span<const Text> parts);
}

}
