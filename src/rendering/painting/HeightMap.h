#pragma once
#include "engine/math/Vector.h"
#include <functional>
#include <vector>

namespace game {

/// The relief of a square texture that repeats, computed once, so that colours and normals can both be painted from it.
class HeightMap {
public:
    /// Asks for the height, from 0 to 1, at the centre of each of `size` × `size` texels.
    HeightMap(int size, const std::function<float(engine::Vector2 uv)>& height);

    int Size() const { return size_; }
    /// Returns the height of the texel at the coordinate.
    float At(engine::Vector2 uv) const;
    /// Returns the unit normal, with x along u, y along v and z out of the surface. `depth` is how far a height of 1 stands above a
    /// height of 0, as a fraction of the texture's width.
    engine::Vector3 NormalAt(engine::Vector2 uv, float depth) const;

private:
    int size_;
    std::vector<float> heights_;
};

}
