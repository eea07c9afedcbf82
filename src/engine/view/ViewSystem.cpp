/*
 * Turns a world's list of cameras into a frame: they are put in order of rising depth and each one
 * still running gets its own render. Nested renders draw on separate buffers, and the settings and
 * the inward-facing sky cube live as long as the system.
 */
#include "engine/view/ViewSystem.h"
#include "engine/view/CameraRender.h"

namespace engine {

/// A cube around the origin, with its fronts facing inwards.
static Ref<Mesh> MakeSkyMesh() {
    // Bits 0, 1 and 2 of an index choose +1 for x, y and z: corner 5, binary 101, is (1, -1, 1).
    constexpr Vector3 Corners[] = {{-1, -1, -1}, {1, -1, -1}, {-1, 1, -1}, {1, 1, -1}, {-1, -1, 1}, {1, -1, 1}, {-1, 1, 1}, {1, 1, 1}};
    // clang-format off
    constexpr std::int32_t Triangles[] = {4, 6, 7,  4, 7, 5,    // +z
                                          1, 3, 2,  1, 2, 0,    // -z
                                          5, 7, 3,  5, 3, 1,    // +x
                                          0, 2, 6,  0, 6, 4,    // -x
                                          6, 2, 3,  6, 3, 7,    // +y
                                          0, 4, 5,  0, 5, 1};   // -y
    // clang-format on
    auto mesh = New<Mesh>();
    mesh->SetVertices(Corners);
    mesh->SetTriangles(Triangles);
    return mesh;
}

RenderSettings& RenderSettings::Current() { return ViewSystem::Current().settings; }

ViewSystem::ViewSystem() : skyMesh_(MakeSkyMesh()) {}
ViewSystem::~ViewSystem() = default;

RenderBuffers& ViewSystem::BuffersAt(std::size_t nesting) {
    while (buffers_.size() <= nesting) buffers_.push_back(std::make_unique<RenderBuffers>());
    // The buffers sit behind pointers, so a deeper render can lengthen the list while outer
    // renders keep their references.
    return *buffers_[nesting];
}

void ViewSystem::OnRender() {
    // Sorted by insertion, which is stable and, unlike std::stable_sort, doesn't allocate.
    camerasByDepth_.clear();
    for (auto camera : cameras) {
        auto isLater = [camera](Camera* other) { return other->depth > camera->depth; };
        // Inserting before the first greater depth keeps equals in enabling order: depths 0, 1, 0
        // give first, third, second.
        camerasByDepth_.insert(std::find_if(camerasByDepth_.begin(), camerasByDepth_.end(), isLater), camera);
    }

    auto muted = !drawsCameras || !World::Current().DrawsThisFrame();
    for (auto camera : camerasByDepth_)
        if (IsRunning(*camera))
            Debug::Contain(typeid(*camera), [&] { CameraRender::Run(*camera, {.replacement = camera->replacement_, .muted = muted}); });
}

}
