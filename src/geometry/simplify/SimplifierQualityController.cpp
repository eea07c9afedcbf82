/*
 * Changes the quality of a tree of objects while the scene runs, spread over several frames.
 * `Start` collects the objects once; `SetQualityPercent` queues three jobs for each, which order
 * the vertices, reduce the mesh and show the result. A coroutine calls `RunJobs` repeatedly, and
 * `job_` and `jobs_` hold its state between calls.
 */
#include "geometry/simplify/SimplifierQualityController.h"
#include "engine/view/Renderer.h"

namespace game {

using namespace engine;

/// In milliseconds.
static constexpr int FrameBudget = 20;

void SimplifierQualityController::Start() {
    root_ = GetGameObject().GetComponent<MeshSimplifierNode>();
    if (!root_) return Debug::LogError("A quality controller needs a node of the simplifier on its object.");
    Collect(GetGameObject());
}

void SimplifierQualityController::Collect(GameObject& object) {
    auto hasMeshes = MeshSimplifierNode::FindMeshSource(object) || object.GetComponent<MeshSimplifierNode>();
    if (hasMeshes && object.GetComponent<Renderer>()) objects_.push_back(&object);
    // Without `autoAddChildren` only the root's own object is collected, even if objects below
    // have nodes.
    if (!root_->autoAddChildren) return;
    auto& transform = object.GetTransform();
    for (int i = 0; i < transform.ChildCount(); ++i) Collect(transform.GetChild(i).GetGameObject());
}

// Ignored while a run is going on and once `finished_` is set. 25 becomes a quality of 0.25, and
// 250 is clamped to 1.
void SimplifierQualityController::SetQualityPercent(float percent) {
    if (finished_ || (run_ && run_->IsRunning())) return;
    MeshSimplifier::settings.frameBudget = FrameBudget;
    jobs_.clear();
    job_ = nullptr;
    for (auto& object : objects_) QueueJobs(object, Mathf::Clamp01(percent / 100));
    run_ = StartCoroutine([this] { return RunJobs(); });
}

Wait SimplifierQualityController::RunJobs() {
    for (;;) {
        if (job_) {
            // `Never` marks the end of a job; any other wait is handed to the coroutine, and the
            // next call resumes the same job.
            if (auto wait = job_(); wait.until != Wait::Until::Never) return wait;
            job_ = nullptr;
        }
        if (jobs_.empty()) break;
        // A job's routine is created only when the one before has ended, because the reduction
        // needs the finished order. An empty routine is skipped without a wait.
        job_ = jobs_.front()();
        jobs_.pop_front();
    }
    finished_ = true;
    return Wait::Done();
}

void SimplifierQualityController::QueueJobs(const WeakRef<GameObject>& object, float quality) {
    struct Target {
        Ref<MeshSimplifierNode> node;
        Ref<Mesh> reduced = New<Mesh>();
    };
    // Shared by the three jobs. `node` stays empty if the first one gives up, and the others then
    // do nothing.
    auto target = std::make_shared<Target>();
    auto progress = [this](auto& title, auto& detail, float fraction) { SetProgress(title, detail, fraction); };

    jobs_.push_back([=, this]() -> Routine {
        auto live = object.Lock();
        if (!Alive(live)) return {};
        auto node = live->GetComponent<MeshSimplifierNode>();
        if (!node) node = root_->AddChild(*live);
        auto& simplifier = node->UpdateSimplifier();
        auto source = MeshSimplifierNode::FindMeshSource(*live);
        if (!source || !Alive(*source)) return {};
        target->node = node;
        if (!Alive(node->sourceMesh)) node->sourceMesh = *source;
        // An order that exists already is reused, so a later change of quality only needs the
        // reduction.
        if (simplifier.WeldedVertexCount() >= 0) return {};
        return simplifier.ComputeCollapseOrder(live, *source, {}, live->name, progress);
    });
    jobs_.push_back([=]() -> Routine {
        if (!Alive(target->node)) return {};
        auto& simplifier = target->node->UpdateSimplifier();
        auto& name = target->node->GetGameObject().name;
        // Computed when the job starts, since the count is unknown at queueing: 2,000 welded
        // vertices at 0.25 give 500.
        auto vertexCount = Mathf::RoundToInt(float(simplifier.WeldedVertexCount()) * quality);
        return simplifier.ReduceToVertexCount(name, target->reduced, vertexCount, name, progress);
    });
    jobs_.push_back([=]() -> Routine {
        // An empty result means that the reduction failed or was cancelled; the object then keeps
        // the mesh it shows.
        if (!Alive(target->node) || target->reduced->VertexCount() == 0) return {};
        target->node->generatedMesh = target->reduced;
        target->node->ApplyGenerated();
        return {};
    });
}

void SimplifierQualityController::SetProgress(const std::string& title, const std::string& detail, float fraction) {
    progressPercent_ = Mathf::RoundToInt(fraction * 100);
    progressTitle_ = title;
    progressDetail_ = detail;
}

}
