#include "audio/voices/OcclusionDriver.h"

namespace game {

void OcclusionDriver::RunOcclusionPass() {
    // TODO(voices): build
}

}
