#include "world/layout/LayoutGridAids.h"
#include "engine/system/Debug.h"

namespace game {

void LayoutGridAids::LogLayoutGridComparison() const {
    if (!reference_ || !compared_) return;
    engine::Debug::LogWarning("Similarity of the layouts: " + std::to_string(LayoutGrid::Similarity(*reference_, *compared_)));
}

std::vector<LayoutGrid::Gizmo> LayoutGridAids::GetLayoutGridGizmos() const {
    return reference_ ? reference_->GetGizmos() : std::vector<LayoutGrid::Gizmo>();
}

}
