/*
 * Creates the buses, groups, ducking rules, events and playlists described on a scene object, and
 * deletes them again when it is disabled, if so configured. `CreateAll` runs once until
 * `isCreated_` is reset. Several creators may share an item: each adds its `creatorId_` to the
 * item's list of users, and `IsLastToLeave` decides in `DeleteAll` whether the item goes. Created
 * items are marked temporary, and deletion checks that mark or, for groups, the weak references in
 * `createdGroups_`, so that the scene's own items stay.
 */
#include "audio/groups/RuntimeGroupCreator.h"
#include "audio/AudioManager.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/groups/RuntimeGroups.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioPrefs.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioObjects.h"
#include "base/Trim.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

namespace game {

using AudioLog::Quoted;

namespace {
/// The new groups have copies of the filters.
void DestroyFilters(const RuntimeGroupDefinition& definition) {
    for (auto& variation : definition.variations)
        for (auto& filter : variation->GetGameObject().GetComponents<engine::AudioFilter>()) engine::Object::Destroy(filter);
}

template <class T> Ref<T> FindTemporary(const std::vector<Ref<T>>& items, std::string_view name) {
    // An item of the same name that isn't temporary belongs to the scene, and is not found here.
    auto found = std::ranges::find_if(items, [&](auto& item) { return item->isTemporary && item->name == name; });
    return found != items.end() ? *found : nullptr;
}
}

void RuntimeGroupCreator::Awake() { Destroy(GetGameObject().GetComponent<engine::AudioSource>()); }

void RuntimeGroupCreator::CreateIfReady() {
    // Can be called repeatedly: until the manager is ready nothing happens, and after a creation
    // the flag stops it.
    if (createOnEnable && !isCreated_ && AudioManager::IsReady()) CreateAll();
}

void RuntimeGroupCreator::OnDisable() {
    // The silent lookup comes before `DeleteAll`, so a scene without a manager ends here quietly.
    if (deleteOnDisable && !AudioManager::IsQuitting() && AudioManager::GetInstanceSilently()) DeleteAll();
}

void RuntimeGroupCreator::FireCreatedEvent() {
    if (auto manager = AudioManager::GetInstance()) manager->Events().QueueCustomEvent(createdEventName, &GetTransform());
}

std::vector<Ref<RuntimeGroupDefinition>> RuntimeGroupCreator::CollectDefinitions() const {
    std::vector<Ref<RuntimeGroupDefinition>> definitions;
    for (auto& child : AudioObjects::ChildrenOf(GetTransform())) {
        auto definition = child->GetComponent<RuntimeGroupDefinition>();
        if (!definition) continue;
        // Definitions are collected again for each creation. Without clearing, the second run
        // would list every variation twice.
        definition->variations.clear();
        for (auto& model : AudioObjects::ChildrenOf(child->GetTransform()))
            if (auto variation = model->GetComponent<RuntimeVariationDefinition>()) definition->variations.push_back(variation);
        definitions.push_back(definition);
    }
    return definitions;
}

// Creation

void RuntimeGroupCreator::CreateAll() {
    if (isCreated_) return engine::Debug::LogWarning("The sounds of " + Quoted(GetGameObject().name) + " have been created already.");
    auto manager = AudioManager::GetInstance();
    if (!manager) return;
    auto definitions = CollectDefinitions();
    // Buses come before groups, because a group's definition refers to its bus by name and that
    // bus should exist by then.
    for (auto& bus : buses) CreateBus(*manager, *bus);
    for (auto& definition : definitions) CreateGroup(*manager, *definition);
    // The rule is copied on purpose: marking it temporary leaves the creator's own list as it was.
    for (auto rule : musicDuckGroups) {
        rule.isTemporary = true;
        if (rule.groupName != AudioNames::None) manager->Ducking().AddMusicDuckGroup(rule);
    }
    CreateEvents(*manager);
    for (auto& playlist : playlists) CreatePlaylist(*manager, playlist);
    // Has to follow the buses and groups, so that the new ones are covered too.
    manager->Muting().RefreshMuteSolo();
    isCreated_ = true;
    FireCreatedEvent();
}

void RuntimeGroupCreator::CreateBus(AudioManager& manager, const SoundBus& definition) {
    auto bus = manager.Buses().FindBus(definition.name);
    if (definition.refersToExistingBus) {
        if (!bus)
            AudioLog::LogWarning("There is no bus named " + Quoted(definition.name) + ", as " + Quoted(GetGameObject().name) + " expects.");
        // A reference to an existing bus changes nothing on it, and this creator doesn't become
        // one of its users.
        return;
    }
    if (bus) {
        // The bus now has one more user and stays until that user has left as well. The settings
        // below are applied to it just as to a new bus.
        bus->creatorIds.Add(creatorId_);
    } else {
        manager.Buses().CreateBus(definition.name, {.creatorId = creatorId_, .logIfExists = errorIfExists, .isTemporary = true});
        bus = manager.Buses().FindBus(definition.name);
    }
    // A volume saved in the preferences wins over the one in the definition.
    if (!AudioPrefs::GetSavedBusVolume(definition.name)) bus->volume = bus->initialVolume = definition.volume;
    bus->voiceLimit = definition.voiceLimit;
    bus->limitAction = definition.limitAction;
    bus->forceTwoD = definition.forceTwoD;
    bus->outputMixerGroup = definition.outputMixerGroup;
    bus->color = definition.color;
    bus->useOcclusion = definition.useOcclusion;
}

void RuntimeGroupCreator::CreateGroup(AudioManager& manager, RuntimeGroupDefinition& definition) {
    // Indexes below `FirstBusIndex` mean no bus of this creator, and become negative here.
    // `FirstBusIndex` itself gives 0, the first of `buses`. An index out of range leaves the bus
    // name empty.
    auto bus = definition.busIndex - FirstBusIndex;
    definition.busName = bus >= 0 && bus < std::ssize(buses) ? buses[bus]->name : "";

    auto group = manager.Groups().FindSoundGroup(Trim(definition.GetGameObject().name), IfMissing::Silent);
    if (!group) {
        auto created = manager.Runtime().CreateGroup(definition, {.creatorId = creatorId_, .logIfExists = errorIfExists});
        if (created) group = created->GetGameObject().GetComponent<SoundGroup>();
    }
    // The next creation needs the filters once more.
    if (!recreateOnEnable) DestroyFilters(definition);
    // The scene's own groups have no users, and must not leave with this one.
    if (!group || group->userIds.IsEmpty()) return;
    group->userIds.Add(creatorId_);
    // Kept as a weak reference, so the group may be destroyed by others before this creator
    // deletes it.
    createdGroups_.emplace_back(group);
}

void RuntimeGroupCreator::CreateEvents(AudioManager& manager) {
    auto ifExists = errorIfExists ? IfEventExists::LogError : IfEventExists::AddCreator;
    for (auto& category : customEventCategories) manager.Events().CreateCustomEventCategory(category->name, creatorId_, ifExists, true);
    for (auto& event : customEvents) {
        // A copy, so that the mark below doesn't alter the definition.
        CustomEventSettings settings = *event;
        settings.isTemporary = true;
        manager.Events().CreateCustomEvent(event->name, settings, creatorId_, ifExists);
    }
}

void RuntimeGroupCreator::CreatePlaylist(AudioManager& manager, const Ref<Playlist>& definition) {
    // Unlike events and ducking rules, the definition itself is marked here, even if a playlist of
    // that name exists already.
    definition->isTemporary = true;
    auto& library = manager.Playlists();
    auto playlist = FindByName(library.playlists, definition->name, IfMissing::Silent);
    if (!playlist) {
        library.CreatePlaylist(definition, errorIfExists);
        playlist = definition;
    }
    playlist->creatorIds.Add(creatorId_);
}

// Deletion

void RuntimeGroupCreator::DeleteAll() {
    auto manager = AudioManager::GetInstance();
    if (!manager) return;
    DeleteBuses(*manager);
    DeleteGroups(*manager);
    DeleteEvents(*manager);
    DeletePlaylists(*manager);
    // Without `recreateOnEnable` the flag stays set. Enabling the object again then creates
    // nothing, and a direct call of `CreateAll` just logs a warning.
    if (recreateOnEnable) isCreated_ = false;
    manager->Muting().RefreshMuteSolo();
}

// Asking also removes this creator from the list, so ask once per item and after the checks that
// may rule it out. With users A and B, A's call returns false and B's later call returns true.
bool RuntimeGroupCreator::IsLastToLeave(IdList& users) const {
    users.Remove(creatorId_);
    return users.IsEmpty();
}

void RuntimeGroupCreator::DeleteBuses(AudioManager& manager) {
    for (auto& definition : buses) {
        if (definition->refersToExistingBus) continue;
        auto bus = FindTemporary(manager.Buses().buses, definition->name);
        if (bus && IsLastToLeave(bus->creatorIds)) manager.Buses().DeleteBus(bus->name);
    }
}

void RuntimeGroupCreator::DeleteGroups(AudioManager& manager) {
    // The member is emptied before the first deletion, so a second `DeleteAll` finds no groups
    // left to leave.
    for (auto& created : std::exchange(createdGroups_, {})) {
        auto group = created.Lock();
        if (!engine::Alive(group) || !IsLastToLeave(group->userIds)) continue;
        // The ducking rule goes by the group's name, so it is removed while the group can still
        // tell it.
        manager.Ducking().RemoveMusicDuckGroup(group->GetName());
        manager.Runtime().DeleteGroup(group->GetName());
    }
}

void RuntimeGroupCreator::DeleteEvents(AudioManager& manager) {
    for (auto& definition : customEvents) {
        auto event = FindTemporary(manager.Events().customEvents, definition->name);
        if (event && IsLastToLeave(event->creatorIds)) manager.Events().DeleteCustomEvent(event->name);
    }
    auto& categories = manager.Events().customEventCategories;
    for (auto& definition : customEventCategories) {
        auto category = FindTemporary(categories, definition->name);
        if (category && IsLastToLeave(category->creatorIds)) std::erase(categories, category);
    }
}

void RuntimeGroupCreator::DeletePlaylists(AudioManager& manager) {
    for (auto& definition : playlists) {
        auto playlist = manager.Playlists().FindPlaylist(definition->name);
        // The creator leaves the playlist even if it isn't temporary. The mark is checked last and
        // decides just the deletion.
        if (playlist && IsLastToLeave(playlist->creatorIds) && playlist->isTemporary) manager.Playlists().DeletePlaylist(playlist->name);
    }
}

}
