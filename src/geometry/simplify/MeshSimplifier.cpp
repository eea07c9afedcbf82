/*
 * Simplifies a mesh in two routines that do their work in slices. `ComputeCollapseOrder` copies
 * and welds the mesh, then records in which order its vertices go; `ReduceToVertexCount` plays
 * that order back to a wanted count and writes the result into another mesh. The second needs the
 * first to have finished, but can then run again with other counts without new costs. Both go
 * through `Begin`, whose `running_` flag turns away a routine asked for while another is under
 * way.
 */
#include "geometry/simplify/MeshSimplifier.h"
#include "geometry/simplify/CollapseOrdering.h"
#include "geometry/simplify/ReducedMeshBuilder.h"
#include "geometry/simplify/WorldVertices.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* OrderingTitle = "Preparing ";
constexpr const char* ReductionTitle = "Simplifying ";
constexpr const char* WeldMessage = "Joining vertices";
constexpr const char* CostMessage = "Comparing vertices";
constexpr const char* CollapseMessage = "Removing vertices";
constexpr const char* BuildMessage = "Building the mesh";
constexpr const char* BuildPartMessage = "Building part ";
constexpr const char* CompletionMessage = "Done";
constexpr const char* NameSuffix = " (simplified)";

/// Fewer vertices make no triangle.
constexpr int FewestVertices = 3;

// Takes over neither the name nor the blend shapes.
void CopyMesh(const Mesh& source, Mesh& target) {
    target.Clear();
    target.SetVertices(source.Vertices());
    target.SetNormals(source.Normals());
    target.SetTangents(source.Tangents());
    target.SetColors(std::span(source.Colors()));
    target.SetBoneWeights(source.BoneWeights());
    for (int channel = 0; channel < Mesh::UVChannels; ++channel) target.SetUVs(channel, std::span(source.UVs(channel)));
    target.SetSubMeshCount(source.SubMeshCount());
    for (int i = 0; i < source.SubMeshCount(); ++i) target.SetTriangles(source.Triangles(i), i, false);
    target.bindposes = source.bindposes;
    target.bounds = source.bounds;
}

}

/// An ordered mesh. It has a copy of the source, which may change or be destroyed before the next reduction.
struct MeshSimplifier::Ordered {
    const Ref<Mesh> mesh = New<Mesh>();
    WeldedMesh welded;
    CollapseOrder order;
};

/// What a reduction works on.
struct MeshSimplifier::Reduction {
    explicit Reduction(std::shared_ptr<const Ordered> source) : ordered(std::move(source)) {}

    // Declared before the builder, which is made from it. Holding it keeps the mesh and the order
    // alive even if the simplifier drops them meanwhile.
    const std::shared_ptr<const Ordered> ordered;
    ReducedMeshBuilder builder{*ordered->mesh, ordered->welded};
};

/// The steps of one routine. However they end, the simplifier is free again once the routine is gone.
class MeshSimplifier::Operation {
public:
    Operation(MeshSimplifier& simplifier, SlicedWork work) : simplifier_(&simplifier), work_(std::move(work)) {}
    Operation(const Operation&) = delete;
    Operation& operator=(const Operation&) = delete;
    // Frees the simplifier also when the routine is thrown away halfway.
    ~Operation() { End(); }

    Wait Step() {
        auto simplifier = simplifier_.Lock();
        // Stays false when the simplifier is gone, which ends the routine just as finished work
        // does.
        auto goesOn = false;
        if (Alive(simplifier)) Debug::Contain(typeid(MeshSimplifier), [&] { goesOn = work_.Continue(settings); });
        if (goesOn) return Wait::NextFrame();
        End();
        return Wait::Done();
    }

private:
    void End() {
        // Emptying the reference makes a second call do nothing. Otherwise the destructor of an
        // operation that has ended could clear the flag of the one that runs after it.
        auto simplifier = std::exchange(simplifier_, {}).Lock();
        if (!simplifier) return;
        simplifier->running_ = false;
        simplifier->finished_ = true;
    }

    WeakRef<MeshSimplifier> simplifier_;   ///< empty once the operation has ended
    SlicedWork work_;
};

MeshSimplifier::MeshSimplifier() = default;

MeshSimplifier::~MeshSimplifier() = default;

MeshSimplifier::Routine MeshSimplifier::Begin(SlicedWork work) {
    // Set here and not at the first step, so that a second request is refused even before this
    // routine has moved.
    running_ = true;
    finished_ = false;
    // Copies of the routine share one operation, so they advance the same work, and it ends with
    // the last of them.
    return [operation = std::make_shared<Operation>(*this, std::move(work))] { return operation->Step(); };
}

void MeshSimplifier::Complete(const Routine& routine) {
    // Steps without pause and ignores the waits in between, so the caller is blocked until the
    // work is over.
    while (routine().until != Wait::Until::Never) {
    }
}

