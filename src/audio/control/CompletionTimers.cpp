/*
 * Holds pending callbacks in a list and runs each when its time comes or when it is finished
 * early. Ended timers are only marked, and `Advance` erases them after its loop.
 */
#include "audio/control/CompletionTimers.h"
#include "engine/scene/Time.h"
#include <utility>

namespace game {

void CompletionTimers::Start(std::string_view name, float seconds, AudioCallback done) {
    timers_.push_back({std::string(name), engine::Time::UnscaledNow() + seconds, std::move(done)});
}

void CompletionTimers::Finish(std::string_view name) {
    auto timer = std::ranges::find_if(timers_, [name](auto& timer) { return timer.active && timer.name == name; });
    if (timer != timers_.end()) Complete(*timer);
}

void CompletionTimers::Advance(FunctionRef<bool(std::string_view)> exists) {
    // Goes by index and reads the size anew, because a callback may add timers and so move the
    // list's elements.
    for (std::size_t i = 0; i < timers_.size(); ++i) {
        auto& timer = timers_[i];
        if (!timer.active) continue;
        if (!exists(timer.name)) timer.active = false;
        else if (engine::Time::UnscaledNow() >= timer.dueTime) Complete(timer);
    }
    std::erase_if(timers_, [](auto& timer) { return !timer.active; });
}

void CompletionTimers::Complete(Timer& timer) {
    // The timer is settled before the call, since the callback may move it or finish the same name
    // again.
    timer.active = false;
    auto done = std::exchange(timer.done, nullptr);
    if (done) done();
}

}
