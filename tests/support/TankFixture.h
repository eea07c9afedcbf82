#pragma once
#include "content/ContentFixture.h"
#include "core/services/EventBus.h"
#include "state/operations/OperationQueue.h"
#include "support/FakeGameStates.h"
#include "support/LanguageUnits.h"
#include "support/QueuedScheduler.h"
#include "tank/TankModel.h"
#include "tank/collections/TankCollections.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"

namespace game {

/// A real game with the built-in content, and what its tanks need. Posted actions wait in `scheduler`.
struct TankFixture : ContentFixture {
    TankFixture() {
        services.Register<IActionScheduler>(scheduler);
        services.Register<IEventBus>(New<EventBus>());
        services.Register<IGameStateService>(New<FakeGameStates>());
        services.Register<IOperationQueue>(New<OperationQueue>(services));
        services.Register<IUnitChoices>(New<LanguageUnits>(services));
    }

    /// Returns the link to the first catalogue entry of module M whose data `matches` accepts. Throws IndexError if there is none.
    template <class M> Ref<ModuleLink<typename M::Data>> FirstLink(const auto& matches) const {
        for (auto& data : services.Resolve<IModuleContent<M>>().List({.scope = CatalogueScope::Complete}))
            if (matches(*data)) return Links().Get(data);
        throw IndexError("No catalogue entry matches.");
    }
    template <class M> Ref<ModuleLink<typename M::Data>> FirstLink() const {
        return FirstLink<M>([](auto&) { return true; });
    }

    template <class M> SeedOf<typename M::Record> FirstSeed(const VesselShape& shape) const {
        if constexpr (std::same_as<M, GroundModule>) return {.materials = {FirstLink<M>(), FirstLink<M>()}};
        else if constexpr (std::same_as<M, WallBackgroundModule>) return WallBackgroundSeed::Of(FirstLink<M>(), 0, MountClass{});
        else return NewSeed<typename M::Record>(FirstLink<M>(), 0, shape);
    }

    /// Returns the values of an empty tank of 100 litres whose water is simulated.
    TankConfig EmptyConfig(WaterType type = WaterType::Fresh) const {
        TankConfig config{.link = FirstLink<TankModule>(), .waterType = type, .simulatesWater = true};
        config.shape = TankShape(BoxDimensions{.length = 80, .width = 25, .height = 50});
        config.lighting = TankLighting::FromDefinition(game, config.link->GetOrCreate()->lighting, config.shape.GetEquipmentShape());
        return config;
    }
    /// The same with one record in each collection, of the first catalogue entry.
    TankConfig StockedConfig() const {
        auto config = EmptyConfig();
        ForEachCollection([&]<class Row>(const Row& row) {
            config.seeds.*row.seeds = {FirstSeed<typename Row::Module>(config.shape.GetEquipmentShape())};
        });
        return config;
    }
    Ref<ITank> EmptyTank(WaterType type = WaterType::Fresh) const { return TankModel::Create(game, EmptyConfig(type)); }

    /// Returns a new record of a catalogue entry, sized for the tank but not added to it. Not for grounds and wall backgrounds.
    template <class M> Ref<typename M::Record> NewRecord(const ITank& tank, const Ref<ModuleLink<typename M::Data>>& link) const {
        using Record = typename M::Record;
        return CreateRecord<Record>(game, NewSeed<Record>(link, 0, tank.Shape()), tank.Shape());
    }
    /// The same for the first entry of any module.
    template <class M> Ref<typename M::Record> NewRecord(const ITank& tank) const {
        return CreateRecord<typename M::Record>(game, FirstSeed<M>(tank.Shape()), tank.Shape());
    }

    int Errors() const { return services.errors->reports; }

    Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
};

}
