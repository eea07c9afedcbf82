#pragma once
#include <cstdint>
#include <epoxy/gl.h>
#include <utility>

namespace engine {

/// Owns one OpenGL object. It may be destroyed on any thread and after its context: the name is only queued for `DeleteReleased`.
class GlObject {
public:
    GlObject() = default;
    GlObject(GlObject&& other) noexcept { Swap(other); }
    GlObject& operator=(GlObject other) noexcept {
        Swap(other);
        return *this;
    }
    ~GlObject();

    static GlObject NewTexture(GLenum target);
    static GlObject NewBuffer();
    static GlObject NewVertexArray();
    static GlObject NewFramebuffer();
    static GlObject NewProgram();
    static GlObject NewShader(GLenum stage);

    /// 0 for an empty object.
    GLuint Name() const { return name_; }
    explicit operator bool() const { return name_ != 0; }

    /// Deletes the objects whose owners are gone. It may unbind the current program.
    static void DeleteReleased();
    /// Counts the contexts of the process; an object belongs to the one in which it was made.
    static std::uint32_t ContextNumber();
    /// Called when the context ends: the objects that remain are never deleted, because their names mean nothing in the next one.
    static void EndContext();

private:
    using Deleter = void (*)(GLuint);
    GlObject(GLuint name, Deleter deleter) : name_(name), context_(ContextNumber()), deleter_(deleter) {}
    void Swap(GlObject& other) {
        std::swap(name_, other.name_);
        std::swap(context_, other.context_);
        std::swap(deleter_, other.deleter_);
    }

    GLuint name_ = 0;
    std::uint32_t context_ = 0;
    Deleter deleter_ = nullptr;
};

}
