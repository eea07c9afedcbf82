#include "world/hosts/HostCoatings.h"
#include "engine/scene/Time.h"
#include "world/AppearanceEntry.h"
#include "world/dressing/DressingObject.h"
#include "world/glass/HostSurround.h"
#include "world/glass/TankShell.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/items/SkinnedScenePart.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/walls/BackgroundWall.h"

namespace game {

using namespace engine;

namespace {

/// The two layers that weigh most in one place. A missing one has no pattern and no weight.
struct TopPair {
    Ref<AppearanceEntry> first;
    float firstWeight = 0;
    Ref<AppearanceEntry> second;
    float secondWeight = 0;
};

TopPair TopPairBy(float CoatingLayer::*weight, std::span<const CoatingLayer> layers) {
    std::vector sorted(layers.begin(), layers.end());
    std::ranges::stable_sort(sorted, std::greater(), weight);
    sorted.resize(2);
    return {sorted[0].pattern, sorted[0].*weight, sorted[1].pattern, sorted[1].*weight};
}

Ref<AppearanceEntry> FindCoating(std::string_view key) {
    auto library = ModelLibrary::GetInstance();
    return library ? library->TryGetObject(key) : nullptr;
}

}

void HostCoatings::RefreshCoatings() {
    auto& source = host_.GetSource();
    if (!source || !(source->IsActive() || host_.GetWorld().liveCoatings)) return;

    // Even the thickest growth lets some of what it covers show through.
    auto values = source->GetCoatingValues();
    CoatingLayer softAlgae{.pattern = FindCoating(CoatingNames::SoftAlgae)};
    softAlgae.glassWeight = Mathf::Lerp(0, 0.8f, values.softAlgaeOnGlass);
    softAlgae.fogWeight = Mathf::Lerp(0, 0.8f, values.softAlgaeInWater);
    softAlgae.hardscapeWeight = Mathf::Lerp(0, 0.9f, values.softAlgaeOnHardscape);
    softAlgae.plantWeight = Mathf::Lerp(0, 0.8f, values.softAlgaeOnPlants);
    CoatingLayer coralline{.pattern = FindCoating(CoatingNames::Coralline)};
    coralline.glassWeight = Mathf::Lerp(0, 0.9f, values.corallineOnGlass);
    coralline.hardscapeWeight = Mathf::Lerp(0, 0.6f, values.corallineOnHardscape);
    host_.ApplyCoatings(std::array{softAlgae, coralline}, values.turbidity);
}

void HostCoatings::CoatSurfaces(std::span<const CoatingLayer> layers, float groundFactor) {
    auto glass = TopPairBy(&CoatingLayer::glassWeight, layers);
    auto hardscape = TopPairBy(&CoatingLayer::hardscapeWeight, layers);
    auto plants = TopPairBy(&CoatingLayer::plantWeight, layers);
    if (auto& shell = host_.Surround().GetTankShell())
        shell->ApplyCoatings(glass.first, glass.firstWeight, glass.second, glass.secondWeight);
    for (auto& item : host_.Contents().SceneObjects()) {
        auto& pair = As<SkinnedScenePart>(item) ? plants : hardscape;
        item->SetBlendTextures(pair.first, pair.firstWeight, pair.second, pair.secondWeight);
    }
    if (auto wall = As<BackgroundWall>(host_.GetBackgroundWall()); Alive(wall))
        wall->SetBlendTextures(hardscape.first, hardscape.firstWeight, hardscape.second, hardscape.secondWeight);
    if (auto& ground = host_.GetGround(); Alive(ground))
        ground->ApplyPattern(hardscape.first, hardscape.firstWeight * groundFactor, hardscape.second,
                             hardscape.secondWeight * groundFactor);
    for (auto& element : host_.Contents().Dressing()) {
        auto& pair = element->Settings()->IsLiving() ? plants : hardscape;
        element->SetTintBlend(pair.first, pair.firstWeight, pair.second, pair.secondWeight);
    }
}

void HostCoatings::CloudWater(std::span<const CoatingLayer> layers, float turbidity) {
    auto& world = host_.GetWorld();
    float cloudiness = 0;
    for (auto& layer : layers) cloudiness += layer.fogWeight;
    cloudiness += turbidity;
    if (!(cloudiness > 0.01f)) return world.Fog().SetFogColor(Color::clear);

    auto thickest = TopPairBy(&CoatingLayer::fogWeight, layers).first;
    auto colour = Color::Lerp(thickest ? thickest->colour : Color::black, SceneHost::WarmColour, turbidity / cloudiness);
    if (world.Lighting().IsNightMode()) colour = Color::Scale(colour, SceneHost::NightColour);
    colour.a = std::min(cloudiness, 1.0f);
    world.Fog().SetFogColor(colour);
}

void HostCoatings::Update() {
    if (host_.GetWorld().liveCoatings && Time::FrameCount() % 30 == 0) RefreshCoatings();
}

}
