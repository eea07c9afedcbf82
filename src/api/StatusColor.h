#pragma once
#include "engine/math/Color.h"

namespace game {

/// The colour of a status lamp: 1 red, 2 green, 3 yellow, dark for any other status.
constexpr engine::Color StatusColor(int status) {
    switch (status) {
        case 1: return {1, 0, 0};
        case 2: return {0, 1, 0};
        case 3: return engine::Color32{255, 235, 4, 255};
        default: return engine::Color::black;
    }
}

}
