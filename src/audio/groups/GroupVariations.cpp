/*
 * Changes the variations of a group at run time and answers questions about them. Most changes
 * begin with `EntryToChange`, which checks that the manager is ready and finds a living group,
 * then pick their voices by name through `ForEachChosen` or `ChosenVoices`. A variation is known
 * in several places that have to agree: the entry's voices, the cycle's bag of indexes into them,
 * the group's cached voices and the registry's sources. `AddVariation` and `DeleteVoice` therefore
 * work in a fixed order. Stopping a voice can run callbacks that delete voices or the whole group,
 * so liveness is checked again afterwards.
 */
#include "audio/groups/GroupVariations.h"
#include "audio/AudioManager.h"
#include "audio/clips/ResourceClips.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/playing/WorkQueues.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioObjects.h"
#include "audio/support/ObjectNameCache.h"
#include "audio/voices/SoundObjects.h"
#include "engine/assets/loading/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Prefab.h"
#include "engine/system/Debug.h"

namespace game {

namespace {
using AudioLog::Quoted;

constexpr std::string_view ChangingClips = "Adding a variation or changing its clip";
constexpr std::string_view ChangingLevels = "Changing a variation's pitch or volume";

bool CheckIsReady(std::string_view operation) {
    if (!AudioManager::IsReady()) engine::Debug::LogError(std::string(operation) + " has to wait until the audio manager is ready.");
    return AudioManager::IsReady();
}

/// Returns whether a variation was visited.
bool ForEachChosen(SoundGroupEntry& group, GroupVariations::Chosen name, FunctionRef<void(VoiceEntry&)> visit) {
    auto found = false;
    group.ForEachVoice([&](VoiceEntry& entry) {
        // No name lets every voice through. A name that is given but empty is still a filter, and
        // matches just voices whose name is empty.
        if (name && entry.voice->GetName() != *name) return;
        found = true;
        visit(entry);
    });
    return found;
}

/// A list of its own, since stopping a voice runs callbacks that may change the group.
std::vector<Ref<SoundVoice>> ChosenVoices(SoundGroupEntry& group, GroupVariations::Chosen name) {
    std::vector<Ref<SoundVoice>> voices;
    ForEachChosen(group, name, [&](VoiceEntry& entry) { voices.push_back(entry.voice); });
    return voices;
}

void ReportUnchanged(std::string_view groupName, const std::string& value) {
    engine::Debug::Log("The sound group " + Quoted(groupName) + " has no variation of that name, so no " + value + " was changed.");
}

/// Empty if the length can be told.
std::string WhyLengthIsUnknown(const SoundVoice& voice) {
    // This case comes first, because for such a voice the source's present clip doesn't settle the
    // length. The clip is then checked before the pitch, and a caller that gets an empty reason
    // can use the clip and divide by the pitch.
    if (voice.clipSource == VoiceClipSource::Resource) return "its clip is loaded only for a play";
    if (!voice.GetAudioSource().Clip()) return "it has no clip";
    return voice.GetAudioSource().Pitch() > 0 ? "" : "its pitch isn't above 0";
}

std::string ClipNameOf(const SoundVoice& voice) {
    if (voice.clipSource == VoiceClipSource::Resource) return voice.resourceName;
    auto source = voice.GetGameObject().GetComponent<engine::AudioSource>();
    return source && source->Clip() ? ObjectNameCache::Get(*source->Clip()) : "";
}
}

// Both failures, a manager that isn't ready and an unknown group, end in null after their own log
// message, so callers need a single check.
Ref<SoundGroupEntry> GroupVariations::EntryToChange(std::string_view groupName, std::string_view operation) const {
    return CheckIsReady(operation) ? manager_.Groups().FindLivingEntry(groupName, IfMissing::GroupWarning) : nullptr;
}

void GroupVariations::AddVariation(std::string_view groupName, Ref<engine::AudioClip> clip, std::string variationName, float volume,
                                   float pitch) {
    auto entry = EntryToChange(groupName, ChangingClips);
    if (!entry) return;
    // The name has to be compared here, before it is moved into `BuildVoice` below.
    if (!ChosenVoices(*entry, variationName).empty())
        AudioLog::LogWarning("A variation named " + Quoted(variationName) + " exists already.");

    auto& group = *entry->group;
    auto voice = BuildVoice(group, std::move(variationName));
    auto& source = voice->GetAudioSource();
    source.SetClip(std::move(clip));
    source.SetPitch(pitch);
    source.SetVolume(volume);
    // A new voice starts in the state its group is in. If another group is soloed and this one
    // isn't, it starts muted; if this group is soloed, it is heard unless the group is muted as
    // well.
    source.mute = group.muted || (!group.soloed && manager_.Muting().IsAnyGroupSoloed());
    voice->basePitch = pitch;
    voice->baseVolume = volume;
    voice->DisableUpdater();

    manager_.Groups().AddVariationSource(&source);
    // The index is taken before the voice is appended. With 3 voices in the entry it is 3, the
    // very place that `push_back` fills next. Swapping the two lines would put 4 into the cycle,
    // one past the end.
    entry->cycle.AddIndex(int(entry->voices.size()));
    entry->voices.push_back({.source = &source, .baseVolume = volume, .voice = voice});
    GroupRegistry::CacheGroupVoices(group);
}

Ref<SoundVoice> GroupVariations::BuildVoice(SoundGroup& group, std::string name) const {
    auto& prefab = manager_.settings.variationTemplate;
    if (!prefab) return SoundObjects::CreateVoice(group, std::move(name), {});
    // The template is instantiated inactive and serves as a model to copy from. The group gets a
    // separate voice made like it.
    auto model = prefab->InstantiateInactive();
    auto modelVoice = model->GetComponent<SoundVoice>();
    // Copies the settings out of the model's voice, so they can be changed without touching the
    // model. A template without a voice gives default settings.
    auto settings = modelVoice ? SoundVoiceSettings(*modelVoice) : SoundVoiceSettings();
    // `AddVariation` sets a clip directly on the source, so the template's own clip source must
    // not carry over.
    settings.clipSource = VoiceClipSource::Clip;
    auto voice = SoundObjects::CreateVoiceLike(group, std::move(name), *model, std::move(settings));
    // The model can go only now, since `CreateVoiceLike` still reads it.
    engine::Object::Destroy(model);
    return voice;
}

void GroupVariations::DeleteVariation(std::string_view groupName, std::string_view variationName) {
    auto entry = EntryToChange(groupName, "Deleting a variation");
    if (!entry) return;
    auto voices = ChosenVoices(*entry, variationName);
    if (voices.empty())
        AudioLog::LogWarning("The sound group " + Quoted(groupName) + " has no variation " + Quoted(variationName) + " to delete.");
    // Stopping one voice may destroy others in this list, so each is checked when its turn comes.
    for (auto& voice : voices)
        if (engine::Alive(voice)) DeleteVoice(*entry, *voice);
}

void GroupVariations::DeleteVoice(SoundGroupEntry& entry, SoundVoice& voice) {
    // It leaves the group first: stopping it may start the group's next play, which must not take this voice.
    auto position = std::ranges::find(entry.voices, &voice, [](auto& other) { return other.voice.Get(); });
    if (position == entry.voices.end()) return;
    // The cycle needs the index the voice had before the erase: deleting b from a, b, c passes 1.
    // After the erase that index would belong to c.
    entry.cycle.RemoveIndex(int(position - entry.voices.begin()));
    entry.voices.erase(position);

    auto& source = voice.GetAudioSource();
    voice.Stop();
    // The queue must not keep a glide for a voice that is about to be destroyed.
    manager_.Queues().RemoveLowPassGlide(voice);
    manager_.Groups().RemoveVariationSource(&source);
    if (!engine::Alive(&voice)) return;   // a callback has deleted the whole group
    voice.DisableUpdater();
    // Voices with a resource clip are also listed by path, and their source has to leave that list
    // before it is destroyed.
    if (voice.clipSource == VoiceClipSource::Resource) ResourceClips::RemoveSourceForPath(voice.GetResourcePath(), source);
    engine::Object::Destroy(&voice.GetGameObject());
    GroupRegistry::CacheGroupVoices(*entry.group);
}

void GroupVariations::ChangeVariationClip(std::string_view groupName, Chosen variationName, const Ref<engine::AudioClip>& clip) {
    auto entry = EntryToChange(groupName, ChangingClips);
    if (!entry) return;
    for (auto& voice : ChosenVoices(*entry, variationName)) {
        // `Stop` can run callbacks that destroy this voice, which is why the next line asks again
        // whether it is alive before it sets the clip.
        if (engine::Alive(voice) && voice->IsActive()) voice->Stop();
        if (engine::Alive(voice)) voice->GetAudioSource().SetClip(clip);
    }
}

void GroupVariations::ChangeVariationClipFromResources(std::string_view groupName, Chosen variationName, std::string_view resourcePath) {
    if (!CheckIsReady(ChangingClips)) return;
    // The clip is loaded before the group is looked up. If loading fails, no voice is stopped and
    // the old clips stay.
    if (auto clip = engine::Resources::Load<engine::AudioClip>(resourcePath)) ChangeVariationClip(groupName, variationName, clip);
    else AudioLog::LogWarning("The resource " + Quoted(resourcePath) + " is no audio clip.");
}

void GroupVariations::SetVariationPitch(std::string_view groupName, Chosen variationName, float pitch) {
    auto entry = EntryToChange(groupName, ChangingLevels);
    if (!entry) return;
    auto changed = ForEachChosen(*entry, variationName, [pitch](VoiceEntry& chosen) {
        // The base pitch and the source's pitch are set together, so a sound that is playing
        // changes at once.
        chosen.voice->basePitch = pitch;
        if (chosen.source) chosen.source->SetPitch(pitch);
    });
    // A group without voices is reported just when a name was asked for. Without a name, nothing
    // to change is no surprise.
    if (!changed && variationName) ReportUnchanged(groupName, "pitch");
}

void GroupVariations::SetVariationVolume(std::string_view groupName, Chosen variationName, float volume) {
    auto entry = EntryToChange(groupName, ChangingLevels);
    if (!entry) return;
    // Changes the entry's base volume alone. The source keeps its present volume until something
    // applies the base volume again.
    auto changed = ForEachChosen(*entry, variationName, [volume](VoiceEntry& chosen) { chosen.baseVolume = volume; });
    if (!changed && variationName) ReportUnchanged(groupName, "volume");
}

void GroupVariations::RefillVariationCycle(std::string_view groupName) {
    if (auto entry = manager_.Groups().FindLivingEntry(groupName, IfMissing::Silent)) entry->cycle.Refill(*entry->group);
}

float GroupVariations::GetVariationLength(std::string_view groupName, std::string_view variationName) const {
    auto group = manager_.Groups().FindSoundGroup(groupName);
    if (!group) return -1;
    auto voice = std::ranges::find_if(group->voices, [&](auto& any) { return engine::Alive(any) && any->GetName() == variationName; });
    // The end is tested first, since `WhyLengthIsUnknown` dereferences the voice that was found.
    auto reason = voice == group->voices.end() ? "there is no such variation" : WhyLengthIsUnknown(**voice);
    if (!reason.empty()) {
        AudioLog::LogError("The length of " + Quoted(variationName) + " in the sound group " + Quoted(groupName) +
                           " is unknown: " + reason + ".");
        return -1;
    }
    auto& source = (*voice)->GetAudioSource();
    // The reason was empty, so there is a clip and the pitch is above 0. A clip of 3 seconds at
    // pitch 1.5 lasts 2 seconds.
    return source.Clip()->Length() / source.Pitch();
}

Ref<engine::AudioSource> GroupVariations::PeekNextVariationSource(std::string_view groupName) const {
    auto entry = manager_.Groups().FindLivingEntry(groupName, IfMissing::Silent);
    if (!entry || AudioManager::IsQuitting()) return {};
    if (entry->group->voiceChoiceMode == VoiceChoiceMode::Random) {
        engine::Debug::LogWarning("The sound group " + Quoted(groupName) + " chooses at random, so its next variation is unknown.");
        return {};
    }
    // The bag holds indexes into the entry's voices, and its front is next: a bag of 2, 0 gives
    // the source of the third voice. An empty bag gives an empty result.
    return entry->cycle.bag.empty() ? nullptr : entry->voices[entry->cycle.bag.front()].source;
}

int GroupVariations::GetVariationCount(std::string_view groupName) const {
    auto entry = manager_.Groups().GetGroupEntry(groupName);
    return entry ? int(entry->voices.size()) : -1;
}

std::vector<std::string> GroupVariations::ListClipNames() const {
    std::vector<std::string> names;
    // Walks the scene objects below the manager instead of the registry, so the list doesn't
    // depend on which groups are registered.
    for (auto& group : AudioObjects::ChildrenOf(manager_.GetTransform())) {
        if (!group->GetComponent<SoundGroup>()) continue;
        for (auto& child : AudioObjects::ChildrenOf(group->GetTransform())) {
            auto voice = child->GetComponent<SoundVoice>();
            auto name = voice ? ClipNameOf(*voice) : "";
            // Voices without a clip give an empty name and are left out. The others keep the order
            // in which they were first met.
            if (!name.empty() && std::ranges::find(names, name) == names.end()) names.push_back(std::move(name));
        }
    }
    return names;
}

}
