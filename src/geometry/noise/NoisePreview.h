#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Texture2D.h"
#include "engine/scene/Component.h"

namespace game {

/// The numbers are fixed. Any other means `Perlin`.
enum class NoiseKind : std::int32_t { Perlin, Value, Simplex, Worley, JitteredCells };

/// Shows a noise as a grey image in the middle of the screen, for tuning its settings. They are read when the component starts.
class NoisePreview : public engine::Component {
public:
    NoiseKind kind = NoiseKind::Perlin;
    std::int32_t seed = 0;
    int octaves = 4;
    float frequency = 1;   ///< of the first octave, in steps of 20 across the image
    int width = 512;
    int height = 512;

    /// Draws the image over each frame from now on.
    void OnEnable() override;
    /// Paints the image, which uses the full range from black to white.
    void Start() override;
    /// Empty before the start.
    const Ref<engine::Texture2D>& GetTexture() const { return texture_; }

private:
    std::vector<float> Sample() const;
    void Draw();

    Ref<engine::Texture2D> texture_;
    Ref<engine::Material> material_;
};

}
