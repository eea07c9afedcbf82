#include "engine/scene/Random.h"
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/SpeciesCrossing.h"
#include "modules/fish/SpeciesSet.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "ui/kit/Style.h"
#include "ui/picking/PairWorkshopRequest.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

Ref<BredSpeciesLink> Cross(IGameState& game, std::string_view first, std::string_view second) {
    auto species = [&](std::string_view name) { return GetFishLink(game, {IdentityKind::Species, std::string(name)}); };
    auto [status, breed] = SpeciesCrossing(&game, species(first)).TryCross(*species(second));
    RequireDone(status);
    return As<BredSpeciesLink>(breed);
}

}

void PlayBreedingDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    ShowTank(StartingTanks::GiveCopy(game, TankDesigns::Planted));
    RunUnseenFor(2 * Style::PanelTime);   // the screen that showed the tank's progress disappears
    StopTheScene();
    auto& ui = services.Resolve<UiService>();
    auto& root = *ui.screens->Root();

    ui.screens->Open(New<PairWorkshopRequest>(*game));
    WriteBothSizes("breeding-empty");
    ui.screens->CloseAll();
    RunUnseenFor(2 * Style::PanelTime);

    struct Kept {
        const char* name;
        const char* first;
        const char* second;
    };
    auto request = New<PairWorkshopRequest>(*game);
    Random::InitState(3);   // the children are the same in every run
    for (auto [name, first, second] : {Kept{"Harlequin", "MoonAngel", "SilkFighter"}, Kept{"Ember", "RubyTetra", "LanternTetra"}}) {
        auto breed = Cross(*game, first, second);
        breed->Name().TrySetText(TextFactory::FromPlainString(name));
        if (game->GetSpeciesSet().Add(breed) != SpeciesCodes::AddCode::Ok) throw InvalidOperationError("The breed was not kept.");
        request->selected = breed;
    }
    request->composed = Cross(*game, "MoonAngel", "SilkFighter");
    ui.screens->Open(request);
    WriteBothSizes("breeding");
    Hand().Click(root, "Your breeds: 2/100");
    WriteBothSizes("breeding-kept");

    // The child of the two largest species has the finest mesh.
    ui.screens->CloseAll();
    RunUnseenFor(2 * Style::PanelTime);
    request->composed = Cross(*game, "DuskShark", "LagoonRay");
    ui.screens->Open(request);
    WriteBothSizes("breeding-largest");
    std::puts("Two parents and their child are in build/demos/breeding.png, and the kept breeds in breeding-kept.png.\n"
              "The child of a shark and a ray is in breeding-largest.png.\n"
              "The workshop without parents is in breeding-empty.png.");
}

}
