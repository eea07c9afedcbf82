/*
 * Turns shader text into passes, properties, tags and a list of uniforms, and translates driver
 * logs back to file names. The parser goes line by line: a line that starts with @ changes its
 * state, and other lines go to the common code or the current stage of a draft. What stands before
 * the first @pass becomes the start of each pass. A draft is checked and stored when the next pass
 * begins or the text ends. Marks in the code carry file and line, which `WithFileNames` reads
 * back.
 */
#include "engine/assets/ShaderFile.h"
#include "base/EnumName.h"
#include <algorithm>
#include <charconv>
#include <fstream>
#include <set>
#include <sstream>

namespace engine {

namespace {

using Words = std::span<const std::string_view>;

// The position of a word is the index of its stage in `stageCode` and `stageIncludes`, so the
// order matters.
constexpr std::string_view StageDirectives[ShaderStageCount] = {"vertex", "control", "evaluate", "fragment", "compute"};

// `numbers` is how many numbers a default needs; samplers take none.
struct PropertyType {
    std::string_view name;
    std::size_t numbers;
};
constexpr PropertyType PropertyTypes[] = {{"float", 1}, {"int", 1},       {"vec2", 2},      {"vec3", 3},       {"vec4", 4},
                                          {"mat4", 16}, {"sampler2D", 0}, {"sampler3D", 0}, {"samplerCube", 0}};

/// Removes the first line from the text and returns it without its line break.
std::string_view TakeLine(std::string_view& text) {
    auto line = text.substr(0, text.find('\n'));
    // The added 1 removes the line break. The last line may have none, so the minimum stops at the
    // end of the text.
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    if (line.ends_with('\r')) line.remove_suffix(1);
    return line;
}

/// Returns the non-empty pieces between the separators.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    for (auto start = text.find_first_not_of(separators); start != text.npos;) {
        auto end = text.find_first_of(separators, start);
        // At the last piece `end` is npos; `substr` then clips to the rest, and the next search
        // returns npos and ends the loop.
        pieces.push_back(text.substr(start, end - start));
        start = text.find_first_not_of(separators, end);
    }
    return pieces;
}

std::string_view WithoutComment(std::string_view line) { return line.substr(0, line.find("//")); }

class Parser {
public:
    explicit Parser(std::filesystem::path includeFolder) : includeFolder_(std::move(includeFolder)) {}

    ShaderFile Parse(const std::string& fileName, std::string_view text) {
        ReadFile(fileName, text);
        if (!shared_) Fail(fileName + ":1", "The shader has no @pass.");
        // The last pass has no @pass after it that would finish it.
        FinishPass();
        std::ranges::sort(result_.passes, {}, &ShaderPass::number);
        // `Shader::Uses` does a binary search in this list.
        std::sort(result_.uniforms.begin(), result_.uniforms.end());
        return std::move(result_);
    }

private:
    struct Position {
        std::size_t file = 0;
        int line = 0;
    };
    /// A pass that is being read, and the includes that its common code and each of its stages already contain.
    struct Draft {
        ShaderPass pass;
        std::set<std::string> commonIncludes;
        std::array<std::set<std::string>, ShaderStageCount> stageIncludes;
    };

    std::string Here() const { return result_.fileNames[position_.file] + ":" + std::to_string(position_.line); }
    [[noreturn]] static void Fail(const std::string& where, const std::string& message) {
        throw game::DataFormatException(where + ": " + message);
    }
    [[noreturn]] void Fail(const std::string& message) const { Fail(Here(), message); }

    template <class T> T Number(std::string_view word) const {
        T number{};
        auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
        // Requires that the whole word was read: as an integer, "1.5" stops at the point and
        // fails.
        if (error != std::errc() || end != word.data() + word.size()) Fail("Expected a number instead of " + std::string(word) + ".");
        return number;
    }

    void ReadFile(const std::string& fileName, std::string_view text) {
        // An include is read in the middle of another file, so the outer position is restored at
        // the end.
        auto outer = position_;
        auto& names = result_.fileNames;
        // A file that was read before, such as an include used by two stages, keeps its first
        // index and is listed once.
        position_ = {.file = std::size_t(std::find(names.begin(), names.end(), fileName) - names.begin())};
        if (position_.file == names.size()) names.push_back(fileName);
        MarkNextLine();
        while (!text.empty()) {
            // Line numbers must stay below the limit, or a mark would run into the range of the
            // next file.
            if (++position_.line == ShaderFile::LinesPerFile) Fail("The file is too long.");
            ReadLine(TakeLine(text));
        }
        position_ = outer;
    }

    void ReadLine(std::string_view line) {
        auto words = Split(WithoutComment(line), " \t");
        auto first = words.empty() ? std::string_view() : words[0];
        // The directive is read before the next line is marked, so after @vertex the mark already
        // goes into the vertex code, and after an include it returns to the outer file.
        if (first.starts_with('@')) ReadDirective(first.substr(1), Words(words).subspan(1));
        else AddCode(line);
        // The marks inside a skipped #if branch are skipped with it, so the end of a branch gets a mark too.
        if (first.starts_with('@') || first == "#endif" || first == "#else" || first == "#elif") MarkNextLine();
    }

