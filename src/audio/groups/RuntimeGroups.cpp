#include "audio/groups/RuntimeGroups.h"

namespace game {

void RuntimeGroups::DeleteGroup(std::string_view /*name*/) {
    // TODO(playing): build
}

}
