/*
 * Connects the record modules to the scene's classes. Each registration pairs a module with the
 * scene class of its services and with the catalogue table of its data, and puts one
 * `ModuleContent` for the pair into the container. Callers then list the data, or have a service
 * created or restored, through `IModuleContent` without knowing the scene class. Decoration groups
 * have no table, so they get a content of their own that makes permissive data on demand.
 */
#include "scenes/game/ModuleContents.h"
#include "api/IModuleContent.h"
#include "core/ServiceContainer.h"
#include "modules/decorations/DecorationGroup.h"
#include "modules/decorations/IDecorationGroupContent.h"
#include "modules/dives/DiveSite.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/dives/SceneDiveSite.h"
#include "scenes/services/CoatingServices.h"
#include "scenes/services/DeviceServices.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneDressing.h"
#include "scenes/tank/SceneFish.h"
#include "scenes/tank/SceneGround.h"
#include "scenes/tank/SceneRoom.h"
#include "scenes/tank/SceneTank.h"
#include "scenes/tank/SceneWallBackground.h"
#include "tank/ITank.h"
#include "tank/collections/TankCollections.h"

namespace game {

namespace {

/// The content of module M. `Service::Create`, if there is one, chooses the class by the record.
template <class M, class Service, class Table> class ModuleContent final : public IModuleContent<M> {
public:
    // Shares ownership of the table, which therefore lives at least as long as this content.
    explicit ModuleContent(Ref<Table> table) : table_(std::move(table)) {}

    // The query is ignored, so every scope gets the whole table. The table is read on each call,
    // and the caller gets a vector of its own.
    std::vector<Ref<typename M::Data>> List(const CatalogueQuery&) const override { return {table_->All().begin(), table_->All().end()}; }
    // A new service takes a fresh identity from its record, along with the chosen variant.
    // `RestoreService` uses the identity it is given instead, and leaves the choice at its
    // default.
    Ref<typename M::Service> CreateService(typename M::Record& record, int choice) override {
        return Create({record, record.NewIdentity(), choice});
    }
    Ref<typename M::Service> RestoreService(typename M::Record& record, const TypedValue& identity) override {
        return Create({record, identity});
    }
    std::int32_t MaxStateLength() const override { return MaxSceneStateLength; }

private:
    // The choice between the two ways is made at compile time, and the other branch is discarded.
    // A class with a static `Create` that accepts the setup therefore needs no constructor for it,
    // and a class without one still compiles. Adding such a `Create` to a scene class is enough to
    // switch it over.
    static Ref<Service> Create(const ServiceSetup<M>& setup) {
        if constexpr (requires { Service::Create(setup); }) return Service::Create(setup);
        else return New<Service>(setup);
    }

    const Ref<Table> table_;
};

// The module and the service class are named by the caller, while the table's type is deduced from
// the argument. The content is registered under the module's interface, so there is one key per
// module.
template <class M, class Service, class Table> void Register(ServiceContainer& services, const Ref<Table>& table) {
    services.Register<IModuleContent<M>>(New<ModuleContent<M, Service, Table>>(table));
}

/// The scene has no model for a group. Its data lets a tank that holds one keep it.
struct GroupData final : DecorationGroupData {
    // The identity is the group's own. Sizes run from 1 to 100 and start at 10, the same for every
    // group.
    explicit GroupData(const DecorationGroup& group) {
        identity = group.GetIdentity();
        size = {.range = {1, 100}, .initial = 10};
    }

    // Each test passes and the record callbacks do nothing, so this data puts no condition on what
    // joins or leaves a group.
    bool Test(ItemKind) const override { return true; }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Accepted; }
    void OnRecordAdded(IDecorationService&) override {}
    void OnRecordRemoved(IDecorationService&) override {}
    void OnRecordReplaced(IDecorationService&, IDecorationService&) override {}
    // Builds the data from the copy and not from this object, so that it carries the copy's
    // identity.
    Ref<DecorationGroupData> DataForCopy(DecorationGroup& copy) const override { return New<GroupData>(copy); }
};

// Creating and restoring are the same here, because the data is derived from the group alone and
// holds nothing that would have to be read back.
class GroupContent final : public IDecorationGroupContent {
public:
    Ref<DecorationGroupData> CreateData(DecorationGroup& group) override { return New<GroupData>(group); }
    Ref<DecorationGroupData> RestoreData(DecorationGroup& group) override { return CreateData(group); }
};

}

// clang-format off
void RegisterModuleContents(ServiceContainer& services, const SceneCatalogue& catalogue) {
    // A further record module needs a row of its own here. The table must hold the module's
    // `Data`, since `List` returns its entries as that type; a mismatched pair fails to compile.
    Register<TankModule,              SceneTank>             (services, catalogue.tanks);
    Register<FishModule,              SceneFish>             (services, catalogue.creatures);
    Register<DecorationModule,        SceneDecoration>       (services, catalogue.models);
    Register<DecorationCoatingModule, SceneDecorationCoating>(services, catalogue.decorationCoatings);
    Register<GroundModule,            SceneGround>           (services, catalogue.groundMaterials);
    Register<GroundCoatingModule,     SceneGroundCoating>    (services, catalogue.groundCoatings);
    Register<WallBackgroundModule,    SceneWallBackground>   (services, catalogue.wallBackgrounds);
    Register<WallCoatingModule,       SceneWallCoating>      (services, catalogue.wallCoatings);
    Register<DressingModule,          SceneDressing>         (services, catalogue.scatterShapes);
    Register<RoomModule,              SceneRoom>             (services, catalogue.rooms);
    Register<WaterFilterModule,       SceneWaterFilter>      (services, catalogue.waterFilters);
    Register<RegulatorModule,         SceneRegulator>        (services, catalogue.regulators);
    Register<WaterChangerModule,      SceneWaterChanger>     (services, catalogue.waterChangers);
    Register<DosingUnitModule,        SceneDosingUnit>       (services, catalogue.dosingUnits);
    Register<SupplyModule,            SceneSupply>           (services, catalogue.supplies);
    Register<DiveSiteModule,          SceneDiveSite>         (services, catalogue.diveSites);
    services.Register<IDecorationGroupContent>(New<GroupContent>());
}
// clang-format on

}
