/*
 * Finds the light and the probe for a renderer and writes them into shader values. `Collect`
 * filters the candidates first, `ValuesFor` then finds or fills the pair that a renderer needs,
 * and `Release` frees the pairs for the next render. The collected pointers and boxes are a
 * snapshot, so a new render needs a new `Collect`.
 */
#include "engine/view/Lighting.h"
#include "engine/view/Light.h"
#include "engine/view/ReflectionProbe.h"
#include "engine/view/Renderer.h"
#include "engine/view/ViewSystem.h"
#include "engine/view/ViewUniforms.h"
#include <tuple>

namespace engine {

static float Strength(const Light& light) { return light.intensity * std::max({light.color.r, light.color.g, light.color.b}); }

// Writes all four values even without a light or a probe, because a reused pair still holds those
// of an earlier render.
static void SetLighting(ShaderValues& values, const Light* light, const ReflectionProbe* probe) {
    values.SetVector(ViewUniforms::LightDirection, Vector4(light ? -light->GetTransform().Forward() : Vector3::up));
    values.SetColor(ViewUniforms::LightColor, light ? light->color * light->intensity : Color::clear);
    values.SetTexture(ViewUniforms::Probe, probe ? probe->GetTexture() : nullptr);
    values.SetVector(ViewUniforms::ProbeWeights, probe ? Vector4(probe->intensity, 0) : Vector4(0, 1));
}

void Lighting::Collect(const ViewSystem& view) {
    lights_.clear();
    for (auto light : view.lights)
        if (Alive(light) && light->type == LightType::Directional && Strength(*light) > 0) lights_.push_back(light);

    // A probe has no texture while it renders, so it drops out here and its cube isn't sampled
    // while it is drawn into.
    probes_.clear();
    for (auto probe : view.probes)
        if (Alive(probe) && Alive(probe->GetTexture()) && probe->size.x > 0 && probe->size.y > 0 && probe->size.z > 0)
            probes_.push_back({probe, {probe->GetTransform().Position(), probe->size / 2}});
}

void Lighting::Release() {
    // The old light and probe pointers stay behind, but `ValuesFor` searches just the pairs in use
    // and overwrites both pointers before it reuses a pair.
    for (; pairsInUse_ > 0; --pairsInUse_) pairs_[pairsInUse_ - 1].values.SetTexture(ViewUniforms::Probe, nullptr);
}

const Light* Lighting::StrongestLight(LayerMask layers) const {
    const Light* strongest = nullptr;
    // Of equally strong lights the first in the list wins, since a later one must be strictly
    // stronger.
    for (auto light : lights_)
        if ((light->cullingMask & layers).bits && (!strongest || Strength(*light) > Strength(*strongest))) strongest = light;
    return strongest;
}

const ReflectionProbe* Lighting::ProbeFor(const Renderer& renderer, const Bounds& bounds) const {
    if (probes_.empty() || renderer.reflectionProbeUsage == ReflectionProbeUsage::Off) return nullptr;
    // An anchor becomes a box without extents, so the anchor's point decides, not the renderer's
    // size.
    auto area = Alive(renderer.probeAnchor) ? Bounds{renderer.probeAnchor->Position(), {}} : bounds;
    // Tuples compare from left to right, and the negated terms make nearer and smaller rank
    // higher. Importance 2 at squared distance 100 beats importance 1 at 4; with equal importance,
    // -4 beats -100.
    auto rank = [&](const ProbeBox& entry) {
        return std::tuple(entry.probe->importance, -(entry.box.center - area.center).SqrMagnitude(), -entry.box.extents.SqrMagnitude());
    };
    const ProbeBox* best = nullptr;
    for (auto& entry : probes_)
        if (entry.box.Intersects(area) && (!best || rank(entry) > rank(*best))) best = &entry;
    return best ? best->probe : nullptr;
}

const ShaderValues& Lighting::ValuesFor(const Renderer& renderer, const Bounds& bounds) {
    auto light = StrongestLight(LayerMask::Of({renderer.GetGameObject().Layer()}));
    auto probe = ProbeFor(renderer, bounds);
    for (std::size_t i = 0; i < pairsInUse_; ++i)
        if (pairs_[i].light == light && pairs_[i].probe == probe) return pairs_[i].values;

    // Grows only when all pairs are in use. References returned earlier in this render must
    // survive this, which a vector wouldn't ensure.
    if (pairsInUse_ == pairs_.size()) pairs_.emplace_back();
    auto& pair = pairs_[pairsInUse_++];
    pair.light = light;
    pair.probe = probe;
    SetLighting(pair.values, light, probe);
    return pair.values;
}

void Lighting::SetDefaults(ShaderValues& values) const { SetLighting(values, StrongestLight(LayerMask::All()), nullptr); }

}
