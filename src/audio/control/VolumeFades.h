#pragma once
#include <string_view>

namespace game {

class AudioManager;

/// Fades the volumes of groups and buses, and glides the pitch of groups.
class VolumeFades {
public:
    explicit VolumeFades(AudioManager& manager) : manager_(manager) {}

    /// Each playing voice stops at the end of its fade.
    void FadeOutGroup(std::string_view groupName, float seconds);

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
