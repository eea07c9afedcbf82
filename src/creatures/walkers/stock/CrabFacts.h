#pragma once
#include "engine/math/Color.h"
#include "genome/HabitatSettings.h"
#include <array>
#include <string_view>

namespace game {

/// One kind of crab. Lengths are shares of the shell's width.
struct CrabFacts {
    struct Shell {
        /// From the centre to the rim, every 15 degrees from the front to the back.
        std::array<float, 13> outline;
        float dome;     ///< its height above the rim
        float sculpt;   ///< how far its plates bulge
        int teeth;      ///< on the rim behind each eye
        float toothSize;
    };
    struct Limbs {
        float legLength;
        float legWidth;   ///< of a thigh
        float bristleLength;
        int bristles;       ///< on each part of a leg
        float handLength;   ///< from the wrist to the fingers' tips
        float handHeight;
        float eyeSpacing;   ///< from the middle to an eye's stalk
        float eyeLength;
    };
    struct Colours {
        engine::Color shell;
        engine::Color mottle;
        engine::Color belly;
        engine::Color leg;
        engine::Color joint;
        engine::Color claw;
        engine::Color clawUnderside;
        engine::Color fingerTip;
        engine::Color eye;
        float mottling;   ///< 0 to 1
        float gloss;      ///< 0 to 1
    };

    std::string_view name;
    float size;   ///< the width of a grown shell in centimetres
    std::int32_t suitedWaters;
    HabitatSettings habitat;
    Shell shell;
    Limbs limbs;
    Colours colours;
};

}
