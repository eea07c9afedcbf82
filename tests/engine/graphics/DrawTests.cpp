/*
 * Draws small scenes through the immediate and the batched calls and compares the pixels with
 * colours worked out by hand. `Drawing` supplies one shader whose passes differ in their culling
 * and depth settings, so a test picks a behaviour by its pass number. Immediate draws need SetPass
 * before DrawMeshNow, while batches are built with CallOf and handed to `graphics.Draw`. Target,
 * viewport, matrices and depth buffer carry over from one draw to the next, so the order of lines
 * within a test matters.
 */
#include "engine/graphics/Graphics.h"
#include "support/PictureTest.h"

namespace engine {
namespace {

// Bone blending reads just the x and w slots, so weights in y and z have no effect here. Location
// 13 is UV channel 7, as channel 0 sits at 6. It is subtracted so that stale data in it shows up
// as a wrong colour.
constexpr auto TintedShader = R"(
    @property vec4 tint 1 1 1 1
    uniform mat4 model, viewProjection;
    VARYING vec4 shade;
    @vertex
    layout(location = 0) in vec3 position;
    layout(location = 3) in vec4 color;
    layout(location = 4) in ivec4 boneIndices;
    layout(location = 5) in vec4 boneWeights;
    layout(location = 13) in vec4 lastUV;
    layout(std430, row_major, binding = 0) readonly buffer Bones { mat4 bones[]; };
    void main() {
    #ifdef SKINNED
        mat4 toWorld = bones[boneIndices.x] * boneWeights.x + bones[boneIndices.w] * boneWeights.w;
    #else
        mat4 toWorld = model;
    #endif
        shade = color * tint - lastUV;
        gl_Position = viewProjection * toWorld * vec4(position, 1);
    }
    @fragment
    void main() { result = shade; }
    @pass 0 Plain
    @pass 1 BothSides
    @cull off
    @pass 2 Inside
    @cull front
    @pass 3 SeeThrough
    @depth nowrite
    @pass 4 OnTop
    @depth always
)";
// The values must equal the @pass numbers above, because they are passed on as plain ints.
enum TintedPass { Plain, BothSides, Inside, SeeThrough, OnTop };

Matrix4x4 Moved(const Vector3& position, const Vector3& scale = {1, 1, 1}) { return Matrix4x4::TRS(position, {}, scale); }

/// View and projection are the identity, so the screen shows -1 to 1, and a smaller z is nearer.
struct Drawing : PictureTest {
    Ref<Material> Tinted(const Color& color) const {
        auto material = New<Material>(shader);
        material->SetColor("tint", color);
        return material;
    }
    void DrawQuad(const Color& color, int pass, const Matrix4x4& model = {}) const {
        Tinted(color)->SetPass(pass);
        Graphics::DrawMeshNow(Quad(), model);
    }
    // The call holds bare pointers, so mesh, material and model must outlive the Draw that reads
    // them. Never pass a temporary matrix as `model`.
    DrawCall CallOf(const Ref<Mesh>& mesh, const Ref<Material>& material, const Matrix4x4& model) const {
        return {.mesh = mesh.Get(), .material = material.Get(), .shader = shader.Get(), .pass = shader->FindPass(Plain), .model = &model};
    }
    static void Erase() { GL::Clear(GL::Buffers::ColorAndDepth); }

