#include "world/manager/WorldAssets.h"
#include "engine/assets/Material.h"
#include "engine/physics/PhysicMaterial.h"
#include "rendering/ShaderNames.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

namespace {

/// Four unrelated noises, from coarse in red to fine in alpha. They are smooth, so a small texture will do.
Ref<Texture> PaintWaterNoise() {
    return TexturePainter::Paint(64, [](Vector2 uv) {
        auto noise = [&](int cells) { return Patterns::Noise(uv, {.columns = cells, .seed = std::uint32_t(cells)}); };
        return Color(noise(3), noise(5), noise(8), noise(13));
    });
}

Ref<Texture> PaintWaveNormals() {
    HeightMap waves(128, [](Vector2 uv) { return Patterns::Clouds(uv, {.columns = 6, .rows = 8, .seed = 17}, 2, 0.35f); });
    return TexturePainter::PaintNormals(waves, 0.06f);
}

}

WorldAssets WorldAssets::Create() {
    return {
        .standardPhysicMaterial = New<PhysicMaterial>(),
        .placementPhysicMaterial = New<PhysicMaterial>(1.0f),
        .boundaryPhysicMaterial = New<PhysicMaterial>(0.0f),
        .skybox = New<Material>(Shader::Find(Shaders::Sky)),
        .overrideMaterial = New<Material>(Shader::Find(Shaders::Override)),
        .waterNoise = PaintWaterNoise(),
        .waveNormals = PaintWaveNormals(),
    };
}

}
