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
        : topology_(topology), options_(options), meshSize_(meshSize), spokeOf_(std::size_t(topology.VertexCount())) {}

    /// Returns the cheapest collapse; among equal ones that into the earliest neighbour. The bias is added to the curvature.
    Collapse FindCheapest(std::int32_t vertex, float bias);

private:
    /// A triangle around the vertex.
    struct FanFace {
        engine::Vector3 normal;
        std::int32_t uvIndex;                 ///< at the vertex
        std::array<std::int32_t, 2> spokes;   ///< of its other two corners
    };
    /// An edge to a neighbour. The triangles along it are its sides.
    struct Spoke {
        std::int32_t neighbour;
        std::int32_t firstSide;
        std::int32_t sideCount;
    };

    /// Collects the triangles and the neighbours around the vertex.
    void LookAround(std::int32_t vertex);
    void SortSides();
    std::span<const std::int32_t> SidesOf(const Spoke& spoke) const {
        return std::span(sides_).subspan(std::size_t(spoke.firstSide), std::size_t(spoke.sideCount));
    }
    /// Stops early, and returns a part of the curvature, once `isEnough` accepts that.
    template <class Enough> float CurvatureTowards(const Spoke& spoke, Enough isEnough) const;
    template <class Enough> float Bend(const Spoke& spoke, Enough isEnough) const;
    bool TearsSeam(const Spoke& spoke) const;
    bool Folds(const Spoke& spoke) const;

    const SimplifierTopology& topology_;
    const CollapseOptions options_;
    const float meshSize_;

    // what `LookAround` has found
    std::vector<FanFace> fan_;
    std::vector<Spoke> spokes_;
    std::vector<std::int32_t> sides_;     ///< indices into the fan, spoke after spoke
    bool isBorder_ = false;               ///< an edge has only one side
    bool isOnSeam_ = false;               ///< the triangles take the texture from different places
    std::vector<std::int32_t> spokeOf_;   ///< by vertex; right only for the present neighbours
};

}
