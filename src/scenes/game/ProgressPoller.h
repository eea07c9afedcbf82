#pragma once
#include "world/WorldShell.h"

namespace game {

class IQueuedOperation;
class ServiceContainer;

/// Shows the progress of a long task in an operation, by asking the task twice a second.
namespace ProgressPoller {

inline constexpr float IntervalSeconds = 0.5f;

/// Runs the task's `cover` step. Once it is ready, finishes the operation and runs `reveal`. `getProgress` may be empty.
/// If a later step throws, the error is reported and the operation cancelled.
void Start(ServiceContainer& context, SceneTransition task, const Ref<IQueuedOperation>& operation);

}

}
