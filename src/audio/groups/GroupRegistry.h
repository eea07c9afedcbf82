#pragma once
#include "audio/groups/SoundGroupEntry.h"
#include "audio/support/CaselessKeys.h"
#include "audio/support/MissingName.h"
#include "audio/support/SnapshotList.h"
#include "base/Map.h"
#include <span>

namespace game {

class AudioManager;

/// Knows the sound groups by name, ignoring letter case, and the audio sources of their voices and of the playlist players.
class GroupRegistry {
public:
    /// Sources were added or removed.
    Event<> sourcesChanged;
    /// Set when a group is created or deleted at run time; the reader clears it.
    bool groupsChanged = false;

    explicit GroupRegistry(AudioManager& manager) : manager_(manager) {}

    /// Throws `DuplicateKeyError` if the name is taken.
    void RegisterGroup(const Ref<SoundGroupEntry>& entry);
    void UnregisterGroup(std::string_view name);

    /// Finds the entry whether or not its group's object still exists.
    Ref<SoundGroupEntry> GetGroupEntry(std::string_view name, const MissingName& ifMissing = IfMissing::Silent) const;
    /// Finds the entry only if its group exists. A destroyed group is replaced by the manager's child of the same name;
    /// without one the result is empty, and nothing is reported.
    Ref<SoundGroupEntry> FindLivingEntry(std::string_view name, const MissingName& ifMissing = IfMissing::GroupError);
    /// The group of `FindLivingEntry`.
    Ref<SoundGroup> FindSoundGroup(std::string_view name, const MissingName& ifMissing = IfMissing::GroupError);

    /// In the order of registration.
    SnapshotList<Ref<SoundGroupEntry>> Entries() const { return entries_; }
    std::vector<std::string> GetGroupNames() const { return groupsByName_.KeysToArray(); }
    /// The voices left in the group's present cycle; 0 for an unknown group.
    int GetVariationBagCount(std::string_view name) const;
    /// Null for an unknown group. Valid until the group is deleted.
    std::vector<VoiceEntry>* GetGroupVoiceEntries(std::string_view name, const MissingName& ifMissing = IfMissing::GroupError) const;

    // The first two log nothing for an unknown group.
    bool GroupExists(std::string_view name);
    bool IsGroupPlaying(std::string_view name);
    /// Whether one of the group's voices follows the transform or was placed at it.
    bool IsGroupTiedToTransform(std::string_view name, const engine::Transform& transform) const;
    /// Includes the voices that wait or are paused.
    std::vector<Ref<SoundVoice>> GetPlayingVoices() const;
    std::vector<Ref<SoundVoice>> GetVoicesOfTransform(const engine::Transform& transform) const;
    std::vector<Ref<SoundVoice>> GetVoicesOfTransforms(std::span<const Ref<engine::Transform>> transforms) const;

    /// `RefreshGroupSpatial` and `RefreshAllSpatial` apply the voices' spatial blend again.
    void RefreshGroupSpatial(std::string_view name);
    void RefreshAllSpatial();
    /// Makes the handler the only listener of the group's `allVariationsPlayed`.
    void SetGroupAllPlayedHandler(std::string_view name, Handler<> handler) const;
    void ClearGroupAllPlayedHandler(std::string_view name) const;
    /// Removes the listeners of every voice's events.
    void ClearAllVoiceCallbacks() const;

    // These walk in the order of registration. The visitor may create and delete groups; new ones are not visited.
    void ForEachGroup(FunctionRef<void(SoundGroupEntry&)> visit) const;
    void ForEachGroupOnBus(int busIndex, FunctionRef<void(SoundGroupEntry&)> visit) const;
    void ForEachVoice(FunctionRef<void(VoiceEntry&)> visit) const;

    const std::vector<Ref<engine::AudioSource>>& GetAudioSources() const { return allSources_; }
    /// Skips the sources that are listed already.
    void AddAudioSources(std::span<const Ref<engine::AudioSource>> sources);
    /// Does nothing while the application quits.
    void RemoveAudioSources(std::span<const Ref<engine::AudioSource>> sources);
    /// Removes the sources of the component's scene object and of its active descendants.
    void UnregisterSourcesUnder(const engine::Component& component);

    /// These two don't raise `sourcesChanged`.
    void AddVariationSource(Ref<engine::AudioSource> source);
    void RemoveVariationSource(const Ref<engine::AudioSource>& source);

    /// Fills the group's `voices` from its children.
    static void CacheGroupVoices(SoundGroup& group);

private:
    std::vector<Ref<SoundVoice>> CollectVoices(FunctionRef<bool(const SoundVoice&)> matches) const;

    AudioManager& manager_;
    Map<std::string, Ref<SoundGroupEntry>, CaselessKeys> groupsByName_;
    SnapshotList<Ref<SoundGroupEntry>> entries_;
    std::vector<Ref<engine::AudioSource>> allSources_;
};

}
