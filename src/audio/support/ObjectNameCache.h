#pragma once
#include <string>

namespace engine {
class AudioClip;
class GameObject;
}

/// Returns the name that an object had when it was first asked for. The text stays valid as long as the object is allocated.
namespace game::ObjectNameCache {

const std::string& Get(engine::GameObject& object);
const std::string& Get(engine::AudioClip& clip);

}
