#pragma once
#include "geometry/simplify/SimplifierTopology.h"

namespace game {

/// What makes it costly to collapse a vertex into a neighbour.
struct CollapseOptions {
    bool useEdgeLength = true;    ///< how far apart they are, relative to the mesh's size
    bool useCurvature = true;     ///< how much the surface bends between them
    bool protectUvSeams = true;   ///< tearing a seam of the texture
    bool lockBorder = true;       ///< leaving the mesh's open border

    bool operator==(const CollapseOptions&) const = default;
};

/// Works out what it costs to collapse a vertex.
class CollapseCosts {
public:
    struct Collapse {
        std::int32_t target = -1;   ///< -1 for a vertex without neighbours
        float cost = 0;
    };

    /// The topology must outlive this. `meshSize` is the longest side of the mesh's bounds.
    CollapseCosts(const SimplifierTopology& topology, const CollapseOptions& options, float meshSize)
        : topology_(topology), options_(options), meshSize_(meshSize) {}

    /// Returns the cheapest collapse; among equal ones that into the earliest neighbour. The bias is added to the curvature.
    Collapse FindCheapest(std::int32_t vertex, float bias);

private:
    /// A triangle around the vertex, as the vertex sees it.
    struct FanFace {
        std::int32_t next;
        std::int32_t previous;
        std::int32_t uvIndex;
        engine::Vector3 normal;

        bool HasVertex(std::int32_t vertex) const { return next == vertex || previous == vertex; }
    };

    void LoadFan(std::int32_t vertex);
    void LoadSides(std::int32_t neighbour);
    bool IsBorder(std::int32_t vertex);
    float CurvatureTowards(std::int32_t neighbour, bool isBorder);
    float Bend() const;
    bool TearsSeam() const;

    const SimplifierTopology& topology_;
    CollapseOptions options_;
    float meshSize_;
    std::vector<FanFace> fan_;     ///< all triangles around the vertex
    std::vector<FanFace> sides_;   ///< those that have the neighbour too
};

}
