/*
 * Compares the text keys that C++ sources use with the rows of a text table, in both directions.
 * AddSource splits code into tokens and collects keys, literals, enumerators and key families,
 * while AddRow collects the rows and the keys named inside their texts. The queries combine these
 * sets only when they are called, so sources and rows may come in any order, but all of them must
 * be added first.
 */
#include "KeyScanner.h"
#include <algorithm>
#include <cctype>
#include <span>
#include <stdexcept>

namespace game {

namespace {
using Tokens = std::span<const std::string_view>;

bool IsWordCharacter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }
bool IsCapital(char c) { return c >= 'A' && c <= 'Z'; }

/// Returns the length of the comment, literal, word or single character at the start of the code.
std::size_t TokenLength(std::string_view code) {
    auto through = [code](std::string_view end) { return std::min(code.find(end, 2), code.size() - end.size()) + end.size(); };
    if (code.starts_with("//")) return through("\n");
    if (code.starts_with("/*")) return through("*/");
    if (code.starts_with("R\"")) return through(")" + std::string(code.substr(2, code.find('(') - 2)) + "\"");
    std::size_t end = 1;
    // A backslash skips two characters, so an escaped quote does not end the literal. The step can
    // pass the end of the code, hence the limit on the result.
    if (code[0] == '"' || code[0] == '\'') {
        while (end < code.size() && code[end] != code[0]) end += code[end] == '\\' ? 2 : 1;
        return std::min(end + 1, code.size());
    }
    if (!IsWordCharacter(code[0])) return 1;
    // In a number such as 1'000 the quote belongs to the token. Otherwise it would open a
    // character literal and swallow the code behind it.
    bool isNumber = std::isdigit(static_cast<unsigned char>(code[0]));
    while (end < code.size() && (IsWordCharacter(code[end]) || (isNumber && code[end] == '\''))) ++end;
    return end;
}

/// Leaves out blanks and comments.
std::vector<std::string_view> Tokenize(std::string_view code) {
    // The tokens are views into the code and must not outlive it.
    std::vector<std::string_view> tokens;
    while (!code.empty()) {
        auto token = code.substr(0, TokenLength(code));
        code.remove_prefix(token.size());
        bool isComment = token.starts_with("//") || token.starts_with("/*");
        if (!isComment && !std::isspace(static_cast<unsigned char>(token[0]))) tokens.push_back(token);
    }
    return tokens;
}

/// An empty entry of the pattern matches any token.
bool StartsWith(Tokens tokens, std::initializer_list<std::string_view> pattern) {
    auto matches = [](std::string_view wanted, std::string_view token) { return wanted.empty() || wanted == token; };
    // The length is compared first, so after a match the caller may index every position of the
    // pattern.
    return tokens.size() >= pattern.size() && std::equal(pattern.begin(), pattern.end(), tokens.begin(), matches);
}

/// Returns the content of a string literal, and nothing for any other token.
std::string ContentOf(std::string_view token) { return std::string(token.starts_with('"') ? token.substr(1, token.size() - 2) : ""); }

/// Whether the text is two or more capitalised words joined by dots.
bool LooksLikeKey(std::string_view text) {
    // A word is also due at the very start and after each dot, so an empty text, "Tank." and
    // "Tank..Title" are all rejected.
    bool startsWord = true;
    for (char c : text) {
        if (startsWord ? !IsCapital(c) : !IsWordCharacter(c) && c != '.') return false;
        startsWord = c == '.';
    }
    return !startsWord && text.find('.') != text.npos;
}

/// The tokens start at an enumeration's head. Returns nothing for a forward declaration.
std::vector<std::string> ReadEnumerators(Tokens tokens) {
    std::vector<std::string> names;
    // Takes the token after "{" and after each comma: `{ A = 1, B, }` gives A and B, as the last
    // comma is followed by "}". A ";" before any brace ends a forward declaration with no names.
    for (std::size_t i = 0; i + 1 < tokens.size() && tokens[i] != ";" && tokens[i] != "}"; ++i) {
        if ((tokens[i] == "{" || tokens[i] == ",") && tokens[i + 1] != "}") names.emplace_back(tokens[i + 1]);
    }
    return names;
}
}

std::string TopicOf(std::string_view key) { return std::string(key.substr(0, key.find('.'))); }

