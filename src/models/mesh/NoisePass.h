#pragma once
#include "engine/math/Vector.h"
#include <functional>

namespace game {

/// How far noise may move a vertex on each axis: the same for all, or a function of the vertex's index.
/// The function is called once for each vertex, in order, so it may draw random numbers.
class VertexWeights {
public:
    VertexWeights(float x, float y, float z) : constant_(x, y, z) {}
    VertexWeights(const engine::Vector3& constant) : constant_(constant) {}
    template <std::invocable<int> Function> VertexWeights(Function function) : function_(std::move(function)) {}

    engine::Vector3 At(int vertex) const { return function_ ? function_(vertex) : constant_; }

private:
    engine::Vector3 constant_;
    std::function<engine::Vector3(int)> function_;
};

/// One number for all axes, or one for each.
struct NoiseFrequency {
    NoiseFrequency(float all) : perAxis(all, all, all) {}
    NoiseFrequency(float x, float y, float z) : perAxis(x, y, z) {}

    engine::Vector3 perAxis;
};

/// One push of all vertices along their normals.
struct NoisePass {
    VertexWeights weights;
    NoiseFrequency frequency = 1;
    bool isSigned = false;     ///< the noise is taken as it is; otherwise [-1, 1] becomes [0, 1], which pushes only outwards
    bool alsoSecond = true;    ///< the second positions move too
    bool accumulate = false;   ///< the noise is added to each vertex's `data.x`
};

}
