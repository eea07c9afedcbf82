#pragma once
#include "audio/support/IdList.h"
#include "base/FunctionRef.h"

namespace game {

class SoundVoice;

/// Protects the voices that start while many are being stopped, such as the sound that follows another's end, from that same pass.
class StopAllGuard {
public:
    /// Runs one pass. A pass that begins inside another is part of it.
    void Run(FunctionRef<void()> stopVoices);
    /// Does nothing outside a pass.
    void NoteStarted(const SoundVoice& voice);
    bool IsStartedDuringStopAll(const SoundVoice& voice) const;

private:
    int depth_ = 0;
    IdList started_;
};

}
