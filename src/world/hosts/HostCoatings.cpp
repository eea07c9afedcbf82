#include "world/hosts/HostCoatings.h"
#include "engine/scene/Time.h"
#include "world/WorldManager.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

void HostCoatings::RefreshCoatings() {
    auto& source = host_.GetSource();
    if (!source || !(source->IsActive() || host_.GetWorld().liveCoatings)) return;

    // Even the thickest growth lets some of what it covers show through.
    auto values = source->GetCoatingValues();
    CoatingLayer softAlgae;
    softAlgae.glassWeight = Mathf::Lerp(0, 0.8f, values.softAlgaeOnGlass);
    softAlgae.fogWeight = Mathf::Lerp(0, 0.8f, values.softAlgaeInWater);
    softAlgae.hardscapeWeight = Mathf::Lerp(0, 0.9f, values.softAlgaeOnHardscape);
    softAlgae.plantWeight = Mathf::Lerp(0, 0.8f, values.softAlgaeOnPlants);
    CoatingLayer coralline;
    coralline.glassWeight = Mathf::Lerp(0, 0.9f, values.corallineOnGlass);
    coralline.hardscapeWeight = Mathf::Lerp(0, 0.6f, values.corallineOnHardscape);
    host_.ApplyCoatings(std::array{softAlgae, coralline}, values.turbidity);
}

void HostCoatings::Update() {
    if (host_.GetWorld().liveCoatings && Time::FrameCount() % 30 == 0) RefreshCoatings();
}

}
