/*
 * Compares a frame of a canvas in which nothing changes with the same quads drawn by bare OpenGL.
 * The stage builds the canvas and runs a few frames; the bare side then reads the meshes of the
 * stage's graphics and copies the glyph atlas, so it has to be built second. Both draw into the
 * target that the stage's frame left bound, and the timing starts only if both cover the same
 * number of samples. Allocations and rebuilds are counted for the canvas side alone.
 */
#include "Allocations.h"
#include "GlRecording.h"
#include "Ratio.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/text/TextGraphic.h"
#include "support/TempFolder.h"
#include <epoxy/gl.h>

using namespace engine;

namespace {

constexpr int Columns = 15;
constexpr int Rows = 20;
// Each text is "Fish " and five digits, thus 9 visible glyphs: 222 * 9 = 1,998.
constexpr int TextCount = 222;

/// 300 boxes and 2,000 glyphs, as on a full screen.
struct Stage {
    Stage() {
        world.drawMode = DrawMode::EveryFrame;
        GraphicsSystem::Current().ResizeScreen(1280, 720);
        auto root = New<GameObject>("Canvas");
        root->AddComponent<RectTransform>();
        canvas = root->AddComponent<Canvas>();
        for (int i = 0; i < Columns * Rows; ++i) {
            auto box = New<GameObject>("Box", &root->GetTransform());
            auto rect = box->AddComponent<RectTransform>();
            rect->SetSizeDelta({96, 36});
            // Both divisions by Columns are whole-number ones on purpose, before the cast. The
            // columns run from -7 * 105 = -735 to 735, the rows from -418 to 19 * 44 - 418 = 418.
            rect->SetAnchoredPosition({float(i % Columns - Columns / 2) * 105, float(i / Columns) * 44 - 418});
            auto image = box->AddComponent<Image>();
            image->SetColor({1, 1, 1, 0.1f});
            image->look.radius = 8;
            if (i < TextCount) AddText(*box, i);
        }
        for (int i = 0; i < 3; ++i) DrawFrame();   // compiles, uploads and fills the buffers
    }
    static void AddText(GameObject& box, int number) {
        auto object = New<GameObject>("Text", &box.GetTransform());
        object->AddComponent<RectTransform>()->Stretch();
        auto text = object->AddComponent<TextGraphic>();
        text->SetLook({.fontSize = 16});
        text->SetText("Fish " + std::to_string(10000 + number));
    }
    void DrawFrame() {
        world.RunFrame(1 / 60.0f);
        // Makes the frame last until the GPU is done, as on the bare side.
        glFinish();
    }

    // Members are built in this order and destroyed in reverse: the world needs the folder's path,
    // and the folder must outlive the world.
    game::TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<Canvas> canvas;
};

/// The stage's quads with the least shader that shows texts: a colour times the glyph atlas.
class BareQuads {
public:
    explicit BareQuads(const Stage& stage) {
        // The order of the graphics becomes the order of the indices, and so of the drawing; with
        // blending, later quads lie over earlier ones.
        for (auto& graphic : stage.canvas->GetGameObject().GetComponentsInChildren<Graphic>()) Add(*graphic);
        glCreateVertexArrays(1, &array_);
        glCreateBuffers(2, buffers_);
        glNamedBufferData(buffers_[0], GLsizeiptr(vertices_.size() * sizeof(Vertex)), vertices_.data(), GL_STATIC_DRAW);
        glNamedBufferData(buffers_[1], GLsizeiptr(indices_.size() * sizeof(GLuint)), indices_.data(), GL_STATIC_DRAW);
        glVertexArrayVertexBuffer(array_, 0, buffers_[0], 0, sizeof(Vertex));
        glVertexArrayElementBuffer(array_, buffers_[1]);
        AddChannel(0, 2, GL_FLOAT, offsetof(Vertex, position));
        AddChannel(1, 2, GL_FLOAT, offsetof(Vertex, uv));
        AddChannel(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));

        auto& atlas = *InterfaceSystem::Current().GetFonts().Atlas();
        glCreateTextures(GL_TEXTURE_2D, 1, &texture_);
        glTextureStorage2D(texture_, 1, GL_R8, atlas.Width(), atlas.Height());
        glTextureSubImage2D(texture_, 0, 0, 0, atlas.Width(), atlas.Height(), GL_RED, GL_UNSIGNED_BYTE, atlas.Data().data());
        // OpenGL's default for shrinking takes the nearest texel of a level, while the default for
        // enlarging is already linear.
        glTextureParameteri(texture_, GL_TEXTURE_MIN_FILTER, GL_LINEAR);

