#pragma once
#include <optional>
#include <string_view>

namespace game {

class AudioManager;

/// Adds, deletes and changes the variations of sound groups.
class GroupVariations {
public:
    explicit GroupVariations(AudioManager& manager) : manager_(manager) {}

    /// Without a variation name, changes every variation of the group.
    void SetVariationPitch(std::string_view groupName, std::optional<std::string_view> variationName, float pitch);

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