    const Ref<Shader> shader = Shader::Parse("Tinted", TintedShader);
};

// A scale of (-1, 1, 1) reverses the winding on the screen, but its determinant is negative, so
// the draw must turn culling round and keep the quad visible. (-1, 1, -1) reverses the winding
// with a positive determinant: the viewer really sees the back. A flattened model has a
// determinant of 0 and must count as not mirrored.
TEST_F(Drawing, FrontsAreClockwiseUnlessCullingIsInverted) {
    struct Case {
        int pass;
        Vector3 scale;
        bool inverted;
        bool visible;
    };
    // clang-format off
    const Case cases[] = {
        {.pass = Plain,     .scale = {1, 1, 1},   .inverted = false, .visible = true},
        {.pass = Plain,     .scale = {1, 1, 0},   .inverted = false, .visible = true},    // flattened
        {.pass = Plain,     .scale = {-1, 1, 1},  .inverted = false, .visible = true},    // mirrored
        {.pass = Plain,     .scale = {-1, 1, -1}, .inverted = false, .visible = false},   // turned around
        {.pass = Plain,     .scale = {1, 1, 1},   .inverted = true,  .visible = false},
        {.pass = Plain,     .scale = {-1, 1, 1},  .inverted = true,  .visible = false},
        {.pass = BothSides, .scale = {-1, 1, -1}, .inverted = false, .visible = true},
        {.pass = Inside,    .scale = {1, 1, 1},   .inverted = false, .visible = false},
        {.pass = Inside,    .scale = {-1, 1, -1}, .inverted = false, .visible = true},
    };
    // clang-format on
    for (auto& row : cases) {
        // Otherwise the red of an earlier row would remain and spoil a row that should draw
        // nothing.
        Erase();
        GL::SetInvertCulling(row.inverted);
        DrawQuad(Red, row.pass, Moved({}, row.scale));
        EXPECT_EQ(Picture::OfScreen().Share(Red), row.visible ? 1 : 0) << "row " << &row - cases;
    }
}

// Nothing is erased between the steps, so each depends on the depth left by the ones before. Equal
// depth passes, as green at 0 shows. OnTop ignores the stored 0 but writes 0.5, and SeeThrough at
// -0.5 writes nothing. Green at 0.25 therefore meets 0.5 and appears.
TEST_F(Drawing, DepthIsTestedWrittenAndClearedAsAsked) {
    auto drawAt = [&](float z, const Color& color, int pass) {
        DrawQuad(color, pass, Moved({0, 0, z}));
        return Picture::OfScreen().Center();
    };
    EXPECT_EQ(drawAt(0, Red, Plain), Red);
    EXPECT_EQ(drawAt(0.5f, Green, Plain), Red);
    EXPECT_EQ(drawAt(0, Green, Plain), Green);
    EXPECT_EQ(drawAt(0.5f, Blue, OnTop), Blue);
    EXPECT_EQ(drawAt(-0.5f, Red, SeeThrough), Red);
    EXPECT_EQ(drawAt(0.25f, Green, Plain), Green);

    // The stored depth is still 0.25 after this, so 0.9 can pass later just because the depth was
    // cleared. The blue must be ignored, as colour is not asked for.
    drawAt(0, Red, SeeThrough);
    GL::Clear(GL::Buffers::Depth, Blue);
    EXPECT_EQ(Picture::OfScreen().Center(), Red);
    EXPECT_EQ(drawAt(0.9f, Green, Plain), Green);
}

// The quad is scaled into the viewport and fills a quarter of the screen. The second rectangle
// reaches beyond the screen and is cut to a quarter as well. The one with a negative width covers
// nothing.
TEST_F(Drawing, TheViewportLimitsDrawsAndClears) {
    graphics.state.viewport = RectInt{0, 0, Side / 2, Side / 2};
    DrawQuad(Red, Plain);
    graphics.state.viewport = RectInt{Side / 2, Side / 2, Side, Side};
    graphics.Clear(Green, {});
    graphics.state.viewport = RectInt{0, 0, -1, 0};
    graphics.Clear(Blue, {});

    auto picture = Picture::OfScreen();
    EXPECT_EQ(picture.At(0, 0), Red);
    EXPECT_EQ(picture.Share(Red), 0.25f);
    EXPECT_EQ(picture.Share(Green), 0.25f);
}

// Each call fills one column and differs from its neighbour in tint, winding, mesh, values or
// bones. State left over from the call before, or a wrong merging of calls, would spoil a column.
TEST_F(Drawing, NeighbouringCallsKeepTheirOwnValuesModelsMeshesAndBones) {
    constexpr int Columns = 8;
    // The centre of a column: column 0 gives 0.5 * 2 / 8 - 1 = -0.875. The quad is 2 wide, so a
    // scale of 1/8 makes it exactly one column wide.
    auto columnX = [](int column) { return (float(column) + 0.5f) * 2 / Columns - 1; };
    std::vector<Matrix4x4> at;
    for (int column = 0; column < Columns; ++column) at.push_back(Moved({columnX(column), 0, 0}, {1.0f / Columns, 1, 1}));
    at[1].m[0][0] *= -1;
    auto quad = Quad();
    auto painted = Quad();
    painted->SetColors(std::vector(4, Color(0.5f, 1, 1)));
    auto skinned = Quad();
    skinned->SetBoneWeights(std::vector(4, BoneWeight{.bones = {0, 0, 0, 1}, .weights = {0.5f, 0, 0, 0.5f}}));
    auto red = Tinted(Red);
    auto green = Tinted(Green);
    ShaderValues blue;
    blue.SetColor("tint", Blue);

    std::vector calls{CallOf(quad, red, at[0]),   CallOf(quad, red, at[1]),      CallOf(painted, red, at[2]),   CallOf(quad, green, at[3]),
                      CallOf(quad, green, at[4]), CallOf(skinned, green, at[0]), CallOf(skinned, green, at[0]), CallOf(quad, green, at[7])};
    // Overrides the material's green for this call alone. Call 5 has the same material and must be
    // green again.
    calls[4].values = &blue;
    // The shader takes half of each bone: (0.125 + 0.625) / 2 = 0.375 is the centre of column 5.
    // The model of both skinned calls is column 0, which would turn green if the bones were
    // ignored.
    const Matrix4x4 between[] = {at[4], at[6]};
    const Matrix4x4 alike[] = {at[6], at[6]};
    calls[5].bones = between;
    calls[6].bones = alike;
    graphics.Draw(calls);

    const Color expected[Columns] = {Red, Red, {0.5f, 0, 0}, Green, Blue, Green, Green, Green};
    auto picture = Picture::OfScreen();
    for (int column = 0; column < Columns; ++column)
        EXPECT_THAT(picture.At(column * Side / Columns + 2, 9), LooksLike(expected[column])) << column;
}

// White minus (1, 1, 0, 0) is blue. Once channel 7 is emptied it must read as 0, which leaves
// white.
TEST_F(Drawing, AChangedMeshIsUploadedAgainWithAllItsSubMeshes) {
    auto mesh = Quad(-1, -1, 0, 1);
    mesh->SetUVs(7, std::vector(4, Vector4(1, 1, 0, 0)));
    Tinted(Color::white)->SetPass(Plain);
    Graphics::DrawMeshNow(mesh);
    EXPECT_EQ(Picture::OfScreen().Share(Blue), 0.5f);

    mesh->SetVertices(Quad()->Vertices());
    mesh->SetUVs(7, std::span<const Vector4>());
    // Sub-mesh 1 stays empty between two that hold one triangle each, and the draw may not stop
    // there.
    mesh->SetSubMeshCount(3);
    mesh->SetTriangles(std::vector{0, 1, 2}, 0);
    mesh->SetTriangles(std::vector{0, 2, 3}, 2);
    Graphics::DrawMeshNow(mesh);
    EXPECT_EQ(Picture::OfScreen().Share(Color::white), 1);
}

TEST_F(Drawing, BrokenObjectsDrawNothingAndSpoilNoOther) {
    auto quad = Quad();
    auto empty = New<Mesh>();
    auto destroyed = Quad();
    Object::DestroyImmediate(destroyed);
    auto red = Tinted(Red);
    auto green = Tinted(Green);
    auto noNumber = Moved({NAN, 0, 0});
    auto left = Moved({-1, 0, 0});
    std::vector calls{CallOf(quad, red, left), CallOf(quad, red, noNumber), CallOf(empty, red, left), CallOf(destroyed, red, left),
                      CallOf(quad, green, left)};
    calls[0].subMesh = 1;
    // Fills the screen, so red would show in the right half if the absent sub-mesh 1 drew
    // anything.
    calls[0].model = &Matrix4x4::identity;
    graphics.Draw(calls);
    EXPECT_EQ(Picture::OfScreen().Share(Green), 0.5f);
    EXPECT_EQ(Picture::OfScreen().Share(Color::clear), 0.5f);

    // The reference outlives the destruction. Drawing into the dead texture must not give it a
    // device copy again.
    auto target = New<RenderTexture>(4, 4, 0);
    RenderTexture::SetActive(target);
    Object::DestroyImmediate(target);
    DrawQuad(Red, Plain);
    EXPECT_FALSE(target->GetDeviceCopy());
    EXPECT_FALSE(destroyed->GetDeviceCopy());
}

TEST_F(Drawing, ImmediateVerticesUseTheLoadedMatricesUntilTheyArePopped) {
    EXPECT_THROW(Graphics::DrawMeshNow(Quad()), game::InvalidOperationError);
    EXPECT_THROW(GL::Vertex({}), game::InvalidOperationError);
    auto material = MaterialOf(R"(
        uniform mat4 view, projection;
        VARYING vec2 uv;
        @pass 0 A
        @vertex
        layout(location = 0) in vec3 position;
        layout(location = 6) in vec2 firstUV;
        void main() {
            uv = firstUV;
            gl_Position = projection * view * vec4(position, 1);
        }
        @fragment
        void main() { result = vec4(uv, 0, 1); })");
    // Would push the square off the screen if the draw used it and not the loaded matrices.
    auto cameraView = Moved({5, 5, 5});
    graphics.state.view = cameraView;

    GL::PushMatrix();
    GL::LoadOrtho();
    material->SetPass(0);
    GL::Begin(GL::Primitive::Quads);
    GL::TexCoord({0, 1});
    // LoadOrtho makes coordinates run from 0 to 1, so the first four corners cover a quarter of
    // the screen, clockwise. The fifth begins a quad that is never completed and must be dropped.
    // The texture coordinate set once above holds for each vertex and becomes the green.
    for (auto corner : {Vector3(0, 0), Vector3(0, 0.5f), Vector3(0.5f, 0.5f), Vector3(0.5f, 0), Vector3(1, 1)}) GL::Vertex(corner);
    GL::End();
    GL::PopMatrix();

    EXPECT_EQ(Picture::OfScreen().At(0, 0), Green);
    EXPECT_EQ(Picture::OfScreen().Share(Green), 0.25f);
    EXPECT_EQ(graphics.state.view, cameraView);
    EXPECT_EQ(graphics.state.projection, Matrix4x4::identity);
    EXPECT_THROW(GL::PopMatrix(), game::InvalidOperationError);
}

// The pass has no @cull line, so backs are dropped as in Plain. A green share of 1 shows that no
// triangle made by the tessellator was turned over.
TEST_F(Drawing, TessellationKeepsTheFronts) {
    auto material = MaterialOf(R"(
        VARYING vec4 shade;
        @pass 0 A
        @vertex
        layout(location = 0) in vec3 position;
        void main() { gl_Position = vec4(position, 1); }
        @control
        layout(vertices = 3) out;
        void main() {
            gl_out[gl_InvocationID].gl_Position = gl_in[gl_InvocationID].gl_Position;
            gl_TessLevelInner[0] = gl_TessLevelOuter[0] = gl_TessLevelOuter[1] = gl_TessLevelOuter[2] = 2.0;
        }
        @evaluate
        layout(triangles, ccw) in;
        void main() {
            shade = vec4(0, 1, 0, 1);
            gl_Position = mat3x4(gl_in[0].gl_Position, gl_in[1].gl_Position, gl_in[2].gl_Position) * gl_TessCoord;
        }
        @fragment
        void main() { result = shade; })");
    material->SetPass(0);
    Graphics::DrawMeshNow(Quad());
    EXPECT_EQ(Picture::OfScreen().Share(Green), 1);
}

// Each quad covers half of the only pixel, so the resolved colour is half of each. Reading the
// picture after the first draw must not flatten the samples, because the red ones are still needed
// beside the green.
TEST_F(Drawing, SamplesAreClampedAndResolvedAfterEveryDraw) {
    auto target = New<RenderTexture>(RenderTextureDescriptor{.width = 1, .height = 1, .depthBits = 16, .samples = 8});
    RenderTexture::SetActive(target);
    DrawQuad(Red, Plain, Moved({-1, 0, 0}));
    EXPECT_THAT(Picture(target).Center(), LooksLike(Color(0.5f, 0, 0, 0.5f)));
    DrawQuad(Green, Plain, Moved({1, 0, 0}));
    Graphics::Blit(target, nullptr);
    EXPECT_THAT(Picture::OfScreen().Center(), LooksLike(Color(0.5f, 0.5f, 0, 1)));
}

// A z of 0 is stored as (0 + 1) / 2 = 0.5 and reads back as that grey. Untouched pixels hold 1,
// the far end, and read as white.
TEST_F(Drawing, DepthGoesToASeparateTextureOrToADepthTarget) {
    auto color = New<RenderTexture>(4, 4, 0);
    auto depth = New<RenderTexture>(4, 4, 24, RenderTextureFormat::Depth);
    graphics.state.target = {.color = color, .depth = depth};
    DrawQuad(Red, Plain, Moved({-1, 0, 0}));
    EXPECT_EQ(Picture(color).Share(Red), 0.5f);
    EXPECT_THAT(Picture(depth).At(0, 0), LooksLike(Color(0.5f, 0.5f, 0.5f)));
    EXPECT_EQ(Picture(depth).At(3, 0), Color::white);

    RenderTexture::SetActive(depth);
    // Stored as 0.25, which is nearer than both 0.5 and 1, so it replaces the depth everywhere.
    DrawQuad(Green, Plain, Moved({0, 0, -0.5f}));
    Graphics::Blit(depth, nullptr);
    EXPECT_NEAR(Picture::OfScreen().Center().r, 0.25f, 0.02f);

    // Colour with 4 samples and depth with one cannot be combined in one target.
    graphics.state.target = {.color = New<RenderTexture>(RenderTextureDescriptor{.width = 4, .height = 4, .samples = 4}), .depth = depth};
    EXPECT_THROW(DrawQuad(Red, Plain), game::InvalidOperationError);
}

// The quad covers columns and rows 4 to 7. The viewport, set after the draw so that it doesn't
// shrink the quad, takes columns 2 to 5 of those rows. The copy is therefore clear in columns 0
// and 1 and red in 2 and 3.
TEST_F(Drawing, CopyTargetTakesColourAndDepthOfTheViewport) {
    for (int samples : {1, 4}) {
        RenderTexture::SetActive(New<RenderTexture>(RenderTextureDescriptor{.width = 8, .height = 8, .depthBits = 24, .samples = samples}));
        DrawQuad(Red, Plain, Moved({1, 1, 0}));
        graphics.state.viewport = RectInt{2, 4, 4, 4};
        auto color = New<RenderTexture>(4, 4, 0, RenderTextureFormat::ARGBHalf);
        auto depth = New<RenderTexture>(4, 4, 24, RenderTextureFormat::Depth);
        graphics.CopyTarget(color.Get(), depth.Get());
        EXPECT_EQ(Picture(color).Share(Red), 0.5f);
        EXPECT_EQ(Picture(color).At(3, 0), Red);
        EXPECT_NEAR(Picture(depth).At(3, 0).r, 0.5f, 0.01f);
        EXPECT_EQ(Picture(depth).At(0, 0).r, 1);

        RenderTexture::SetActive(color);   // has no depth buffer
        // Without a source the depth becomes 1 everywhere; the 0.5 from the copy before may not
        // survive.
        graphics.CopyTarget(nullptr, depth.Get());
        EXPECT_EQ(Picture(depth).Share(Color::white), 1);
    }
}

}
}
