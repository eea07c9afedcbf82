#pragma once
#include "api/IQueuedOperation.h"
#include <functional>

namespace game {

class BuiltInTankService;
class ServiceContainer;

/// The built-in content has no scene that could take its time. These operations take a while nevertheless, for programs that show the
/// progress screen without one. Both return the result of enqueueing.
namespace TimedRuns {

/// Resets the tank's progress. Shows a tenth after one second and everything after two, and ends after three.
OperationStatus Reset(BuiltInTankService& tank, ServiceContainer& context);
/// Calls `done` after half a second, unless the operation is cancelled.
OperationStatus Wait(ServiceContainer& context, std::function<void()> done);

}

}
