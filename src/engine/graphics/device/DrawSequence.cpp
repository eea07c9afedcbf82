/*
 * Issues draw calls in turn and changes OpenGL state only where a call differs from what was set
 * before. `Draw` settles the material first, then the model matrix, then the mesh with its bones,
 * because the matrix goes to the program that the material selects. For depth output it skips
 * whatever doesn't fully hide the things behind it.
 */
#include "engine/graphics/device/DrawSequence.h"
#include "engine/graphics/ShaderInterface.h"
#include "engine/graphics/device/GlShader.h"

namespace engine {

// The triple product of the rows is the determinant of the upper 3 x 3 part. It is negative when
// an odd number of axes is flipped: a scale of (-1, 1, 1) gives -1.
static bool Mirrors(const Matrix4x4& matrix) {
    auto row = [&](int index) { return Vector3(matrix.m[index][0], matrix.m[index][1], matrix.m[index][2]); };
    return Vector3::Dot(row(0), Vector3::Cross(row(1), row(2))) < 0;
}

DrawSequence::DrawSequence(const DrawResources& resources, const DrawState& state, const ShaderValues& globals, DrawOutput output)
    : resources_(resources), state_(state), globals_(globals), output_(output), viewProjection_(state.projection * state.view) {}

bool DrawSequence::HidesWhatIsBehind(const DrawCall& call) {
    auto& pass = *call.pass;
    auto isOpaque = pass.sourceBlend == BlendOperand{BlendFactor::One} && pass.destinationBlend == BlendOperand{BlendFactor::Zero};
    // A tessellated surface may land on another depth in each program.
    return isOpaque && pass.testsDepth && pass.writesDepth && !pass.CoversTarget() && !pass.Has(ShaderStage::Control);
}

void DrawSequence::Draw(const DrawCall& call) {
    if (output_ == DrawOutput::Depth && !HidesWhatIsBehind(call)) return;
    if (!SharesMaterial(call)) SetMaterial(call);
    // Compared by address, so a matrix must not change in place between the draws of a sequence.
    if (call.model != model_) SetModel(*call.model);
    if (!call.pass->CoversTarget()) return DrawMesh(call);
    // Another vertex array gets bound here, so the next `DrawMesh` has to bind its mesh again,
    // even the same one.
    mesh_ = nullptr;
    glBindVertexArray(resources_.noVertices.Name());
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

bool DrawSequence::SharesMaterial(const DrawCall& call) const {
    // For bones only their presence counts, since it decides the shader variant; `SetBones`
    // handles the matrices themselves.
    return materialCall_ && call.material == materialCall_->material && call.pass == materialCall_->pass &&
           call.values == materialCall_->values && call.bones.empty() == materialCall_->bones.empty();
}

void DrawSequence::SetMaterial(const DrawCall& call) {
    static const KeywordId skinned = ShaderInterface::SkinnedKeyword;
    if (call.pass->Has(ShaderStage::Compute)) throw game::ArgumentError("The pass " + call.pass->name + " is a kernel and can't be drawn.");

    // Both stay unknown if this throws halfway: a variant that is refused may have become the current program.
    materialCall_ = nullptr;
    auto previousProgram = std::exchange(program_, nullptr);
    ValueSources values{call.values, call.material, &call.shader->Defaults(), &globals_};
    auto keywords = values.Keywords() & call.pass->keywords;
    // Set after the mask, which would otherwise remove a keyword that the pass doesn't list.
    keywords[skinned.Index()] = !call.bones.empty();
    auto& program = GlShader::ProgramOf(*call.shader, *call.pass, keywords, output_);
    program_ = &program;
    if (program_ != previousProgram) {
        program.Use();
        program.SetCamera(state_.view, state_.projection, viewProjection_);
        // The new program hasn't received the model matrix yet; null makes `Draw` call `SetModel`
        // even for an unchanged one.
        model_ = nullptr;
    }
    program.SetValues(values, resources_.units);

    auto raster = RasterState::Of(*call.pass, values);
    if (output_ == DrawOutput::Depth) raster.writesColor = false;
    if (raster_ != raster) {
        raster_ = raster;
        raster.Apply();
    }
    materialCall_ = &call;
}

void DrawSequence::SetModel(const Matrix4x4& model) {
    model_ = &model;
    program_->SetModel(model);
    // Mirroring reverses the winding of triangles, and so does `invertCulling`; when both apply
    // they cancel out and clockwise stays the front.
    GLenum frontFace = Mirrors(model) != state_.invertCulling ? GL_CCW : GL_CW;
    if (frontFace_ != frontFace) {
        frontFace_ = frontFace;
        glFrontFace(frontFace);
    }
}

void DrawSequence::SetBones(std::span<const Matrix4x4> bones) {
    // Recognises the last upload by address and length, so the submeshes of one skinned mesh can
    // share it.
    if (bones.empty() || (bones.data() == bones_.data() && bones.size() == bones_.size())) return;
    bones_ = bones;
    glNamedBufferData(resources_.bones.Name(), GLsizeiptr(bones.size_bytes()), bones.data(), GL_STREAM_DRAW);
    glBindBufferBase(GL_SHADER_STORAGE_BUFFER, ShaderInterface::BonesBinding, resources_.bones.Name());
}

void DrawSequence::DrawMesh(const DrawCall& call) {
    if (call.mesh->VertexCount() == 0) return;   // also a destroyed mesh, which must not get a new copy
    if (mesh_ != call.mesh) {
        mesh_ = call.mesh;
        meshCopy_ = &GlMesh::Of(*call.mesh);
        meshCopy_->Bind();
    }
    SetBones(call.bones);
    // Tessellation stages accept nothing but patches.
    meshCopy_->Draw(call.pass->Has(ShaderStage::Control) ? GL_PATCHES : GL_TRIANGLES, call.level, call.subMesh);
}

}
