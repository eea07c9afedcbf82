/*
 * Renders with materials and reads the result back to see which value, keyword, texture or blend
 * factor reached the shader. Most tests build a small shader whose output is the value in question
 * and compare one pixel. Values can come from the material, from the defaults in the shader text
 * or from the globals on `Shader`, and the tests fix which of them wins.
 */
#include "engine/graphics/Graphics.h"
#include "support/PictureTest.h"

namespace engine {
namespace {

struct Materials : PictureTest {
    /// Returns what the material draws into a float texture.
    static Color Drawn(const Ref<Material>& material) {
        // Float pixels keep results above 1 and below 0, such as the -4 of the integer test.
        auto target = New<RenderTexture>(2, 2, 0, RenderTextureFormat::ARGBFloat);
        Graphics::Blit(nullptr, target, material);
        return Picture(target).Center();
    }
};

TEST_F(Materials, ACopyIsIndependentAndANewShaderKeepsTheValues) {
    auto original = MaterialOf("@queue 2450\n@property float gloss 0.25\n@pass 0 Forward\n@fragment\n@pass 2 Highlight\n@fragment");
    EXPECT_TRUE(original->HasProperty("gloss"));
    EXPECT_FALSE(original->HasProperty("tint"));
    EXPECT_FALSE(original->SetPass(1));
    original->EnableKeyword("MARKINGS");
    original->SetShaderPassEnabled("Highlight", false);

    auto copy = New<Material>(*original);
    original->SetFloat("gloss", 1);
    original->SetShaderPassEnabled("Highlight", true);
    auto& highlight = *copy->GetShader()->FindPass(2);
    EXPECT_TRUE(original->IsPassEnabled(highlight));
    EXPECT_FALSE(copy->IsPassEnabled(highlight));
    EXPECT_TRUE(copy->IsKeywordEnabled("MARKINGS"));
    EXPECT_EQ(copy->renderQueue, RenderQueue::CutOut);

    // The copy took 0.25 before the original was changed to 1, and that value beats the new
    // default of 9. Just `count`, which the copy lacked, takes its default, while the queue
    // follows the new shader.
    copy->SetShader(Shader::Parse("Other", "@queue 3000\n@property float gloss 9\n@property int count 3\n@pass 0 A\n@fragment"));
    EXPECT_EQ(copy->GetFloat("gloss"), 0.25f);
    EXPECT_EQ(copy->GetInt("count"), 3);
    EXPECT_EQ(copy->renderQueue, RenderQueue::Transparent);
    EXPECT_THROW(New<Material>(Ref<Shader>()), game::NullReferenceError);
}

// The material's own value wins, then the @property default, then the global: 2 beats the global
// 7. A uniform with none of these is 0, even though its GLSL initialiser says 9. The plain
// material is drawn twice because both share a shader, and the fives of the other one must not
// stick to it.
TEST_F(Materials, AUniformComesFromMaterialDefaultGlobalOrIsZero) {
    auto plain = MaterialOf(R"(
        @property float withDefault 2
        uniform float global, unset = 9.0;
        @pass 0 A
        @fragment
        void main() { result = vec4(withDefault, global, unset, 1); })");
    auto changed = New<Material>(*plain);
    for (auto name : {"withDefault", "global", "unset"}) changed->SetFloat(name, 5);
    Shader::SetGlobalFloat("withDefault", 7);
    Shader::SetGlobalFloat("global", 3);

    EXPECT_EQ(Drawn(plain), Color(2, 3, 0));
    EXPECT_EQ(Drawn(changed), Color(5, 5, 5));
    EXPECT_EQ(Drawn(plain), Color(2, 3, 0));
}

TEST_F(Materials, ArraysMatricesAndIntegersArriveAndMissingElementsAreZero) {
    auto material = MaterialOf(R"(
        uniform vec4 lamps[3];
        uniform mat4 move;
        uniform int count;
        @pass 0 A
        @fragment
        void main() { result = vec4(lamps[1].y, lamps[2].x, (move * vec4(0, 0, 0, 1)).x, count); })");
    material->SetMatrix("move", Matrix4x4::TRS({6, 0, 0}, {}, {1, 1, 1}));
    material->SetInt("count", -4);
    // The fourth element exceeds the array in the shader and is ignored. The shorter array set
    // later must reset lamps[2] to 0 and not leave the old 3 there.
    Shader::SetGlobalVectorArray("lamps", std::vector<Vector4>{{0, 0}, {0, 2}, {3, 0}, {9, 9}});
    EXPECT_EQ(Drawn(material), Color(2, 3, 6, -4));
    Shader::SetGlobalVectorArray("lamps", std::vector<Vector4>{{0, 0}, {0, 1}});
    EXPECT_EQ(Drawn(material), Color(1, 0, 6, -4));
}

TEST_F(Materials, OnlyListedKeywordsAreDefinedWhetherOnInTheMaterialOrGlobally) {
    auto material = MaterialOf(R"(
        @pass 0 A
        @keywords OWN GLOBAL
        @fragment
        void main() {
            result = vec4(0, 0, 0, 1);
        #ifdef OWN
            result.r = 1.0;
        #endif
        #ifdef GLOBAL
            result.g = 1.0;
        #endif
        #ifdef UNLISTED
            result.b = 1.0;
        #endif
        })");
    // The pass doesn't list this keyword, so enabling it must not define it.
    material->EnableKeyword("UNLISTED");
    EXPECT_EQ(Drawn(material), Color::black);
    material->EnableKeyword("OWN");
    Shader::EnableKeyword("GLOBAL");
    EXPECT_EQ(Drawn(material), Color(1, 1, 0));
    Shader::DisableKeyword("GLOBAL");
    EXPECT_EQ(Drawn(material), Red);
}

TEST_F(Materials, AMissingTextureSamplesAsWhiteAndOneNeverSetAsZero) {
    auto material = MaterialOf("uniform sampler2D map;\n@pass 0 A\n@fragment\nvoid main() { result = texture(map, uv); }");
    // Nothing has been set under this name yet, so the sample is zero in alpha too, unlike the
    // white that replaces an unusable texture.
    EXPECT_EQ(Drawn(material), Color::clear);

    auto destroyed = New<Texture2D>(1, 1);
    Object::Destroy(destroyed);
    auto cube = New<RenderTexture>(RenderTextureDescriptor{.dimension = TextureDimension::Cube});
    // The cube is unusable because the shader declares a sampler2D. Drawing black before each case
    // proves that the white isn't left over from the last one.
    for (auto& texture : std::vector<Ref<Texture>>{nullptr, destroyed, New<Texture2D>(0, 0), cube}) {
        material->SetTexture("map", Texture2D::BlackTexture());
        EXPECT_EQ(Drawn(material), Color::black);
        material->SetTexture("map", texture);
        EXPECT_EQ(Drawn(material), Color::white);
    }
}

TEST_F(Materials, BlendFactorsComeFromTheFileOrFromAProperty) {
    auto material = MaterialOf(R"(
        @property float sourceBlend 1
        @pass 0 A
        @blend sourceBlend OneMinusSrcAlpha
        @fragment
        void main() { result = vec4(0.5, 0.5, 0.5, 0.5); })");
    // over a grey of 0.2, half of which remains
    const std::pair<int, float> cases[] = {{1, 0.6f}, {2, 0.2f}, {4, 0.5f}, {5, 0.35f}, {-3, 0.1f}};
    for (auto [factor, expected] : cases) {
        material->SetInt("sourceBlend", factor);
        GL::Clear(GL::Buffers::Color, {0.2f, 0.2f, 0.2f});
        Graphics::Blit(nullptr, nullptr, material);
        EXPECT_NEAR(Picture::OfScreen().Center().r, expected, 0.02f) << factor;
    }
}

}
}
