#pragma once
#include <span>

namespace game {

class PartMeshBuilder;

// Both take indices of the builder's vertices.

/// Fills the strip between two chains that run the same way, choosing the triangles that are plumper in the side view.
/// Does nothing when either chain is empty.
/// Each triangle is (vertex of `first`, vertex of `second`, next vertex of either), so swapping the chains turns the strip over.
void StitchChains(std::span<const int> first, std::span<const int> second, PartMeshBuilder& builder);

/// Fills a polygon on the underside, which runs counter-clockwise in the top view (x and −z), with the triangles that
/// `Triangulator::Triangulate` finds for it.
void FillPolygon(std::span<const int> polygon, PartMeshBuilder& builder);

}
