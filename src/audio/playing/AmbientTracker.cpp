#include "audio/playing/AmbientTracker.h"

namespace game {

void AmbientTracker::Tick() {
    // TODO(playing): build
}

}
