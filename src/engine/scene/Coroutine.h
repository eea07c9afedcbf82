#pragma once
#include "engine/scene/Object.h"
#include <functional>
#include <string>

namespace engine {

class Component;
class Coroutine;

/// What a routine waits for before its next step.
struct Wait {
    enum class Until : std::uint8_t { Never, Update, FixedStep, FrameEnd, Time, RealTime, Routine };
    Until until = Until::Never;
    float seconds = 0;
    Ref<Coroutine> routine = {};

    /// The routine is done.
    static Wait Done() { return {}; }
    static Wait NextFrame() { return {Until::Update}; }
    /// Until the next fixed step has run.
    static Wait FixedStep() { return {Until::FixedStep}; }
    /// Until everything else of the frame has run.
    static Wait FrameEnd() { return {Until::FrameEnd}; }
    /// Game time: stands still while the time scale is 0.
    static Wait Seconds(float seconds) { return {Until::Time, seconds}; }
    static Wait RealSeconds(float seconds) { return {Until::RealTime, seconds}; }
    /// Resumes as soon as the other routine ends, or in the next frame if it already has.
    static Wait For(Ref<Coroutine> routine) { return {Until::Routine, 0, std::move(routine)}; }
};

/// Work spread over frames: a step that is called again after each wait that it returns.
/// It ends with its last step, when it is stopped, or when its component's scene object is deactivated or destroyed.
class Coroutine : public virtual game::Shared {
public:
    using Step = std::function<Wait()>;
    Coroutine(Component* owner, std::string name, Step step) : owner_(owner), name_(std::move(name)), step_(std::move(step)) {}

    bool IsRunning() const { return running_; }
    void Stop() { running_ = false; }

private:
    friend class Coroutines;
    Component* owner_;
    std::string name_;
    Step step_;
    Wait wait_;
    double dueTime_ = 0;           ///< on the clock that the wait names
    std::uint64_t waitPass_ = 0;   ///< the pass in which the wait began
    int waitFrame_ = 0;            ///< the frame in which the wait began
    bool running_ = true;
};

}
