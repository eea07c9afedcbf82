#include "Ratio.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/World.h"
#include "genome/body/DesignBodySurface.h"
#include "genome/skin/bake/FishTextureBaker.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/Tetras.h"
#include "rendering/stock/RenderStock.h"
#include "support/TempFolder.h"
#include <epoxy/gl.h>

using namespace engine;
using namespace game;

namespace {

/// Returns a texture for each image that a bake has to fill: the scales, and for every pass its parts and their atlas. The parts
/// count as one image of the atlas's size.
std::vector<Ref<RenderTexture>> PicturesOfABake(const MarkingTextureSettings& settings, float fishSize) {
    std::vector<Ref<RenderTexture>> pictures;
    auto add = [&](BakePass pass, int count) {
        auto side = settings.GetSize(pass, fishSize);
        for (int i = 0; i < count; ++i) pictures.push_back(New<RenderTexture>(side, side, 0));
    };
    add(BakePass::Primary, 4);   // scales, parts, atlas, and the atlas with the fins' opacity
    add(BakePass::Overlay, 1);   // the fins take little of it
    add(BakePass::Offset, 3);    // slopes, normals, atlas
    add(BakePass::Secondary, 2);
    return pictures;
}

/// The argument is the fish's length, which decides the size of its textures. The plain way copies a texture into each image.
void BakeAFish(benchmark::State& state) {
    TempFolder folder;
    World world{Application::Below(folder.path)};
    world.drawMode = DrawMode::OnRequest;
    auto manager = RenderStock::AddToScene();
    auto design = DrawDesign(species::RubyTetra);
    design->bodySize = float(state.range(0));
    design->Rebuild();
    DesignBodySurface surface(*design);
    SubtractiveRandom random(1);
    design->ApplyToSkinStyles(random);

    auto bake = [&] {
        auto set = FishTextureBaker::BakeFishTextures(*manager->textureRenderer, surface, manager->Profile(), random, 1);
        glFinish();
        for (const auto& texture : {set.colours, set.normals, set.sheen}) Object::DestroyImmediate(texture);
        world.RunFrame(0.02f);   // frees the layers
    };
    auto pictures = PicturesOfABake(manager->Profile().textureDetail, design->bodySize);
    auto source = Masks::TextureOf(ScaleShape::Round);
    auto plain = New<Material>(Shader::Find("tools/Copy"));
    auto fill = [&] {
        for (const auto& picture : pictures) Graphics::Blit(source, picture, plain);
        glFinish();
    };
    bake();   // both compile their shaders at first
    fill();
    MeasureBeside(state, "one plain shader on as many pixels", bake, fill);
}
BENCHMARK(BakeAFish)->Arg(5)->Arg(10)->Unit(benchmark::kMillisecond)->UseRealTime();

}
