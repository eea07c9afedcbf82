#pragma once

namespace game {
class AudioEventTrigger;
}

/// A component that handles a pointer event keeps it from the objects above its own. So there is one small component for each kind of event,
/// and a trigger adds only those that it has a record for.
namespace game::UiEventForwarders {

void AddTo(AudioEventTrigger& trigger);

}
