#pragma once
#include "geometry/simplify/MeshSimplifier.h"

namespace game {

/// The objects that an operation of a `MeshSimplifierNode` visits, parents first. It skips those without a node that it manages.
struct SimplifierScope {
    engine::GameObject* object = nullptr;   ///< null: the node's own
    bool recursive = false;                 ///< also everything below the object
};

/// Keeps both meshes of a scene object, the first one and the simplified one, and puts either on its renderer. The node on the root of a
/// tree of objects manages those below, which take its quality and options unless they use their own.
///
///     root.quality = 0.5f;
///     root.Prepare({.recursive = true});
///     root.Simplify({.recursive = true});
///     root.ApplyGenerated({.recursive = true});
class MeshSimplifierNode : public engine::Component {
public:
    using Scope = SimplifierScope;

    Ref<engine::Mesh> sourceMesh;      ///< what the object had at first
    Ref<engine::Mesh> generatedMesh;   ///< the simplified one
    float quality = 1;                 ///< the fraction of the vertices to keep
    WeakRef<MeshSimplifierNode> parent;
    std::vector<WeakRef<MeshSimplifierNode>> children;   ///< the nodes that this one has created
    std::vector<CostBiasSphere> importanceRegions;       ///< for the meshes that this node prepares
    Ref<MeshSimplifier> simplifier;
    bool autoAddChildren = true;   ///< `Prepare` creates nodes where there are meshes
    bool useOwnSettings = false;   ///< instead of the parent's
    CollapseOptions options;
    bool needsPreparation = true;

    /// Returns where the object keeps the mesh that it draws: in its mesh filter, else in its skinned renderer. Null without either.
    static Ref<engine::Mesh>* FindMeshSource(const engine::GameObject& object);
    /// Whether the object or one below it has a mesh source but no node.
    static bool AnySourceWithoutNode(engine::GameObject& object);
    /// A node manages itself, its children, its siblings and all nodes without a parent, but none that is missing or detached.
    bool Manages(const Ref<MeshSimplifierNode>& node) const;

    bool HasChildren() const { return !children.empty(); }
    /// Whether the node has a simplifier and a generated mesh, or else children.
    bool IsPrepared() const { return (Alive(simplifier) && Alive(generatedMesh)) || HasChildren(); }
    /// Whether there is one that isn't empty.
    bool HasGeneratedMesh() const { return Alive(generatedMesh) && generatedMesh->VertexCount() > 0; }

    /// Adds a node to the object, as a child of this one.
    Ref<MeshSimplifierNode> AddChild(engine::GameObject& object);
    /// Gives the simplifier the options that apply to the node, and adds it first if there is none.
    MeshSimplifier& UpdateSimplifier();

    // These two return when all is done, and leave the rest when `MeshSimplifier::settings` request a cancellation.
    /// Finds the order in which the vertices of each mesh may go.
    void Prepare(const Scope& scope = {}, const SimplifyProgressCallback& progress = {});
    /// Makes the generated meshes. Doesn't show them.
    void Simplify(const Scope& scope = {}, const SimplifyProgressCallback& progress = {});
    /// Undoes both.
    void Reset(const Scope& scope = {});

    /// Shows the generated meshes, where there are any.
    void ApplyGenerated(const Scope& scope = {});
    /// Shows the source meshes.
    void RestoreSource(const Scope& scope = {});
    /// Shows the source meshes, resets the nodes and makes them forget their children.
    void RestoreAndReset(const Scope& scope = {});
    /// Does the same for this node alone, and takes it out of the tree for good.
    void Detach();

    bool IsShowingSource(const Scope& scope = {});
    bool AnyGenerated(const Scope& scope = {});
    int CountSourceVertices(const Scope& scope = {});
    int CountSourceTriangles(const Scope& scope = {});
    int CountGeneratedVertices(const Scope& scope = {});
    int CountGeneratedTriangles(const Scope& scope = {});

private:
    /// The node whose quality and options apply to this one.
    const MeshSimplifierNode& SettingsNode() const;
    Ref<MeshSimplifierNode> LiveParent() const;
    void PrepareOwn(const std::vector<CostBiasSphere>& regions, const SimplifyProgressCallback& progress);
    void SimplifyOwn(const SimplifyProgressCallback& progress);
    void ClearGenerated();
    void Show(const Ref<engine::Mesh>& mesh);
    bool Shows(const Ref<engine::Mesh>& mesh) const;
    /// Visits the scope's nodes until `visit` returns false.
    template <class Visit> void ForEachNode(const Scope& scope, Visit visit);
    int Sum(const Scope& scope, int (*count)(const MeshSimplifierNode&));

    bool detached_ = false;
};

}
