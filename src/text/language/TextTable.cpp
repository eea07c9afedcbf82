/*
 * Parses the rows of a language file and picks the sentence that fits a count. Add splits a key's
 * suffix from its name and files the text under that form, so that the forms of one key share a
 * row. Find asks FormOf which form suits the count and falls back to the plain text if that form
 * has none.
 */
#include "text/language/TextTable.h"
#include "base/Trim.h"
#include "text/language/IcuStatus.h"
#include "text/language/Utf8.h"
#include <unicode/plurrule.h>

namespace game {

namespace {
// Indexed by TextForm, so both must keep the same order.
constexpr std::string_view Suffixes[] = {"", "#0", "#1", "#one", "#few", "#many"};

/// Every backslash followed by n becomes a line feed.
std::string WithLineFeeds(std::string text) {
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}
}

// Defined here so that the header needs no ICU.
struct TextTable::Plurals {
    std::unique_ptr<const icu::PluralRules> rules;

    explicit Plurals(const char* culture) {
        UErrorCode status = U_ZERO_ERROR;
        rules.reset(icu::PluralRules::forLocale(icu::Locale(culture), status));
        RequireSuccess(status, "The plural forms of the language can't be read");
    }
};

TextTable::TextTable(std::string_view content, const char* culture) : plurals_(std::make_shared<Plurals>(culture)) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    // Otherwise the mark would become part of the first line, hiding its # or changing its key.
    if (content.starts_with(ByteOrderMark)) content.remove_prefix(ByteOrderMark.size());
    while (!content.empty()) {
        auto line = content.substr(0, content.find('\n'));
        // The last line may lack a line feed: for a=b, the minimum of 4 and 3 keeps the removal
        // within the content.
        content.remove_prefix(std::min(line.size() + 1, content.size()));
        auto equals = line.find('=');
        // Only the first equals sign separates, so a=b=c gives the key a and the text b=c.
        if (line.starts_with('#') || equals == line.npos || !IsValidUtf8(line)) continue;
        Add(Trim(line.substr(0, equals)), Trim(line.substr(equals + 1)));
    }
}

void TextTable::Add(std::string_view key, std::string_view text) {
    // Ends at Plain at the latest, since every key ends with the empty suffix. Fish#few is filed
    // as Fish under Few.
    auto form = std::size_t(TextForm::Many);
    while (!key.ends_with(Suffixes[form])) --form;
    key.remove_suffix(Suffixes[form].size());
    if (key.empty()) return;
    auto& sentence = rows_[std::string(key)][form];
    // Keeps the first of duplicate rows.
    if (!sentence) sentence = WithLineFeeds(std::string(text));
}

TextForm TextTable::FormOf(const BigInteger& count, const Forms& forms) const {
    const auto has = [&](TextForm form) { return forms[std::size_t(form)].has_value(); };
    // Exact rows go before plural forms. In Russian, 21 also takes the plural form one, so #1 and
    // #one can differ.
    if (count.IsZero() && has(TextForm::ExactlyZero)) return TextForm::ExactlyZero;
    if (count == 1 && has(TextForm::ExactlyOne)) return TextForm::ExactlyOne;
    if (!has(TextForm::One) && !has(TextForm::Few) && !has(TextForm::Many)) return TextForm::Plain;

    const auto plural = plurals_->rules->select(count.ToDouble());
    if (plural == u"one") return TextForm::One;
    if (plural == u"few") return TextForm::Few;
    // Other categories, such as ICU's other, use the plain row.
    return plural == u"many" ? TextForm::Many : TextForm::Plain;
}

const std::string* TextTable::Find(std::string_view key, const BigInteger* count) const {
    auto row = rows_.find(key);
    // A default-constructed table always returns here, before FormOf could use its empty plurals_.
    if (row == rows_.end()) return nullptr;
    auto& forms = row->second;
    auto& own = forms[std::size_t(count ? FormOf(*count, forms) : TextForm::Plain)];
    // A key that has only a #0 row therefore gives null for a count of 5.
    auto& sentence = own ? own : forms[0];
    return sentence ? &*sentence : nullptr;
}

}
