#pragma once
#include "models/scatter/ScatterSet.h"
#include "world/dressing/DressingAnchor.h"
#include <memory>

namespace engine {
class Mesh;
}

namespace game {

class DressingObject;
class DressingSurface;

/// Which groups of dressings are meant.
struct DressingGroups {
    bool plants = false;
    bool corals = false;
};

/// The dressing of one item or ground: its anchors, and the objects that are built from them. Changing the anchors rebuilds nothing.
class PartDressing {
public:
    using Settings = Ref<SurfaceScatterSettings>;

    explicit PartDressing(ScenePart& part);
    ~PartDressing();

    // Anchors.
    /// Replaces anchors and objects by the stored anchors, and enables the dressing. Unknown dressings are left out.
    void Restore(const DressingSource& stored);
    DressingSource Store() const;
    /// Until then nothing can be painted or built.
    bool IsEnabled() const { return enabled_; }
    const Map<Settings, std::vector<DressingAnchor>>& Anchors() const { return anchors_; }
    /// Adds an empty list if there is none.
    std::vector<DressingAnchor>& AnchorsOf(const Settings& settings) { return anchors_.GetOrAdd(settings); }
    void EraseAnchors(const Settings& settings, const std::function<bool(const DressingAnchor&)>& isErased);
    void RemoveAnchors(const Settings& settings) { anchors_.Remove(settings); }
    void ClearAnchors() { anchors_.Clear(); }
    /// Removes the anchors and the objects of these groups.
    void RemoveKinds(DressingGroups groups);

    // Objects.
    bool IsBuilt() const { return built_; }
    /// Builds the painted dressings on the part's mesh, then the model's own pieces, and adds them to the part's host.
    /// Does nothing if it is built or the part has no host, and stays unbuilt if there is nothing to build.
    void Build(const engine::Mesh& mesh, const ScatterSet* ownPieces = nullptr);
    /// Destroys the objects, and frees the room that they claimed.
    void ClearObjects();
    /// Whether the part has left the pose in which its dressing was last built.
    bool HasMoved() const;
    /// Call it when the part has changed its mesh.
    void InvalidateSurface();
    const Map<Settings, Ref<DressingObject>>& PaintedObjects() const { return painted_; }
    /// May be empty.
    const Ref<DressingObject>& OwnObject() const { return own_; }

private:
    void Discard(const Ref<DressingObject>& object);

    ScenePart& part_;
    Map<Settings, std::vector<DressingAnchor>> anchors_;
    Map<Settings, Ref<DressingObject>> painted_;
    Ref<DressingObject> own_;
    std::unique_ptr<DressingSurface> surface_;   ///< kept from one stroke of the brush to the next
    engine::Matrix4x4 builtPose_;
    bool enabled_ = false;
    bool built_ = false;
};

}
