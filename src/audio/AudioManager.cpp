/*
 * Ties the scene's sound together in one component that owns an object for each area of work and
 * hands out references to them, so callers reach an operation through its topic. Waking passes
 * control to `AudioStartup`, which registers the child groups and then marks the manager ready.
 * After that, `Update` runs the frame pass, and either `Update` or `LateUpdate` ticks the voices,
 * as the settings choose. The static functions look the manager up through `SceneInstance` or use
 * variables of this file, so they can also be called while no manager exists.
 */
#include "audio/AudioManager.h"
#include "audio/AudioManagerCompanion.h"
#include "audio/AudioStartup.h"
#include "audio/control/BusControl.h"
#include "audio/control/PlaybackControl.h"
#include "audio/control/StopAllGuard.h"
#include "audio/control/VolumeFades.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/groups/GroupVariations.h"
#include "audio/groups/RuntimeGroups.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistControl.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/playing/FrameUpdate.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/playing/WorkQueues.h"
#include "audio/support/AudioNames.h"
#include "audio/support/AudioObjects.h"
#include "audio/voices/OcclusionDriver.h"
#include "core/SceneInstance.h"
#include "engine/audio/AudioListener.h"
#include "engine/scene/World.h"

namespace game {

namespace {
// These three belong to no manager, so they keep their values when one manager is destroyed and
// another wakes. The weak reference doesn't keep the listener's object alive, so it has to be
// tested before use.
WeakRef<engine::Transform> listenerTransform;
bool markedQuitting = false;
std::string languageFolder;
}

// The topics are built in the order written here and destroyed in reverse. While they are being
// built, the manager's `topics_` is not set yet, so a topic's constructor may store the reference
// but must not call accessors such as `Groups()`.
struct AudioManager::Topics {
    explicit Topics(AudioManager& manager) : manager(manager) {}

