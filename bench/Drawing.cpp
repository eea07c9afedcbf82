/*
 * Compares the engine's frame for a grid of a thousand small meshes with the same draws issued
 * straight to OpenGL. Stage builds the scene and draws it a few times, then BareDraws copies its
 * meshes, matrices and tints into a fixed list. BareDraws binds neither program nor target, so a
 * stage frame has to come before it. The benchmark first checks that both pictures cover equally
 * many samples, and only then measures.
 */
#include "Allocations.h"
#include "GlRecording.h"
#include "Ratio.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/graphics/ShaderInterface.h"
#include "engine/view/Camera.h"
#include "engine/view/Light.h"
#include "engine/view/MeshRenderer.h"
#include "support/TempFolder.h"
#include <epoxy/gl.h>

using namespace engine;

namespace {

constexpr int Columns = 40;
constexpr int Rows = 25;
constexpr int ShapeCount = 10;

/// Eight triangles: so few that the cost of a draw is not hidden by its vertices.
Ref<Mesh> Octahedron(float radius) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(
        std::vector<Vector3>{{0, radius, 0}, {0, -radius, 0}, {radius, 0, 0}, {0, 0, -radius}, {-radius, 0, 0}, {0, 0, radius}});
    // Vertices 0 and 1 are the top and bottom, and 2 to 5 the ring between them. The lower four
    // triangles follow the ring the other way round, so that both halves face outwards.
    mesh->SetTriangles(std::vector{0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 2, 1, 3, 2, 1, 4, 3, 1, 5, 4, 1, 2, 5});
    mesh->RecalculateNormals();
    return mesh;
}

/// 1,000 lit meshes, all in view. Neighbours have different meshes, and the materials follow each other in equal runs.
struct Stage {
    // Takes 1 to 1,000 materials; with more, the run length below would be 0 and the modulo would
    // divide by it. The count is exact only for divisors of 1,000: asking for 300 gives runs of 3
    // and thus 334 materials.
    explicit Stage(int materialCount) {
        world.drawMode = DrawMode::EveryFrame;
        GraphicsSystem::Current().ResizeScreen(640, 400);
        auto camera = New<GameObject>()->AddComponent<Camera>();
        camera->GetTransform().SetPosition({Columns / 2.0f, Rows / 2.0f, -24});
        camera->GetGameObject().AddComponent<Light>();
        for (int i = 0; i < ShapeCount; ++i) shapes.push_back(Octahedron(0.2f + 0.02f * float(i)));

        Ref<Material> material;
        for (int i = 0; i < Columns * Rows; ++i) {
            if (i % (Columns * Rows / materialCount) == 0) {
                material = New<Material>(Shader::Find("common/Lit"));
                material->SetColor("tint", {float(i) / (Columns * Rows), 0.5f, 0.5f});
            }
            auto object = New<GameObject>();
            object->GetTransform().SetPosition({float(i % Columns), float(i / Columns), 0});
            object->AddComponent<MeshFilter>(shapes[std::size_t(i % ShapeCount)]);
            renderers.push_back(object->AddComponent<MeshRenderer>());
            renderers.back()->SetSharedMaterial(material);
        }
        for (int i = 0; i < 3; ++i) DrawFrame();   // compiles, uploads and fills the buffers
    }
    void DrawFrame() {
        world.RunFrame(1 / 60.0f);
        // Waits for the graphics card, so that the measured time includes the drawing and not just
        // the handing over of commands.
        glFinish();
    }

    game::TempFolder folder;
    World world{Application::Below(folder.path)};
    std::vector<Ref<Mesh>> shapes;
    std::vector<Ref<MeshRenderer>> renderers;
};

