#pragma once
#include "engine/math/Color.h"

namespace game {

/// Returns the colour of a status lamp: red for 1, green for 2, yellow for 3, otherwise black.
constexpr engine::Color StatusColor(int status) {
    switch (status) {
        case 1: return {1, 0, 0};
        case 2: return {0, 1, 0};
        case 3: return engine::Color32{255, 235, 4, 255};
        default: return engine::Color::black;
    }
}

}
