#pragma once
#include "motion/kinds/TweenSetUp.h"

namespace game {

/// Runs one tween on its scene object: waits for the delay, steps until the run is over, then repeats or disposes of itself.
/// It steps in frames, or in fixed steps if the object has a rigid body. Disabling it pauses it. Main thread only.
class TweenEngine final : public engine::Component {
public:
    /// Starts the tween that the table describes, which has clean keys, a kind and its method. The tween keeps the table.
    /// Throws `CastError` for a setting or a receiver of the wrong type.
    static Ref<TweenEngine> LaunchWithDefaults(engine::GameObject& target, const Ref<TweenArgs>& args);
    /// All tweens that have not ended, the latest first.
    static std::vector<Ref<TweenEngine>> Registry();

    explicit TweenEngine(const Ref<TweenArgs>& args);
    ~TweenEngine() override;

    const TweenSettings& Settings() const { return settings_; }
    /// Ends the tween where it is, without a callback. Calling it again does nothing.
    void Dispose() { Destroy(this); }

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void FixedUpdate() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    /// `Idle` before the start, and while a run begins or ends.
    enum class Phase : std::uint8_t { Idle, Waiting, Running };

    /// The table's entries for one callback.
    struct Callback {
        const TweenArg* message = nullptr;                   ///< null: nothing is sent
        const Ref<engine::GameObject>* receiver = nullptr;   ///< null: the tween's own object
        std::string_view argumentKey;
    };
    Callback FindCallback(std::string_view key, std::string_view receiverKey, std::string_view argumentKey) const;
    void Send(const Callback& callback);

    void BeginRunAfterDelay();
    void BeginRun();
    void SetUp();
    /// Of two tweens of one kind and method, disposes of the running one, or of this one if both have the same arguments.
    void ConflictCheck();
    void Step();
    void AdvanceClock();
    void Finish();
    void Repeat();

    Ref<TweenArgs> args_;
    TweenSettings settings_;
    TweenSteps steps_;
    Callback onStart_, onUpdate_, onComplete_;
    Ref<engine::Rigidbody> body_;
    Phase phase_ = Phase::Idle;
    bool reversed_ = false;      ///< in the backward half of a ping-pong
    bool facesTarget_ = false;   ///< turns to the table's facing target while it runs
    float elapsed_ = 0;
    float progress_ = 0;
    double dueTime_ = 0;      ///< the game time at which the delay ends
    double pausedTime_ = 0;   ///< the game time at which it was last disabled
    double lastRealClock_ = 0;
};

}
