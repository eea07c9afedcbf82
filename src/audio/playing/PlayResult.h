#pragma once
#include "base/Ref.h"

namespace game {

class SoundVoice;

struct PlayResult {
    bool played = false;      ///< the voice starts now
    bool scheduled = false;   ///< the voice starts after a delay
    Ref<SoundVoice> voice;

    bool Succeeded() const { return played || scheduled; }
    explicit operator bool() const { return Succeeded(); }
};

}
