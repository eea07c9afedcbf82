/*
 * Drives one tween through its phases, from launch to disposal. The launch fills in the table's id
 * and target, and the constructor reads settings and callbacks from that table. Start then begins
 * a run at once or waits for the delay, and each step applies the progress before it advances the
 * clock. Conflict check and set-up happen in the first run only, because `steps_` survives
 * repeats. Callbacks and steps can destroy objects, this tween included, so the code asks `Alive`
 * again after them.
 */
#include "motion/TweenEngine.h"
#include "core/values/Uuid.h"
#include "engine/scene/World.h"
#include "motion/TweenText.h"
#include "motion/TweenUpdates.h"

namespace game {

using namespace engine;

namespace {

/// All tweens that exist, the latest last.
std::vector<TweenEngine*> launched;

double RealClock() { return World::Current().clock.unscaledTime; }

// The id has to be left out because each launch without one gets a random one, so two equal
// launches would never match. Keys, values and their order must all agree.
bool AreEqualButForId(const TweenArgs& a, const TweenArgs& b) {
    return std::ranges::equal(a.GetEntries(), b.GetEntries(), [](auto& first, auto& second) {
        return first.first == second.first && (first.first == TweenText::Id || first.second == second.second);
    });
}

}

Ref<TweenEngine> TweenEngine::LaunchWithDefaults(GameObject& target, const Ref<TweenArgs>& args) {
    if (!args->Contains(TweenText::Id)) args->Set(TweenText::Id, Uuid::Random().ToString());
    if (!args->Contains(TweenText::Target)) args->Set(TweenText::Target, WeakRef<GameObject>(&target));
    return target.AddComponent<TweenEngine>(args);
}

std::vector<Ref<TweenEngine>> TweenEngine::Registry() {
    std::vector<Ref<TweenEngine>> tweens;
    // Walks backwards for the latest first, and skips tweens that are destroyed but still listed.
    // The result is a separate list, so a caller may stop tweens while going through it.
    for (auto tween = launched.rbegin(); tween != launched.rend(); ++tween)
        if (Alive(*tween)) tweens.emplace_back(*tween);
    return tweens;
}

TweenEngine::TweenEngine(const Ref<TweenArgs>& args) : args_(args), settings_(*args) {
    onStart_ = FindCallback(TweenText::OnStart, TweenText::OnStartTarget, TweenText::OnStartParams);
    onUpdate_ = FindCallback(TweenText::OnUpdate, TweenText::OnUpdateTarget, TweenText::UpdateValue);
    onComplete_ = FindCallback(TweenText::OnComplete, TweenText::OnCompleteTarget, TweenText::OnCompleteParams);
    // Comes last because the lines above may throw. The destructor does not run for a half-built
    // object, so an earlier entry would stay behind as a dangling pointer.
    launched.push_back(this);
}

TweenEngine::~TweenEngine() { std::erase(launched, this); }

void TweenEngine::Awake() { body_ = GetGameObject().GetComponent<Rigidbody>(); }

void TweenEngine::OnDisable() { pausedTime_ = Time::NowAsDouble(); }

void TweenEngine::OnEnable() {
    // Moves the end of the delay by the length of the pause: due at 10, disabled at 8 and enabled
    // at 13, the tween is due at 15. Before the first start the sum has no effect, as only the
    // waiting phase reads it.
    dueTime_ += Time::NowAsDouble() - pausedTime_;
    // Otherwise a real-time run would count the whole pause in its next step.
    lastRealClock_ = RealClock();
}

void TweenEngine::Start() { BeginRunAfterDelay(); }

void TweenEngine::FixedUpdate() {
    if (body_ && phase_ == Phase::Running) Step();
}

void TweenEngine::Update() {
    if (phase_ == Phase::Running) {
        if (!body_) Step();
    } else if (phase_ == Phase::Waiting && Time::NowAsDouble() >= dueTime_) {
        // Nothing advances the real clock during the delay, so without this the first step would
        // add the delay to the run.
        lastRealClock_ = RealClock();
        BeginRun();
    }
}

void TweenEngine::LateUpdate() {
    if (facesTarget_ && phase_ == Phase::Running) Tweens::LookUpdate(GetGameObject(), args_);
}

void TweenEngine::OnDestroy() { onStart_ = onUpdate_ = onComplete_ = {}; }

// The pointers lead into the table, which `args_` keeps alive. The argument is kept as a key and
// looked up at each sending, since a value tween changes it while it runs.
TweenEngine::Callback TweenEngine::FindCallback(std::string_view key, std::string_view receiverKey, std::string_view argumentKey) const {
    auto message = args_->Find(key);
    if (!message || !message->Any().has_value() || args_->Contains(TweenText::IsChild)) return {};
    auto receiver = args_->Find(receiverKey);
    return {.message = message, .receiver = receiver ? &receiver->As<Ref<GameObject>>() : nullptr, .argumentKey = argumentKey};
}

void TweenEngine::Send(const Callback& callback) {
    if (!callback.message) return;
    auto message = callback.message->Find<std::string>();
    if (!message) {
        Debug::LogError(TweenText::CallbackTypeMessage);
        return Dispose();
    }
    auto receiver = callback.receiver ? *callback.receiver : Ref<GameObject>(&GetGameObject());
    // A receiver that is gone loses the message, but the tween goes on.
    if (!Alive(receiver)) return;
    if (auto argument = args_->Find(callback.argumentKey)) receiver->SendMessage(*message, argument->Any());
    else receiver->SendMessage(*message);
}

void TweenEngine::BeginRunAfterDelay() {
    if (!(settings_.delay > 0)) return BeginRun();
    phase_ = Phase::Waiting;
    dueTime_ = Time::NowAsDouble() + settings_.delay;
}

void TweenEngine::BeginRun() {
    phase_ = Phase::Idle;
    // The start message goes out before every run, repeats included, and before set-up in the
    // first one.
    Send(onStart_);
    if (!steps_.apply && Alive(this)) ConflictCheck();
    if (!steps_.apply && Alive(this)) SetUp();
    if (steps_.subject && !Alive(steps_.subject)) Dispose();
    if (!Alive(this)) return;

    if (steps_.begin) steps_.begin();
    // A run without length starts at its end, so the next step finishes it and `AdvanceClock`
    // never divides by a time of zero.
    if (!(settings_.time > 0)) progress_ = reversed_ ? 0 : 1;
    phase_ = Phase::Running;
}

void TweenEngine::SetUp() {
    Debug::Contain(typeid(*this), [this] { steps_ = SetUpTargets({GetGameObject(), body_, *args_, settings_}); });
    // Without an apply step there is nothing to run, so the tween ends here.
    if (!steps_.apply) return Dispose();

    auto& kind = settings_.kind;
    facesTarget_ =
        args_->Contains(TweenText::FacingTarget) && (kind == TweenText::Move || kind == TweenText::Shake || kind == TweenText::Punch);
}

// This tween is still `Idle`, so it passes over itself. A running tween of the same kind but
// another method ends the search and both go on.
void TweenEngine::ConflictCheck() {
    for (auto& other : GetGameObject().GetComponents<TweenEngine>()) {
        if (other->settings_.kind == TweenText::Value) return;
        if (other->phase_ != Phase::Running || other->settings_.kind != settings_.kind) continue;
        if (other->settings_.method != settings_.method) return;
        if (!AreEqualButForId(*args_, *other->args_)) return other->Dispose();
        Dispose();
    }
}

// With a time of 1 and frames of 0.4, the steps apply 0, 0.4 and 0.8. The clock then stands at
// 1.2, and the next step finishes with exactly 1.
void TweenEngine::Step() {
    if (steps_.subject && !Alive(steps_.subject)) return Dispose();
    if (reversed_ ? progress_ <= 0 : progress_ >= 1) return Finish();
    steps_.apply(progress_);
    Send(onUpdate_);
    AdvanceClock();
}

void TweenEngine::AdvanceClock() {
    if (settings_.realTime) {
        const auto now = RealClock();
        elapsed_ += float(now - lastRealClock_);
        lastRealClock_ = now;
    } else {
        elapsed_ += Time::DeltaTime();
    }
    progress_ = reversed_ ? 1 - elapsed_ / settings_.time : elapsed_ / settings_.time;
}

void TweenEngine::Finish() {
    phase_ = Phase::Idle;
    // Removes the overshoot: 1.2 becomes 1, and -0.2 at the end of a backward run becomes 0.
    progress_ = progress_ > 0.5f ? 1 : 0;
    steps_.apply(progress_);
    // Lets the receiver of a value tween see the exact end value too.
    if (settings_.kind == TweenText::Value) Send(onUpdate_);

    auto repeats = settings_.loop == TweenLoopType::Loop || settings_.loop == TweenLoopType::PingPong;
    if (repeats && Alive(this)) Repeat();
    else Dispose();
    Send(onComplete_);
}

void TweenEngine::Repeat() {
    elapsed_ = 0;
    if (settings_.loop == TweenLoopType::PingPong) {
        // The progress stays at the end just reached, which is where the opposite run starts.
        reversed_ = !reversed_;
    } else {
        progress_ = 0;
        // Puts the object back at once, so that it waits out a delay at the start and not at the
        // end.
        steps_.apply(progress_);
    }
    BeginRunAfterDelay();
}

}
