/*
 * Covers the way from shader text to a linked program. Parsing splits the text into settings,
 * includes and passes and reports malformed commands at once, while GLSL errors appear when a pass
 * is linked. Both kinds must name the file and line that the writer sees, across includes. The
 * last part leaves the temporary folder and links the shaders found in the regular one.
 */
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ShaderInterface.h"
#include "support/PictureTest.h"

namespace engine {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

/// A world whose shader folder holds only what the test writes there.
struct ShaderFiles : PictureTest {
    // Must happen before Write or Find, as it decides where Shader::Folder() points.
    ShaderFiles() { world.application.dataPath = folder.path; }
    static void Write(const std::string& name, std::string_view text) {
        auto path = Shader::Folder() / name;
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }
};

TEST_F(ShaderFiles, AFileIsFoundByNameAndDescribesItself) {
    Write("include/Depth.glsl", "uniform sampler2D sceneDepth,\n    sceneColor;   // not: unrelated\n");
    // Mixes both kinds of line ending and puts a comment after a value, and neither may disturb
    // the parser.
    Write("tank/Glass.shader", "@queue 3000   // see-through\r\n"
                               "@tag Shape Solid\n"
                               "@property vec4 tint 1 0.5 0 1\n"
                               "@include Depth.glsl\n"
                               "@keywords FOG\n"
                               "@pass 7 Highlight\n@keywords PULSE\n@fragment\n"
                               "@pass 0 Forward\n@fragment\n");
    auto shader = Shader::Find("tank/Glass");
    EXPECT_EQ(shader, Shader::Find("tank/Glass"));
    EXPECT_FALSE(Shader::Find("tank/Missing"));
    EXPECT_EQ(shader->name, "tank/Glass");
    EXPECT_EQ(shader->Queue(), RenderQueue::Transparent);
    EXPECT_EQ(shader->Tag("Shape"), "Solid");
    EXPECT_EQ(shader->Tag("Other"), "");
    EXPECT_EQ(shader->Defaults().GetColor("tint"), Color(1, 0.5f, 0, 1));
    EXPECT_TRUE(shader->Uses("sceneDepth") && shader->Uses("sceneColor") && shader->Uses("tint"));
    EXPECT_FALSE(shader->Uses("unrelated"));

    // Passes are ordered by number, so Forward comes first although the file has it last. Keywords
    // above the first pass apply to both, which gives pass 7 two of them and pass 0 just FOG.
    ASSERT_EQ(shader->Passes().size(), 2u);
    EXPECT_EQ(shader->FindPass("Forward"), &shader->Passes()[0]);
    EXPECT_EQ(shader->FindPass(1), nullptr);
    EXPECT_THAT(KeywordId::AllIn(shader->FindPass(0)->keywords), testing::ElementsAre(KeywordId("FOG")));
    EXPECT_EQ(shader->FindPass(7)->keywords.count(), 2u);
}

TEST_F(ShaderFiles, MalformedTextNamesFileAndLine) {
    Write("include/Broken.glsl", "\n\n@nonsense\n");
    const std::pair<std::string, std::string> cases[] = {
        {"", "Test.shader:1:"},
        {"\n@queue soon", "Test.shader:2:"},
        {"\n@tag Shape", "Test.shader:2:"},
        {"\n@property vec4 tint 1 1", "Test.shader:2:"},
        {"\n@property colour tint", "Test.shader:2:"},
        {"\n@include Missing.glsl", "Test.shader:2:"},
        {"\n@include Broken.glsl", "Broken.glsl:3:"},
        {"\n@blend One undeclared", "Test.shader:2:"},
        {"\n@cull sideways", "Test.shader:2:"},
        {"\n@pass 0 Empty\n@pass 1 Next\n@fragment", "Test.shader:2:"},
        {"\n@pass 0 Half\n@vertex\n@control", "Test.shader:2:"},
        {"@pass 0 A\n@fragment\n@pass 0 B\n@fragment", "Test.shader:3:"},
    };
    for (auto& row : cases)
        EXPECT_THAT([&] { Shader::Parse("Test", row.first); }, ThrowsMessage<game::DataFormatException>(HasSubstr(row.second)))
            << row.first;
}

TEST_F(ShaderFiles, CodeThatDoesNotCompileNamesFileAndLineEachTime) {
    Write("include/Good.glsl", "float Half() {\n    return 0.5;\n}\n");
    Write("include/Bad.glsl", "float Bad() {\n    return missing;\n}\n");
    // The three lines of Good.glsl must not shift the numbers of the file that includes it. In the
    // third case the preprocessor skips the included text, yet the line after #endif must still be
    // 6. A missing main has no line of its own, so the pass is named instead.
    const std::pair<std::string, std::string> cases[] = {
        {"@include Good.glsl\n@pass 0 A\n@fragment\nvoid main() { result = missing; }", "Test.shader:4: error"},
        {"@include Good.glsl\n@include Bad.glsl\n@pass 0 A\n@fragment\nvoid main() {}", "Bad.glsl:2: error"},
        {"@pass 0 A\n@fragment\n#ifdef OFF\n@include Good.glsl\n#endif\nvoid main() { result = missing; }", "Test.shader:6: error"},
        {"@pass 0 A\n@fragment\nvoid notMain() {}", "Test.shader:1: The pass A"},
        {"uniform uint count;\n@pass 0 A\n@fragment\nvoid main() { result = vec4(count); }", "uniform count"},
    };
    for (auto& row : cases) {
        auto shader = Shader::Parse("Test", row.first);
        auto link = [&] { GraphicsDevice::Get().Link(*shader, shader->Passes()[0], {}); };
        // The second attempt shows that a failed link isn't remembered as a finished program.
        for (int attempt = 0; attempt < 2; ++attempt) EXPECT_THAT(link, ThrowsMessage<game::DataFormatException>(HasSubstr(row.second)));
    }
}

// The file includes itself, which must not recurse. In pass 0 it is asked for twice within one
// stage, and a second copy would define Half() again. In pass 1 each stage compiles separately and
// needs its own copy.
TEST_F(ShaderFiles, AnIncludeReachesEveryStageThatAsksForItOnce) {
    Write("include/Half.glsl", "@include Half.glsl\nfloat Half() { return 0.5; }\n");
    auto shader = Shader::Parse("Test", R"(
        @pass 0 InCommonCode
        @include Half.glsl
        @fragment
        @include Half.glsl
        void main() { result = vec4(Half()); }
        @pass 1 InBothStages
        @vertex
        @include Half.glsl
        void main() { gl_Position = vec4(Half()); }
        @fragment
        @include Half.glsl
        void main() { result = vec4(Half()); })");
    for (auto& pass : shader->Passes()) EXPECT_NO_THROW(GraphicsDevice::Get().Link(*shader, pass, {}));
}

std::vector<std::string> ShippedShaderNames() {
    std::vector<std::string> names;
    for (auto folder = Shader::Folder(); auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".shader") names.push_back(file.path().lexically_relative(folder).replace_extension());
    // Directory order is unspecified; sorting keeps the order of the tests stable.
    std::ranges::sort(names);
    return names;
}

struct ShippedShader : PictureTest, testing::WithParamInterface<std::string> {};

TEST_P(ShippedShader, EveryPassLinksBareWithEachKeywordAndWithAll) {
    auto shader = Shader::Find(GetParam());
    for (auto& pass : shader->Passes()) {
        auto all = pass.keywords;
        // Skinning isn't among a pass's own keywords, but a pass with a vertex stage must link
        // with it too.
        if (pass.Has(ShaderStage::Vertex)) all.set(KeywordId(ShaderInterface::SkinnedKeyword).Index());
        // Two keywords A and B give four variants: none, both, A and B. That finds code that
        // breaks alone or in full without trying each combination.
        std::vector<KeywordSet> variants{{}, all};
        for (auto keyword : KeywordId::AllIn(all)) variants.emplace_back().set(keyword.Index());
        for (auto& keywords : variants) EXPECT_NO_THROW(GraphicsDevice::Get().Link(*shader, pass, keywords));
    }
}

// GoogleTest accepts just letters, digits and underscores here, and the names must stay unique
// after the replacement.
INSTANTIATE_TEST_SUITE_P(Assets, ShippedShader, testing::ValuesIn(ShippedShaderNames()), [](auto& info) {
    auto name = info.param;
    std::ranges::replace(name, '/', '_');
    return name;
});

}
}
