#pragma once
#include "editing/layout/LayoutGrid.h"

namespace game {

/// Compares two layouts of the shown tank, for the designers of stages.
class LayoutGridAids {
public:
    void CaptureReferenceLayoutGrid() { reference_ = LayoutGrid::Capture(); }
    void CaptureComparedLayoutGrid() { compared_ = LayoutGrid::Capture(); }
    /// Logs the similarity as a warning. Does nothing unless both are captured.
    void LogLayoutGridComparison() const;
    /// Draws the reference, if it is captured.
    void DrawLayoutGridGizmos() const;

private:
    std::optional<LayoutGrid> reference_, compared_;
};

}
