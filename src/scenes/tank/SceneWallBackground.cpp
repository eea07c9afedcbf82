/*
 * Decides what flat picture a wall background gives, and puts it on a host's glass. Create picks
 * the class by the record's kind, and FlatLook is where the coloured and picture classes depart
 * from the base, which looks its picture up in the registry by key. A change of colour or picture
 * comes back through Refresh, and reaches the glass only while this is the tank's first
 * background.
 */
#include "scenes/tank/SceneWallBackground.h"
#include "modules/walls/WallBackground.h"
#include "scenes/tank/SceneModelledWallBackground.h"
#include "scenes/tank/SceneTank.h"
#include "world/glass/HostSurround.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

Ref<SceneWallBackground> SceneWallBackground::Create(const ServiceSetup<WallBackgroundModule>& setup) {
    switch (setup.record.BackgroundKind()) {
        case WallBackgroundKind::Coloured: return New<SceneColouredWallBackground>(setup);
        case WallBackgroundKind::Picture: return New<ScenePictureWallBackground>(setup);
        case WallBackgroundKind::Modelled: return New<SceneModelledWallBackground>(setup);
        default: return New<ScenePlainWallBackground>(setup);
    }
}

SceneWallBackground& SceneWallBackground::Of(const WallBackground& wall) { return dynamic_cast<SceneWallBackground&>(wall.GetService()); }

const std::string& SceneWallBackground::Key() const { return GetRecord().GetData().identity.GetKey(); }

void SceneWallBackground::ShowFlat(SceneHost& host) {
    auto look = FlatLook();
    if (!look) return engine::Debug::LogWarning("The wall background " + Key() + " is not shown: the scene lacks it.");
    host.Surround().SetWallBackground(*look);
    host.GetWorld().RequestRefresh();
}

void SceneWallBackground::Refresh() {
    // The host is tested first, so nothing more is asked while the tank is not shown. A change to
    // the second of two backgrounds leaves the glass alone.
    if (auto host = GetHost(); host && GetTank()->FirstWallBackground() == this) ShowFlat(*host);
}

Ref<WallBackgroundDefinition> SceneWallBackground::FlatLook() const { return WallBackgroundRegistry::Instance()->TryGet(Key()); }

Ref<WallBackgroundDefinition> SceneColouredWallBackground::FlatLook() const {
    auto& colours = *GetRecord().Colours();
    return WallBackgroundDefinition::Create(colours.first.Get(), colours.second.Get());
}

Ref<WallBackgroundDefinition> ScenePictureWallBackground::FlatLook() const {
    auto& slot = *GetRecord().PictureSlot();
    // Null stands both for a slot without a picture and for a missing texture, so both end at the
    // default picture.
    Ref<engine::Texture> picture = slot.Status().HasPicture() ? slot.GetTexture() : nullptr;
    return WallBackgroundDefinition::CreateForObject(picture ? picture : WallBackgroundRegistry::Instance()->DefaultPicture());
}

}
