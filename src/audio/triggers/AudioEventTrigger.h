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
/// Scene code reports what the engine doesn't with `Notify`, or with a message: see `TriggerMessages.h`.
/// While the manager starts up, events pass without an action.
class AudioEventTrigger : public engine::Component, public ICustomEventSink {
public:
    SoundPlacement placement = SoundPlacement::FollowTransform;
    bool disabled = false;   ///< events pass, but no action runs
    bool uiMode = true;      ///< hears the pointer on a canvas, otherwise on a collider in the scene
    bool handlesPooling = false;
    bool handlesControls = false;
    bool validateCustomEvents = true;   ///< warns at the start of actions that fire an undefined event
    TriggerAction rangeAction;          ///< the one whose range is drawn

    Map<TriggerEventKind, TriggerEventRecord> eventRecords;   ///< a kind without a record is ignored
    std::vector<TriggerEventRecord> customEventRecords;
    std::vector<TriggerEventRecord> animatorStateRecords;

    /// Reports an event. Ignored unless its kind has a record and is switched on.
    void Notify(TriggerEventKind kind);
    /// Runs the record's actions, unless its limit holds the event back or there is no manager. Returns whether the event passed.
    bool PassGate(TriggerEventRecord& record, TriggerEventKind kind);
    /// Runs one action.
    void Dispatch(const TriggerEventRecord& record, TriggerAction& action, TriggerEventKind kind);
    /// Forgets what is visible, and reads `animatorStateRecords` again.
    virtual void Reinitialise();

    void CheckEventNames() override;
    void OnCustomEvent(std::string_view eventName, const engine::Vector3& originPosition) override;
    bool HandlesEvent(std::string_view eventName) const override;
    void Subscribe() override;
    void Unsubscribe() override;
    std::vector<TriggerEventRecord> ListEventRecords() const override { return customEventRecords; }

    void OnDrawGizmos(SoundRange::GizmoPass pass) const;

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    void OnHierarchyChanged() override;
    void OnLayerChanged() override;
    void OnWillRenderObject() override;
    void OnParticleCollision(engine::GameObject& other) override;
    void OnMessage(std::string_view name, const std::any& value) override;
};

}