void KeyScanner::AddSource(std::string_view path, std::string_view code) {
    auto tokens = Tokenize(code);
    std::set<std::string> suffixes;
    std::vector<Family> families;
    for (Tokens rest = tokens; !rest.empty(); rest = rest.subspan(1)) {
        if (rest[0] == "enum" && StartsWith(rest, {"enum", "class", ""})) {
            // An empty result is not stored, so a forward declaration cannot replace the
            // enumerators of a definition.
            if (auto names = ReadEnumerators(rest); !names.empty()) enumerators_[std::string(rest[2])] = std::move(names);
        } else if (rest[0] == "KeyFamily" && StartsWith(rest, {"KeyFamily", "<", "", ">", "", "{", ""})) {
            // The suffixes stay empty until the whole source is read, since they may appear after
            // the family.
            families.push_back({.prefix = ContentOf(rest[6]), .enumeration = std::string(rest[2]), .suffixes = {}});
            // Stops on the prefix, which the loop's own step then drops.
            rest = rest.subspan(6);   // the prefix is no key itself
        } else if (rest[0] == "LocalizedText" && StartsWith(rest, {"LocalizedText", ":", ":", "Create", "(", "", ","})) {
            // An argument that is not a plain literal gives an empty key, which is erased after
            // the loop.
            certainKeys_.insert(ContentOf(rest[5]));
        } else if (rest[0] == "FromKey" && StartsWith(rest, {"FromKey", "(", "", ","})) {
            certainKeys_.insert(ContentOf(rest[2]));
        } else if (rest[0].starts_with('"')) {
            auto literal = ContentOf(rest[0]);
            if (literal.starts_with('.')) suffixes.insert(literal);
            // Under src/text/ the form alone makes a literal a key. Elsewhere RequiredKeys also
            // asks for a known topic.
            if (path.starts_with("src/text/") && LooksLikeKey(literal)) certainKeys_.insert(literal);
            literals_.insert(literal);
        }
    }
    certainKeys_.erase("");
    // Every family of a source gets all the suffixes found in that source.
    for (auto& family : families) families_.push_back({family.prefix, family.enumeration, suffixes});
}

void KeyScanner::AddRow(const std::string& key, std::string_view text) {
    rows_.insert(key);
    topics_.insert(TopicOf(key));
    for (auto brace = text.find('{'); brace != text.npos; brace = text.find('{', brace + 1)) {
        // For "{Unit.Litre}" this is "Unit.Litre", which counts as a key because of its capital. A
        // name in lower case is no key.
        auto name = text.substr(brace + 1, text.find('}', brace) - brace - 1);
        if (name.starts_with('{')) ++brace;   // an escaped brace
        else if (!name.empty() && IsCapital(name[0])) certainKeys_.emplace(name);
    }
}

const std::vector<std::string>& KeyScanner::EnumeratorsOf(const Family& family) const {
    auto found = enumerators_.find(family.enumeration);
    if (found == enumerators_.end()) throw std::runtime_error("No source defines enum class " + family.enumeration + ".");
    return found->second;
}

std::set<std::string> KeyScanner::RequiredKeys() const {
    auto keys = certainKeys_;
    for (auto& literal : literals_) {
        // A literal with dots counts only if some row shares its first word, which keeps out other
        // dotted names.
        if (LooksLikeKey(literal) && topics_.contains(TopicOf(literal))) keys.insert(literal);
    }
    for (auto& family : families_) {
        for (auto& name : EnumeratorsOf(family)) keys.insert(family.prefix + "." + name);
    }
    return keys;
}

std::set<std::string> KeyScanner::KeysWithoutRow() const {
    auto keys = RequiredKeys();
    for (auto& row : rows_) keys.erase(row);
    return keys;
}

// Accepts more than RequiredKeys does, because a key may be put together at run time. Any equal
// literal is enough to keep a row from being reported.
std::set<std::string> KeyScanner::RowsWithoutKey() const {
    auto rows = rows_;
    for (auto& key : RequiredKeys()) rows.erase(key);
    for (auto& literal : literals_) rows.erase(literal);
    std::erase_if(rows, [&](const std::string& row) {
        auto prefix = TopicOf(row) + ".";
        // The row "Unit.Litre" counts as used if the literals "Unit." and "Litre" both occur, even
        // in different sources.
        return literals_.contains(prefix) && literals_.contains(row.substr(prefix.size()));
    });
    for (auto& family : families_) {
        for (auto& name : EnumeratorsOf(family)) {
            // Rows with a suffix are allowed but not required: prefix "Help", name "Ph" and suffix
            // ".Long" excuse "Help.Ph.Long", while its absence is not reported on account of the
            // family.
            for (auto& suffix : family.suffixes) rows.erase(family.prefix + "." + name + suffix);
        }
    }
    return rows;
}

}