/// The stage's draws as a fixed list, without culling or sorting. It uses the target and the program that the stage's frame left bound.
class BareDraws {
public:
    // Reads the program that is bound at this moment, so the stage must have drawn before. Its
    // constructor sees to that.
    explicit BareDraws(const Stage& stage) {
        GLint program = 0;
        glGetIntegerv(GL_CURRENT_PROGRAM, &program);
        modelLocation_ = glGetUniformLocation(GLuint(program), ShaderInterface::Model);
        tintLocation_ = glGetUniformLocation(GLuint(program), "tint");
        for (auto& shape : stage.shapes) Upload(*shape);
        // The renderers are in the order of creation, and the size is read before the push, so it
        // is the renderer's index. Draw 23 gets array 3, just as the stage gave object 23 shape 3.
        for (auto& renderer : stage.renderers)
            draws_.push_back({renderer->GetTransform().LocalToWorldMatrix(), renderer->SharedMaterial()->GetColor("tint"),
                              arrays_[draws_.size() % ShapeCount]});
        // One count serves for every draw because the shapes differ only in radius; each has 8
        // triangles, hence 24 indices.
        indexCount_ = GLsizei(stage.shapes[0]->Triangles(0).size());
    }
    ~BareDraws() {
        glDeleteVertexArrays(GLsizei(arrays_.size()), arrays_.data());
        glDeleteBuffers(GLsizei(buffers_.size()), buffers_.data());
    }

    void DrawFrame() const {
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        Color tint = Color::clear;
        for (auto& draw : draws_) {
            // The exchange stores the new tint and returns the one before, so the uniform is set
            // only on a change. One material costs one call per frame, a thousand cost a thousand.
            // Starting from clear sets the first tint anew in each frame.
            if (std::exchange(tint, draw.tint) != draw.tint) glUniform4f(tintLocation_, tint.r, tint.g, tint.b, tint.a);
            // GL_TRUE has OpenGL transpose the matrix, which is stored row by row.
            glUniformMatrix4fv(modelLocation_, 1, GL_TRUE, &draw.model.m[0][0]);
            glBindVertexArray(draw.array);
            glDrawElements(GL_TRIANGLES, indexCount_, GL_UNSIGNED_INT, nullptr);
        }
        glFinish();
    }

private:
    struct Draw {
        Matrix4x4 model;
        Color tint;
        GLuint array;
    };

    template <class T> GLuint BufferOf(const std::vector<T>& values) {
        glCreateBuffers(1, &buffers_.emplace_back());
        glNamedBufferData(buffers_.back(), GLsizeiptr(values.size() * sizeof(T)), values.data(), GL_STATIC_DRAW);
        return buffers_.back();
    }
    void AddChannel(GLuint channel, const std::vector<Vector3>& values) {
        glEnableVertexArrayAttrib(arrays_.back(), channel);
        // The channel is both the buffer binding and the attribute. By default an attribute reads
        // from the binding of its own number, so no call has to link them.
        glVertexArrayVertexBuffer(arrays_.back(), channel, BufferOf(values), 0, sizeof(Vector3));
        glVertexArrayAttribFormat(arrays_.back(), channel, 3, GL_FLOAT, GL_FALSE, 0);
    }
    void Upload(const Mesh& mesh) {
        glCreateVertexArrays(1, &arrays_.emplace_back());
        AddChannel(ShaderInterface::PositionChannel, mesh.Vertices());
        AddChannel(ShaderInterface::NormalChannel, mesh.Normals());
        glVertexArrayElementBuffer(arrays_.back(), BufferOf(mesh.Triangles(0)));
    }

    std::vector<GLuint> arrays_;
    std::vector<GLuint> buffers_;
    std::vector<Draw> draws_;
    GLsizei indexCount_ = 0;
    GLint modelLocation_ = -1;
    GLint tintLocation_ = -1;
};

/// The argument is the number of materials.
void ThousandMeshes(benchmark::State& state) {
    Stage stage(int(state.range(0)));
    BareDraws bare(stage);
    auto samples = game::CountSamples([&] { stage.DrawFrame(); });
    // The stage draws first, which leaves its program and target bound for the bare side. Zero
    // samples would make two empty pictures look equal.
    if (samples == 0 || samples != game::CountSamples([&] { bare.DrawFrame(); })) return state.SkipWithError("The two pictures differ.");

    long allocated = 0;
    auto drawAndCount = [&] {
        // Counted around the stage's frame alone, so allocations on the bare side stay out of the
        // sum.
        auto before = allocations;
        stage.DrawFrame();
        allocated += allocations - before;
    };
    game::MeasureBeside(state, "bare OpenGL", drawAndCount, [&] { bare.DrawFrame(); });
    state.counters["allocations"] = double(allocated);
}
BENCHMARK(ThousandMeshes)->Arg(1)->Arg(1000)->MinTime(2)->UseRealTime()->Unit(benchmark::kMillisecond);

}
