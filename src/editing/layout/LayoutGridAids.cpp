#include "editing/layout/LayoutGridAids.h"
#include "engine/system/Debug.h"

namespace game {

void LayoutGridAids::LogLayoutGridComparison() const {
    if (!reference_ || !compared_) return;
    engine::Debug::LogWarning("Similarity of the layouts: " + std::to_string(LayoutGrid::Similarity(*reference_, *compared_)));
}

void LayoutGridAids::DrawLayoutGridGizmos() const {
    if (reference_) reference_->DrawGizmos();
}

}