        // Positions are in pixels, and 640 by 360 is half the screen that the stage sets, so the
        // two must change together. The point (960, 180) becomes (0.5, -0.5).
        AddStage(GL_VERTEX_SHADER, R"(#version 450
            layout(location = 0) in vec2 position;
            layout(location = 1) in vec2 textureCoordinates;
            layout(location = 2) in vec4 color;
            out vec4 tint;
            out vec2 uv;
            void main() {
                gl_Position = vec4(position / vec2(640, 360) - 1.0, 0, 1);
                tint = color;
                uv = textureCoordinates;
            })");
        AddStage(GL_FRAGMENT_SHADER, R"(#version 450
            in vec4 tint;
            in vec2 uv;
            out vec4 result;
            layout(binding = 0) uniform sampler2D atlas;
            void main() { result = tint * texture(atlas, uv).r; })");
        glLinkProgram(program_);
    }
    ~BareQuads() {
        glDeleteProgram(program_);
        glDeleteTextures(1, &texture_);
        glDeleteBuffers(2, buffers_);
        glDeleteVertexArrays(1, &array_);
    }

    /// Draws into the target, and with the blending, that the stage's frame left bound.
    void DrawFrame() const {
        glClear(GL_COLOR_BUFFER_BIT);
        glUseProgram(program_);
        glBindTextureUnit(0, texture_);
        glBindVertexArray(array_);
        // With an element buffer in the vertex array, the null pointer means offset zero in that
        // buffer.
        glDrawElements(GL_TRIANGLES, GLsizei(indices_.size()), GL_UNSIGNED_INT, nullptr);
        glFinish();
    }

private:
    struct Vertex {
        Vector2 position;
        Vector2 uv;
        Color32 color;
    };
    // Appends one graphic's mesh to the shared vectors, in screen coordinates. It must run for all
    // graphics before the constructor uploads the vectors.
    void Add(Graphic& graphic) {
        UiMesh mesh;
        graphic.OnPopulateMesh(mesh);
        auto onScreen = [&](const Vector2& point) { return Vector2(graphic.GetTransform().TransformPoint(Vector3(point))); };
        auto corner = onScreen(*mesh.pixelPoint);
        // Moves the whole mesh by one shift that puts its pixel point on whole pixels: a corner at
        // (10.3, 20.6) gives a shift of (-0.3, 0.4). The size of the quads stays as it is.
        auto shift = Vector2(std::round(corner.x), std::round(corner.y)) - corner;
        // A mesh counts its indices from zero. If 8 vertices are stored already, its index 2 has
        // to become 10.
        auto first = GLuint(vertices_.size());
        for (auto& vertex : mesh.vertices) vertices_.push_back({onScreen(vertex.position) + shift, vertex.uv, vertex.color});
        for (auto index : mesh.indices) indices_.push_back(first + GLuint(index));
    }
    void AddChannel(GLuint location, GLint size, GLenum type, std::size_t offset) {
        glEnableVertexArrayAttrib(array_, location);
        // Bytes are normalised, so 255 reaches the shader as 1.0; floats pass unchanged.
        glVertexArrayAttribFormat(array_, location, size, type, type == GL_UNSIGNED_BYTE, GLuint(offset));
        glVertexArrayAttribBinding(array_, location, 0);
    }
    void AddStage(GLenum stage, const char* code) {
        auto shader = glCreateShader(stage);
        glShaderSource(shader, 1, &code, nullptr);
        glCompileShader(shader);
        glAttachShader(program_, shader);
        // The shader is attached, so this just marks it; OpenGL frees it along with the program.
        glDeleteShader(shader);
    }

    std::vector<Vertex> vertices_;
    std::vector<GLuint> indices_;
    GLuint array_ = 0;
    GLuint buffers_[2] = {};
    GLuint texture_ = 0;
    // Created here because the constructor's body already attaches the stages to it.
    GLuint program_ = glCreateProgram();
};

void UnchangedCanvas(benchmark::State& state) {
    Stage stage;
    BareQuads bare(stage);
    auto samples = game::CountSamples([&] { stage.DrawFrame(); });
    // The stage draws first, as the bare side relies on the target and blending it leaves bound.
    // Zero samples would mean an empty picture, for which equal counts prove nothing.
    if (samples == 0 || samples != game::CountSamples([&] { bare.DrawFrame(); })) return state.SkipWithError("The two pictures differ.");

    // Read after the frames above, so that the rebuilds of the setup don't count.
    auto rebuilds = stage.canvas->RebuildCount();
    long allocated = 0;
    auto drawAndCount = [&] {
        // The difference is taken around the stage's frame alone, which keeps the allocations of
        // the bare side out of the sum.
        auto before = allocations;
        stage.DrawFrame();
        allocated += allocations - before;
    };
    game::MeasureBeside(state, "bare OpenGL", drawAndCount, [&] { bare.DrawFrame(); });
    // Both counters are sums over the run, not averages per frame, so even a single rebuild shows.
    state.counters["allocations"] = double(allocated);
    state.counters["rebuilds"] = stage.canvas->RebuildCount() - rebuilds;
}
BENCHMARK(UnchangedCanvas)->MinTime(2)->UseRealTime()->Unit(benchmark::kMillisecond);

}