    std::string& Code() { return stage_ ? draft_.pass.stageCode[*stage_] : draft_.pass.commonCode; }

    void MarkNextLine() {
        Code() += "#line " + std::to_string(int(position_.file + 1) * ShaderFile::LinesPerFile + position_.line + 1) + "\n";
    }

    void AddCode(std::string_view line) {
        Code().append(line).push_back('\n');
        auto code = WithoutComment(line);
        auto keyword = inUniform_ ? 0 : code.find("uniform ");
        if (keyword == code.npos) return;
        // Takes each word of the declaration, not just the names: "uniform vec4 tint, glow;" adds
        // uniform, vec4, tint and glow. The types are extra entries, but no name is missed when
        // several share a declaration.
        for (auto word : Split(code.substr(keyword), " \t,;[]=")) result_.uniforms.emplace_back(word);
        // Without a semicolon the declaration goes on, and the next line is searched from its
        // start.
        inUniform_ = code.find(';', keyword) == code.npos;
    }

    void ReadDirective(std::string_view name, Words arguments) {
        // The limits count the words after the directive. The 18 of @property are type, name and
        // the 16 numbers of a mat4.
        struct Directive {
            std::string_view name;
            std::size_t minArguments;
            std::size_t maxArguments;
            void (Parser::*read)(Words);
        };
        // clang-format off
        static constexpr Directive Directives[] = {
            {.name = "queue",    .minArguments = 1, .maxArguments = 1,   .read = &Parser::ReadQueue},
            {.name = "tag",      .minArguments = 2, .maxArguments = 2,   .read = &Parser::ReadTag},
            {.name = "property", .minArguments = 2, .maxArguments = 18,  .read = &Parser::ReadProperty},
            {.name = "include",  .minArguments = 1, .maxArguments = 1,   .read = &Parser::ReadInclude},
            {.name = "pass",     .minArguments = 2, .maxArguments = 2,   .read = &Parser::ReadPass},
            {.name = "keywords", .minArguments = 1, .maxArguments = 256, .read = &Parser::ReadKeywords},
            {.name = "blend",    .minArguments = 2, .maxArguments = 2,   .read = &Parser::ReadBlend},
            {.name = "cull",     .minArguments = 1, .maxArguments = 1,   .read = &Parser::ReadCull},
            {.name = "depth",    .minArguments = 1, .maxArguments = 2,   .read = &Parser::ReadDepth},
        };
        // clang-format on
        if (auto stage = std::ranges::find(StageDirectives, name); stage != std::end(StageDirectives)) {
            if (!arguments.empty()) Fail("The code of a stage starts on the next line.");
            stage_ = std::size_t(stage - StageDirectives);
            return;
        }
        auto directive = std::ranges::find(Directives, name, &Directive::name);
        if (directive == std::end(Directives)) Fail("There is no directive @" + std::string(name) + ".");
        if (arguments.size() < directive->minArguments || arguments.size() > directive->maxArguments)
            Fail("@" + std::string(name) + " has the wrong number of arguments.");
        (this->*directive->read)(arguments);
    }

    void ReadQueue(Words arguments) { result_.queue = Number<int>(arguments[0]); }
    void ReadTag(Words arguments) { result_.tags[std::string(arguments[0])] = arguments[1]; }

    void ReadProperty(Words arguments) {
        auto type = std::ranges::find(PropertyTypes, arguments[0], &PropertyType::name);
        if (type == std::end(PropertyTypes)) Fail("There is no property type " + std::string(arguments[0]) + ".");
        std::vector<float> numbers;
        for (auto word : arguments.subspan(2)) numbers.push_back(Number<float>(word));
        // A default that is left out becomes zeros, so "vec3 tint" gets three of them, while "vec3
        // tint 1 2" fails below.
        if (numbers.empty()) numbers.resize(type->numbers);
        if (numbers.size() != type->numbers) Fail("The default needs " + std::to_string(type->numbers) + " numbers.");
        result_.defaults.SetFloatArray(arguments[1], numbers);
        // Going through `AddCode` also records the name as a uniform, so `Shader::Uses` knows
        // properties too.
        AddCode("uniform " + std::string(type->name) + " " + std::string(arguments[1]) + ";");
    }

    void ReadInclude(Words arguments) {
        std::string name(arguments[0]);
        // Common code is part of the pass whatever the stage, so a stage needn't repeat its
        // includes.
        if (draft_.commonIncludes.contains(name)) return;
        // The name is recorded before the file is read, so an include that names itself, directly
        // or through another, is skipped the second time.
        if (!(stage_ ? draft_.stageIncludes[*stage_] : draft_.commonIncludes).insert(name).second) return;
        auto text = ShaderFile::ReadText(includeFolder_ / name);
        if (!text) Fail("There is no include " + name + ".");
        ReadFile(name, *text);
    }

