#pragma once
#include "base/Ref.h"
#include <array>

namespace engine {
class Material;
class Mesh;
}

namespace game {

/// What all flakes are drawn with.
struct FlakeLook {
    /// Its texture holds four flakes, two by two.
    Ref<engine::Material> material;
    /// Two-sided unit squares, one for each flake of the texture, counter-clockwise from the bottom left.
    std::array<Ref<engine::Mesh>, 4> meshes;

    static FlakeLook Create();
};

}
