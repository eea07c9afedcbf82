#include "core/texts/PlainText.h"

namespace game {

const Text& PlainText::Empty() {
    static const Text empty = New<PlainText>("");
    return empty;
}

bool PlainText::Equals(const IText& other) const {
    auto plain = dynamic_cast<const PlainText*>(&other);
    return plain && plain->text_ == text_;
}

const char* TextFactory::GetSeparator(JoinSeparator separator) { return separator == JoinSeparator::Comma ? ", " : "\r\n"; }

Text TextFactory::Join(JoinSeparator separator, std::span<const Text> parts) {
    std::string joined;
    for (auto& part : parts) {
        if (&part != &parts.front()) joined += GetSeparator(separator);
        if (part) joined += part->GetString();
    }
    return FromPlainString(std::move(joined));
}

}