MeshSimplifier::Routine MeshSimplifier::ComputeCollapseOrder(const Ref<GameObject>& object, const Ref<Mesh>& mesh,
                                                             std::vector<CostBiasSphere> spheres, const std::string& title,
                                                             SimplifyProgressCallback progress) {
    if (running_) return [] { return Wait::Done(); };
    auto next = std::make_shared<Ordered>();
    // Empty at first, because the ordering can't be made before the welded mesh exists. The steps
    // share it.
    auto ordering = std::make_shared<std::optional<CollapseOrdering>>();
    SlicedWork work(OrderingTitle + title, std::move(progress));
    using Loop = SlicedWork::Loop;

    work.Then([=, this, spheres = std::move(spheres)]() -> std::optional<Loop> {
        // Dropped before the checks, so that no old order remains if the object or the mesh is
        // gone by now.
        ordered_ = nullptr;
        if (!Alive(object) || !Alive(mesh)) return {};
        auto positions = GetWorldVertices(*object);
        if (!positions) return {};
        return Loop{WeldMessage, 0, 1, [=, this, positions = std::move(*positions)](int) {
                        CopyMesh(*mesh, *next->mesh);
                        // The weld reads the copy, and the ordering refers to both. They stay
                        // where they are, since `next` is held by the steps.
                        next->welded = WeldedMesh::Build(*next->mesh, positions);
                        ordering->emplace(next->welded, *next->mesh, options, BiasesAt(next->welded.worldPositions, spheres));
                    }};
    });
    // The count is read when this step's turn comes; while the steps are being queued, nothing has
    // been welded yet.
    work.Then([=] { return Loop{CostMessage, 0, next->welded.VertexCount(), [=](int vertex) { (*ordering)->Weigh(vertex); }}; });
    work.Then([=] { return Loop{CollapseMessage, next->welded.VertexCount(), 0, [=](int) { (*ordering)->CollapseCheapest(); }}; });
    work.Then([=, this]() -> std::optional<Loop> {
        next->order = std::move((*ordering)->Order());
        // Handed over only when complete, so a run that breaks off leaves no partial order behind.
        ordered_ = next;
        return {};
    });
    return Begin(std::move(work));
}

MeshSimplifier::Routine MeshSimplifier::ReduceToVertexCount(const std::string& name, const Ref<Mesh>& target, int vertexCount,
                                                            const std::string& title, SimplifyProgressCallback progress) {
    using Loop = SlicedWork::Loop;

    if (running_) return [] { return Wait::Done(); };
    SlicedWork work(ReductionTitle + title, std::move(progress));
    // A routine without steps: it still ends as finished, and the target stays untouched.
    if (!ordered_ || vertexCount < FewestVertices) return Begin(std::move(work));
    // Nothing has to go, so the source is copied as it was, with the vertices that welding would
    // join.
    if (vertexCount >= WeldedVertexCount()) {
        work.Then([=, ordered = ordered_]() -> std::optional<Loop> {
            CopyMesh(*ordered->mesh, *target);
            target->name = name + NameSuffix;
            return {};
        });
        return Begin(std::move(work));
    }

    auto reduction = std::make_shared<Reduction>(ordered_);
    work.Then([=, this] {
        return Loop{CollapseMessage, WeldedVertexCount(), vertexCount, [=](int left) {
                        auto& order = reduction->ordered->order;
                        // The entries are by vertices left, less one: with 100 left, entry 99
                        // names the next to go.
                        auto vertex = order.vertices[std::size_t(left) - 1];
                        auto into = order.targets[std::size_t(vertex)];
                        // A vertex without a target had no neighbours when it went, so there is
                        // nothing to merge.
                        if (into >= 0) reduction->builder.Collapse(vertex, into);
                    }};
    });
    auto subMeshes = ordered_->mesh->SubMeshCount();
    for (int subMesh = 0; subMesh < subMeshes; ++subMesh)
        work.Then([=] {
            // Asked for when the step begins, after the collapses, so that triangles which these
            // removed are not built.
            auto triangles = reduction->builder.LiveTriangles(subMesh);
            return Loop{subMeshes < 2 ? BuildMessage : BuildPartMessage + std::to_string(subMesh + 1), 0, int(triangles.size()),
                        [=](int i) { reduction->builder.AddTriangle(subMesh, triangles[std::size_t(i)]); }};
        });
    work.Then([=] {
        // The mesh is written as the step is set up. The loop after it does nothing but report the
        // end.
        reduction->builder.WriteTo(*target);
        target->name = name + NameSuffix;
        return Loop{CompletionMessage, 0, 1, [](int) {}};
    });
    return Begin(std::move(work));
}

int MeshSimplifier::WeldedVertexCount() const { return ordered_ ? ordered_->welded.VertexCount() : -1; }

int MeshSimplifier::GetSourceTriangleCount() const { return ordered_ ? int(ordered_->mesh->Triangles().size() / 3) : 0; }

std::int32_t MeshSimplifier::MapIndex(std::int32_t vertex, std::int32_t limit) const {
    // With no vertices left to map to, all go to 0.
    if (limit <= 0) return 0;
    while (vertex >= limit) {
        // Without an order the count is -1, so a vertex that isn't below the limit ends here.
        if (vertex >= WeldedVertexCount()) throw IndexError("The mesh has no such vertex.");
        vertex = ordered_->order.targets[std::size_t(vertex)];
    }
    return vertex;
}

}
