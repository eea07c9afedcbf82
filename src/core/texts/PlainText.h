#pragma once
#include "core/texts/IText.h"
#include <cstdint>
#include <span>

namespace game {

/// Shows one string unchanged: names, other data, joined texts.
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
/// Joins the parts' current strings into a plain text, which doesn't follow later language changes.
Text Join(JoinSeparator separator, std::span<const Text> parts);
}

}
