#pragma once
#include <epoxy/gl.h>
#include <functional>
#include <vector>

namespace game {

/// The OpenGL calls that something made, as a list that can be played again without it.
/// Uploads are not recorded, so what is drawn must be on the device already.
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

    template <auto& Function> static inline std::remove_reference_t<decltype(Function)> original = nullptr;
    static inline GlRecording* recording = nullptr;
    std::vector<std::function<void()>> calls_;
    std::vector<std::function<void()>> restorers_;
    std::vector<GLuint> framebuffers_;
};

/// Returns how many samples the drawing lets through.
template <class Draw> GLuint CountSamples(Draw&& draw) {
    GLuint query = 0;
    GLuint samples = 0;
    glGenQueries(1, &query);
    glBeginQuery(GL_SAMPLES_PASSED, query);
    draw();
    glEndQuery(GL_SAMPLES_PASSED);
    glGetQueryObjectuiv(query, GL_QUERY_RESULT, &samples);
    glDeleteQueries(1, &query);
    return samples;
}

}
