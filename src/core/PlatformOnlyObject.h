#pragma once
#include "core/ContextBehaviour.h"
#include <span>

namespace game {

/// Kinds of platforms, as engine::Application::Platform numbers them.
namespace PlatformKindLists {
inline constexpr std::uint8_t Desktop[] = {4, 5};
inline constexpr std::uint8_t Other[] = {0, 1, 2, 3, 6, 7, 8};
}

/// On `Start`, destroys the target (by default its own scene object) unless the game runs on one of the given platforms.
class PlatformOnlyObject final : public ContextBehaviour {
public:
    explicit PlatformOnlyObject(std::span<const std::uint8_t> platforms, const Ref<engine::GameObject>& target = {})
        : platforms_(platforms), target_(target) {}
    void Start() override;

private:
    std::span<const std::uint8_t> platforms_;
    WeakRef<engine::GameObject> target_;
};

}
