/*
 * Visits a tree of scene objects and gives its nodes two meshes to choose from. `Prepare` records
 * the source mesh and has a simplifier order its vertices, `Simplify` fills the generated mesh
 * from that order, and `ApplyGenerated` or `RestoreSource` puts one of the two on the object. The
 * scoped operations share `Walk`, which stops once a visitor returns false. The drawn mesh is read
 * and replaced through the pointer into the component that `FindMeshSource` returns.
 */
#include "geometry/simplify/MeshSimplifierNode.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

namespace {

/// Visits the object, and if `recursive` everything below it, until `visit` returns false. Returns whether it never did.
template <class Visit> bool Walk(GameObject& object, bool recursive, Visit& visit) {
    // A false from any depth ends the whole walk, siblings included, since each caller passes it
    // on.
    if (!visit(object)) return false;
    if (!recursive) return true;
    auto& transform = object.GetTransform();
    for (int i = 0; i < transform.ChildCount(); ++i)
        if (auto& child = transform.GetChild(i).GetGameObject(); !child.IsDestroyed() && !Walk(child, true, visit)) return false;
    return true;
}

int TriangleCount(const Ref<Mesh>& mesh) { return Alive(mesh) ? int(mesh->Triangles().size() / 3) : 0; }
int VertexCount(const Ref<Mesh>& mesh) { return Alive(mesh) ? mesh->VertexCount() : 0; }

}

// A filter without a live mesh gives way to a skinned renderer, but is still returned when there
// is none. The pointer can thus be non-null while the mesh behind it is missing, so code that
// reads the mesh must test both.
Ref<Mesh>* MeshSimplifierNode::FindMeshSource(const GameObject& object) {
    auto filter = object.GetComponent<MeshFilter>();
    auto skin = object.GetComponent<SkinnedMeshRenderer>();
    if (filter && (Alive(filter->sharedMesh) || !skin)) return &filter->sharedMesh;
    return skin ? &skin->sharedMesh : nullptr;
}

bool MeshSimplifierNode::AnySourceWithoutNode(GameObject& object) {
    auto isCovered = [](GameObject& visited) { return !FindMeshSource(visited) || visited.GetComponent<MeshSimplifierNode>(); };
    return !Walk(object, true, isCovered);
}

// A destroyed parent counts as none: the node then goes by its own settings, and any node may
// manage it.
Ref<MeshSimplifierNode> MeshSimplifierNode::LiveParent() const {
    auto live = parent.Lock();
    return Alive(live) ? live : nullptr;
}

bool MeshSimplifierNode::Manages(const Ref<MeshSimplifierNode>& node) const {
    if (!Alive(node) || node->detached_) return false;
    auto nodeParent = node->LiveParent();
    return !nodeParent || nodeParent.Get() == this || node.Get() == this || nodeParent == LiveParent();
}

const MeshSimplifierNode& MeshSimplifierNode::SettingsNode() const {
    auto live = LiveParent();
    return live && !useOwnSettings ? *live : *this;
}

// The node becomes a direct child however deep its object lies, which matters because `Manages`
// looks only one parent up.
Ref<MeshSimplifierNode> MeshSimplifierNode::AddChild(GameObject& object) {
    auto node = object.AddComponent<MeshSimplifierNode>();
    node->parent = this;
    children.push_back(node);
    return node;
}

MeshSimplifier& MeshSimplifierNode::UpdateSimplifier() {
    if (!Alive(simplifier)) simplifier = GetGameObject().AddComponent<MeshSimplifier>();
    simplifier->options = SettingsNode().options;
    return *simplifier;
}

// An unmanaged node is passed over, yet the walk goes on to the objects below it.
template <class Visit> void MeshSimplifierNode::ForEachNode(const Scope& scope, Visit visit) {
    auto visitObject = [&](GameObject& object) {
        auto node = object.GetComponent<MeshSimplifierNode>();
        return !Manages(node) || visit(*node);
    };
    Walk(scope.object ? *scope.object : GetGameObject(), scope.recursive, visitObject);
}

void MeshSimplifierNode::Prepare(const Scope& scope, const SimplifyProgressCallback& progress) {
    auto prepare = [&](GameObject& object) {
        auto node = object.GetComponent<MeshSimplifierNode>();
        if (!node && autoAddChildren && FindMeshSource(object)) node = AddChild(object);
        if (Manages(node)) node->PrepareOwn(importanceRegions, progress);
        return !MeshSimplifier::settings.cancelRequested;
    };
    Walk(scope.object ? *scope.object : GetGameObject(), scope.recursive, prepare);
}

// The reset comes first because it takes a shown generated mesh off the object, so that a missing
// `sourceMesh` isn't filled with a simplified one. A source mesh that is still alive is kept.
// Cancelling returns early and leaves `needsPreparation` true, as the reset set it.
void MeshSimplifierNode::PrepareOwn(const std::vector<CostBiasSphere>& regions, const SimplifyProgressCallback& progress) {
    Reset();
    if (auto source = FindMeshSource(GetGameObject()); source && VertexCount(*source) > 0) {
        if (!Alive(sourceMesh)) sourceMesh = *source;
        auto& object = GetGameObject();
        MeshSimplifier::Complete(UpdateSimplifier().ComputeCollapseOrder(&object, sourceMesh, regions, object.name, progress));
        if (MeshSimplifier::settings.cancelRequested) return;
    }
    needsPreparation = false;
}

