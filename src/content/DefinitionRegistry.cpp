#include "content/DefinitionRegistry.h"
#include "api/IGameState.h"
#include "content/BuiltInControls.h"
#include "content/BuiltInOptions.h"
#include "content/Registration.h"
#include "content/living/SpeciesTable.h"
#include "content/stages/BuiltInStageContent.h"
#include "content/tanks/GreyPreviews.h"
#include "content/tanks/StoredTanks.h"

namespace game {

void DefinitionRegistry::Register(ServiceContainer& services) {
    services.Register<IGameApi>(New<DefinitionRegistry>());
    services.Register<IGameControls>(New<BuiltInControls>(services));
    services.Register<IContentOptions>(New<BuiltInOptions>(services));
    services.Register<IStageContent>(New<BuiltInStageContent>());

    // A table stands above the tables that refer to its entries.
    RegisterWaterFilters(services);
    RegisterRegulators(services);
    RegisterDosingUnits(services);
    RegisterSupplies(services);
    RegisterWaterChangers(services);

    RegisterFish(services);
    RegisterDecorationCoatings(services);
    RegisterDecorations(services);
    RegisterDressings(services);
    RegisterGrounds(services);
    RegisterRooms(services);

    RegisterWallCoatings(services);
    RegisterWallBackgrounds(services);
    RegisterTanks(services);
    services.Register<IPreviewSource>(New<GreyPreviews>());
    RegisterDiveSites(services);
}

std::vector<StoredTank> DefinitionRegistry::GetStoredTanks(CatalogueScope) const { return BuiltInStoredTanks(); }

void DefinitionRegistry::OnEntryExpired(const TypedValue& species, IGameState& game) {
    game.Context().Resolve<SpeciesTable>().ForgetSeriesEntry(species);
}

}
