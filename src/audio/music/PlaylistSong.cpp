/*
 * Answers what a song can play, where it starts and which names it goes by, and manages its
 * parameter overrides. The clip source decides which field counts: the path for a resource, the
 * clip reference otherwise. Overrides are kept in one list per kind of value and are tied to the
 * playlist's parameters by name only.
 */
#include "audio/music/PlaylistSong.h"
#include "audio/music/Playlist.h"
#include "audio/support/ObjectNameCache.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/Random.h"

namespace game {

template <class Override> static std::vector<Override> MatchedTo(const Playlist& playlist, std::vector<Override> overrides) {
    // Unmatched entries are blanked, not removed, so the list keeps its length and order. If the
    // playlist knows only "mood", overrides for "mood" and "tempo" become "mood" and an unnamed
    // one that still has its value.
    for (auto& entry : overrides)
        if (std::ranges::count(playlist.parameters, entry.parameterName, &SongParameter::name) == 0) entry.parameterName.clear();
    return overrides;
}

float PlaylistSong::GetStartOffset() const {
    // With a minimum of 2 and a maximum of 5, `Minimum` gives 2, `Random` a value between the two,
    // and `None` gives 0.
    if (startOffsetMode == SongStartOffsetMode::Minimum) return startOffsetMin;
    if (startOffsetMode == SongStartOffsetMode::Random) return engine::Random::Range(startOffsetMin, startOffsetMax);
    return 0;
}

bool PlaylistSong::HasSomethingToPlay() const {
    // For a resource only the path is checked, so a song can pass here and still fail to load.
    return clipSource == SongClipSource::Resource ? !resourcePath.empty() : engine::Alive(clip);
}

bool PlaylistSong::IsNamed(std::string_view name) const {
    if (songName == name) return true;
    if (clipSource == SongClipSource::Resource) return resourcePath == name;
    return engine::Alive(clip) && ObjectNameCache::Get(*clip) == name;
}

int PlaylistSong::CountParameterOverrides() const {
    return int(referenceOverrides.size() + boolOverrides.size() + integerOverrides.size() + floatOverrides.size());
}

void PlaylistSong::AddOverride(const SongParameter& parameter) {
    switch (parameter.kind) {
        case SongParameterKind::Boolean: return boolOverrides.push_back({parameter.name});
        case SongParameterKind::Reference: return referenceOverrides.push_back({parameter.name});
        case SongParameterKind::Integer: return integerOverrides.push_back({parameter.name});
        case SongParameterKind::Float: return floatOverrides.push_back({parameter.name});
    }
}

// Fields are copied one by one: a field that isn't listed here, such as `index`, keeps its default
// in the copy. The clip itself is shared with the original.
Ref<PlaylistSong> PlaylistSong::CloneFor(const Playlist& playlist) const {
    auto copy = New<PlaylistSong>();
    copy->songName = songName;
    copy->clipSource = clipSource;
    copy->clip = clip;
    copy->resourcePath = resourcePath;
    copy->volume = volume;
    copy->pitch = pitch;
    copy->loop = loop;
    copy->startOffsetMin = startOffsetMin;
    copy->fireStartEvent = fireStartEvent;
    copy->startEventName = startEventName;
    copy->fireEndEvent = fireEndEvent;
    copy->endEventName = endEventName;
    copy->referenceOverrides = MatchedTo(playlist, referenceOverrides);
    copy->boolOverrides = MatchedTo(playlist, boolOverrides);
    copy->integerOverrides = MatchedTo(playlist, integerOverrides);
    copy->floatOverrides = MatchedTo(playlist, floatOverrides);
    return copy;
}

}
