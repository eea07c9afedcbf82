#pragma once

// What `DefinitionRegistry` calls, a function for each file of the built-in catalogue. Each registers its tables of entries and the
// services of their records.
namespace game {

class ServiceContainer;

// Devices
/// Registers the filter media and the filter models.
void RegisterWaterFilters(ServiceContainer& services);
void RegisterRegulators(ServiceContainer& services);
/// Registers the treatments and the dosing units.
void RegisterDosingUnits(ServiceContainer& services);
/// Registers the supply items and the supplies.
void RegisterSupplies(ServiceContainer& services);
/// Registers the recipes of new water and the water changers.
void RegisterWaterChangers(ServiceContainer& services);

// What lives and stands in a tank
/// Registers the species, also as SpeciesTable, and the services of fish.
void RegisterFish(ServiceContainer& services);
void RegisterDecorationCoatings(ServiceContainer& services);
/// Registers the models, the data of groups, and the services of decorations. Needs the table of decoration coatings.
void RegisterDecorations(ServiceContainer& services);

// Furnishing
void RegisterDressings(ServiceContainer& services);
/// Registers the ground coatings and the ground materials.
void RegisterGrounds(ServiceContainer& services);
void RegisterRooms(ServiceContainer& services);
void RegisterWallCoatings(ServiceContainer& services);
/// Needs the table of wall coatings.
void RegisterWallBackgrounds(ServiceContainer& services);

/// Needs the tables of fish, decorations, dressings, grounds and rooms.
void RegisterTanks(ServiceContainer& services);
void RegisterDiveSites(ServiceContainer& services);

}
