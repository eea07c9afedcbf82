/*
 * Turns a key and its parameters into a sentence. Translate looks for a row in the current
 * language and then in the default one, and Fill copies it while replacing placeholders: a number
 * stands for a parameter, anything else for another key. Replaced rows take precedence over the
 * tables, which are read from their files on first use and then kept. Faults in the texts don't
 * throw here but go to the error reporter, once for each key.
 */
#include "text/language/TextService.h"
#include "core/IErrorReporter.h"
#include "text/language/LanguageSettings.h"
#include <charconv>
#include <fstream>
#include <sstream>

namespace game {

namespace {
// Ends circular references. A row A with the text x{A} is filled at depths 0 to 10, so it shows
// eleven x before the reference is reported and dropped.
constexpr int MaxReferenceDepth = 10;

/// Returns what can be read of the file.
std::string ReadFile(const std::filesystem::path& path) {
    // A file that can't be opened yields an empty string, so its language has no rows and the
    // default language steps in.
    std::ostringstream content;
    content << std::ifstream(path, std::ios::binary).rdbuf();
    return content.str();
}

// The whole name has to be a number that fits: 12a, -1 and an overflowing number all count as
// keys.
bool IsNumber(std::string_view name, std::size_t& number) {
    auto end = name.data() + name.size();
    auto [stop, error] = std::from_chars(name.data(), end, number);
    return error == std::errc() && stop == end;
}
}

std::string TextService::Translate(std::string_view key, Arguments arguments) {
    if (key.empty()) return {};
    // The first parameter alone decides which count form of the sentence is used.
    auto count = arguments.empty() ? nullptr : arguments[0].Count();
    auto current = context_.Resolve<ILanguageSettings>().CurrentLanguage();
    for (auto language : {current, DefaultLanguage}) {
        if (auto sentence = Find(language, key, count)) {
            // Starts empty for each language, so a sentence that failed halfway leaves nothing in
            // the next one.
            std::string shown;
            if (Fill(shown, *sentence, arguments)) return shown;
            ReportOnce(key, "has a placeholder without its parameter, or an unmatched brace");
        }
        // The default language need not be tried twice.
        if (current == DefaultLanguage) break;
    }
    ReportOnce(key, "has no text");
    return {};
}

bool TextService::Fill(std::string& shown, std::string_view sentence, Arguments arguments, int depth) {
    while (true) {
        auto brace = sentence.find_first_of("{}");
        shown.append(sentence.substr(0, brace));
        if (brace == sentence.npos) return true;
        sentence.remove_prefix(brace);
        // So {{0}} shows as {0} and takes no parameter.
        if (sentence.size() > 1 && sentence[0] == sentence[1]) {   // a doubled brace is a literal one
            shown += sentence[0];
            sentence.remove_prefix(2);
            continue;
        }
        auto end = sentence.find('}');
        // A closing brace on its own, or an opening one that is never closed.
        if (end == 0 || end == sentence.npos) return false;
        auto name = sentence.substr(1, end - 1);
        std::size_t number = 0;
        if (!IsNumber(name, number)) {
            auto referenced = depth < MaxReferenceDepth ? FindReferenced(name) : nullptr;
            // A missing reference leaves a gap, and the rest of the sentence is still shown.
            if (!referenced) ReportOnce(name, "has no text, or refers to itself");
            else if (!Fill(shown, *referenced, arguments, depth + 1)) return false;
        } else if (arguments.empty()) {
            // Without any parameters, the placeholder stays in the text as written.
            shown.append(sentence.substr(0, end + 1));
        } else if (number < arguments.size()) {
            shown += arguments[number].ToText(context_);
        } else {
            return false;
        }
        sentence.remove_prefix(end + 1);
    }
}

// Passes no count, so a referenced key gives its plain form.
const std::string* TextService::FindReferenced(std::string_view key) {
    auto own = Find(context_.Resolve<ILanguageSettings>().CurrentLanguage(), key);
    return own ? own : Find(DefaultLanguage, key);
}

const std::string* TextService::Find(Language language, std::string_view key, const BigInteger* count) {
    auto replaced = replaced_.find(key);
    // A replaced row holds for all languages and counts.
    return replaced == replaced_.end() ? TableOf(language).Find(key, count) : &replaced->second;
}

// The new rows take the place of the whole earlier set; they are not merged. The event carries the
// unchanged language, merely to make listeners fetch their texts again.
void TextService::Replace(Rows rows) {
    replaced_ = std::move(rows);
    languageChanged_.Raise(context_.Resolve<ILanguageSettings>().CurrentLanguage());
}

const TextTable& TextService::TableOf(Language language) {
    auto [at, isNew] = tables_.try_emplace(language);
    if (isNew) {
        auto& facts = Languages.at(language);
        at->second = TextTable(ReadFile(folder_ / (std::string(facts.code) + ".txt")), facts.culture);
    }
    return at->second;
}

// Remembers the key and not the fault, so only the first fault of a key is reported.
void TextService::ReportOnce(std::string_view key, const char* fault) {
    if (reported_.contains(key)) return;
    reported_.emplace(key);
    auto error = std::make_exception_ptr(KeyNotFoundError("The text key " + std::string(key) + " " + fault + "."));
    if (auto reporter = context_.Find<IErrorReporter>()) reporter->Report(typeid(*this), error);
}

}
