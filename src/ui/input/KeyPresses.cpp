#include "ui/input/KeyPresses.h"
#include "engine/input/InputSystem.h"
#include <algorithm>

namespace game {

using engine::KeyCode;

static bool IsHeld(KeyCode key) { return engine::InputSystem::Current().Key(key).IsHeld(); }

void KeyPresses::Update(bool belongElsewhere) {
    for (std::size_t key = 0; key < used_.size(); ++key) used_[key] = (used_[key] || belongElsewhere) && IsHeld(KeyCode(key));
}

bool KeyPresses::IsFree(KeyCode key) const { return !used_[std::size_t(key)] && IsHeld(key); }

bool KeyPresses::Use(KeyCode key) {
    if (!IsFree(key)) return false;
    used_[std::size_t(key)] = true;
    return true;
}

bool KeyPresses::Use(KeyGroup group) {
    return std::ranges::any_of(GameKeys::KeysOf(group), [this](KeyCode key) { return Use(key); });
}

}
