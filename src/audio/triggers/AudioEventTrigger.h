#pragma once
#include "audio/events/ICustomEventSink.h"
#include "audio/playing/SoundPlacement.h"
#include "audio/support/SoundRange.h"
#include "audio/triggers/TriggerEventKind.h"
#include "audio/triggers/TriggerEventRecord.h"
#include "base/Map.h"

namespace engine {
class Animator;
class Button;
class Slider;
class Toggle;
}

namespace game {

/// Turns what happens to its scene object into sounds and other audio actions. Give it its records while the object is still inactive:
///
///     auto trigger = object->AddComponent<AudioEventTrigger>();
///     trigger->eventRecords.Add(TriggerEventKind::Enable, {.actions = {{.groupName = "Splash"}}});
///     trigger->customEventRecords = {{.actions = {{.groupName = "Crunch"}}, .customEventEnabled = true, .customEventName = "Feed"}};
///
/// Scene code reports what the engine doesn't with `Notify`, or with one of the `TriggerMessages`.
/// A record never sets itself off: its event is held back while its actions run.
class AudioEventTrigger : public engine::Component, public ICustomEventSink {
public:
    SoundPlacement placement = SoundPlacement::FollowTransform;
    bool disabled = false;   ///< events pass, but no action runs
    bool uiMode = true;      ///< hears the pointer on a canvas, otherwise that on a collider in the scene
    bool handlesPooling = false;
    bool handlesControls = false;
    bool validateCustomEvents = true;   ///< warns at the start of actions that would fire an undefined event
    TriggerAction rangeAction;          ///< the one whose sound's range is drawn

    Map<TriggerEventKind, TriggerEventRecord> eventRecords;   ///< a kind without a record is ignored
    std::vector<TriggerEventRecord> customEventRecords;
    std::vector<TriggerEventRecord> animatorStateRecords;

    /// Reports an event. Ignored unless its kind has a record and is switched on.
    void Notify(TriggerEventKind kind);
    /// Runs the record's actions. Returns false if its limit holds the event back, or without a manager.
    /// While the manager starts up, the event passes but nothing runs.
    bool PassGate(TriggerEventRecord& record, TriggerEventKind kind);
    /// Runs one action. Completes an empty `playerName`.
    void Dispatch(const TriggerEventRecord& record, TriggerAction& action, TriggerEventKind kind);
    /// Makes the trigger forget that its object is visible. Called when it wakes, and when a pool takes the object into use.
    virtual void Reinitialise() { isVisible_ = false; }
    /// Returns the watched record of the animator state, or null.
    TriggerEventRecord* FindAnimatorStateRecord(std::string_view stateName);

    void CheckEventNames() override;
    void OnCustomEvent(std::string_view eventName, const engine::Vector3& originPosition) override;
    bool HandlesEvent(std::string_view eventName) const override;
    void Subscribe() override;
    void Unsubscribe() override;
    std::vector<TriggerEventRecord> ListEventRecords() const override { return customEventRecords; }

    /// How far the action's sound can be heard.
    static float GetActionRange(const TriggerAction& action);
    void OnDrawGizmos(SoundRange::GizmoPass pass) const;

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    void OnHierarchyChanged() override { Notify(TriggerEventKind::HierarchyChanged); }
    void OnLayerChanged() override { Notify(TriggerEventKind::LayerChanged); }
    void OnWillRenderObject() override;
    void OnParticleCollision(engine::GameObject& other) override;
    void OnMessage(std::string_view name, const std::any& value) override;

private:
    /// The sound that a press has started. Its voice may have begun another play since.
    struct HeldSound {
        PlayResult result;
        std::uint32_t playNumber = 0;
    };

    bool IsSwitchedOn(TriggerEventKind kind) const;
    /// Returns false for the second of two visible frames or presses.
    bool IsNews(TriggerEventKind kind);
    void ReleaseHeldSound();

    void ListenToWidgets();
    void StopListeningToWidgets();
    void ShowSavedValue();
    void OnSliderChanged(float value);
    void OnButtonClicked() { Notify(TriggerEventKind::ButtonClicked); }
    void OnToggleChanged(bool /*isOn*/) { Notify(TriggerEventKind::ToggleChanged); }

    engine::Wait WatchVisibility();
    void WatchAnimator();
    void CheckAnimatorStates();

    WeakRef<engine::Animator> animator_;
    WeakRef<engine::Slider> slider_;
    WeakRef<engine::Button> button_;
    WeakRef<engine::Toggle> toggle_;
    bool isVisible_ = false;
    int lastDrawnFrame_ = 0;
    bool isHeld_ = false;
    HeldSound held_;
};

}
