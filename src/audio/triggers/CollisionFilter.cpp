/*
 * Tests an object's layer and tag against lists: a test that is off passes, one that is on with an
 * empty list refuses everything.
 */
#include "audio/triggers/CollisionFilter.h"
#include "engine/scene/GameObject.h"
#include <algorithm>

namespace game {

bool CollisionFilter::Accepts(const engine::GameObject& other) const {
    if (useLayerFilter && std::ranges::find(layers, other.Layer()) == layers.end()) return false;
    return !useTagFilter || std::ranges::find(tags, other.tag) != tags.end();
}

}
