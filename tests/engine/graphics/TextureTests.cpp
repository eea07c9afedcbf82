/*
 * Checks what happens to pixels on their way between memory, the device and the screen: formats,
 * sampling, mipmaps, blits, copies, the pool of temporary textures and compute images. `Corners`
 * gives four different colours, so a flip or shift shows up, and `Sample` evaluates a GLSL
 * expression over a texture. Blit leaves its destination active, and later reads rely on that.
 */
#include "engine/assets/Texture3D.h"
#include "engine/graphics/ComputeShader.h"
#include "engine/graphics/Graphics.h"
#include "support/PictureTest.h"

namespace engine {
namespace {

struct Textures : PictureTest {
    /// Returns a texture of 2 by 2 pixels: red and green in the lower row, blue and white above.
    static Ref<Texture2D> Corners(Mipmaps mipmaps = Mipmaps::None) {
        auto texture = New<Texture2D>(2, 2, TextureFormat::RGBA32, mipmaps);
        texture->SetPixels({Red, Green, Blue, Color::white});
        texture->filterMode = FilterMode::Point;
        return texture;
    }
    /// Returns the value of a GLSL expression over `mainTexture`.
    static Color Sample(const Ref<Texture>& texture, const std::string& samplerType, const std::string& expression) {
        // One float pixel holds the result, so values above 1, such as a texture size, arrive
        // unclamped.
        auto target = New<RenderTexture>(1, 1, 0, RenderTextureFormat::ARGBFloat);
        Graphics::Blit(texture, target,
                       MaterialOf("uniform " + samplerType + " mainTexture;\nuniform vec4 mainTextureTexelSize;\n@pass 0 A\n@fragment\n" +
                                  "void main() { result = " + expression + "; }"));
        return Picture(target).Center();
    }
};

TEST_F(Textures, EveryFormatReachesTheDeviceWithItsChannelsInOrder) {
    using enum TextureFormat;
    // These channels survive 4 bits exactly, as 0.6, 0.2 and 0.4 times 15 are 9, 3 and 6. A width
    // of 3 gives RGB24 rows of 9 bytes, which don't fit OpenGL's default row alignment of 4, and
    // leaves the compressed blocks partly filled.
    const Color color{1, 0.6f, 0.2f, 0.4f};
    const Color opaque{1, 0.6f, 0.2f, 1};
    const std::pair<TextureFormat, Color> cases[] = {{Alpha8, {1, 1, 1, 0.4f}}, {ARGB4444, color},  {RGB24, opaque}, {RGBA32, color},
                                                     {ARGB32, color},           {RGBAFloat, color}, {DXT5, color},   {ASTC_4x4, color}};
    auto unpacked = New<Texture2D>(3, 3);
    unpacked->SetPixels(std::vector(9, color));
    auto texture = New<Texture2D>(1, 1);
    for (auto [format, expected] : cases) {
        texture->Reinitialize(3, 3, format);
        if (texture->IsPacked()) texture->LoadRawTextureData(ImageConversion::Pack(*unpacked, format, true));
        else texture->SetPixels(unpacked->GetPixels());
        Graphics::Blit(texture, nullptr);
        EXPECT_EQ(Picture::OfScreen().Share(expected), 1) << int(format);
    }
}

TEST_F(Textures, RenderFormatsKeepWhatTheyCanHold) {
    using enum RenderTextureFormat;
    // Formats with a fixed range clamp 4 to 1 and -1 to 0. Those with red alone read back with
    // green and blue 0 and alpha 1.
    const Color bright{4, 0.6f, -1, 0.4f};
    const Color clamped{1, 0.6f, 0, 0.4f};
    const std::pair<RenderTextureFormat, Color> cases[] = {{ARGB32, clamped}, {ARGB4444, clamped}, {ARGBHalf, bright}, {ARGBFloat, bright},
                                                           {R8, Red},         {RHalf, {4, 0, 0}},  {RFloat, {4, 0, 0}}};
    auto source = New<Texture2D>(1, 1, TextureFormat::RGBAFloat);
    source->SetPixel(0, 0, bright);
    for (auto [format, expected] : cases) {
        auto target = New<RenderTexture>(3, 3, 0, format);
        Graphics::Blit(source, target);
        EXPECT_THAT(Picture(target).Center(), LooksLike(expected)) << int(format);
    }
}

TEST_F(Textures, SamplingFollowsFilterWrapAndPixelsAsTheyChange) {
    auto texture = Corners();
    // Sampled at (-2.25, 1.75). Repeat keeps the fractions (0.75, 0.75), the white corner. Clamp
    // stops at (0, 1), which is blue. Mirror folds back to (0.25, 0.25), which is red. MirrorOnce
    // turns -2.25 into 2.25 and then stops at (1, 1), white again.
    const std::pair<TextureWrapMode, Color> beyondTheEdges[] = {{TextureWrapMode::Repeat, Color::white},
                                                                {TextureWrapMode::Clamp, Blue},
                                                                {TextureWrapMode::Mirror, Red},
                                                                {TextureWrapMode::MirrorOnce, Color::white}};
    for (auto [mode, expected] : beyondTheEdges) {
        texture->wrapMode = mode;
        EXPECT_EQ(Sample(texture, "sampler2D", "texture(mainTexture, vec2(-2.25, 1.75))"), expected) << int(mode);
    }
    texture->filterMode = FilterMode::Bilinear;
    texture->SetPixel(0, 0, Blue);
    // Halfway between the lower two pixels, now blue and green. Both the new filter and the new
    // pixel must have reached the device.
    EXPECT_THAT(Sample(texture, "sampler2D", "texture(mainTexture, vec2(0.5, 0.25))"), LooksLike(Color(0, 0.5f, 0.5f)));
    EXPECT_EQ(Sample(New<Texture2D>(4, 2), "sampler2D", "mainTextureTexelSize"), Color(0.25f, 0.5f, 4, 2));
}

TEST_F(Textures, MipmapsFollowThePicture) {
    // Level 9 is beyond the last one, so the level of a single pixel is read. Red, green, blue and
    // white average to 0.5 in each channel, whereas level 0 would give red at this point.
    constexpr auto SmallestLevel = "textureLod(mainTexture, vec2(0.1), 9.0)";
    const Color average{0.5f, 0.5f, 0.5f};
    EXPECT_THAT(Sample(Corners(Mipmaps::Generated), "sampler2D", SmallestLevel), LooksLike(average));

    auto target = New<RenderTexture>(RenderTextureDescriptor{.width = 4, .height = 4, .useMipMap = true});
    // Sampling before the blit puts empty mipmaps on the device; the blit must then renew them.
    EXPECT_EQ(Sample(target, "sampler2D", SmallestLevel), Color::clear);
    Graphics::Blit(Corners(), target);
    EXPECT_THAT(Sample(target, "sampler2D", SmallestLevel), LooksLike(average));
}

TEST_F(Textures, CubesAndBoxesAreSampledWhereTheyWereWritten) {
    auto cube = New<RenderTexture>(RenderTextureDescriptor{.width = 4, .depthBits = 16, .dimension = TextureDimension::Cube});
    // Just one face is the target, so the clear may not reach the others.
    graphics.state.target = {.color = cube, .face = CubemapFace::NegativeY};
    graphics.Clear(Green, 1);
    EXPECT_EQ(Sample(cube, "samplerCube", "texture(mainTexture, vec3(0, -1, 0))"), Green);
    EXPECT_EQ(Sample(cube, "samplerCube", "texture(mainTexture, vec3(1, 0, 0))"), Color::clear);

    auto box = New<Texture3D>(2, 1, 2);
    box->SetPixels(Corners()->GetPixels());
    // Pixels run along x, then y, then z. The third one, blue, is thus the first of the second
    // layer.
    EXPECT_THAT(Sample(box, "sampler3D", "texture(mainTexture, vec3(0.25, 0.5, 0.75))"), LooksLike(Blue));
    EXPECT_THROW(box->SetPixels(std::vector(3, Red)), game::ArgumentError);
    EXPECT_THROW(New<Texture3D>(0, 1, 1), game::ArgumentRangeError);
}

// Passes run by number, so Flip comes before Darken although the text has them the other way
// round. Flip brings the lower left red to the upper right, and Darken multiplies it by 0.5. In
// the reverse order Flip would overwrite the darkening.
TEST_F(Textures, ABlitRunsItsPassesInOrderAndMayReadItsOwnDestination) {
    auto material = MaterialOf(R"(
        uniform sampler2D mainTexture;
        VARYING vec2 uv;
        @pass 3 Darken
        @blend DstColor Zero
        @fragment
        void main() { result = vec4(0.5, 0.5, 0.5, 1); }
        @pass 0 Flip
        @vertex
        uniform mat4 viewProjection;
        layout(location = 0) in vec3 position;
        layout(location = 6) in vec2 firstUV;
        void main() {
            uv = 1.0 - firstUV;
            gl_Position = viewProjection * vec4(position, 1);
        }
        @fragment
        void main() { result = texture(mainTexture, uv); })");
    auto target = New<RenderTexture>(8, 8, 24);
    Graphics::Blit(Corners(), target, material);
    EXPECT_EQ(RenderTexture::Active(), target);
    EXPECT_THAT(Picture(target).At(7, 7), LooksLike(Color(0.5f, 0, 0)));

    // Turns the picture back without darkening it again. Source and destination are the same, so
    // pixels must not be read after they have been overwritten.
    Graphics::Blit(target, target, material, 0);
    EXPECT_THAT(Picture(target).At(0, 0), LooksLike(Color(0.5f, 0, 0)));
    EXPECT_THAT(Picture(target).At(7, 7), LooksLike(Color(0.5f, 0.5f, 0.5f)));
    // The argument is a pass number, not a position: there are two passes, but none is numbered 1.
    EXPECT_THROW(Graphics::Blit(target, nullptr, material, 1), game::ArgumentRangeError);
}

TEST_F(Textures, ABlitFillsTheAreaThatTheCameraAllowsAndNothingWhileMuted) {
    struct LeftOfScreen : IBlitViewport {
        // Limits blits to the screen alone. If the texture in between were halved too, white would
        // end up on a quarter of the screen and not on half.
        std::optional<RectInt> BlitViewport(const RenderTexture* destination) const override {
            return destination ? std::nullopt : std::optional(RectInt{0, 0, Side / 2, Side});
        }
    } leftOfScreen;
    graphics.state.blitViewport = &leftOfScreen;
    auto between = New<RenderTexture>(Side, Side, 0);
    Graphics::Blit(Texture2D::WhiteTexture(), between);
    Graphics::Blit(between, nullptr);
    graphics.state.muted = true;
    Graphics::Blit(Texture2D::BlackTexture(), nullptr);
    GL::Clear(GL::Buffers::Color);
    EXPECT_EQ(Picture::OfScreen().Share(Color::white), 0.5f);
}

TEST_F(Textures, ReadPixelsIsClippedToBothPictures) {
    Graphics::Blit(Corners(), New<RenderTexture>(2, 2, 0));
    auto texture = New<Texture2D>(2, 2, TextureFormat::ARGB32);
    // Source column -1 lands in column 0 and is left out, so blue from (0, 1) arrives at (1, 0).
    // The next call shifts the other way and puts green from (1, 0) at (0, 1). The last one has
    // sums that would overflow an int and must copy nothing.
    texture->ReadPixels({-1, 1, 9, 9}, 0, 0);
    texture->ReadPixels({0, 0, 2, 1}, -1, 1);
    texture->ReadPixels({INT_MAX, INT_MIN, INT_MAX, 2}, INT_MIN, 0);
    EXPECT_THAT(texture->GetPixels(), testing::ElementsAre(Color::clear, Blue, Green, Color::clear));
}

TEST_F(Textures, CopyTextureGoesBetweenMemoryAndDevice) {
    auto inMemory = New<Texture2D>(2, 2);
    auto first = New<RenderTexture>(2, 2, 0);
    auto second = New<RenderTexture>(2, 2, 0, RenderTextureFormat::ARGBHalf);
    auto last = New<Texture2D>(2, 2, TextureFormat::RGB24);
    // The four copies go from memory to memory, to the device, between two formats there, and back
    // to memory. The colours are 0 or 1 in each channel, so no format rounds them.
    Graphics::CopyTexture(Corners(), inMemory);
    Graphics::CopyTexture(inMemory, first);
    Graphics::CopyTexture(first, second);
    Graphics::CopyTexture(second, last);
    EXPECT_EQ(last->GetPixels(), Corners()->GetPixels());
    EXPECT_FALSE(RenderTexture::Active());
    EXPECT_THROW(Graphics::CopyTexture(first, New<Texture2D>(1, 2)), game::ArgumentError);
}

TEST_F(Textures, ARenderTextureHasAtLeastOnePixelAndStartsAnewAfterARelease) {
    auto target = New<RenderTexture>(0, -5, 0);
    Graphics::Blit(Texture2D::WhiteTexture(), target);
    // Setting an unchanged descriptor must keep the contents, while Release loses them. A rejected
    // descriptor leaves the old size in place.
    target->SetDescriptor(target->Descriptor());
    EXPECT_EQ(Picture(target).Share(Color::white), 1);
    target->DiscardContents();
    target->Release();
    EXPECT_EQ(Picture(target).Center(), Color::clear);
    EXPECT_THROW(target->SetDescriptor({.width = Texture::MaxSize + 1}), game::ArgumentRangeError);
    EXPECT_EQ(target->Width(), 1);
}

TEST_F(Textures, ThePoolLendsEachTextureToOneBorrowerAtATime) {
    auto first = RenderTexture::GetTemporary(0, 4);
    first->filterMode = FilterMode::Point;
    RenderTexture::ReleaseTemporary(first);
    // The second release must not put the texture into the pool twice, or it could be lent to two
    // borrowers at once.
    RenderTexture::ReleaseTemporary(first);
    // A different depth makes it unsuitable, so the waiting texture is passed over.
    EXPECT_NE(RenderTexture::GetTemporary(0, 4, 16), first);
    EXPECT_EQ(RenderTexture::GetTemporary(0, 4), first);
    EXPECT_EQ(first->filterMode, FilterMode::Bilinear);

    auto owned = New<RenderTexture>(0, 4, 0);
    auto destroyed = RenderTexture::GetTemporary(0, 4);
    // The pool has to ignore a texture it never lent and a null reference, and later skip the one
    // that is destroyed while waiting.
    for (auto& texture : {owned, destroyed, Ref<RenderTexture>()}) RenderTexture::ReleaseTemporary(texture);
    Object::Destroy(destroyed);
    EXPECT_THAT(RenderTexture::GetTemporary(0, 4), testing::Not(testing::AnyOf(first, owned, destroyed)));
}

TEST_F(Textures, ThePoolFreesWhatIsNoLongerBorrowed) {
    auto busy = RenderTexture::GetTemporary(4, 4);
    auto surplus = RenderTexture::GetTemporary(4, 4);
    // Released last, `busy` is the one the pool hands out first again. The loop below borrows it
    // in each frame, while `surplus` stays idle past the limit and loses its device copy.
    for (auto& texture : {surplus, busy}) {
        texture->Create();
        RenderTexture::ReleaseTemporary(texture);
    }
    for (int frame = 0; frame <= RenderTexturePool::MaxIdleFrames; ++frame) {
        RenderTexture::ReleaseTemporary(RenderTexture::GetTemporary(4, 4));
        world.RunFrame(0.02f);
    }
    EXPECT_TRUE(busy->GetDeviceCopy());
    EXPECT_FALSE(surplus->GetDeviceCopy());
}

TEST_F(Textures, KernelsShareValuesKeepTheirOwnImagesAndRunInOrder) {
    auto compute = New<ComputeShader>(Shader::Parse("Test", R"(
        layout(local_size_x = 4, local_size_y=2) in;
        layout(r32f) uniform image2D state, shown;
        uniform float impulse[3], gain;
        @pass 0 Fill
        @compute
        void main() { imageStore(state, ivec2(gl_GlobalInvocationID), vec4(impulse[2])); }
        @pass 5 Scale
        @compute
        void main() { imageStore(shown, ivec2(gl_GlobalInvocationID), gain * imageLoad(state, ivec2(gl_GlobalInvocationID))); })"));
    auto fill = compute->FindKernel("Fill");
    auto scale = compute->FindKernel("Scale");
    // Depth isn't declared in the layout and counts as 1.
    EXPECT_EQ(compute->GetKernelThreadGroupSizes(scale), (ComputeShader::GroupSize{4, 2, 1}));
    EXPECT_THROW(compute->FindKernel("Missing"), game::KeyNotFoundError);
    // Kernels go by their pass number, here 0 and 5, so 1 names none.
    EXPECT_THROW(compute->Dispatch(1, 1, 1, 1), game::ArgumentRangeError);

    RenderTextureDescriptor descriptor{.width = 8, .height = 2, .format = RenderTextureFormat::RFloat, .enableRandomWrite = true};
    auto state = New<RenderTexture>(descriptor);
    auto shown = New<RenderTexture>(descriptor);
    compute->SetFloats("impulse", std::array{0.0f, 0.0f, 2.0f});
    compute->SetFloat("gain", 3);
    compute->SetTexture(fill, "state", state);
    compute->SetTexture(scale, "shown", shown);
    // `state` was set for Fill alone. Images belong to one kernel, unlike `impulse` and `gain`.
    EXPECT_THROW(compute->Dispatch(scale, 2, 1, 1), game::InvalidOperationError);
    compute->SetTexture(scale, "state", state);
    // One group covers 4 by 2 pixels, the left half, with the value 2. The negative count does
    // nothing. Scale then covers all 8 columns and must see what Fill wrote: 2 * 3 = 6 on the left
    // and 0 on the right.
    compute->Dispatch(fill, 1, 1, 1);
    compute->Dispatch(fill, -1, 1, 1);
    compute->Dispatch(scale, 2, 1, 1);
    EXPECT_EQ(Picture(shown).Share({6, 0, 0}), 0.5f);
}

}
}
