/*
 * Folds texts into one string from left to right: the list so far and the next text fill a
 * localized row, so three words are joined as (A, B), C.
 */
#include "text/messages/ListText.h"
#include "core/texts/LocalizedText.h"

namespace game {

std::string ListText::GetString() const {
    std::string shown;
    for (auto& text : texts_) {
        auto string = text ? text->GetString() : std::string();
        if (string.empty()) continue;
        if (!shown.empty())
            string = LocalizedText(joinKey_, context_, {TextParam::FromString(shown), TextParam::FromString(string)}).GetString();
        shown = std::move(string);
    }
    return shown;
}

bool ListText::Equals(const IText& other) const { return dynamic_cast<const ListText*>(&other) && other.GetString() == GetString(); }

// Only the comma uses the language's own list row; other separators go to TextFactory.
Text ListOrLines(JoinSeparator separator, std::vector<Text> texts, ServiceContainer& context) {
    if (separator == JoinSeparator::Comma) return New<ListText>(std::move(texts), context);
    return TextFactory::Join(separator, texts);
}

}
