/*
 * Finds the audio sources of a sound group in the hierarchy below the manager, and draws their
 * range as spheres. FindGroup is the common first step of both searches, and Of reads the distance
 * from what FindSource returns. Without a manager the searches come back empty, the range is 0 and
 * nothing is drawn.
 */
#include "audio/support/SoundRange.h"
#include "audio/AudioManager.h"
#include "audio/support/AudioObjects.h"
#include "engine/scene/GameObject.h"
#include "engine/view/DebugLines.h"

namespace game::SoundRange {

/// The scene isn't running while it is designed, so this reads the manager's children, not its list of groups.
static engine::Transform* FindGroup(std::string_view groupName) {
    auto manager = AudioManager::GetInstanceSilently();
    return manager ? AudioObjects::FindDirectChild(manager->GetTransform(), groupName) : nullptr;
}

Ref<engine::AudioSource> FindSource(std::string_view groupName, std::string_view variationName) {
    auto group = FindGroup(groupName);
    // The check for children must come before GetChild(0), which an empty variation name leads to.
    if (!group || group->ChildCount() == 0) return {};
    auto voice = variationName.empty() ? &group->GetChild(0) : AudioObjects::FindDirectChild(*group, variationName);
    return voice ? voice->GetGameObject().GetComponent<engine::AudioSource>() : nullptr;
}

std::vector<Ref<engine::AudioSource>> FindSources(std::string_view groupName) {
    std::vector<Ref<engine::AudioSource>> sources;
    auto group = FindGroup(groupName);
    if (!group) return sources;
    // Children without an audio source are left out, so the result can be shorter than the group's
    // child count.
    for (auto& voice : AudioObjects::ChildrenOf(*group))
        if (auto source = voice->GetComponent<engine::AudioSource>()) sources.push_back(source);
    return sources;
}

float Of(std::string_view groupName, std::string_view variationName) {
    auto source = FindSource(groupName, variationName);
    return source ? source->MaxDistance() : 0;
}

void Draw(const engine::Transform& centre, float range, GizmoPass pass) {
    auto manager = AudioManager::GetInstanceSilently();
    // Of returns 0 for a missing source, so its result can be passed on unchecked.
    if (!manager || range == 0) return;
    auto& settings = manager->settings;
    auto isSelected = pass == GizmoPass::Selected;
    if (!(isSelected ? settings.drawSelectedRangeGizmos : settings.drawRangeGizmos)) return;
    engine::DebugLines::DrawSphere(centre.Position(), range, isSelected ? settings.selectedRangeGizmoColour : settings.rangeGizmoColour);
}

}