void MeshSimplifierNode::Simplify(const Scope& scope, const SimplifyProgressCallback& progress) {
    ForEachNode(scope, [&](MeshSimplifierNode& node) {
        if (Alive(node.simplifier)) node.SimplifyOwn(progress);
        return !MeshSimplifier::settings.cancelRequested;
    });
}

// Refills the same mesh object if it is still alive, so references to it stay valid. `wasShown`
// must be read before `ClearGenerated`, which puts the source mesh back. If the reduction yields
// nothing, the generated mesh stays empty and the source stays on show.
void MeshSimplifierNode::SimplifyOwn(const SimplifyProgressCallback& progress) {
    auto result = Alive(generatedMesh) ? generatedMesh : New<Mesh>();
    auto wasShown = Shows(result);
    ClearGenerated();
    generatedMesh = result;

    auto& ordered = UpdateSimplifier();
    // 1,000 welded vertices at quality 0.5 give a target of 500. Without an order the count is -1,
    // so the target falls below 3 and the reduction leaves the mesh empty.
    auto target = Mathf::RoundToInt(float(ordered.WeldedVertexCount()) * SettingsNode().quality);
    auto& name = GetGameObject().name;
    MeshSimplifier::Complete(ordered.ReduceToVertexCount(name, generatedMesh, target, name, progress));
    if (wasShown && HasGeneratedMesh()) Show(generatedMesh);
}

void MeshSimplifierNode::Reset(const Scope& scope) {
    ForEachNode(scope, [](MeshSimplifierNode& node) {
        node.ClearGenerated();
        // Removes every simplifier on the object, not just the one that the node refers to.
        // `sourceMesh` stays, for the next preparation.
        for (auto& simplifier : node.GetGameObject().GetComponents<MeshSimplifier>()) Destroy(simplifier);
        node.needsPreparation = true;
        return true;
    });
}

void MeshSimplifierNode::ClearGenerated() {
    if (!Alive(generatedMesh)) return;
    if (Shows(generatedMesh)) Show(sourceMesh);   // or the object would vanish
    generatedMesh->Clear();
}

void MeshSimplifierNode::Show(const Ref<Mesh>& mesh) {
    if (auto source = FindMeshSource(GetGameObject()); source && Alive(mesh)) *source = mesh;
}

// Compares identity, not content. A missing mesh never counts as shown, even if the object has
// none either.
bool MeshSimplifierNode::Shows(const Ref<Mesh>& mesh) const {
    auto source = FindMeshSource(GetGameObject());
    return source && Alive(mesh) && *source == mesh;
}

void MeshSimplifierNode::ApplyGenerated(const Scope& scope) {
    ForEachNode(scope, [](MeshSimplifierNode& node) {
        if (node.HasGeneratedMesh()) node.Show(node.generatedMesh);
        return true;
    });
}

void MeshSimplifierNode::RestoreSource(const Scope& scope) {
    ForEachNode(scope, [](MeshSimplifierNode& node) {
        node.Show(node.sourceMesh);
        return true;
    });
}

void MeshSimplifierNode::RestoreAndReset(const Scope& scope) {
    ForEachNode(scope, [](MeshSimplifierNode& node) {
        // `Reset` swaps the mesh only where the generated one is shown; this also replaces any
        // other mesh.
        node.Show(node.sourceMesh);
        node.Reset();
        node.children.clear();
        return true;
    });
}

void MeshSimplifierNode::Detach() {
    if (auto live = LiveParent()) std::erase(live->children, WeakRef(this));
    // Must run before `detached_` is set, because `Manages` rejects a detached node and the visit
    // would skip it.
    RestoreAndReset();
    detached_ = true;
}

bool MeshSimplifierNode::IsShowingSource(const Scope& scope) {
    bool found = false;
    // The assignment inside the condition ends the walk at the first match, so one node showing
    // its source is enough.
    ForEachNode(scope, [&](MeshSimplifierNode& node) { return !(found = node.Shows(node.sourceMesh)); });
    return found;
}

bool MeshSimplifierNode::AnyGenerated(const Scope& scope) {
    bool found = false;
    ForEachNode(scope, [&](MeshSimplifierNode& node) { return !(found = node.HasGeneratedMesh()); });
    return found;
}

// `count` is a plain function pointer, so the lambdas passed here can't capture anything.
int MeshSimplifierNode::Sum(const Scope& scope, int (*count)(const MeshSimplifierNode&)) {
    int sum = 0;
    ForEachNode(scope, [&](MeshSimplifierNode& node) {
        sum += count(node);
        return true;
    });
    return sum;
}

// Counts the mesh's own vertices, not welded places: a cube with separate corners for each face
// counts 24, not 8.
int MeshSimplifierNode::CountSourceVertices(const Scope& scope) {
    return Sum(scope, [](auto& node) { return VertexCount(node.sourceMesh); });
}
int MeshSimplifierNode::CountSourceTriangles(const Scope& scope) {
    return Sum(scope, [](auto& node) { return TriangleCount(node.sourceMesh); });
}
int MeshSimplifierNode::CountGeneratedVertices(const Scope& scope) {
    return Sum(scope, [](auto& node) { return VertexCount(node.generatedMesh); });
}
int MeshSimplifierNode::CountGeneratedTriangles(const Scope& scope) {
    return Sum(scope, [](auto& node) { return TriangleCount(node.generatedMesh); });
}

}
