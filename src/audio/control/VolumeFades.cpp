#include "audio/control/VolumeFades.h"

namespace game {

void VolumeFades::FadeOutGroup(std::string_view /*groupName*/, float /*seconds*/) {
    // TODO(playing): build
}

}
