/*
 * Joins a real game to a world that can show its tanks, and starts with one plain tank that is not
 * shown yet. Tests make records with the New functions, add them with `Put`, and call `ShowTank`,
 * or `BeginShowing` and `FinishLoading` to look at the state in between. `Saved` and `Load` take
 * the tank through its stored form and replace it.
 */
#pragma once
#include "creatures/fish/CreatureFactory.h"
#include "dives/stock/DiveStock.h"
#include "editing/EditingTools.h"
#include "modules/walls/WallBackgroundSet.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/game/ModuleContents.h"
#include "scenes/services/CoatingServices.h"
#include "scenes/services/DeviceServices.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneDressing.h"
#include "scenes/tank/SceneFish.h"
#include "scenes/tank/SceneGround.h"
#include "scenes/tank/SceneModelledWallBackground.h"
#include "scenes/tank/SceneRoom.h"
#include "scenes/tank/SceneTank.h"
#include "support/StoredBytes.h"
#include "support/TankFixture.h"
#include "support/WorldFixture.h"
#include "tank/storage/TankSnapshot.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/HostSwitch.h"

namespace game {

/// The game comes first, so that it outlives the world.
struct GameBeforeWorld {
    TankFixture play;
};

/// A real game whose tanks have the scene's catalogue and services, and a world that shows them.
struct ShownTankFixture : GameBeforeWorld, WorldFixture {
    ShownTankFixture() : WorldFixture(New<CreatureFactory>()) {
        EditingTools::AddTo(*manager);
        DiveStock::AddTo(*manager, RenderQuality::Small);
        AddCatalogueStock(RenderQuality::Small);
        RegisterModuleContents(play.services, SceneCatalogue::Register(play.services));
        tank = NewTank();
    }
    // Runs before the tank, the world and the game are destroyed, so errors reported during their
    // destruction are not counted.
    ~ShownTankFixture() override { EXPECT_EQ(play.Errors(), 0); }

    template <class Data> Ref<ModuleLink<Data>> Link(IdentityKind kind, const std::string& key) {
        return play.Links().Find<Data>({kind, key});
    }

    /// Returns a tank of 40 × 20 × 25 with a ground and a dressing. Its water is not simulated.
    Ref<ITank> NewTank() {
        auto config = NewTankConfig(play.game, Link<TankData>(IdentityKind::TankModel, "Classic"));
        // By the measure of `EmptyConfig`, where 80 × 25 × 50 makes 100 litres, this tank holds
        // 20.
        config.shape = TankShape(BoxDimensions{.length = 40, .width = 20, .height = 25});
        config.simulatesWater = false;
        return TankModel::Create(play.game, config);
    }
    Ref<Fish> NewFish(const std::string& key) { return play.NewRecord<FishModule>(*tank, Link<FishData>(IdentityKind::Species, key)); }
    Ref<Decoration> NewItem(const std::string& key) {
        return play.NewRecord<DecorationModule>(*tank, Link<DecorationData>(IdentityKind::DecorationModel, key));
    }
    Ref<WallBackground> NewWall(WallBackgroundKind kind, const std::string& key) {
        // Builds the record from its seed directly, because `NewRecord` is not for wall
        // backgrounds.
        return New<WallBackground>(play.game, WallBackgroundSeed::Of(Link<WallBackgroundData>(IdentityKindsOf(kind).entry, key), 0, {}));
    }
    /// Adds the record to the list, and returns it.
    template <class List, class Record> static Ref<Record> Put(List& list, const Ref<Record>& record, const Ref<Shared>& context = {}) {
        // A result other than 0 fails the test but doesn't stop it, so the record is returned even
        // then.
        EXPECT_EQ(int(list.Add(record, context)), 0);
        return record;
    }

    // Looked up from `tank` on each call, so it follows a tank that `Load` has put in place.
    SceneTank& Content() const { return SceneTank::Of(*tank); }
    SceneHost& Host() const { return *manager->CurrentHost(); }
    /// Creates the host, none of whose parts has arrived yet.
    void BeginShowing() { manager->Hosts().SetCurrentHost(&Content()); }
    void FinishLoading() {
        for (int frame = 0; frame < 100 && !Content().HostReady(); ++frame) RunFrames();
        // Ends only this function: after `ShowTank` the test itself still goes on.
        ASSERT_TRUE(Content().HostReady());
        EXPECT_TRUE(Host().AllPartsReady());
    }
    void ShowTank() {
        BeginShowing();
        FinishLoading();
    }

    /// Returns what a file gives back.
    TankSnapshot Saved() {
        return ReadFromBytes<TankSnapshot>(play.services, WriteToBytes(play.services, TankSnapshot::Capture(*tank)), SaveVersion);
    }
    void Load(const TankSnapshot& saved) {
        // The world lets go of the old source first, since the assignment below drops the
        // fixture's reference to the old tank. The restored one must be shown anew.
        manager->ShowSource({});
        tank = TankModel::Restore(play.game, saved);
    }
    int Warnings(std::string_view text) const { return world.log.Count(engine::LogKind::Warning, text); }

    Ref<ITank> tank;
};

}
