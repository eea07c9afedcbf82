#pragma once

namespace engine {
class AudioSource;
}

namespace game::AudioUtility {

/// Sends the source through the spatializer if the manager's settings ask for it and the source isn't flat.
void ApplySpatializer(engine::AudioSource& source);

}
