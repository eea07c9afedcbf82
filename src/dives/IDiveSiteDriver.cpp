/*
 * Hands the driver itself to the new host, which then owns it.
 */
#include "dives/IDiveSiteDriver.h"
#include "dives/DiveSiteSceneHost.h"

namespace game {

Ref<SceneHost> IDiveSiteDriver::CreateHost() { return DiveSiteSceneHost::Create(this); }

}
