#pragma once
#include "modules/walls/WallBackgroundModule.h"
#include "scenes/services/SceneBehaviour.h"
#include "scenes/tank/TankLink.h"

namespace game {

class WallBackgroundDefinition;

/// The base of the services of wall backgrounds. A tank shows the first of its backgrounds.
class SceneWallBackground : public StatelessBehaviour<WallBackgroundModule>, public TankLink {
public:
    using StatelessBehaviour::StatelessBehaviour;
    /// Returns a service of the class for the record's kind.
    static Ref<SceneWallBackground> Create(const ServiceSetup<WallBackgroundModule>& setup);
    /// Throws `std::bad_cast` for a background of another catalogue.
    static SceneWallBackground& Of(const WallBackground& wall);

    /// The key of its entry in the scene's registries.
    const std::string& Key() const;
    /// Puts the flat picture on the host's glass. Logs a warning if the scene lacks it.
    void ShowFlat(SceneHost& host);

    void SetFirstColour(engine::Color32) override { Refresh(); }
    void SetSecondColour(engine::Color32) override { Refresh(); }
    void OnPictureChanged(AssetSlotLoader&) override { Refresh(); }
    void OnCoatingChanged(IWallCoatingService*, IWallCoatingService*) override {}

protected:
    /// Returns what the glass shows; empty if the scene lacks it.
    virtual Ref<WallBackgroundDefinition> FlatLook() const;
    WaterEffect ComputeWaterEffect() const override { return {}; }

private:
    void Refresh();
};

/// A picture that comes with the game.
class ScenePlainWallBackground final : public SceneWallBackground {
public:
    using SceneWallBackground::SceneWallBackground;
};

/// A gradient of the record's two colours.
class SceneColouredWallBackground final : public SceneWallBackground {
public:
    using SceneWallBackground::SceneWallBackground;

private:
    Ref<WallBackgroundDefinition> FlatLook() const override;
};

/// The player's own picture, or the default one while there is none.
class ScenePictureWallBackground final : public SceneWallBackground {
public:
    using SceneWallBackground::SceneWallBackground;

private:
    Ref<WallBackgroundDefinition> FlatLook() const override;
};

}
