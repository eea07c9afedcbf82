#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "text/language/TextTable.h"
#include <filesystem>
#include <map>
#include <set>

namespace game {

/// Finds sentences in the tables of the current and the default language and fills in their parameters.
class TextService final : public ITextService {
public:
    /// The folder holds one file for each language, read when the language is first needed.
    TextService(ServiceContainer& context, std::filesystem::path folder) : context_(context), folder_(std::move(folder)) {}

    std::string Translate(std::string_view key, std::span<const TextParam> arguments = {}) override;
    Event<Language>& LanguageChanged() override { return languageChanged_; }

    /// Replaces rows in all languages, and has all texts shown again. For what only the player's computer knows.
    using Rows = std::map<std::string, std::string, std::less<>>;
    void Replace(Rows rows);

private:
    using Arguments = std::span<const TextParam>;
    const TextTable& TableOf(Language language);
    /// Returns null without a row.
    const std::string* Find(Language language, std::string_view key, const BigInteger* count = nullptr);
    /// Appends the sentence with its placeholders replaced. Returns false when a parameter or a brace is missing.
    bool Fill(std::string& shown, std::string_view sentence, Arguments arguments, int depth = 0);
    const std::string* FindReferenced(std::string_view key);
    void ReportOnce(std::string_view key, const char* fault);

    ServiceContainer& context_;
    std::filesystem::path folder_;
    std::map<Language, TextTable> tables_;
    Rows replaced_;
    std::set<std::string, std::less<>> reported_;
    Event<Language> languageChanged_;
};

}
