#pragma once
#include "engine/audio/AudioSource.h"
#include <string_view>
#include <vector>

/// How far a sound group can be heard, for components that show it while a scene is designed.
namespace game::SoundRange {

/// Returns the source of the variation of this name, or of the group's first one if the name is empty. Empty if there is none.
Ref<engine::AudioSource> FindSource(std::string_view groupName, std::string_view variationName = {});
/// Of every variation.
std::vector<Ref<engine::AudioSource>> FindSources(std::string_view groupName);
/// The source's maximum distance; 0 without a source.
float Of(std::string_view groupName, std::string_view variationName = {});

/// Spheres are drawn in the manager's colours, if it has switched them on: one for every object, one for the selected ones.
enum class GizmoPass : std::uint8_t { Every, Selected };
/// Draws nothing for a range of 0.
void Draw(const engine::Transform& centre, float range, GizmoPass pass);

}
