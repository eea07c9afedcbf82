#pragma once
#include "dives/IDiveSiteDriver.h"
#include "modules/dives/DiveSiteModule.h"
#include "scenes/services/SceneBehaviour.h"

namespace engine {
class Texture2D;
}

namespace game {

class DiveStage;
class SiteFish;

/// The player's input for the diver. It is kept until it is set again, or the site is left.
struct DiverInput {
    engine::Vector3 move = {};   ///< in the diver's own space
    engine::Vector2 look = {};   ///< to the right and upwards
    bool isObserving = false;

    bool operator==(const DiverInput&) const = default;
};

/// The service of a dive site, and the driver through which a host shows it: `world.ShowDiveSite(&SceneDiveSite::Of(site))`.
/// The record's catalogue entry gives the kind of site, and its variant the seed. It brings the fish that live there. What the diver has
/// observed is offered to the player, and what is observed or scanned counts for the site's stage, if it has one.
class SceneDiveSite final : public StatelessBehaviour<DiveSiteModule>, public IDiveSiteDriver {
public:
    /// Starts the name of every dive site's thumbnail.
    static constexpr std::string_view NamePrefix = "DiveSite_";

    explicit SceneDiveSite(const ServiceSetup<DiveSiteModule>& setup);
    ~SceneDiveSite() override;
    /// Throws `std::bad_cast` for a site of another catalogue.
    static SceneDiveSite& Of(const DiveSite& site);
    /// The name of a dive site's thumbnail, among those of the tanks.
    static std::string NameOf(const TypedValue& site) { return std::string(NamePrefix) + site.GetFileName(); }

    /// Empty while the site is not shown.
    Ref<DiveSiteSceneHost> GetHost() const;
    /// Whether it is shown, and the diver is in it.
    bool HostReady() const;
    void SetInput(const DiverInput& input) { input_ = input; }
    void SetObserving(bool isObserving) { input_.isObserving = isObserving; }
    /// Returns the site from above, or null while it is not shown.
    const Ref<engine::Texture2D>& GetMap() const { return map_; }

    // IDiveSiteDriver
    void AttachHost(const Ref<DiveSiteSceneHost>& host) override;
    /// Gives the default site once the record is gone.
    std::int32_t GetKind() const override;
    std::int32_t GetSeed() const override { return Choice(); }
    /// The diver scans in the stage that asks for it, until that is finished.
    DiveActivity GetActivityMode() const override { return UsesSecondLook() ? DiveActivity::Scan : DiveActivity::Explore; }
    bool UsesSecondLook() const override;
    bool AllowsPlacement(int /*index*/) const override { return true; }

    void OnHostReady() override;
    engine::Coroutine::Step RunScene() override { return {}; }
    bool CanSave() const override { return HostReady(); }
    void OnHostCleared() override;

    engine::Vector2 GetLookInput() override { return input_.look; }
    engine::Vector3 GetMoveInput() override { return input_.move; }
    bool IsObserving() const override { return input_.isObserving; }

    void OnTargetScanned() override { FollowScans(); }
    void OnFocusChanged(bool /*inFocus*/) override {}
    void ReportObservation(float progress, const Ref<ICreatureHolder>& observed) override;
    void EndObservation(bool /*creatureInView*/) override {}

private:
    /// Returns the stage that is played here, or null.
    Ref<DiveStage> FindStage() const;
    void AddFish(DiveSiteSceneHost& host);
    /// Reports to the stage what is scanned, and lets the diver only explore once nothing is left.
    void FollowScans();
    /// Returns whether the species is new to the player.
    bool Report(const SiteFish& fish) const;

    WeakRef<DiveSite> site_;   ///< a host may keep this service beyond its record
    WeakRef<DiveSiteSceneHost> host_;
    DiverInput input_;
    // While the site is shown
    std::vector<Ref<SiteFish>> fish_;
    Ref<engine::Texture2D> map_;
};

}
