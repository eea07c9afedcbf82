#pragma once
#include <cstdint>
#include <future>
#include <vector>

namespace engine {

/// Fewer triangles between a mesh's own vertices, for cameras that see it from afar.
struct MeshLevel {
    float error = 0;   ///< how far its surface may lie from the full one, in the mesh's space
    std::vector<std::vector<std::int32_t>> subMeshes;
};

/// The levels of one mesh, from fine to coarse. They may still be made on another thread; the first use then waits for them.
class MeshLevels {
public:
    explicit MeshLevels(std::vector<MeshLevel> levels) : levels_(std::move(levels)) {}
    explicit MeshLevels(std::future<std::vector<MeshLevel>> task) : task_(std::move(task)) {}

    const std::vector<MeshLevel>& Get() const {
        if (task_.valid()) levels_ = task_.get();
        return levels_;
    }

private:
    mutable std::future<std::vector<MeshLevel>> task_;
    mutable std::vector<MeshLevel> levels_;
};

}
