#pragma once
#include "engine/scene/Component.h"
#include "models/scatter/SurfaceScatterSettings.h"
#include <map>

namespace game {

/// The dressings of a scene by name. There is one in the scene: the service that builds their meshes derives from it.
class ShapeRegistry : public engine::Component {
public:
    /// After a change, call `RebuildRegistry`.
    std::vector<Ref<SurfaceScatterSettings>> shapes;

    /// Asks the scene's registry. Returns an empty reference for an unknown name, and when there is no registry.
    static Ref<SurfaceScatterSettings> TryGet(std::string_view name);

    /// Of two shapes with one name, the later is found. Empty entries are skipped.
    void RebuildRegistry();
    /// By `order`, and among equals as in `shapes`.
    const std::vector<Ref<SurfaceScatterSettings>>& SortedShapes() const { return sortedShapes_; }

    void Awake() override { RebuildRegistry(); }

private:
    std::map<std::string, Ref<SurfaceScatterSettings>, std::less<>> shapesByName_;
    std::vector<Ref<SurfaceScatterSettings>> sortedShapes_;
};

}
