#pragma once
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/StillDiveDriver.h"
#include "dives/stock/DiveStock.h"
#include "support/WorldFixture.h"
#include "world/ground/GroundBuilder.h"

namespace game {

/// A driver that gives the input that it is set to, and counts its notifications.
struct CountingDiveDriver : StillDiveDriver {
    using StillDiveDriver::StillDiveDriver;

    DiveActivity GetActivityMode() const override { return scans ? DiveActivity::Scan : DiveActivity::Explore; }
    bool UsesSecondLook() const override { return scans; }
    bool AllowsPlacement(int index) const override { return index != refusedPlacement; }
    engine::Vector3 GetMoveInput() override { return move; }
    void OnHostReady() override { ++readyCount; }
    void OnHostCleared() override { ++clearedCount; }
    void OnTargetScanned() override { ++scanCount; }
    void OnFocusChanged(bool focused) override { inFocus = focused; }

    bool scans = false;
    int refusedPlacement = -1;
    engine::Vector3 move;
    int readyCount = 0;
    int clearedCount = 0;
    int scanCount = 0;
    bool inFocus = false;
};

/// A world in which dive sites are shown. The built-in ones are thinned out: see `DiveStock`.
struct DiveFixture : WorldFixture {
    DiveFixture() { DiveStock::AddTo(*manager, RenderQuality::Small); }

    /// Shows the driver's site, and runs frames until it is built.
    DiveSiteSceneHost& Dive(const Ref<IDiveSiteDriver>& driver) {
        manager->ShowDiveSite(driver);
        auto isBuilt = [&] { return manager->CurrentHost() && manager->CurrentHost()->AllPartsReady(); };
        for (int frame = 0; frame < 20 && !isBuilt(); ++frame) RunFrames();
        if (!isBuilt()) throw InvalidOperationError("The dive site has not finished building.");
        return *As<DiveSiteSceneHost>(manager->CurrentHost());
    }
    DiveCamera& Diver() const { return DiveCamera::Of(*manager); }

    static float GroundBelow(const SceneHost& host, const engine::Vector3& point) {
        return host.GetGround()->SampleWorldHeight(point.x, point.z, host.GetVolumeBounds());
    }
    static void ExpectInWater(const SceneHost& host, const engine::Vector3& point) {
        EXPECT_GT(point.y, GroundBelow(host, point));
        EXPECT_LT(point.y, host.GetSurfaceHeight());
    }
};

}
