#pragma once

namespace engine {
class Camera;
class Material;
}

namespace game {

struct PostEffectSettings;

/// Gives the material all keywords, and the values that don't change from frame to frame. The camera may be null.
void UploadSettings(engine::Material& material, const PostEffectSettings& settings, const engine::Camera* camera);
/// `loss` is taken off the amount.
void UploadSharpening(engine::Material& material, const PostEffectSettings& settings, float loss);

}
