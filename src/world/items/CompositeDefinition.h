#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Object.h"
#include <string>
#include <vector>

namespace game {

/// Several models of the library that are placed as one item.
class CompositeDefinition : public engine::Object {
public:
    /// Size and offset hold for a composite of the reference size.
    struct Part {
        std::string key;
        int variant = 0;
        float size = 0;
        engine::Vector3 offset = {};
        engine::Vector3 angles = {};
    };

    std::string name;
    float referenceSize = 0;
    std::vector<Part> parts;
};

}
