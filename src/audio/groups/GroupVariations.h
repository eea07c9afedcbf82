#pragma once
#include "base/Ref.h"
#include <optional>
#include <string>
#include <vector>

namespace engine {
class AudioClip;
class AudioSource;
}

namespace game {

class AudioManager;
class SoundGroup;
class SoundVoice;
struct SoundGroupEntry;

/// Adds, deletes and changes the variations of sound groups. A change before the manager is ready, or to an unknown group, is
/// logged and does nothing.
class GroupVariations {
public:
    /// The variations of this name. Without a name, every variation of the group.
    using Chosen = std::optional<std::string_view>;

    explicit GroupVariations(AudioManager& manager) : manager_(manager) {}

    /// Warns if the name is taken, and adds the variation all the same.
    void AddVariation(std::string_view groupName, Ref<engine::AudioClip> clip, std::string variationName, float volume = 1,
                      float pitch = 1);
    /// Stops and destroys every variation of this name.
    void DeleteVariation(std::string_view groupName, std::string_view variationName);
    /// Stops the voices whose clip it changes.
    void ChangeVariationClip(std::string_view groupName, Chosen variationName, const Ref<engine::AudioClip>& clip);
    void ChangeVariationClipFromResources(std::string_view groupName, Chosen variationName, std::string_view resourcePath);
    void SetVariationPitch(std::string_view groupName, Chosen variationName, float pitch);
    /// Takes effect with the next play, or the next change of the group's volume.
    void SetVariationVolume(std::string_view groupName, Chosen variationName, float volume);
    /// Starts the group's next cycle of variations.
    void RefillVariationCycle(std::string_view groupName);

    /// In seconds, at the present pitch. Logs an error and returns -1 if it can't be told.
    float GetVariationLength(std::string_view groupName, std::string_view variationName) const;
    /// The source that a sequential group plays next. Empty for a random group, with a warning.
    Ref<engine::AudioSource> PeekNextVariationSource(std::string_view groupName) const;
    /// -1 for an unknown group.
    int GetVariationCount(std::string_view groupName) const;
    /// The clip names and resource names of all variations, each once.
    std::vector<std::string> ListClipNames() const;

private:
    Ref<SoundGroupEntry> EntryToChange(std::string_view groupName, std::string_view operation) const;
    Ref<SoundVoice> BuildVoice(SoundGroup& group, std::string name) const;
    void DeleteVoice(SoundGroupEntry& entry, SoundVoice& voice);

    AudioManager& manager_;
};

}
