#include "models/scatter/ShapeRegistry.h"
#include "core/SceneInstance.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"

namespace game {

using namespace engine;

Ref<SurfaceScatterSettings> ShapeRegistry::TryGet(std::string_view name) {
    auto registry = SceneInstance<ShapeRegistry>::Find();
    if (!registry) return {};
    auto found = registry->shapesByName_.find(name);
    if (found == registry->shapesByName_.end()) return {};
    return found->second;
}

void ShapeRegistry::RebuildRegistry() {
    shapesByName_.clear();
    sortedShapes_.clear();
    for (auto& shape : shapes) {
        if (!shape) continue;
        shapesByName_[shape->name] = shape;
        sortedShapes_.push_back(shape);
    }
    std::ranges::stable_sort(sortedShapes_, [](auto& a, auto& b) { return a->CompareTo(b.Get()) < 0; });
}

}
