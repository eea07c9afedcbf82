#pragma once
#include "base/Ref.h"

namespace engine {
class Texture2D;
}

namespace game {

class DiveSiteSceneHost;

/// Returns the site's ground from above, with what stands on it. The far side is at the top. Requires a site that has been built.
Ref<engine::Texture2D> DrawSiteMap(const DiveSiteSceneHost& host);

}
