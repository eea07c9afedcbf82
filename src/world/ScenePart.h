#pragma once
#include "engine/scene/GameObject.h"
#include <optional>
#include <span>

namespace engine {
class Material;
class Mesh;
class MeshFilter;
class MeshRenderer;
class Renderer;
class Rigidbody;
}

namespace game {

class SceneHost;
class ScenePart;

/// Receives a part once it is ready; an empty reference for a part that has no component.
using ScenePartReadyHandler = std::function<void(const Ref<ScenePart>&)>;

enum class PartMotion : std::uint8_t { Static, Dynamic };

/// Base of every physical object in a host's scene. It owns a child object that shows its mesh, its materials, its colliders and,
/// if it moves, its body. A part that loads its content starts unbuilt, and calls `OnBuilt` and `NotifyReady` when that has arrived.
class ScenePart : public engine::Component {
public:
    /// Adds a handler for `NotifyReady` and sets the pose to take then; empty ones are ignored. `holder` is the host that takes the
    /// part once it is ready, and is always replaced.
    void Register(ScenePartReadyHandler handler, std::optional<engine::Vector3> position = {},
                  std::optional<engine::Quaternion> rotation = {}, const Ref<SceneHost>& holder = {});
    /// Sets the layers and creates the visual child, and the body of a dynamic part.
    virtual void Initialize(SceneHost& host, PartMotion motion);
    /// Called by a subclass once its meshes and colliders exist.
    virtual void OnBuilt() {}
    /// Calls each registered handler once.
    virtual void NotifyReady();

    /// Empty once the host is gone.
    Ref<SceneHost> GetHost() const { return host_.Lock(); }
    void SetHost(const Ref<SceneHost>& host);
    bool IsBuilt() const { return built_; }
    const Ref<engine::GameObject>& Visual() const { return visual_; }
    const Ref<engine::MeshFilter>& GetMeshFilter() const { return meshFilter_; }
    const Ref<engine::MeshRenderer>& GetMeshRenderer() const { return meshRenderer_; }
    const std::vector<Ref<engine::Material>>& Materials() const { return materials_; }
    const std::vector<Ref<engine::Collider>>& Colliders() const { return colliders_; }
    /// Empty for a static part.
    const Ref<engine::Rigidbody>& Body() const { return body_; }
    /// The number of vertices that count against the host's limits; empty without a mesh.
    virtual std::optional<int> VertexCount() const;

    void AddBody();
    void RemoveBody();
    /// Adds one convex collider for each mesh.
    void SetColliderMeshes(std::span<const Ref<engine::Mesh>> meshes);
    bool IsTrigger() const { return isTrigger_; }
    void SetTrigger(bool isTrigger);
    /// Changes the colliders without changing `IsTrigger`.
    void SetCollidersTrigger(bool isTrigger);

    virtual void SetVisualHidden(bool hidden);
    /// Shows the world's override materials in place of the part's own, or its own again. Does nothing without materials.
    void SetMaterialOverride(bool on);
    bool IsOverrideActive() const { return overrideActive_; }
    /// Creates the override materials at first use. Returns false when the part has no materials.
    bool EnsureMaterialInstances();
    /// Exchanges each of the part's materials in the list for its override, and the other way round.
    void MapToInstances(std::vector<Ref<engine::Material>>& materials) const;
    /// Switches the highlight pass of the first material off.
    void DisableFirstMaterialPass();

    /// Makes `Hide` do nothing from now on.
    void MarkReleased() { released_ = true; }
    /// Deactivates a built part and releases what it has made.
    virtual void Hide();
    /// Destroys materials, meshes, colliders and the visual child. May be called more than once. Overrides call this.
    virtual void Release();
    /// Calls `Release`.
    void OnDestroy() override;

protected:
    /// Sets the host and the layers, and creates the visual child without components.
    void CreateVisual(SceneHost& host, PartMotion motion);
    /// The renderer that shows the part's materials. Throws `NullReferenceError` without one.
    virtual engine::Renderer& GetRenderer() const;
    /// Destroys the colliders, and their meshes if the part owns them.
    void ReleaseColliders();
    /// Whether the generated mesh and the colliders' meshes are destroyed with the part.
    virtual bool OwnsMeshes() const { return true; }
    /// Returns a new material that stands in for `materials_[index]`.
    virtual Ref<engine::Material> CreateOverrideMaterial(std::size_t index) const;

    bool built_ = true;
    std::optional<engine::Vector3> positionOverride_;
    std::optional<engine::Quaternion> rotationOverride_;
    WeakRef<SceneHost> holder_;
    Ref<engine::GameObject> visual_;
    Ref<engine::MeshFilter> meshFilter_;
    Ref<engine::MeshRenderer> meshRenderer_;
    Ref<engine::Mesh> generatedMesh_;
    std::vector<Ref<engine::Material>> materials_;
    std::vector<Ref<engine::Collider>> colliders_;
    Ref<engine::Rigidbody> body_;

private:
    WeakRef<SceneHost> host_;
    std::vector<ScenePartReadyHandler> readyHandlers_;
    std::vector<Ref<engine::Material>> materialInstances_;   ///< one for each of `materials_`
    bool isTrigger_ = false;
    bool released_ = false;
    bool overrideActive_ = false;
};

}
