#pragma once
#include "engine/scene/Coroutine.h"
#include <string_view>
#include <vector>

namespace engine {

struct Clock;

/// All running coroutines, in the order in which they were started.
class Coroutines {
public:
    explicit Coroutines(const Clock& clock) : clock_(clock) {}

    /// Runs the first step at once.
    Ref<Coroutine> Start(Component* owner, std::string name, Coroutine::Step step);
    /// Resumes the routines whose wait ends at this point of the frame.
    void Resume(Wait::Until point);
    /// An empty name stops all routines of the component.
    void Stop(const Component* owner, std::string_view name = {});
    /// Removes finished routines and releases their captures.
    void RemoveFinished();

private:
    void Advance(const Ref<Coroutine>& routine);
    bool IsDue(const Coroutine& routine, Wait::Until point) const;

    const Clock& clock_;
    std::vector<Ref<Coroutine>> coroutines_;
    std::uint64_t pass_ = 0;
};

}
