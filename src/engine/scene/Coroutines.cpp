/*
 * Runs coroutines as steps that each return the next wait. Start and Resume both go through
 * Advance, which runs one step and records the pass, frame and due time of its wait; IsDue later
 * checks these. Stopped and finished routines are only marked, and stay in the list until
 * RemoveFinished.
 */
#include "engine/scene/Coroutines.h"
#include "engine/scene/Time.h"
#include "engine/system/Debug.h"

namespace engine {

Ref<Coroutine> Coroutines::Start(Component* owner, std::string name, Coroutine::Step step) {
    auto routine = New<Coroutine>(owner, std::move(name), std::move(step));
    coroutines_.push_back(routine);
    Advance(routine);
    return routine;
}

void Coroutines::Advance(const Ref<Coroutine>& routine) {
    // The wait is reset to Never first, so a step that throws ends its routine.
    routine->wait_ = {};
    Debug::Contain(typeid(Coroutine), [&] { routine->wait_ = routine->step_(); });
    auto& wait = routine->wait_;
    routine->waitPass_ = pass_;
    routine->waitFrame_ = clock_.frameCount;
    // Seconds(2) returned at game time 10 is due at 12.
    routine->dueTime_ = (wait.until == Wait::Until::RealTime ? clock_.unscaledTime : clock_.time) + wait.seconds;
    if (wait.until != Wait::Until::Never) return;

    routine->running_ = false;
    // Goes by index and holds a reference, since a step may start routines and so reallocate the
    // list.
    for (std::size_t i = 0; i < coroutines_.size(); ++i)
        if (auto waiting = coroutines_[i]; waiting->running_ && waiting->wait_.routine == routine) Advance(waiting);
}

bool Coroutines::IsDue(const Coroutine& routine, Wait::Until point) const {
    // A routine that was started or advanced in this pass waits for a later one, even though the
    // loop in Resume still reaches it.
    if (!routine.running_ || routine.waitPass_ == pass_) return false;
    auto& wait = routine.wait_;
    if (point != Wait::Until::Update) return wait.until == point;
    // NextFrame returned in frame 7 resumes in frame 8 at the earliest, even if the update pass of
    // frame 7 is still to come.
    if (routine.waitFrame_ == clock_.frameCount) return false;
    switch (wait.until) {
        case Wait::Until::Update: return true;
        case Wait::Until::Time: return clock_.time >= routine.dueTime_;
        case Wait::Until::RealTime: return clock_.unscaledTime >= routine.dueTime_;
        // Serves routines that had already ended when the wait began; Advance resumes the other
        // waiters itself.
        case Wait::Until::Routine: return !wait.routine || !wait.routine->running_;
        default: return false;
    }
}

void Coroutines::Resume(Wait::Until point) {
    ++pass_;
    for (std::size_t i = 0; i < coroutines_.size(); ++i)
        if (auto routine = coroutines_[i]; IsDue(*routine, point)) Advance(routine);
}

void Coroutines::Stop(const Component* owner, std::string_view name) {
    for (auto& routine : coroutines_)
        if (routine->owner_ == owner && (name.empty() || routine->name_ == name)) routine->Stop();
}

void Coroutines::RemoveFinished() {
    // a capture's destructor may start or stop routines, so captures are released after the list is updated
    std::vector<Ref<Coroutine>> finished;
    std::erase_if(coroutines_, [&](auto& routine) {
        if (routine->running_) return false;
        finished.push_back(routine);
        return true;
    });
    for (auto& routine : finished) {
        routine->step_ = nullptr;
        routine->wait_ = {};
    }
}

}
