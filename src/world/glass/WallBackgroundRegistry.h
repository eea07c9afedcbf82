#pragma once
#include "models/FixedNames.h"
#include "world/KeyedRegistry.h"
#include "world/glass/WallBackgroundDefinition.h"

namespace game {

/// The flat wall backgrounds that come with the game.
class WallBackgroundRegistry : public KeyedRegistry<WallBackgroundRegistry, WallBackgroundDefinition> {
public:
    static constexpr std::string_view DefaultKey = WallNames::Default;
    /// The gradient whose colours the player chooses.
    static constexpr std::string_view PaintedKey = WallNames::Painted;
    static constexpr std::string_view OwnPictureKey = WallNames::OwnPicture;

    using KeyedRegistry::KeyedRegistry;

    /// Returns the picture that stands in while the player has not chosen one.
    Ref<engine::Texture> DefaultPicture() const { return TryGet(OwnPictureKey)->texture; }
};

}
