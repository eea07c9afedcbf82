#pragma once
#include "geometry/simplify/MeshSimplifierNode.h"
#include <deque>

namespace game {

/// Simplifies all meshes of a tree of objects once, over as many frames as it takes. It belongs on the root, beside its node.
class SimplifierQualityController : public engine::Component {
public:
    /// Collects the objects to simplify: its own, and those below it if the node adds children.
    void Start() override;
    /// Keeps this percentage of each mesh's vertices, and shows the result. Does nothing while a request runs and after the first is done.
    /// A mesh that can't have so few vertices stays as it is.
    void SetQualityPercent(float percent);
    bool IsFinished() const { return finished_; }

    // The last report of progress.
    int ProgressPercent() const { return progressPercent_; }   ///< -1 before the first
    const std::string& ProgressTitle() const { return progressTitle_; }
    const std::string& ProgressDetail() const { return progressDetail_; }

private:
    using Routine = MeshSimplifier::Routine;
    /// Begins something that takes several frames, or does something at once and returns an empty routine.
    using Job = std::function<Routine()>;

    void Collect(engine::GameObject& object);
    void QueueJobs(const WeakRef<engine::GameObject>& object, float quality);
    engine::Wait RunJobs();
    void SetProgress(const std::string& title, const std::string& detail, float fraction);

    Ref<MeshSimplifierNode> root_;
    std::vector<WeakRef<engine::GameObject>> objects_;
    std::deque<Job> jobs_;
    Routine job_;   ///< the one that is running
    Ref<engine::Coroutine> run_;
    bool finished_ = false;

    int progressPercent_ = -1;
    std::string progressTitle_;
    std::string progressDetail_;
};

}
