#pragma once
#include "audio/events/CustomAudioEvent.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/mixing/SoundBus.h"
#include "audio/music/Playlist.h"
#include "engine/scene/Component.h"

namespace game {

class AudioManager;
class RuntimeGroupDefinition;
class SoundGroup;

/// Brings buses, sound groups, events and playlists into the audio manager while it is enabled. The groups are described by the
/// `RuntimeGroupDefinition`s on its object's children, their variations by those on the children's children.
/// Several creators may bring the same thing: it leaves with the last of them. What the scene has of its own always stays.
class RuntimeGroupCreator : public engine::Component {
public:
    /// A definition's `busIndex` that means the first of `buses`. Smaller numbers mean no bus.
    static constexpr int FirstBusIndex = 3;

    bool createOnEnable = true;
    bool deleteOnDisable = true;
    bool recreateOnEnable = false;   ///< otherwise everything is created only once
    bool errorIfExists = false;      ///< an event or a category that exists is an error, instead of being shared

    std::vector<Ref<SoundBus>> buses;              ///< those that `refersToExistingBus` are expected in the manager
    std::vector<MusicDuckGroup> musicDuckGroups;   ///< stay in force, except those of the groups that leave
    std::vector<Ref<CustomEventCategory>> customEventCategories = {New<CustomEventCategory>()};
    std::vector<Ref<CustomAudioEvent>> customEvents;
    std::vector<Ref<Playlist>> playlists;
    std::string createdEventName;   ///< a custom event that is fired after everything was created; empty: none

    /// Warns and does nothing if everything has been created already.
    void CreateAll();
    void DeleteAll();
    void FireCreatedEvent();
    bool IsCreated() const { return isCreated_; }

    /// The definitions on the object's children, each with its variations.
    std::vector<Ref<RuntimeGroupDefinition>> CollectDefinitions() const;

    void Awake() override;
    void OnEnable() override { CreateIfReady(); }
    /// The manager may have become ready after `OnEnable`.
    void Start() override { CreateIfReady(); }
    void OnDisable() override;

private:
    void CreateIfReady();
    void CreateBus(AudioManager& manager, const SoundBus& definition);
    void CreateGroup(AudioManager& manager, RuntimeGroupDefinition& definition);
    void CreateEvents(AudioManager& manager);
    void CreatePlaylist(AudioManager& manager, const Ref<Playlist>& definition);

    void DeleteBuses(AudioManager& manager);
    void DeleteGroups(AudioManager& manager);
    void DeleteEvents(AudioManager& manager);
    void DeletePlaylists(AudioManager& manager);
    /// Removes this creator from the list. Returns whether the list is then empty.
    bool IsLastToLeave(IdList& users) const;

    const InstanceId creatorId_ = NewInstanceId();
    bool isCreated_ = false;
    std::vector<WeakRef<SoundGroup>> createdGroups_;   ///< created or joined
};

}
