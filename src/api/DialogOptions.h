#pragma once

namespace game {

/// Which dialogs the player is to see for an action. The default asks for none.
struct DialogOptions {
    bool reportFailures = false;
    bool showNotices = false;
    bool confirmFirst = false;
};

}
