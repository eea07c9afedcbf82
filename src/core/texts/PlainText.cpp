/*
 * Implements texts that need no translation of their own: a fixed string, and a join that asks its
 * parts for their strings on each call.
 */
#include "core/texts/PlainText.h"
#include <vector>

namespace game {

const Text& PlainText::Empty() {
    // Created on first use and shared by all callers.
    static const Text empty = New<PlainText>("");
    return empty;
}

bool PlainText::Equals(const IText& other) const {
    auto plain = dynamic_cast<const PlainText*>(&other);
    return plain && plain->text_ == text_;
}

const char* TextFactory::GetSeparator(JoinSeparator separator) { return separator == JoinSeparator::Comma ? ", " : "\r\n"; }

namespace {

class JoinedText final : public IText {
public:
    JoinedText(JoinSeparator separator, std::span<const Text> parts) : separator_(separator), parts_(parts.begin(), parts.end()) {}

    std::string GetString() const override {
        std::string joined;
        for (auto& part : parts_) {
            // Compares addresses to skip the separator before the first part only. An empty
            // reference still takes its place: "A", none, "B" with commas gives "A, , B".
            if (&part != &parts_.front()) joined += TextFactory::GetSeparator(separator_);
            if (part) joined += part->GetString();
        }
        return joined;
    }
    // Only the resulting strings count: the single part "a, b" equals "a" and "b" joined by a
    // comma.
    bool Equals(const IText& other) const override { return dynamic_cast<const JoinedText*>(&other) && other.GetString() == GetString(); }

private:
    const JoinSeparator separator_;
    const std::vector<Text> parts_;
};

}

Text TextFactory::Join(JoinSeparator separator, std::span<const Text> parts) { return New<JoinedText>(separator, parts); }

}
