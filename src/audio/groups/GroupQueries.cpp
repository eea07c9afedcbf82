// What the registry tells about its groups' voices, and the hooks into them.
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"

namespace game {

// An entry whose group object was destroyed still counts if a child of the manager can replace it.
// The lookup then repairs the entry, which is why this query isn't const.
bool GroupRegistry::GroupExists(std::string_view name) { return bool(FindLivingEntry(name, IfMissing::Silent)); }

bool GroupRegistry::IsGroupPlaying(std::string_view name) {
    auto group = FindSoundGroup(name, IfMissing::Silent);
    // While the application quits the answer is false, and the voice count isn't asked for.
    return group && !AudioManager::IsQuitting() && group->GetActiveVoiceCount() > 0;
}

bool GroupRegistry::IsGroupTiedToTransform(std::string_view name, const engine::Transform& transform) const {
    auto group = GetGroupEntry(name, IfMissing::GroupWarning);
    return group && std::ranges::any_of(group->voices, [&](auto& entry) { return entry.voice->IsAttachedTo(transform); });
}

// The pointer leads into the entry's own vector, so adding or deleting a variation changes what
// the caller is walking.
std::vector<VoiceEntry>* GroupRegistry::GetGroupVoiceEntries(std::string_view name, const MissingName& ifMissing) const {
    auto group = GetGroupEntry(name, ifMissing);
    return group ? &group->voices : nullptr;
}

std::vector<Ref<SoundVoice>> GroupRegistry::GetPlayingVoices() const {
    return CollectVoices([](const SoundVoice& voice) { return voice.IsActive(); });
}

std::vector<Ref<SoundVoice>> GroupRegistry::GetVoicesOfTransform(const engine::Transform& transform) const {
    return CollectVoices([&](const SoundVoice& voice) { return voice.IsAttachedTo(transform); });
}

std::vector<Ref<SoundVoice>> GroupRegistry::GetVoicesOfTransforms(std::span<const Ref<engine::Transform>> transforms) const {
    return CollectVoices([&](const SoundVoice& voice) { return voice.IsAttachedToAny(transforms); });
}

// The result holds references of its own, so a caller can stop voices or delete groups while
// walking it. Voices come group by group, in the order of registration.
std::vector<Ref<SoundVoice>> GroupRegistry::CollectVoices(FunctionRef<bool(const SoundVoice&)> matches) const {
    std::vector<Ref<SoundVoice>> voices;
    ForEachVoice([&](VoiceEntry& entry) {
        if (matches(*entry.voice)) voices.push_back(entry.voice);
    });
    return voices;
}

void GroupRegistry::RefreshGroupSpatial(std::string_view name) {
    if (auto group = FindLivingEntry(name)) group->ForEachVoice([](VoiceEntry& entry) { entry.voice->ApplySpatialBlend(); });
}

void GroupRegistry::RefreshAllSpatial() {
    // Passing the name makes each group go through `FindLivingEntry`, so a destroyed group is
    // replaced or skipped before its voices are touched.
    ForEachGroup([this](SoundGroupEntry& group) { RefreshGroupSpatial(group.name); });
}

void GroupRegistry::SetGroupAllPlayedHandler(std::string_view name, Handler<> handler) const {
    auto entry = GetGroupEntry(name, IfMissing::GroupError);
    if (!entry) return;
    // Without this reset, `Add` would put the new handler beside the earlier ones and all of them
    // would run.
    entry->group->allVariationsPlayed = {};
    entry->group->allVariationsPlayed.Add(std::move(handler));
}

void GroupRegistry::ClearGroupAllPlayedHandler(std::string_view name) const {
    if (auto entry = GetGroupEntry(name)) entry->group->allVariationsPlayed = {};
}

void GroupRegistry::ClearAllVoiceCallbacks() const {
    ForEachVoice([](VoiceEntry& entry) { entry.voice->ClearEvents(); });
}

}
