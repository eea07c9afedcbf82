#pragma once
#include "audio/events/EventReceivers.h"

namespace game {

class AudioManager;

/// What happens when an event is fired for the second time in one frame. It is never delivered again.
enum class IfRepeated : std::uint8_t { Ignore, Warn };
/// What happens when an event or a category is created whose name is taken. The existing one keeps its settings.
enum class IfEventExists : std::uint8_t { AddCreator, LogError };

/// The named events through which parts of a scene set off each other's sounds.
/// While the application quits, nothing is fired, queued, created, deleted or registered.
class CustomEvents {
public:
    std::vector<Ref<CustomAudioEvent>> customEvents;
    std::vector<Ref<CustomEventCategory>> customEventCategories = {New<CustomEventCategory>()};

    explicit CustomEvents(AudioManager& manager);

    /// Logs an error without an origin, and for an undefined event except during the manager's start-up.
    void RaiseCustomEvent(std::string_view eventName, const Ref<engine::Transform>& origin, IfRepeated ifRepeated);
    /// Fires the event with the manager's next update.
    void QueueCustomEvent(std::string_view eventName, const Ref<engine::Transform>& origin);
    void FlushQueuedCustomEvents();
    /// Lets every event fire again in this frame.
    void ResetLastFiredFrames();

    /// For each of the receiver's records whose event it handles.
    void RegisterReceiver(ICustomEventSink& receiver, engine::Transform& transform);
    void UnregisterReceiver(const ICustomEventSink& receiver) { receivers_.Remove(receiver); }
    std::vector<Ref<engine::Transform>> GetReceiverTransforms(std::string_view eventName) const {
        return receivers_.GetTransforms(eventName);
    }

    /// True for every name while the application quits.
    bool IsCustomEventDefined(std::string_view eventName) const;
    Ref<CustomAudioEvent> FindCustomEvent(std::string_view eventName) const;
    void CreateCustomEvent(std::string_view eventName, CustomEventSettings settings = {}, std::optional<InstanceId> creatorId = {},
                           IfEventExists ifExists = IfEventExists::LogError);
    /// Returns the new or the existing category, or an empty reference after an error.
    Ref<CustomEventCategory> CreateCustomEventCategory(std::string_view categoryName, std::optional<InstanceId> creatorId = {},
                                                       IfEventExists ifExists = IfEventExists::LogError, bool isTemporary = false);
    /// Its receivers stay registered.
    void DeleteCustomEvent(std::string_view eventName);

private:
    struct QueuedCustomEvent {
        std::string eventName;
        WeakRef<engine::Transform> origin;
    };

    AudioManager& manager_;
    EventReceivers receivers_;
    std::vector<QueuedCustomEvent> queuedCustomEvents_;
};

}
