/*
 * Writes the log line for a failed look-up, unless it is silent or obeys a log that is disabled.
 */
#include "audio/support/MissingName.h"
#include "audio/support/AudioLog.h"
#include "engine/scene/World.h"

namespace game {

void MissingName::Report(std::string_view name) const {
    if (thing.empty()) return;
    if (obeysLoggingDisabled && !AudioLog::IsEnabled()) return;
    engine::World::Current().log.Write(kind, "There is no " + std::string(thing) + " named " + AudioLog::Quoted(name) + ".");
}

}
