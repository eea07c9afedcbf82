#pragma once
#include <cstdint>
#include <string>

namespace engine {
class AudioSource;
}

namespace game::AudioUtility {

/// Sends the source through the spatializer if the manager's settings ask for it and the source isn't flat.
void ApplySpatializer(engine::AudioSource& source);
/// A flat source is never sent through it.
void SetSpatialize(engine::AudioSource& source, bool enabled);

/// The engine's spatializer plug-in, if it is one of the two that a designer's tools know.
enum class KnownSpatializer : std::uint8_t { None, HeadModel, RoomModel };
KnownSpatializer GetKnownSpatializer();

/// Makes a name safe for texts with markup: replaces "&", "<" and ">" by their entities.
std::string ReplaceReservedTexts(std::string text);

}
