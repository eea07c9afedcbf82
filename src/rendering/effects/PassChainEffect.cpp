/*
 * Runs the camera's image through a chain of shader passes. `OnRenderImage` calls `Setup` when the
 * size or the kind of output has changed, copies the image into `picture_` and draws the passes in
 * order. Each pass but the last draws into the output of its stage; the last draws into the
 * destination or `outputTexture_`. `stages_` runs parallel to `passes_`, so an index into one also
 * serves the other. `Draw` finds the inputs of a pass by name through `ResolveTexture`.
 */
#include "rendering/effects/PassChainEffect.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/GL.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include <charconv>

namespace game {

using namespace engine;

std::vector<RenderPass> PaintingPasses() {
    // The order matters, because the second pass reads what the first has drawn. Its input
    // "@Dabs.0" stands for the first input of "Dabs", which is the picture.
    return {{.name = "Dabs", .shader = "effects/Dabs", .inputs = {PassChainEffect::Picture, PassChainEffect::Noise}, .drawsPoints = true},
            {.name = "Canvas", .shader = "effects/Canvas", .inputs = {"Dabs", "@Dabs.0", PassChainEffect::Noise}}};
}

PassChainEffect::PassChainEffect(std::vector<RenderPass> passes) : passes_(std::move(passes)) {}

/// Takes the first shader that exists, with as many of the first suffixes as possible.
static Ref<Material> FindMaterial(const std::string& shader, std::span<const std::string> suffixes) {
    // With the suffixes A and B the names are tried in the order shader+A+B, shader+A, shader+B,
    // shader. Each further suffix can double the number of lookups.
    if (!suffixes.empty()) {
        auto rest = suffixes.subspan(1);
        auto material = FindMaterial(shader + suffixes.front(), rest);
        return material ? material : FindMaterial(shader, rest);
    }
    auto found = Shader::Find(shader);
    if (!found) return nullptr;
    auto material = New<Material>(found);
    material->hideFlags = HideFlags::HideAndDontSave;
    return material;
}

static Ref<Texture2D> CreateNoise(int side) {
    // A fixed start of its own keeps the noise independent of other users of random numbers.
    std::uint64_t state = 1;
    std::vector<Color> pixels;
    for (int i = 0; i < side * side; ++i) {
        auto& pixel = pixels.emplace_back();
        for (auto* channel : {&pixel.r, &pixel.g, &pixel.b, &pixel.a}) *channel = Random::Value(state);
    }
    auto noise = New<Texture2D>(side, side, TextureFormat::RGBAFloat, Mipmaps::Generated);
    noise->filterMode = FilterMode::Trilinear;
    noise->SetPixels(pixels);
    return noise;
}

static Ref<RenderTexture> CreateTarget(int width, int height, RenderTextureFormat format, bool useMipMap, int depthBits = 0) {
    auto target = New<RenderTexture>(
        RenderTextureDescriptor{.width = width, .height = height, .depthBits = depthBits, .format = format, .useMipMap = useMipMap});
    target->wrapMode = TextureWrapMode::Clamp;
    if (useMipMap) target->filterMode = FilterMode::Trilinear;
    return target;
}

void PassChainEffect::WarnOnce(const std::string& text) {
    // Passes run for each image, so without this check the same warning would be logged again and
    // again.
    if (std::ranges::count(warnings_, text) != 0) return;
    warnings_.push_back(text);
    Debug::LogWarning(text);
}

void PassChainEffect::ReleaseStages() {
    for (auto& stage : stages_) {
        Object::DestroyImmediate(stage.material);
        Object::DestroyImmediate(stage.output);
    }
    stages_.clear();
    // An empty `picture_` is also the sign by which `OnRenderImage` knows that `Setup` has to run.
    for (auto* texture : {&picture_, &outputTexture_}) {
        Object::DestroyImmediate(*texture);
        *texture = nullptr;
    }
}

void PassChainEffect::TearDown() {
    ReleaseStages();
    points_.SetPoints(0);
    Component::TearDown();
}

// Builds everything that depends on the image's size. It also reads `shaderDefines` and
// `mipOutput`, so a change to those takes effect the next time this runs.
void PassChainEffect::Setup(int width, int height) {
    ReleaseStages();
    picture_ = CreateTarget(width, height, RenderTextureFormat::ARGB32, true);
    if (useOutputTexture) outputTexture_ = CreateTarget(width, height, RenderTextureFormat::ARGBFloat, mipOutput);
    // Textures that are already registered under these names are kept, so a caller can supply its
    // own noise, and a change of size doesn't make it anew.
    if (!externalTextures.contains(Noise)) externalTextures[Noise] = CreateNoise(256);
    if (!externalTextures.contains(SmallNoise)) externalTextures[SmallNoise] = CreateNoise(64);

    std::vector<std::string> suffixes;
    for (auto& [name, value] : shaderDefines) suffixes.push_back("-" + name + "-" + std::to_string(value));
    for (auto& pass : passes_) {
        // A stage is added even if its shader is missing. Otherwise the later stages would no
        // longer match their passes.
        auto& stage = stages_.emplace_back();
        stage.material = FindMaterial(pass.shader, suffixes);
        if (!stage.material) WarnOnce("The pass " + pass.name + " is left out because its shader is missing: " + pass.shader);
        // `DrawPoints` clears and uses a depth buffer; a pass that covers the whole image needs
        // none.
        auto depthBits = pass.drawsPoints ? 24 : 0;
        // The last pass gets no output of its own, as `OnRenderImage` gives it a destination.
        if (&pass != &passes_.back())
            stage.output = CreateTarget(width, height, RenderTextureFormat::ARGBFloat, pass.drawsPoints, depthBits);
    }
}

const RenderPass* PassChainEffect::FindPass(std::string_view name) const {
    auto found = std::ranges::find(passes_, name, &RenderPass::name);
    return found == passes_.end() ? nullptr : &*found;
}

Ref<Texture> PassChainEffect::ResolveTexture(std::string name) {
    // Kept for the warning, since `name` changes while references are followed.
    auto asked = name;
    // A reference may lead to another one, but not round in a circle.
    for (std::size_t steps = 0; name.starts_with('@') && steps <= passes_.size(); ++steps) {
        auto dot = name.rfind('.');
        std::size_t slot = 0;
        // For "@Dabs.0" the dot is at 5, so the pass is the 4 characters from 1, "Dabs", and the
        // slot is 0. The last dot counts, so a pass may have dots in its name.
        auto* pass = dot == name.npos ? nullptr : FindPass(std::string_view(name).substr(1, dot - 1));
        auto isNumber = dot != name.npos && std::from_chars(name.data() + dot + 1, name.data() + name.size(), slot).ec == std::errc();
        // A reference that can't be followed keeps its "@" and normally ends at the warning below.
        if (!pass || !isNumber || slot >= pass->inputs.size()) break;
        name = std::string(pass->inputs[slot]);
    }
    // Passes take precedence over external textures of the same name. The last pass has no output,
    // so its name falls through to the lines below.
    if (auto* pass = FindPass(name); pass && !stages_.empty())
        if (auto& output = stages_[std::size_t(pass - passes_.data())].output) return output;
    if (auto external = externalTextures.find(name); external != externalTextures.end()) return external->second;
    if (name != Picture) WarnOnce("A pass reads the camera's image because its input doesn't exist: " + asked);
    return picture_;
}

void PassChainEffect::SendSettings(Material& material) const {
    material.SetVector("dab", {settings.dabSize, settings.sizeVariation, settings.opacity, settings.colourVariation});
    // Without animation the drift is sent as 0, while the frame number still changes.
    material.SetVector("placing", {settings.stretch, settings.scatter, settings.animated ? settings.drift : 0, float(Time::FrameCount())});
    material.SetVector("ground", {settings.canvas, settings.relief, settings.groundLight, settings.onBareCanvas ? 1.0f : 0.0f});
    // Needs `picture_`, so `Setup` must have run.
    material.SetVector("pictureSize", {float(picture_->Width()), float(picture_->Height())});
}

void PassChainEffect::DrawPoints(const Stage& stage) {
    // The count is limited to what the meshes can hold, and the shader is then told the number
    // that is really in use.
    points_.SetPoints(int(Mathf::Clamp(pointCount, 0, float(PointMeshes::MaxPoints))));
    stage.material->SetFloat("pointCount", float(points_.points));
    Graphics::SetRenderTarget(stage.output);
    GL::Clear(GL::Buffers::ColorAndDepth);
    // `DrawMeshNow` takes no material, so the pass has to be set before the meshes are drawn.
    stage.material->SetPass(0);
    for (auto& mesh : points_.meshes) Graphics::DrawMeshNow(mesh);
}

void PassChainEffect::Draw(std::size_t pass, const Ref<RenderTexture>& destination) {
    auto& stage = stages_[pass];
    SendSettings(*stage.material);
    auto& inputs = passes_[pass].inputs;
    for (std::size_t slot = 0; slot < inputs.size(); ++slot)
        stage.material->SetTexture("input" + std::to_string(slot), ResolveTexture(inputs[slot]));
    // Points need the depth buffer of a stage's output. A point pass at the end of the chain has
    // none and is drawn as a blit over the whole image.
    if (passes_[pass].drawsPoints && stage.output) DrawPoints(stage);
    else Graphics::Blit(nullptr, destination, stage.material, 0);
}

void PassChainEffect::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (!GraphicsSystem::Current().IsDrawing()) return;
    if (passes_.empty()) return Graphics::Blit(source, destination);
    Ref<Texture> picture = source;
    if (Alive(overrideTexture)) picture = overrideTexture;
    // Compares with the picture that is to be drawn, so an `overrideTexture` of another size also
    // leads to a new setup.
    auto isOutdated = !picture_ || picture_->Width() != picture->Width() || picture_->Height() != picture->Height();
    if (isOutdated || useOutputTexture != bool(outputTexture_)) Setup(picture->Width(), picture->Height());
    // Must come before the passes, because they read `picture_` and not the source.
    Graphics::Blit(picture, picture_);

    auto last = passes_.size() - 1;
    for (std::size_t pass = 0; pass < last; ++pass)
        if (stages_[pass].material) Draw(pass, stages_[pass].output);
    // With `useOutputTexture` the camera's image passes through unchanged and the result of the
    // chain goes to `outputTexture_`. If the last shader is missing, the copy stands in for its
    // result, so the destination is filled in both cases.
    if (useOutputTexture || !stages_[last].material) Graphics::Blit(source, destination);
    if (stages_[last].material) Draw(last, useOutputTexture ? outputTexture_ : destination);
}

}
