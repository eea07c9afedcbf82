#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/PlainText.h"
#include <vector>

namespace game {

/// Texts in one line, with what the current language writes between them. Null and empty texts are skipped.
///
///     New<ListText>(names, context)                        Nitrate, Oxygen
///     New<ListText>(facts, context, ListText::OfPhrases)   3 cm · Stress level: 12%
class ListText final : public IText {
public:
    // The rows that join two texts
    static constexpr std::string_view OfWords = "Common.WordList";
    /// For texts that begin with a capital letter each.
    static constexpr std::string_view OfPhrases = "Common.PhraseList";

    ListText(std::vector<Text> texts, ServiceContainer& context, std::string_view joinKey = OfWords)
        : context_(context), texts_(std::move(texts)), joinKey_(joinKey) {}

    std::string GetString() const override;
    bool Equals(const IText& other) const override;

private:
    ServiceContainer& context_;
    const std::vector<Text> texts_;
    const std::string_view joinKey_;
};

/// Returns the texts on separate lines, or as a list of words.
Text ListOrLines(JoinSeparator separator, std::vector<Text> texts, ServiceContainer& context);

}
