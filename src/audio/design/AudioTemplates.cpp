/*
 * Pairs four kinds of audio objects with a resource path, an object name and a function that fills
 * in the components. `Register` gives the resources a factory for each path, and `Create` later
 * loads the prefab through that path and instantiates it. `Register` therefore has to run before
 * `Create`, which otherwise finds no template.
 */
#include "audio/design/AudioTemplates.h"
#include "audio/AudioManager.h"
#include "audio/groups/RuntimeGroupCreator.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/playing/AmbientEmitter.h"
#include "engine/assets/loading/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Prefab.h"

namespace game::AudioTemplates {

using engine::GameObject;

namespace {
struct Template {
    const char* resource;
    const char* objectName;
    // A plain function pointer, so the lambdas in the table can't capture anything.
    void (*build)(GameObject& object);
};

// The flag keeps the source from starting by itself when it wakes.
void AddSilentSource(GameObject& object) { object.AddComponent<engine::AudioSource>()->playOnAwake = false; }

/// The player fades between two sources.
void BuildPlayer(GameObject& object) {
    AddSilentSource(object);
    AddSilentSource(object);
    object.AddComponent<MusicPlaylistPlayer>();
}

/// With one group of one variation, to be copied for more.
void BuildGroupCreator(GameObject& object) {
    auto group = New<GameObject>("New sound group", &object.GetTransform());
    group->AddComponent<RuntimeGroupDefinition>();
    auto variation = New<GameObject>("Variation 1", &group->GetTransform());
    AddSilentSource(*variation);
    variation->AddComponent<RuntimeVariationDefinition>();
    object.AddComponent<RuntimeGroupCreator>();
}

/// In the order of `Kind`.
constexpr Template Templates[] = {
    {"Audio/Manager", "Audio", [](GameObject& object) { object.AddComponent<AudioManager>(); }},
    {"Audio/PlaylistPlayer", "Playlist player", BuildPlayer},
    {"Audio/GroupCreator", "Sound group creator", BuildGroupCreator},
    {"Audio/AmbientEmitter", "Ambient sound", [](GameObject& object) { object.AddComponent<AmbientEmitter>(); }},
};
}

void Register() {
    // The factory holds a reference to its row, which stays valid because the table has static
    // storage.
    for (auto& entry : Templates)
        engine::Resources::Register(entry.resource, [&entry] { return New<engine::Prefab>(entry.objectName, entry.build); });
}

Ref<GameObject> Create(Kind kind) {
    // The kind is the row's index: `GroupCreator` is 2 and picks "Audio/GroupCreator". A new kind
    // needs its row at the same position.
    auto& entry = Templates[std::size_t(kind)];
    if (auto prefab = engine::Resources::Load<engine::Prefab>(entry.resource)) return prefab->Instantiate();
    engine::Debug::LogError(std::string("The template \"") + entry.resource + "\" is missing.");
    return {};
}

}
