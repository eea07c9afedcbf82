#pragma once
#include "rendering/effects/PostEffectSettings.h"

namespace game {

class PostEffect;

/// A look for a `PostEffect`, as an asset.
class PostEffectProfile final : public engine::Object {
public:
    /// Only those count that the table gives to the profile.
    PostEffectSettings settings;

    /// The effect's defaults, but with a faster exposure.
    PostEffectProfile();

    /// Calls the effect's setters, in the table's order.
    void ApplyTo(PostEffect& effect) const;
    void CaptureFrom(const PostEffect& effect);
    /// Corrects values that were edited out of range.
    void OnValidate() { settings.RaiseNegativeFalloffs(); }
};

}
