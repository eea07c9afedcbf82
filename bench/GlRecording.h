#pragma once
#include <cstring>
#include <epoxy/gl.h>
#include <functional>
#include <memory>
#include <vector>

namespace game {

/// The OpenGL calls that something made, as a list that can be played again without it.
/// Uploads are recorded for buffers only, so all textures must be on the device already.
class GlRecording {
public:
    /// Every call that `draw` makes must have been made before: the loader finds a function at its first call.
    template <class Draw> explicit GlRecording(Draw&& draw) {
        recording = this;
        Tap<glBindFramebuffer, glNamedFramebufferTexture, glBlitNamedFramebuffer, glViewport, glScissor>();
        Tap<glClear, glClearColor, glClearDepth, glInvalidateTexImage, glGenerateTextureMipmap>();
        Tap<glEnable, glDisable, glBlendFunc, glColorMask, glCullFace, glFrontFace, glDepthFunc, glDepthMask>();
        Tap<glUseProgram, glBindTextureUnit, glBindImageTexture, glBindBufferBase, glBindVertexArray, glVertexAttrib4f,
            glVertexAttribI4i>();
        Tap<glDrawArrays, glDrawElements, glDispatchCompute, glMemoryBarrier>();
        TapUniform<glUniform1iv, GLint, 1>();
        TapUniform<glUniform1fv, GLfloat, 1>();
        TapUniform<glUniform2fv, GLfloat, 2>();
        TapUniform<glUniform3fv, GLfloat, 3>();
        TapUniform<glUniform4fv, GLfloat, 4>();
        TapUniform<glUniformMatrix4fv, GLfloat, 16, GLboolean>();
        Replace<glNamedBufferData>(+[](GLuint buffer, GLsizeiptr size, const void* data, GLenum usage) {
            recording->Add([=, copy = CopyOf(size, data)] { original<glNamedBufferData>(buffer, size, copy.get(), usage); });
        });
        Replace<glNamedBufferSubData>(+[](GLuint buffer, GLintptr offset, GLsizeiptr size, const void* data) {
            recording->Add([=, copy = CopyOf(size, data)] { original<glNamedBufferSubData>(buffer, offset, size, copy.get()); });
        });
        // Framebuffers that were made for one copy have to outlive it.
        Replace<glDeleteFramebuffers>(+[](GLsizei count, const GLuint* names) {
            recording->framebuffers_.insert(recording->framebuffers_.end(), names, names + count);
        });
        draw();
        for (auto& restore : restorers_) restore();
    }
    GlRecording(const GlRecording&) = delete;
    ~GlRecording() { glDeleteFramebuffers(GLsizei(framebuffers_.size()), framebuffers_.data()); }

    std::size_t CallCount() const { return calls_.size(); }
    void Play() const {
        for (auto& call : calls_) call();
    }

private:
    void Add(std::function<void()> call) { calls_.emplace_back(std::move(call))(); }

    /// The loader calls through pointers; this bends one of them to `tap` until the recording ends.
    template <auto& Function, class Pointer> void Replace(Pointer tap) {
        original<Function> = Function;
        Function = tap;
        restorers_.emplace_back([] { Function = original<Function>; });
    }
    template <auto&... Functions> void Tap() { (TapOne<Functions>(Functions), ...); }
    template <auto& Function, class... Arguments> void TapOne(void (*)(Arguments...)) {
        Replace<Function>(+[](Arguments... arguments) { recording->Add([=] { original<Function>(arguments...); }); });
    }
    /// A uniform's values are passed by pointer, so they are copied.
    template <auto& Function, class Number, int Width, class... Flags> void TapUniform() {
        Replace<Function>(+[](GLint location, GLsizei count, Flags... flags, const Number* values) {
            std::vector<Number> copy(values, values + count * Width);
            recording->Add([=] { original<Function>(location, count, flags..., copy.data()); });
        });
    }

    static std::shared_ptr<std::byte[]> CopyOf(GLsizeiptr size, const void* data) {
        if (!data) return {};
        std::shared_ptr<std::byte[]> copy(new std::byte[std::size_t(size)]);
        std::memcpy(copy.get(), data, std::size_t(size));
        return copy;
    }

    template <auto& Function> static inline std::remove_reference_t<decltype(Function)> original = nullptr;
    static inline GlRecording* recording = nullptr;
    std::vector<std::function<void()>> calls_;
    std::vector<std::function<void()>> restorers_;
    std::vector<GLuint> framebuffers_;
};

template <class Draw> GLuint CountDuring(GLenum what, Draw&& draw) {
    GLuint query = 0;
    GLuint count = 0;
    glGenQueries(1, &query);
    glBeginQuery(what, query);
    draw();
    glEndQuery(what);
    glGetQueryObjectuiv(query, GL_QUERY_RESULT, &count);
    glDeleteQueries(1, &query);
    return count;
}
/// Returns how many samples the drawing lets through.
template <class Draw> GLuint CountSamples(Draw&& draw) { return CountDuring(GL_SAMPLES_PASSED, draw); }
/// Returns how many triangles are drawn, in all passes.
template <class Draw> GLuint CountTriangles(Draw&& draw) { return CountDuring(GL_PRIMITIVES_GENERATED, draw); }

}
