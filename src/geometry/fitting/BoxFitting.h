#pragma once
#include "geometry/fitting/FramedBox.h"
#include "geometry/fitting/SelectionGeometry.h"

/// Boxes around the selected triangles of a mesh. Each function returns nothing for an empty selection.
namespace game::BoxFitting {

/// Along the mesh's axes, without a turn.
std::optional<FramedBox> FitBounds(const SelectionGeometry& selection);
/// Along the mesh's axes, with z upwards and y to the right.
std::optional<FramedBox> FitFixedAxes(const SelectionGeometry& selection);
/// Stands on a face of the convex hull. Takes time in proportion to the hull's faces times its corners.
std::optional<FramedBox> FitMinimumVolume(const SelectionGeometry& selection);
/// Along the directions that most of the surface faces.
std::optional<FramedBox> FitFacetAligned(const SelectionGeometry& selection);
/// Faces the way that the triangles do on average, in a frame at the mesh's origin.
std::optional<FramedBox> FitAlongNormal(const SelectionGeometry& selection);

}
