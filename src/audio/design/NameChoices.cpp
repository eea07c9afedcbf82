/*
 * Builds lists of names for a picker from what the manager and the scene hold at the moment of the
 * call. Buses, playlists and events come from the manager's own parts, while groups are found as
 * child objects. `Join` then puts the two fixed entries in front of the real names. The lists are
 * copies, so they don't follow later changes.
 */
#include "audio/design/NameChoices.h"
#include "audio/AudioManager.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/RuntimeGroupCreator.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/support/AudioObjects.h"
#include "engine/scene/World.h"

namespace game::NameChoices {

namespace {
// The items are dereferenced unchecked, so the list must not hold empty references.
template <class T> Names NamesOf(const std::vector<Ref<T>>& items) {
    Names names;
    for (auto& item : items) names.push_back(item->name);
    return names;
}

Names Join(Names first, const Names& rest) {
    first.insert(first.end(), rest.begin(), rest.end());
    return first;
}

// The comparison is exact: "Steps" and "steps" both stay.
void AddIfNew(Names& names, const std::string& name) {
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
}
}

Names GetFixedNameChoices() { return {std::string(Other), std::string(AudioNames::None)}; }

Names GetBusNameChoices(const AudioManager& manager) { return Join(GetFixedNameChoices(), manager.Buses().GetBusNames()); }

Names GetPlaylistNames(const AudioManager& manager) { return NamesOf(manager.Playlists().playlists); }

Names GetPlaylistNameChoices(const AudioManager& manager) {
    return Join({std::string(Other), std::string(NoPlaylist)}, GetPlaylistNames(manager));
}

Names GetCustomEventNames(const AudioManager& manager) { return NamesOf(manager.Events().customEvents); }

Names GetCustomEventNameChoices(const AudioManager& manager) { return Join(GetFixedNameChoices(), GetCustomEventNames(manager)); }

Names GetGroupNameChoices(const AudioManager& manager) {
    Names names;
    for (auto& child : AudioObjects::ChildrenOf(manager.GetTransform()))
        if (child->name != AudioNames::Container) names.push_back(child->name);
    // A creator may describe a group that the manager has too. With "Steps" and "Rain" in the
    // manager and "Steps" and "Door" in a creator, the sorted names are "Door", "Rain", "Steps".
    for (auto& creator : engine::FindObjectsOfType<RuntimeGroupCreator>())
        for (auto& child : AudioObjects::ChildrenOf(creator->GetTransform()))
            if (child->GetComponent<RuntimeGroupDefinition>()) AddIfNew(names, child->name);
    // Sorted before joining, so that the fixed choices stay on top.
    std::ranges::sort(names);
    return Join(GetFixedNameChoices(), names);
}

}
