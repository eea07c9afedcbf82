#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace engine {
class GameObject;
}

/// Ready-made scene objects for a designer: each is complete, and waits for sounds, songs or names.
namespace game::AudioTemplates {

enum class Kind : std::uint8_t { AudioManager, PlaylistPlayer, GroupCreator, AmbientEmitter };

/// Makes the templates known to the world's resources, once.
void Register();
/// Returns a new object. Without its template, logs an error and returns an empty reference.
Ref<engine::GameObject> Create(Kind kind);

}
