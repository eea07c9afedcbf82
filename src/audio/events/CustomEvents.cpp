#include "audio/events/CustomEvents.h"

namespace game {

void CustomEvents::RaiseCustomEvent(std::string_view /*eventName*/, const Ref<engine::Transform>& /*origin*/, IfRepeated /*ifRepeated*/) {
    // TODO(voices): build
}

void CustomEvents::FlushQueuedCustomEvents() {
    // TODO(voices): build
}

void CustomEvents::ResetLastFiredFrames() {
    // TODO(voices): build
}

}
