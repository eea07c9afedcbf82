/*
 * Builds the game's audio objects in code: a manager with two buses, a voice group for each stock
 * sound, and a child object for the music. AddToScene runs the steps in a fixed order, since
 * groups look up their bus by name and the buses must exist by then. Everything is assembled on an
 * inactive object, which is activated once it is complete.
 */
#include "audio/stock/AudioStock.h"
#include "audio/AudioManager.h"
#include "audio/design/AudioTemplates.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/music/SongGapController.h"
#include "audio/stock/StockMusic.h"
#include "audio/stock/StockSounds.h"
#include "audio/voices/SoundObjects.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

namespace game::AudioStock {

namespace {
using StockSounds::Role;
using StockSounds::Sound;

/// So many plays of one effect can overlap.
constexpr int VoicesPerEffect = 3;
// Keeps the seeds of different sounds apart, as long as none has more than 100 tunings.
constexpr int SeedsPerSound = 100;
constexpr float MusicVolume = 0.6f;
/// The music stays low for this fraction of a sound that ducks it, and is back at the sound's end.
constexpr float DuckedShare = 0.6f;

void AddVariations(SoundGroup& group, const Sound& sound) {
    auto loops = sound.role == Role::Ambience;
    auto count = int(sound.tunings.size());
    // The whole-number division shares out the voices: one tuning gets a weight of 3, two or three
    // get 1 each. Four would get 0, and an effect without tunings would divide by zero. An
    // ambience has a weight of 1 per tuning.
    SoundVoiceSettings settings{
        .weight = loops ? 1 : VoicesPerEffect / count,
        .useFades = sound.fadeInTime > 0,
        .fadeInTime = sound.fadeInTime,
    };
    for (int index = 0; index < count; ++index) {
        auto name = group.GetName() + " " + std::to_string(index + 1);
        // The second tuning of the sound with id 4 gets the seed 4 * 100 + 1 + 1 = 402, so the
        // same sound has the same seed each time.
        auto clip = sound.recipe.MakeClip(name, int(sound.id) * SeedsPerSound + index + 1, sound.tunings[index]);
        SoundObjects::CreateVoice(group, name, {.clip = clip, .loop = loops}, settings);
    }
}

// Needs both buses in the manager already, because the settings store the index of the bus. A
// minGap of 0 switches the retrigger limit off.
void AddSound(AudioManager& manager, const Sound& sound) {
    std::string name(GroupNameOf(sound.id));
    SoundGroupSettings settings{
        .busIndex = manager.Buses().GetBusIndex(sound.role == Role::Ambience ? AmbienceBus : EffectsBus),
        .retriggerLimitMode = sound.minGap > 0 ? RetriggerLimitMode::Seconds : RetriggerLimitMode::None,
        .retriggerMinSeconds = sound.minGap,
    };
    AddVariations(*SoundObjects::CreateGroup(manager.GetTransform(), name, settings), sound);
    // Only a sound that states an attenuation lowers the music.
    if (sound.musicDucking)
        manager.Ducking().musicDuckGroupList.push_back(
            {.groupName = name, .riseStartFraction = DuckedShare, .riseTime = sound.recipe.seconds, .attenuationDb = *sound.musicDucking});
}

void AddMusic(AudioManager& manager) {
    manager.Playlists().CreatePlaylist(StockMusic::MakePlaylist());
    auto object = New<engine::GameObject>("Music", &manager.GetTransform());
    // Neither source may sound by itself when the object becomes active.
    for (int deck = 0; deck < 2; ++deck) object->AddComponent<engine::AudioSource>()->playOnAwake = false;
    object->AddComponent<MusicPlaylistPlayer>(MusicPlayerSettings{.autoPlayOnStart = false, .autoAdvance = false, .volume = MusicVolume});
    object->AddComponent<SongGapController>();
}
}

void AddToScene() {
    // Finding no manager is the normal case here, so the lookup must not log it. When there is
    // one, the call ends before the templates are registered too.
    if (AudioManager::GetInstanceSilently()) return;
    auto object = New<engine::GameObject>("Audio");
    object->SetActive(false);
    // A player who knocks faster than the knocks die away is no reason for a message.
    auto manager = object->AddComponent<AudioManager>(AudioManagerSettings{.logVoiceShortage = false});
    for (auto name : {EffectsBus, AmbienceBus}) manager->Buses().buses.push_back(New<SoundBus>(std::string(name)));
    for (auto& sound : StockSounds::All()) AddSound(*manager, sound);
    AddMusic(*manager);
    object->SetActive(true);
    AudioTemplates::Register();
}

}
