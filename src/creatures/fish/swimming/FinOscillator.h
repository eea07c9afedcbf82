#pragma once

namespace game {

/// The beat of one pectoral fin.
class FinOscillator {
public:
    /// Advances the beat and returns the fold, from 0 to 1. `turn` is in radians a second, positive where this fin drives the turn.
    /// The faster the fish swims, the shorter the strokes: near the body when it goes forwards, away from it when backwards.
    float Update(float seconds, float speed, float turn, bool backwards);

private:
    float phase_ = 0;   ///< from 0 to 2
};

}
