#pragma once
#include "engine/assets/RenderTexture.h"
#include "world/ISceneCreature.h"

namespace game {

class FinCloth;

/// Keeps a portrait of its scene object in a texture, and lets the player turn it. The object is active only while it is drawn, unless
/// the portrait is continuous. Destroying the rig destroys the object.
class CaptureRig : public engine::Component {
public:
    /// The side of the texture that the rig makes when it is given none.
    static constexpr int DefaultSize = 1024;

    /// Stored for the caller; the rig doesn't use them.
    struct Options {
        std::uint8_t first = 0;
        std::uint8_t second = 0;
    };

    /// Adds a rig to the host, centres what the host shows, and draws it. `target` is the creature on the host, if it shows one; it is
    /// paused and posed. A given texture stays the caller's. Requires the render manager, but no world.
    static Ref<CaptureRig> Create(engine::GameObject& host, Options options, const Ref<ISceneCreature>& target,
                                  const Ref<engine::RenderTexture>& texture);
    /// For `Create` only.
    CaptureRig(Options options, const Ref<ISceneCreature>& target, const Ref<engine::RenderTexture>& texture);

    const Ref<engine::RenderTexture>& GetTexture() const { return texture_; }
    int Width() const { return texture_->Width(); }
    int Height() const { return texture_->Height(); }
    Options GetOptions() const { return options_; }
    /// Half the height of what the camera shows.
    float FramingSize() const { return framingSize_; }
    const engine::Quaternion& GetRotation() const { return rotation_; }
    /// The target's soft fins; empty unless it is a fish that has some.
    Ref<FinCloth> GetTargetSource() const;

    /// Leaves light, keywords and the active target as they were, also when it throws.
    void Render();
    /// Renders, unless the next frame will anyway.
    void Refresh();
    /// Makes the subject seem to turn by these Euler angles in degrees, and refreshes.
    void Rotate(const engine::Vector3& angles);

    void OnDestroy() override;

private:
    /// Moves the subject onto the thumbnail layer and to the centre, and sets `continuous_` and `framingSize_`.
    void PrepareCapture();
    void RenderCapture();
    void SetSubjectActive(bool active);

    Options options_;
    WeakRef<ISceneCreature> target_;
    bool ownsTexture_;
    Ref<engine::RenderTexture> texture_;
    bool continuous_ = false;   ///< draws in every frame, because the host carries a `LiveMesh`
    float framingSize_ = 0;
    engine::Quaternion rotation_ = engine::Quaternion::identity;
};

}
