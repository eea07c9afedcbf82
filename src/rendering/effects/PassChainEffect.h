#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/RenderTexture.h"
#include "engine/scene/Component.h"
#include "rendering/effects/PointMeshes.h"
#include "rendering/effects/RenderPass.h"
#include <map>

namespace game {

/// How the shaders of `PaintingPasses` paint. Sizes are in percent of the image's height.
struct PaintingSettings {
    float dabSize = 0.6f;
    float sizeVariation = 0.4f;   ///< the fraction by which dabs are larger or smaller
    float opacity = 1;
    float colourVariation = 0.2f;
    float stretch = 0.4f;       ///< how much longer dabs are along the edges in the image
    float scatter = 0.1f;       ///< how far dabs lie from their even places
    float canvas = 0.1f;        ///< how much of the canvas shows
    float relief = 0.25f;       ///< the light on the thick paint
    float drift = 0.04f;        ///< how far dabs move, if they are animated
    float groundLight = 0.5f;   ///< how bright the ground is between the dabs
    bool animated = false;
    bool onBareCanvas = false;   ///< otherwise the ground is the image itself
};

/// Draws the camera's image through several passes, each into a texture of its own, and the last into the destination. Inputs that don't exist
/// are the image, and a pass without a shader is left out; each is logged once.
class PassChainEffect final : public engine::Component {
public:
    static constexpr auto Picture = "Picture";         ///< what the camera drew
    static constexpr auto Noise = "Noise";             ///< four random numbers for each of 256 times 256 texels
    static constexpr auto SmallNoise = "SmallNoise";   ///< 64 times 64

    PaintingSettings settings;
    float pointCount = 1 << 17;
    std::map<std::string, Ref<engine::Texture>> externalTextures;
    /// For each, a shader whose name ends in `-Name-1` is preferred. Read when the chain is built.
    std::map<std::string, int> shaderDefines;
    Ref<engine::Texture> overrideTexture;   ///< if set, it takes the place of what the camera drew
    /// The camera's image stays as it is, and the result is found in `OutputTexture`.
    bool useOutputTexture = false;
    bool mipOutput = false;   ///< gives that texture mipmaps

    explicit PassChainEffect(std::vector<RenderPass> passes = PaintingPasses());

    /// Empty unless `useOutputTexture` is set.
    const Ref<engine::RenderTexture>& OutputTexture() const { return outputTexture_; }
    /// The triangles that were drawn last.
    const PointMeshes& Points() const { return points_; }
    /// Returns the texture that a pass gets for the name of an input.
    Ref<engine::Texture> ResolveTexture(std::string name);

    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

protected:
    void TearDown() override;

private:
    struct Stage {
        Ref<engine::Material> material;
        Ref<engine::RenderTexture> output;   ///< none for the last pass
    };

    void Setup(int width, int height);
    void ReleaseStages();
    void SendSettings(engine::Material& material) const;
    void DrawPoints(const Stage& stage);
    void Draw(std::size_t pass, const Ref<engine::RenderTexture>& destination);
    const RenderPass* FindPass(std::string_view name) const;
    void WarnOnce(const std::string& text);

    const std::vector<RenderPass> passes_;
    std::vector<Stage> stages_;   ///< one for each pass, once they are set up
    Ref<engine::RenderTexture> picture_;
    Ref<engine::RenderTexture> outputTexture_;
    PointMeshes points_;
    std::vector<std::string> warnings_;
};

}
