#pragma once
#include <string>
#include <vector>

namespace engine {
class GameObject;
}

namespace game {

/// Which objects count when particles hit them.
struct CollisionFilter {
    bool useLayerFilter = false;
    bool useTagFilter = false;
    std::vector<int> layers = {0};
    std::vector<std::string> tags = {""};   ///< at first only that of objects without a tag

    bool Accepts(const engine::GameObject& other) const;
    bool operator==(const CollisionFilter&) const = default;
};

}
