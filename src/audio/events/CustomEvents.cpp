/*
 * Holds the named events and their categories, and fires an event either at once or from a queue.
 * `RaiseCustomEvent` finds the event, lets it pass once per frame and hands it to
 * `EventReceivers`, which picks and calls the receivers. Queued firings wait as a name and a weak
 * origin until `FlushQueuedCustomEvents` sends them through `RaiseCustomEvent`, so its checks
 * apply at that time. Definitions and registrations are kept apart: a receiver can be registered
 * for a name that no event has.
 */
#include "audio/events/CustomEvents.h"
#include "audio/AudioManager.h"
#include "audio/events/ICustomEventSink.h"
#include "audio/support/AudioLog.h"
#include "audio/support/MissingName.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/system/Debug.h"

namespace game {

namespace {
// Capacity reserved in advance; the queue can grow beyond it.
constexpr int UsualMaxQueuedEvents = 32;

std::string About(std::string_view eventName) { return "The custom event " + AudioLog::Quoted(eventName); }

// An empty name and `None` both stand for no event, so they are passed over without a message.
bool IsIgnored(std::string_view eventName) { return eventName.empty() || eventName == AudioNames::None || AudioManager::IsQuitting(); }
}

CustomEvents::CustomEvents(AudioManager& manager) : manager_(manager) { queuedCustomEvents_.reserve(UsualMaxQueuedEvents); }

void CustomEvents::RaiseCustomEvent(std::string_view eventName, const Ref<engine::Transform>& origin, IfRepeated ifRepeated) {
    if (IsIgnored(eventName)) return;
    if (!engine::Alive(origin)) return engine::Debug::LogError(About(eventName) + " has no origin.");
    auto event = FindByName(customEvents, eventName, AudioManager::IsStartingUp() ? IfMissing::Silent : IfMissing::EventError);
    if (!event) return;

    auto frame = engine::Time::FrameCount();
    // An event fired in frame 120 is stopped for the rest of frame 120 and passes again in 121.
    // The initial -1 lies below any frame count, so a new or reset event passes.
    if (event->lastFiredFrame >= frame) {
        if (ifRepeated == IfRepeated::Warn) engine::Debug::LogWarning(About(eventName) + " was already fired in this frame.");
        return;
    }
    // Marked before the delivery: a receiver that raises the same event from its handler is then
    // stopped by the check above, instead of recursing without end.
    event->lastFiredFrame = frame;

    auto& settings = manager_.settings;
    if (settings.logCustomEvents && !settings.loggingDisabled) engine::Debug::Log("Firing the custom event " + AudioLog::Quoted(eventName));
    // The warning changes nothing in the flow. `Deliver` still runs, and no receiver qualifies.
    if (event->receiveMode == EventReceiveMode::Never && settings.logAllPlays && receivers_.IsKnown(eventName))
        engine::Debug::LogWarning(About(eventName) + " is set to reach nobody.");
    receivers_.Deliver(*event, *origin);
}

void CustomEvents::QueueCustomEvent(std::string_view eventName, const Ref<engine::Transform>& origin) {
    if (IsIgnored(eventName)) return;
    // During start-up the name is accepted without a lookup, since the event may not exist yet.
    // The flush looks it up again in any case.
    if (AudioManager::IsStartingUp() || FindByName(customEvents, eventName, IfMissing::EventError))
        queuedCustomEvents_.push_back({std::string(eventName), origin});
}

void CustomEvents::FlushQueuedCustomEvents() {
    // By index, since receivers may queue more. That ends, because no event is delivered twice in a frame.
    for (std::size_t i = 0; i < queuedCustomEvents_.size(); ++i) {
        // Moved out first, because a receiver that queues another event can make the vector
        // reallocate, which would leave a reference into it dangling.
        auto queued = std::move(queuedCustomEvents_[i]);
        // If the origin is gone by now, `RaiseCustomEvent` logs an error and the loop goes on. An
        // event queued twice is delivered once; the second firing is dropped with a warning, not
        // kept for the next frame.
        RaiseCustomEvent(queued.eventName, queued.origin.Lock(), IfRepeated::Warn);
    }
    queuedCustomEvents_.clear();
}

void CustomEvents::ResetLastFiredFrames() {
    for (auto& event : customEvents) event->lastFiredFrame = -1;
}

void CustomEvents::RegisterReceiver(ICustomEventSink& receiver, engine::Transform& transform) {
    if (AudioManager::IsQuitting()) return;
    // `HandlesEvent` is asked at the time of registering. A receiver that starts to handle an
    // event later has to register again to be listed for it.
    for (auto& record : receiver.ListEventRecords())
        if (receiver.HandlesEvent(record.customEventName)) receivers_.Add(record.customEventName, receiver, transform);
}

bool CustomEvents::IsCustomEventDefined(std::string_view eventName) const {
    return AudioManager::IsQuitting() || FindCustomEvent(eventName);
}

Ref<CustomAudioEvent> CustomEvents::FindCustomEvent(std::string_view eventName) const {
    return FindByName(customEvents, eventName, IfMissing::Silent);
}

void CustomEvents::CreateCustomEvent(std::string_view eventName, CustomEventSettings settings, std::optional<InstanceId> creatorId,
                                     IfEventExists ifExists) {
    if (AudioManager::IsQuitting()) return;
    auto event = FindCustomEvent(eventName);
    if (event && ifExists == IfEventExists::LogError) return engine::Debug::LogError(About(eventName) + " exists already.");
    if (!event) {
        // Without any category the name stays empty.
        if (settings.categoryName.empty() && !customEventCategories.empty()) settings.categoryName = customEventCategories.front()->name;
        event = customEvents.emplace_back(New<CustomAudioEvent>(std::string(eventName), std::move(settings)));
    }
    // Reached for a new event and for an existing one, so that several creators can share an
    // event.
    if (creatorId) event->creatorIds.Add(*creatorId);
}

Ref<CustomEventCategory> CustomEvents::CreateCustomEventCategory(std::string_view categoryName, std::optional<InstanceId> creatorId,
                                                                 IfEventExists ifExists, bool isTemporary) {
    if (AudioManager::IsQuitting()) return {};
    auto category = FindByName(customEventCategories, categoryName, IfMissing::Silent);
    if (category && ifExists == IfEventExists::LogError) {
        engine::Debug::LogError("The event category " + AudioLog::Quoted(categoryName) + " exists already.");
        return {};
    }
    if (!category) {
        category = customEventCategories.emplace_back(New<CustomEventCategory>(categoryName));
        // Set for a new category alone; an existing one keeps its flag, whatever the caller
        // passes.
        category->isTemporary = isTemporary;
    }
    if (creatorId) category->creatorIds.Add(*creatorId);
    return category;
}

// The name must match exactly, although registrations ignore letter case. An unknown name removes
// nothing and logs nothing. A firing that is still queued will find no event at the flush.
void CustomEvents::DeleteCustomEvent(std::string_view eventName) {
    // a copy, since the name may be the event's own
    if (!AudioManager::IsQuitting())
        std::erase_if(customEvents, [name = std::string(eventName)](auto& event) { return event->name == name; });
}

}
