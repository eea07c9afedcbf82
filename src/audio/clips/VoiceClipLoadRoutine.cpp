/*
 * Loads a clip over several steps of a coroutine. The first step starts the request, or finishes
 * at once if the path has a clip already; later steps wait a frame each until the request is done;
 * the last one hands out the clip and runs a callback. An empty `request_` means that no load has
 * been started.
 */
#include "audio/clips/VoiceClipLoadRoutine.h"
#include "audio/clips/ResourceClips.h"
#include "audio/support/AudioLog.h"
#include "audio/voices/SoundVoice.h"
#include "engine/assets/loading/Resources.h"

namespace game {

using AudioLog::Quoted;

engine::Wait VoiceClipLoadRoutine::operator()() {
    // destroyed in this frame, and about to be torn down
    if (voice_.IsDestroyed()) return engine::Wait::Done();
    auto& path = voice_.GetResourcePath();
    if (!request_.Load()) {
        if (ResourceClips::IsLoaded(path)) {
            loaded_();
            return engine::Wait::Done();
        }
        request_ = engine::Resources::LoadAsync<engine::AudioClip>(path);
    }
    if (!request_.IsDone()) return engine::Wait::NextFrame();
    if (HandOutClip(path)) loaded_();
    else failed_();
    return engine::Wait::Done();
}

bool VoiceClipLoadRoutine::HandOutClip(const std::string& path) const {
    auto clip = request_.Result();
    if (!clip) {
        AudioLog::LogError("The resource " + Quoted(path) + " is missing or no audio clip.");
        return false;
    }
    // The sources may have been removed while the load was running. The clip then isn't recorded,
    // and the routine ends as failed.
    if (!ResourceClips::HasSourcesForPath(path)) {
        AudioLog::LogError("The resource " + Quoted(path) + " was loaded, but no source waits for it.");
        return false;
    }
    // This only warns: the clip is still handed out.
    if (!clip->preloadAudioData)
        AudioLog::LogWarning("The resource " + Quoted(path) + " of the sound group " + Quoted(voice_.GetGroupName()) + " doesn't preload.");
    ResourceClips::AddLoadedClip(path, clip);
    return true;
}

}
