/*
 * Counts nested passes and collects the ids of voices started meanwhile. The list is emptied when
 * the outermost pass ends, even by an exception.
 */
#include "audio/control/StopAllGuard.h"
#include "audio/voices/SoundVoice.h"
#include "base/ScopeExit.h"

namespace game {

void StopAllGuard::Run(FunctionRef<void()> stopVoices) {
    ++depth_;
    ScopeExit leave([this] {
        // An inner pass keeps the list, which the outer one still needs.
        if (--depth_ == 0) started_ = {};
    });
    stopVoices();
}

void StopAllGuard::NoteStarted(const SoundVoice& voice) {
    if (depth_ > 0) started_.Add(voice.GetInstanceId());
}

bool StopAllGuard::IsStartedDuringStopAll(const SoundVoice& voice) const { return started_.Contains(voice.GetInstanceId()); }

}
