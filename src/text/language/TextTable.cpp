#include "text/language/TextTable.h"
#include "base/Trim.h"

namespace game {

namespace {
constexpr std::string_view Suffixes[] = {"", "#zero", "#one", "#many"};

/// Every backslash followed by n becomes a line feed.
std::string WithLineFeeds(std::string text) {
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}
}

TextForm FormOf(const BigInteger& count) {
    if (count.IsZero()) return TextForm::Zero;
    return count == 1 ? TextForm::One : TextForm::Many;
}

TextTable::TextTable(std::string_view content) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    if (content.starts_with(ByteOrderMark)) content.remove_prefix(ByteOrderMark.size());
    while (!content.empty()) {
        auto line = content.substr(0, content.find('\n'));
        content.remove_prefix(std::min(line.size() + 1, content.size()));
        auto equals = line.find('=');
        if (line.starts_with('#') || equals == line.npos) continue;
        Add(Trim(line.substr(0, equals)), Trim(line.substr(equals + 1)));
    }
}

void TextTable::Add(std::string_view key, std::string_view text) {
    auto form = std::size_t(TextForm::Many);
    while (!key.ends_with(Suffixes[form])) --form;
    key.remove_suffix(Suffixes[form].size());
    if (key.empty()) return;
    auto& sentence = rows_[std::string(key)][form];
    if (!sentence) sentence = WithLineFeeds(std::string(text));
}

const std::string* TextTable::Find(std::string_view key, TextForm form) const {
    auto row = rows_.find(key);
    if (row == rows_.end()) return nullptr;
    auto& own = row->second[std::size_t(form)];
    auto& sentence = own ? own : row->second[0];
    return sentence ? &*sentence : nullptr;
}

}
