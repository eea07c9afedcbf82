#pragma once
#include "audio/events/CustomAudioEvent.h"
#include "audio/support/CaselessKeys.h"
#include "base/Map.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace game {

class ICustomEventSink;

/// Knows who listens to which event from where, and picks the receivers of a firing. Names are compared ignoring letter case.
class EventReceivers {
public:
    /// A receiver that is registered already keeps its transform.
    void Add(std::string_view eventName, ICustomEventSink& receiver, engine::Transform& transform);
    /// From every event.
    void Remove(const ICustomEventSink& receiver);
    /// Whether a receiver has ever registered for the event.
    bool IsKnown(std::string_view eventName) const { return byEvent_.ContainsKey(eventName); }
    /// Of the receivers that still handle the event.
    std::vector<Ref<engine::Transform>> GetTransforms(std::string_view eventName) const;

    /// A receiver may fire further events, and register or unregister; that doesn't change who gets this one. Exceptions are logged.
    void Deliver(const CustomAudioEvent& event, engine::Transform& origin);

private:
    struct Registration {
        WeakRef<ICustomEventSink> receiver;
        WeakRef<engine::Transform> transform;
    };
    struct Candidate {
        Ref<ICustomEventSink> receiver;
        Ref<engine::Transform> transform;   ///< empty if the receiver isn't registered or its transform is gone
        float sortKey = 0;
        int index = 0;   ///< keeps equal keys in their order
    };
    using Candidates = std::vector<Candidate>;

    void CollectRegistered(const CustomAudioEvent& event, const engine::Transform& origin, Candidates& candidates) const;
    void CollectInHierarchy(const CustomAudioEvent& event, const engine::Transform& origin, Candidates& candidates) const;
    static void Trim(const CustomAudioEvent& event, const engine::Vector3& position, Candidates& candidates);

    Map<std::string, std::vector<Registration>, CaselessKeys> byEvent_;
    Candidates spareCandidates_;   ///< empty; lends its capacity to each firing that isn't nested in another
};

}