    AudioManager& manager;
    GroupRegistry groups{manager};
    RuntimeGroups runtime{manager};
    GroupVariations variations{manager};
    AudioBuses buses{manager};
    AudioLevels levels{manager};
    MuteAndSolo muting{manager};
    MusicDuckGroups ducking{manager};
    SoundPlayer sounds{manager};
    WorkQueues queues{manager};
    FrameUpdate frames{manager};
    PlaybackControl control{manager};
    BusControl busVoices{manager};
    VolumeFades fades{manager};
    StopAllGuard stopGuard;
    CustomEvents events{manager};
    PlaylistLibrary playlists;
    PlaylistControl music{manager};
    AudioManagerCompanion companion{manager};
};

// `settings` is declared before `topics_`, so it is already filled when the topics are built.
// Inside the parentheses the name means the parameter, which is moved from.
AudioManager::AudioManager(AudioManagerSettings settings) : settings(std::move(settings)), topics_(std::make_unique<Topics>(*this)) {}
// Defined here because the unique pointer can only delete `Topics` where that type is complete;
// the header merely declares it.
AudioManager::~AudioManager() = default;

// A const manager still gives out changeable topics, because the constness of `topics_` covers the
// pointer and not the object behind it.
GroupRegistry& AudioManager::Groups() const { return topics_->groups; }
RuntimeGroups& AudioManager::Runtime() const { return topics_->runtime; }
GroupVariations& AudioManager::Variations() const { return topics_->variations; }
AudioBuses& AudioManager::Buses() const { return topics_->buses; }
AudioLevels& AudioManager::Levels() const { return topics_->levels; }
MuteAndSolo& AudioManager::Muting() const { return topics_->muting; }
MusicDuckGroups& AudioManager::Ducking() const { return topics_->ducking; }
SoundPlayer& AudioManager::Sounds() const { return topics_->sounds; }
WorkQueues& AudioManager::Queues() const { return topics_->queues; }
FrameUpdate& AudioManager::Frames() const { return topics_->frames; }
PlaybackControl& AudioManager::Control() const { return topics_->control; }
BusControl& AudioManager::BusVoices() const { return topics_->busVoices; }
VolumeFades& AudioManager::Fades() const { return topics_->fades; }
StopAllGuard& AudioManager::StopGuard() const { return topics_->stopGuard; }
CustomEvents& AudioManager::Events() const { return topics_->events; }
PlaylistLibrary& AudioManager::Playlists() const { return topics_->playlists; }
PlaylistControl& AudioManager::Music() const { return topics_->music; }
AudioManagerCompanion& AudioManager::Companion() const { return topics_->companion; }

Ref<AudioManager> AudioManager::GetInstance() { return SceneInstance<AudioManager>::Require(); }
Ref<AudioManager> AudioManager::GetInstanceSilently() { return SceneInstance<AudioManager>::Find(); }
void AudioManager::ClearInstance() { SceneInstance<AudioManager>::Forget(); }

// Uses the silent look-up, so asking is no error in a scene without a manager. The flag is set
// before the start-up sequence runs, so during that sequence both this and `IsStartingUp` return
// true.
bool AudioManager::IsReady() {
    auto manager = GetInstanceSilently();
    return manager && manager->isReady_;
}

bool AudioManager::IsStartingUp() {
    auto manager = GetInstanceSilently();
    return manager && manager->isStartingUp_;
}

// Either source is enough. `SetQuitting(false)` takes back only the mark and can't hide that the
// application itself is quitting.
bool AudioManager::IsQuitting() { return markedQuitting || engine::World::Current().application.isQuitting; }
void AudioManager::SetQuitting(bool quitting) { markedQuitting = quitting; }

Ref<engine::Transform> AudioManager::GetListenerTransform() {
    auto cached = listenerTransform.Lock();
    // A listener whose object, or a parent of it, is switched off counts as lost, and the scene is
    // searched for a replacement.
    if (engine::Alive(cached) && cached->GetGameObject().IsActiveInHierarchy()) return cached;
    auto listeners = engine::FindObjectsOfType<engine::AudioListener>();
    // With three listeners found, the third is taken. With none, the reference becomes empty, so
    // each later call repeats the scene search until a listener turns up.
    listenerTransform = listeners.empty() ? nullptr : &listeners.back()->GetTransform();
    return listenerTransform.Lock();
}

void AudioManager::SetListenerTransform(engine::Component& listener) {
    listenerTransform = &listener.GetTransform();
    // This creates the occlusion driver if there is none yet. Without a manager, only the
    // reference above is kept.
    if (auto manager = GetInstanceSilently()) manager->Companion().GetOcclusionDriver().SetTarget(listener.GetTransform());
}

const std::string& AudioManager::GetLanguageFolder() { return languageFolder; }
void AudioManager::SetLanguageFolder(std::string folder) { languageFolder = std::move(folder); }

float AudioManager::GetUpdaterInterval() {
    // A negative value means "not worked out yet". The default step of 1 gives (1 + 1) * 0.1 = 0.2
    // seconds; later changes to the step have no effect.
    if (updaterInterval_ < 0) updaterInterval_ = float(settings.updaterIntervalStep + 1) * 0.1f;
    return updaterInterval_;
}

engine::Transform* AudioManager::FindReservedChild() const {
    return AudioObjects::FindDirectChild(GetTransform(), AudioNames::Placeholder);
}

void AudioManager::Awake() {
    AudioStartup startup(*this);
    // The check must come before `Set`; otherwise a manager about to be destroyed would take the
    // place of the working one.
    if (startup.RemoveIfDuplicate()) return;
    SceneInstance<AudioManager>::Set(*this);
    startup.Run();
}

void AudioManager::Start() {
    auto& playlists = Playlists().playlists;
    // The order of the tests keeps `front()` from being called on an empty list. Only the first
    // song of the first playlist counts, so a playlist that opens with a song without a clip gives
    // no message.
    auto hasMusic = !playlists.empty() && !playlists.front()->songs.empty() && playlists.front()->songs.front()->clip;
    if (hasMusic && MusicPlaylistPlayer::GetAll().empty()) engine::Debug::Log("The scene has a playlist, but no playlist player for it.");
}

void AudioManager::Update() {
    // Counted before the pass, so that everything run in this frame sees the new number.
    // `AudioStartup` sets the counter back to 0 at the end of its start-up event.
    ++frameCounter_;
    Frames().RunFramePass();
    // Only the tick depends on the mode; the frame pass above runs in either case. The test in
    // `LateUpdate` is for the other value, so the voices tick once a frame.
    if (settings.updateMode == VoiceTickPhase::Update) Frames().Tick();
}

void AudioManager::LateUpdate() {
    if (settings.updateMode == VoiceTickPhase::LateUpdate) Frames().Tick();
}

}
