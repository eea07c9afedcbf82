#pragma once
#include "ui/input/GameKeys.h"
#include <array>

namespace game {

/// Gives each press of a key to one action. A press that no action could use yet waits for as long as the key is held: until something that was
/// dragged is dropped, or another key has had its turn.
class KeyPresses {
public:
    /// Call it every frame. What is held while the keys belong to a text or a screen acts on nothing else afterwards.
    void Update(bool belongElsewhere);

    /// Whether the key is held, and no action has used its press.
    bool IsFree(engine::KeyCode key) const;
    /// Returns whether the action's key is free, and uses its press.
    bool Use(KeyHintAction action) { return Use(GameKeys::KeyFor(action)); }
    /// Returns whether a key of the group is free, and uses the press of the first.
    bool Use(KeyGroup group);

private:
    bool Use(engine::KeyCode key);

    std::array<bool, std::size_t(engine::KeyCode::LeftControl) + 1> used_{};
};

}
