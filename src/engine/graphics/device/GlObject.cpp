/*
 * Creates OpenGL objects and postpones their deletion until the context can carry it out.
 * Destructors put a name and its deleter into a queue guarded by a mutex, and `DeleteReleased`,
 * which needs the context to be current, empties it. `EndContext` drops the queue and raises the
 * context number, after which objects of the earlier context are no longer queued.
 */
#include "engine/graphics/device/GlObject.h"
#include <atomic>
#include <mutex>
#include <vector>

namespace engine {

namespace {

struct ReleaseQueue {
    struct Entry {
        GLuint name;
        void (*deleter)(GLuint);
    };
    std::mutex mutex;
    std::vector<Entry> entries;
};

/// Never destroyed, because assets in static tables release their objects while the program ends.
ReleaseQueue& Released() {
    static auto queue = new ReleaseQueue;
    return *queue;
}

std::atomic<std::uint32_t> contextNumber = 1;

}

GlObject::~GlObject() {
    // Default-made and moved-from objects own nothing.
    if (!name_) return;
    std::lock_guard guard(Released().mutex);
    // A later context may give the same name to another object, which a stale entry would delete.
    // `EndContext` changes the number under the same mutex, so no old name can enter the queue
    // after it was cleared.
    if (context_ == contextNumber) Released().entries.push_back({name_, deleter_});
}

GlObject GlObject::NewTexture(GLenum target) {
    GLuint name = 0;
    glCreateTextures(target, 1, &name);
    return {name, [](GLuint texture) { glDeleteTextures(1, &texture); }};
}

GlObject GlObject::NewBuffer() {
    GLuint name = 0;
    glCreateBuffers(1, &name);
    return {name, [](GLuint buffer) { glDeleteBuffers(1, &buffer); }};
}

GlObject GlObject::NewVertexArray() {
    GLuint name = 0;
    glCreateVertexArrays(1, &name);
    return {name, [](GLuint array) { glDeleteVertexArrays(1, &array); }};
}

GlObject GlObject::NewFramebuffer() {
    GLuint name = 0;
    glCreateFramebuffers(1, &name);
    return {name, [](GLuint framebuffer) { glDeleteFramebuffers(1, &framebuffer); }};
}

GlObject GlObject::NewProgram() {
    auto deleter = [](GLuint program) {
        glUseProgram(0);   // a program in use would stay
        glDeleteProgram(program);
    };
    return {glCreateProgram(), deleter};
}

GlObject GlObject::NewShader(GLenum stage) {
    return {glCreateShader(stage), [](GLuint shader) { glDeleteShader(shader); }};
}

void GlObject::DeleteReleased() {
    auto& queue = Released();
    std::lock_guard guard(queue.mutex);
    for (auto& entry : queue.entries) entry.deleter(entry.name);
    queue.entries.clear();
}

std::uint32_t GlObject::ContextNumber() { return contextNumber.load(std::memory_order_relaxed); }

void GlObject::EndContext() {
    std::lock_guard guard(Released().mutex);
    Released().entries.clear();
    ++contextNumber;
}

}