    void ReadPass(Words arguments) {
        if (shared_) FinishPass();
        else shared_ = draft_;
        // Each pass starts from the shared part, with its code, keywords, states and includes, and
        // takes nothing from the pass before. The copy also refills the draft that `FinishPass`
        // has moved from, and must precede the number and name.
        draft_ = *shared_;
        draft_.pass.number = Number<int>(arguments[0]);
        draft_.pass.name = arguments[1];
        stage_.reset();
        // Kept for the checks in `FinishPass`, which run when the reader already stands at a later
        // line.
        draft_.pass.origin = Here();
        if (draft_.pass.number < 0) Fail("A pass number can't be negative.");
        for (auto& earlier : result_.passes)
            if (earlier.number == draft_.pass.number) Fail("An earlier pass has this number.");
    }

    void FinishPass() {
        using enum ShaderStage;
        auto& pass = draft_.pass;
        auto draws = pass.Has(Vertex) || pass.Has(Fragment);
        // Equal means both or neither: a pass with only @compute compares false with true and is
        // accepted, one with @vertex and @compute compares true with true and fails.
        if (draws == pass.Has(Compute)) Fail(pass.origin, "A pass needs either @compute, or @vertex or @fragment.");
        if (pass.Has(Control) != pass.Has(Evaluate) || (pass.Has(Control) && !pass.Has(Vertex)))
            Fail(pass.origin, "Tessellation needs @vertex, @control and @evaluate.");
        result_.passes.push_back(std::move(pass));
    }

    void ReadKeywords(Words arguments) {
        // Keywords are bits, so repeating one changes nothing. Those before the first @pass reach
        // every pass through the shared draft.
        for (auto word : arguments) draft_.pass.keywords.set(KeywordId(word).Index());
    }

    BlendOperand Operand(std::string_view word) const {
        // A factor's name wins over a property of the same name.
        if (auto factor = game::ParseEnumName<BlendFactor>(word)) return {.factor = *factor};
        // Defaults fill up as lines are read, so the @property must stand above the @blend that
        // uses it.
        if (!result_.defaults.Find(word)) Fail(std::string(word) + " is neither a blend factor nor an earlier @property.");
        return {.property = word};
    }

    void ReadBlend(Words arguments) {
        draft_.pass.sourceBlend = Operand(arguments[0]);
        draft_.pass.destinationBlend = Operand(arguments[1]);
    }

    void ReadCull(Words arguments) {
        if (arguments[0] == "off") draft_.pass.cull = CullMode::Off;
        else if (arguments[0] == "front") draft_.pass.cull = CullMode::Front;
        else Fail("@cull takes off or front.");
    }

    void ReadDepth(Words arguments) {
        for (auto word : arguments) {
            if (word == "nowrite") draft_.pass.writesDepth = false;
            else if (word == "always") draft_.pass.testsDepth = false;
            else Fail("@depth takes nowrite and always.");
        }
    }

    const std::filesystem::path includeFolder_;
    ShaderFile result_;
    std::optional<Draft> shared_;   ///< what stands before the first pass; empty until that pass begins
    Draft draft_;
    std::optional<std::size_t> stage_;   ///< empty while common code is read
    Position position_;
    bool inUniform_ = false;   ///< a uniform declaration continues on the next line
};

}

ShaderFile ShaderFile::Parse(const std::string& fileName, std::string_view text, const std::filesystem::path& includeFolder) {
    return Parser(includeFolder).Parse(fileName, text);
}

std::optional<std::string> ShaderFile::ReadText(const std::filesystem::path& path) {
    // With an error code, a path that can't be examined gives an empty result instead of an
    // exception.
    std::error_code error;
    if (!std::filesystem::is_regular_file(path, error)) return {};
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

std::string ShaderFile::WithFileNames(std::string_view log) const {
    // Each driver has its own notation, such as "0:10007(3): error" or "0(10007) : error".
    auto translate = [this](std::string_view line) {
        for (auto word : Split(line, " :()")) {
            std::size_t number = 0;
            // A word that isn't a number leaves 0, and so does a column such as 3 after the
            // division; both are skipped below as file 0.
            std::from_chars(word.data(), word.data() + word.size(), number);
            auto file = number / LinesPerFile;
            if (file == 0 || file > fileNames.size()) continue;
            // The word is a view into the line, so the difference of the pointers is its offset.
            auto message = line.substr(std::size_t(word.data() - line.data()));
            // Drops everything up to the next colon, including a column. With 10000 lines per
            // file, "0:10007(3): error" becomes the first file's name followed by ":7: error".
            message.remove_prefix(std::min(message.find(':'), message.size()));
            return fileNames[file - 1] + ":" + std::to_string(number % LinesPerFile) + std::string(message);
        }
        return std::string(line);
    };
    std::string translated;
    // Splitting drops empty lines, so the translated log has none.
    for (auto line : Split(log, "\n")) translated += (translated.empty() ? "" : "\n") + translate(line);
    return translated;
}

}
