/*
 * Ties a fish at a dive site to its creature in the scene, and decides which species live at a
 * site and in what number. The holder keeps its creature weakly, so a creature that has left the
 * scene reads as null and its capacity as 0.
 */
#include "scenes/dives/SiteFish.h"
#include "world/ISceneCreature.h"

namespace game {

Ref<ISceneCreature> SiteFish::GetCreature() const { return engine::Alive(creature_) ? creature_.Lock() : nullptr; }

void SiteFish::SetOccupant(const Ref<ISceneCreature>& creature) { creature_ = creature; }

float SiteFish::GetCapacity() const {
    auto creature = GetCreature();
    return creature ? creature->GetSize() : 0;
}

// The lists are static, so the returned span stays valid after the call. A code without a case
// gives an empty span, and such a site gets no fish.
std::span<const char* const> SiteLife::SpeciesAt(DiveSiteCode site) {
    static constexpr const char* River[] = {"LanternTetra", "MoonAngel", "SunDiscus", "MaskedCatfish", "RubyTetra"};
    static constexpr const char* Lake[] = {"SunDiscus", "MoonAngel", "RibbonLoach", "MaskedCatfish"};
    static constexpr const char* Pond[] = {"SilkFighter", "VeilGuppy", "RibbonLoach", "RubyTetra"};
    static constexpr const char* Stream[] = {"VeilGuppy", "RibbonLoach", "LanternTetra", "MaskedCatfish"};
    static constexpr const char* Reef[] = {"EmberClown", "SapphireTang", "LagoonRay", "DuskShark"};
    static constexpr const char* Lagoon[] = {"EmberClown", "SapphireTang", "LagoonRay"};
    static constexpr const char* OpenSea[] = {"SapphireTang", "LagoonRay", "DuskShark"};
    switch (site) {
        case DiveSiteCode::River: return River;
        case DiveSiteCode::Lake: return Lake;
        case DiveSiteCode::Pond: return Pond;
        case DiveSiteCode::Stream: return Stream;
        case DiveSiteCode::Reef:
        case DiveSiteCode::KelpForest: return Reef;
        case DiveSiteCode::Lagoon: return Lagoon;
        case DiveSiteCode::OpenSea: return OpenSea;
    }
    return {};
}

// Lengths below 7 give 9 fish, from 7 to just under 20 give 6, and 20 or more give 2.
int SiteLife::CountFor(float size) {
    if (size < 7) return 9;
    return size < 20 ? 6 : 2;
}

}
