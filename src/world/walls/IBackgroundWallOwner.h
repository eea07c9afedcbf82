#pragma once
#include "base/Ref.h"
#include <string>

namespace game {

class BackgroundWall;

/// The record of the game behind a relief wall.
class IBackgroundWallOwner : public virtual Shared {
public:
    /// Receives the wall that was created for it, which is not built yet.
    virtual void Attach(const Ref<BackgroundWall>& wall) = 0;
    /// The key of the coating on the wall, in the model library.
    virtual std::string GetTextureKey() const = 0;
    /// The fraction of the wall that this coating covers, from 0 to 1.
    virtual float GetTextureScale() const = 0;
};

}
