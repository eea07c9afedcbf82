/*
 * Routes engine callbacks, widget signals, messages, custom events and animator states to the
 * audio actions stored in records. Most kinds enter through Notify, which drops those that are
 * switched off or no news and looks up the record. Custom events, animator states and particle
 * hits pick their records themselves and go straight to PassGate. PassGate applies the repeat
 * limit and hands each action to Dispatch, which runs it through an ActionRun. Awake must have
 * found the widgets and the animator before OnEnable starts listening to them.
 */
#include "audio/triggers/AudioEventTrigger.h"
#include "audio/AudioManager.h"
#include "audio/events/CustomEvents.h"
#include "audio/mixing/AudioPrefs.h"
#include "audio/support/AudioLog.h"
#include "audio/triggers/ActionRun.h"
#include "audio/triggers/TriggerMessages.h"
#include "audio/triggers/UiEventForwarders.h"
#include "audio/voices/SoundVoice.h"
#include "engine/effects/Animator.h"
#include "engine/scene/Time.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"

namespace game {

using AudioLog::Quoted;
using Kind = TriggerEventKind;

namespace {
// Names the coroutine, so that OnWillRenderObject can end an earlier watch before it starts
// another.
constexpr auto VisibilityWatch = "Visibility";

// Both ends are included. The result rests on the order in which TriggerEventKind declares its
// values, so moving or inserting a kind can change which switch governs it.
bool IsBetween(Kind kind, Kind first, Kind last) { return kind >= first && kind <= last; }

bool Watches(const TriggerEventRecord& record) { return record.animatorStateEnabled && !record.animatorStateName.empty(); }

/// The player's choice that the action changes. Nothing if there is none, or several.
std::optional<float> SavedVolumeOf(const TriggerAction& action) {
    // An action on all buses or all groups has no single volume that a slider could show.
    switch (action.savedSettingsCommand) {
        case SettingsCommand::SaveBusVolume: return action.allBuses ? std::nullopt : AudioPrefs::GetSavedBusVolume(action.busName);
        case SettingsCommand::SaveGroupVolume: return action.allGroups ? std::nullopt : AudioPrefs::GetSavedGroupVolume(action.groupName);
        case SettingsCommand::SaveMasterVolume: return AudioPrefs::GetSavedMasterVolume();
        case SettingsCommand::SavePlaylistMasterVolume: return AudioPrefs::GetSavedPlaylistMasterVolume();
        default: return {};
    }
}

// An empty event name matches nothing, not even a record whose own name is empty.
bool Handles(const TriggerEventRecord& record, std::string_view eventName) {
    return record.customEventEnabled && !eventName.empty() && record.customEventName == eventName;
}
}

// The two pointer ranges exclude each other through `uiMode`. Kinds outside the four ranges are
// always on.
bool AudioEventTrigger::IsSwitchedOn(Kind kind) const {
    if (IsBetween(kind, Kind::PointerEnter, Kind::PointerRelease)) return !uiMode;
    if (IsBetween(kind, Kind::UiPointerEnter, Kind::UiCancel)) return uiMode;
    if (IsBetween(kind, Kind::Spawned, Kind::Despawned)) return handlesPooling;
    if (IsBetween(kind, Kind::ControlClicked, Kind::ControlLeft)) return handlesControls;
    return true;
}

// Changes the state while answering, so ask once per event. The first press finds `isHeld_` false
// and sets it; a second returns false until ReleaseHeldSound clears the flag. BecameInvisible
// always counts as news.
bool AudioEventTrigger::IsNews(Kind kind) {
    switch (kind) {
        case Kind::BecameVisible: return !std::exchange(isVisible_, true);
        case Kind::BecameInvisible: isVisible_ = false; return true;
        case Kind::PointerPress: return !std::exchange(isHeld_, true);
        default: return true;
    }
}

void AudioEventTrigger::Notify(Kind kind) {
    // The order matters: a kind that is switched off must not reach IsNews and change the visible
    // or held state.
    if (IsSwitchedOn(kind) && IsNews(kind)) {
        // Forgets the visibility from the object's previous use before the actions run, so its
        // next drawn frame is news again.
        if (kind == Kind::Spawned) Reinitialise();
        if (auto record = eventRecords.TryGetValue(kind)) PassGate(*record, kind);
    }
    // Stands outside the condition, so the held state is cleared even if the release is switched
    // off, has no record or is held back by its limit. Actions of the release record have run by
    // then.
    if (kind == Kind::PointerRelease) ReleaseHeldSound();
}

bool AudioEventTrigger::PassGate(TriggerEventRecord& record, Kind kind) {
    // `isRunning` stops the loop in which an action fires an event that leads back to the same
    // record.
    if (record.isRunning || !record.limit.CanRetrigger() || !AudioManager::GetInstanceSilently()) return false;
    // Noted before the actions run and before the check for the start-up, so an event that passes
    // then counts towards the limit too.
    record.limit.NotePass();
    if (AudioManager::IsStartingUp()) return true;

    record.isRunning = true;
    // The flag is cleared only after the loop. An exception that escaped from it would leave the
    // record blocked for good, so each action runs in a Contain of its own.
    for (auto& action : record.actions) engine::Debug::Contain(typeid(*this), [&] { Dispatch(record, action, kind); });
    record.isRunning = false;
    return true;
}

void AudioEventTrigger::Dispatch(const TriggerEventRecord& record, TriggerAction& action, Kind kind) {
    auto manager = AudioManager::GetInstanceSilently();
    // Checked for each action, because an earlier one may have changed the situation and because
    // callers can come here without PassGate. `disabled` is tested only at this point, so a
    // disabled trigger still uses up its limits.
    if (disabled || !manager || AudioManager::IsQuitting()) return;
    ActionRun run(*this, record, action, kind, *manager);
    switch (action.category) {
        case ActionCategory::SoundOp: {
            auto result = run.PlaySound();
            // The play number is kept along with the voice, so that the release can tell this play
            // from a later one. A further SoundOp in the same press replaces what is held.
            if (kind == Kind::PointerPress) held_ = {result, result.voice ? result.voice->GetPlayNumber() : 0};
            return;
        }
        case ActionCategory::GroupOp: return run.RunGroupCommands();
        case ActionCategory::BusOp: return run.RunBusCommands();
        case ActionCategory::PlaylistOp: return run.RunPlaylistCommand();
        case ActionCategory::EventOp: return run.FireEvent();
        case ActionCategory::GlobalOp: return run.RunGlobalCommand();
        case ActionCategory::SnapshotOp: return run.BlendSnapshots();
        case ActionCategory::SettingsOp: return run.SaveSettings();
    }
}

void AudioEventTrigger::ReleaseHeldSound() {
    isHeld_ = false;
    // Emptied before any of the returns below, so a second release finds nothing to stop.
    auto [result, playNumber] = std::exchange(held_, {});
    auto record = eventRecords.TryGetValue(Kind::PointerRelease);
    // Without a PointerRelease record the sound simply plays on.
    if (!record || !result || !engine::Alive(result.voice)) return;
    auto& voice = *result.voice;
    // The next play of a chained group counts as the same sound, but not one that another caller has started.
    if (!voice.IsStillInPlay(playNumber) && !voice.IsAttachedTo(GetTransform())) return;
    if (record->releaseAction == ReleaseAction::Stop) voice.Stop({.endPlayPhaseFirst = true});
    if (record->releaseAction == ReleaseAction::FadeOut) voice.FadeOutAndStop(record->releaseFadeSeconds);
}

// References to components that the object lacks stay empty, and the Alive checks elsewhere skip
// them.
void AudioEventTrigger::Awake() {
    auto& object = GetGameObject();
    animator_ = object.GetComponent<engine::Animator>();
    slider_ = object.GetComponent<engine::Slider>();
    button_ = object.GetComponent<engine::Button>();
    toggle_ = object.GetComponent<engine::Toggle>();
    if (uiMode) UiEventForwarders::AddTo(*this);
    Reinitialise();
}

void AudioEventTrigger::OnEnable() {
    ListenToWidgets();
    // A release may not have arrived while the trigger was off. A leftover `isHeld_` would make
    // the next press no news.
    held_ = {};
    isHeld_ = false;
    Subscribe();
    WatchAnimator();
    // Comes last, so that the trigger is already registered as a receiver when an Enable action
    // fires a custom event.
    Notify(Kind::Enable);
}

void AudioEventTrigger::Start() {
    CheckEventNames();
    Notify(Kind::Start);
}

void AudioEventTrigger::OnDisable() {
    StopListeningToWidgets();
    // Ends the visibility watch and the animator polling, neither of which may go on while the
    // trigger is off.
    StopAllCoroutines();
    if (!AudioManager::GetInstanceSilently() || AudioManager::IsQuitting()) return;
    Unsubscribe();
    // The watch has just been stopped and can no longer report this itself.
    if (isVisible_) Notify(Kind::BecameInvisible);
    Notify(Kind::Disable);
}

// Custom events

void AudioEventTrigger::CheckEventNames() {
    auto manager = AudioManager::GetInstanceSilently();
    if (!validateCustomEvents || !manager) return;
    auto check = [&](const TriggerEventRecord& record) {
        for (auto& action : record.actions)
            if (action.category == ActionCategory::EventOp && !manager->Events().IsCustomEventDefined(action.customEventName))
                AudioLog::LogWarning("The trigger on " + Quoted(GetGameObject().name) + " fires the custom event " +
                                     Quoted(action.customEventName) + ", which is not defined.");
    };
    // These records are checked without a condition, whereas those below are skipped if they are
    // switched off or unnamed, since they can't run.
    for (auto [kind, record] : eventRecords) check(record);
    for (auto& record : customEventRecords)
        if (record.customEventEnabled && !record.customEventName.empty()) check(record);
    for (auto& record : animatorStateRecords)
        if (Watches(record)) check(record);
}

// Several records may handle the same event. Each passes or fails by its own limit.
void AudioEventTrigger::OnCustomEvent(std::string_view eventName, const engine::Vector3& /*originPosition*/) {
    for (auto& record : customEventRecords)
        if (Handles(record, eventName)) PassGate(record, Kind::CustomEvent);
}

bool AudioEventTrigger::HandlesEvent(std::string_view eventName) const {
    return std::ranges::any_of(customEventRecords, [&](auto& record) { return Handles(record, eventName); });
}

// Without records the trigger doesn't register, so the first one must be there before OnEnable;
// one added later is heard only after another Subscribe.
void AudioEventTrigger::Subscribe() {
    if (customEventRecords.empty()) return;
    if (auto manager = AudioManager::GetInstance()) manager->Events().RegisterReceiver(*this, GetTransform());
}

void AudioEventTrigger::Unsubscribe() {
    // Mirrors the test in Subscribe, so the list must not be emptied while the trigger is
    // registered.
    if (customEventRecords.empty()) return;
    if (auto manager = AudioManager::GetInstance()) manager->Events().UnregisterReceiver(*this);
}

// The engine's calls

void AudioEventTrigger::OnParticleCollision(engine::GameObject& other) {
    auto record = eventRecords.TryGetValue(Kind::ParticleCollision);
    // The filter needs the other object, which Notify doesn't carry. It is asked first, so a
    // rejected hit doesn't use up the limit.
    if (record && record->filter.Accepts(other)) PassGate(*record, Kind::ParticleCollision);
}

void AudioEventTrigger::OnMessage(std::string_view name, const std::any& value) {
    if (auto kind = TriggerMessages::Find(name, value)) Notify(*kind);
}

void AudioEventTrigger::OnWillRenderObject() {
    // Noted on every call, before the early return, because WatchVisibility measures from this
    // frame.
    lastDrawnFrame_ = engine::Time::FrameCount();
    // A record for BecameInvisible alone is enough to go on, since the BecameVisible notice is
    // what sets `isVisible_`.
    if (isVisible_ || !(eventRecords.ContainsKey(Kind::BecameVisible) || eventRecords.ContainsKey(Kind::BecameInvisible))) return;
    Notify(Kind::BecameVisible);
    // After Reinitialise an old watch may still be waiting. Left alone, it would run beside the
    // new one.
    StopCoroutine(VisibilityWatch);
    StartCoroutine([this] { return WatchVisibility(); }, VisibilityWatch);
}

engine::Wait AudioEventTrigger::WatchVisibility() {
    if (!isVisible_) return engine::Wait::Done();
    // A gap of one frame is tolerated, as this step may run before the object is drawn in the
    // present frame. Last drawn in frame 100, it still counts as visible in 101 and is reported
    // invisible in 102.
    if (engine::Time::FrameCount() - lastDrawnFrame_ <= 1) return engine::Wait::NextFrame();
    Notify(Kind::BecameInvisible);
    return engine::Wait::Done();
}

// Animator states

void AudioEventTrigger::WatchAnimator() {
    if (disabled || !engine::Alive(animator_) || std::ranges::none_of(animatorStateRecords, Watches)) return;
    // The first step only waits, so the states are first checked one step later. The polling has
    // no end of its own and runs until OnDisable stops it.
    StartCoroutine([this, isFirstStep = true]() mutable {
        if (!isFirstStep) CheckAnimatorStates();
        isFirstStep = false;
        return engine::Wait::NextFrame();
    });
}

void AudioEventTrigger::CheckAnimatorStates() {
    if (!engine::Alive(animator_)) return;
    for (auto& record : animatorStateRecords) {
        if (!Watches(record)) continue;
        auto isCurrent = animator_->GetCurrentState().IsName(record.animatorStateName);
        // Stored even if PassGate then refuses, so only the change into the state counts and a
        // refused entry isn't tried again while the state lasts. A state entered and left between
        // two steps goes unnoticed.
        auto wasCurrent = std::exchange(record.animatorStateActive, isCurrent);
        if (isCurrent && !wasCurrent) PassGate(record, Kind::AnimatorState);
    }
}

// The pointer leads into `animatorStateRecords` and is good only until that vector is changed. The
// first match wins.
TriggerEventRecord* AudioEventTrigger::FindAnimatorStateRecord(std::string_view stateName) {
    for (auto& record : animatorStateRecords)
        if (Watches(record) && record.animatorStateName == stateName) return &record;
    return nullptr;
}

// Widgets

void AudioEventTrigger::ListenToWidgets() {
    // Removing first keeps a repeated call from adding the same handlers twice.
    StopListeningToWidgets();
    if (engine::Alive(slider_)) {
        slider_->onValueChanged.Add(Bind<&AudioEventTrigger::OnSliderChanged>(this));
        ShowSavedValue();
    }
    if (engine::Alive(button_)) button_->onClick.Add(Bind<&AudioEventTrigger::OnButtonClicked>(this));
    if (engine::Alive(toggle_)) toggle_->onValueChanged.Add(Bind<&AudioEventTrigger::OnToggleChanged>(this));
}

void AudioEventTrigger::StopListeningToWidgets() {
    if (engine::Alive(slider_)) slider_->onValueChanged.Remove(Bind<&AudioEventTrigger::OnSliderChanged>(this));
    if (engine::Alive(button_)) button_->onClick.Remove(Bind<&AudioEventTrigger::OnButtonClicked>(this));
    if (engine::Alive(toggle_)) toggle_->onValueChanged.Remove(Bind<&AudioEventTrigger::OnToggleChanged>(this));
}

void AudioEventTrigger::OnSliderChanged(float value) {
    // Stored before Notify, because the actions receive the record and not the value. It is kept
    // even if the limit holds the event back.
    if (auto record = eventRecords.TryGetValue(Kind::SliderChanged)) record->eventValue = value;
    Notify(Kind::SliderChanged);
}

// Needs a live `slider_`, which ListenToWidgets has checked. If several actions have a saved
// volume, the last one's value stays on the slider.
void AudioEventTrigger::ShowSavedValue() {
    auto record = eventRecords.TryGetValue(Kind::SliderChanged);
    if (!record) return;
    for (auto& action : record->actions) {
        if (action.category != ActionCategory::SettingsOp || action.ignoreEventValue) continue;
        if (auto saved = SavedVolumeOf(action)) slider_->SetValue(*saved);
    }
}

// Range

float AudioEventTrigger::GetActionRange(const TriggerAction& action) { return SoundRange::Of(action.groupName, action.variationName); }

// Draws the range of `rangeAction` alone; the actions in the records have no influence on it.
void AudioEventTrigger::OnDrawGizmos(SoundRange::GizmoPass pass) const {
    SoundRange::Draw(GetTransform(), GetActionRange(rangeAction), pass);
}

}
