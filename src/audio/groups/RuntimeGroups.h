#pragma once
#include <string_view>

namespace game {

class AudioManager;

/// Creates and deletes sound groups while the game runs.
class RuntimeGroups {
public:
    explicit RuntimeGroups(AudioManager& manager) : manager_(manager) {}

    /// Stops the group and destroys its object.
    void DeleteGroup(std::string_view name);

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
