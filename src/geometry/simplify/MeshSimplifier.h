#pragma once
#include "engine/scene/GameObject.h"
#include "geometry/simplify/CollapseCosts.h"
#include "geometry/simplify/CostBiasSphere.h"
#include "geometry/simplify/SlicedWork.h"

namespace game {

/// Makes meshes with fewer vertices of one mesh. Its vertices are put in an order once; any number of reductions may follow.
/// Each operation is a routine for `StartCoroutine`, or to be run at once by `Complete`.
///
///     MeshSimplifier::Complete(simplifier.ComputeCollapseOrder(object, mesh));
///     MeshSimplifier::Complete(simplifier.ReduceToVertexCount("Stone", reduced, simplifier.WeldedVertexCount() / 10));
///
/// An error in the mesh is logged and ends the operation. While one operation runs, others end at once without effect.
class MeshSimplifier : public engine::Component {
public:
    using Routine = engine::Coroutine::Step;

    static inline SimplifierSettings settings;

    CollapseOptions options;   ///< read when an order is computed

    MeshSimplifier();
    ~MeshSimplifier() override;

    /// Orders the vertices of the mesh that the object draws. Does nothing for an object without a usable mesh.
    /// An order that is cancelled or fails leaves none.
    Routine ComputeCollapseOrder(const Ref<engine::GameObject>& object, const Ref<engine::Mesh>& mesh,
                                 std::vector<CostBiasSphere> spheres = {}, const std::string& title = "",
                                 SimplifyProgressCallback progress = {});
    /// Replaces the content of the target with the mesh reduced to so many welded vertices, and names it after `name`. With all of its
    /// vertices the mesh is copied as it was. Leaves the target alone without an order, for a count below 3, and when cancelled.
    Routine ReduceToVertexCount(const std::string& name, const Ref<engine::Mesh>& target, int vertexCount, const std::string& title = "",
                                SimplifyProgressCallback progress = {});
    /// Runs all steps of a routine.
    static void Complete(const Routine& routine);

    /// Whether the last operation has ended, in whatever way. False before the first.
    bool IsFinished() const { return finished_; }
    /// The number of places that the ordered mesh has vertices at, or -1 without an order.
    int WeldedVertexCount() const;
    /// Of the ordered mesh; 0 without an order.
    int GetSourceTriangleCount() const;
    /// Follows the collapses from a vertex on until one below the limit is met, or -1. Returns 0 for a limit of 0 or less.
    std::int32_t MapIndex(std::int32_t vertex, std::int32_t limit) const;

private:
    struct Ordered;
    struct Reduction;
    class Operation;

    Routine Begin(SlicedWork work);

    std::shared_ptr<const Ordered> ordered_;
    bool running_ = false;
    bool finished_ = false;
};

}
