/*
 * Keeps, for each event name, weak references to the receivers and their transforms. `Deliver`
 * works in three steps: it collects candidates from the registrations or the hierarchy, trims them
 * by the event's filter, and then calls those that are left. The candidates hold strong references
 * in a list of their own, so calls that change the registrations can't disturb the loop. Dead
 * registrations are skipped when read, and removed when a receiver is next added for the same
 * event.
 */
#include "audio/events/EventReceivers.h"
#include "audio/events/ICustomEventSink.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"

namespace game {

namespace {
using enum EventReceiveMode;

// Two candidates can draw the same key; their index then decides.
constexpr int RandomKeyCount = 1000;

// An object can be destroyed in the scene while references still hold its memory, so a successful
// lock alone doesn't show that it is alive.
Ref<engine::Transform> LockIfAlive(const WeakRef<engine::Transform>& transform) {
    return engine::Alive(transform) ? transform.Lock() : nullptr;
}

// A receiver whose transform is gone still qualifies for `Always`, but not for a distance or for
// `OnOriginTransform`, where the empty reference can't equal the origin's address.
bool Qualifies(const CustomAudioEvent& event, const Ref<engine::Transform>& transform, const engine::Transform& origin) {
    if (event.receiveMode == OnOriginTransform) return transform.Get() == &origin;
    if (event.receiveMode != WithinDistance && event.receiveMode != BeyondDistance) return event.receiveMode != Never;
    if (!transform) return false;
    // Comparing squares avoids the root: an offset of (3, 0, 4) gives 25, which meets a distance
    // of 5 in both modes.
    auto squaredDistance = (transform->Position() - origin.Position()).SqrMagnitude();
    auto limit = event.distance * event.distance;
    return event.receiveMode == WithinDistance ? squaredDistance <= limit : squaredDistance >= limit;
}

/// The receivers on the origin and on the active objects below or above it, the nearest object first.
std::vector<Ref<ICustomEventSink>> SearchHierarchy(EventReceiveMode mode, const engine::Transform& origin) {
    if (mode == ChildrenOfOrigin || mode == OriginAndChildren) return origin.GetGameObject().GetComponentsInChildren<ICustomEventSink>();
    std::vector<Ref<ICustomEventSink>> found;
    // An inactive object is passed over but the climb goes on, so an inactive origin can still
    // reach active parents.
    for (auto transform = &origin; transform; transform = transform->Parent()) {
        auto& object = transform->GetGameObject();
        if (object.IsActiveInHierarchy()) std::ranges::move(object.GetComponents<ICustomEventSink>(), std::back_inserter(found));
    }
    return found;
}
}

void EventReceivers::Add(std::string_view eventName, ICustomEventSink& receiver, engine::Transform& transform) {
    auto& registrations = byEvent_.GetOrAdd(std::string(eventName));
    std::erase_if(registrations, [](auto& registration) { return !engine::Alive(registration.receiver); });
    // Receivers are told apart by address, so registering twice for one event doesn't bring two
    // calls.
    if (std::ranges::none_of(registrations, [&](auto& registration) { return registration.receiver.Peek() == &receiver; }))
        registrations.push_back({&receiver, &transform});
}

// The entry of an event stays even when its list becomes empty, so `IsKnown` remains true.
void EventReceivers::Remove(const ICustomEventSink& receiver) {
    for (auto [name, registrations] : byEvent_)
        std::erase_if(registrations, [&](auto& registration) { return registration.receiver.Peek() == &receiver; });
}

std::vector<Ref<engine::Transform>> EventReceivers::GetTransforms(std::string_view eventName) const {
    std::vector<Ref<engine::Transform>> transforms;
    if (!IsKnown(eventName)) return transforms;
    for (auto& [receiver, transform] : byEvent_.Get(eventName))
        if (engine::Alive(receiver) && engine::Alive(transform) && receiver->HandlesEvent(eventName))
            transforms.push_back(transform.Lock());
    return transforms;
}

void EventReceivers::Deliver(const CustomAudioEvent& event, engine::Transform& origin) {
    // The collecting methods read the entry without a check, so an unknown name has to leave here.
    // This holds for the hierarchy modes too: they reach nobody until some receiver has registered
    // for the event.
    if (!IsKnown(event.name)) return;
    // Copied now, because a receiver may move or destroy the origin while the others are still
    // waiting for their call.
    auto position = origin.Position();
    // Taking the spare list leaves an empty one behind. A firing nested in a handler thus fills
    // its own list and not the one being walked.
    auto candidates = std::exchange(spareCandidates_, {});
    // Relies on the four hierarchy modes standing next to each other in `EventReceiveMode`.
    auto searchesHierarchy = event.receiveMode >= ChildrenOfOrigin && event.receiveMode <= OriginAndParents;
    if (searchesHierarchy) CollectInHierarchy(event, origin, candidates);
    else CollectRegistered(event, origin, candidates);
    Trim(event, position, candidates);

    for (auto& candidate : candidates) {
        auto& receiver = *candidate.receiver;
        // An earlier receiver may have destroyed this one. The strong reference keeps the memory
        // valid for the test.
        if (engine::Alive(&receiver)) engine::Debug::Contain(typeid(receiver), [&] { receiver.OnCustomEvent(event.name, position); });
    }
    // Releases the strong references; the capacity remains.
    candidates.clear();
    spareCandidates_ = std::move(candidates);
}

void EventReceivers::CollectRegistered(const CustomAudioEvent& event, const engine::Transform& origin, Candidates& candidates) const {
    for (auto& registration : byEvent_.Get(event.name)) {
        auto transform = LockIfAlive(registration.transform);
        if (engine::Alive(registration.receiver) && Qualifies(event, transform, origin))
            candidates.push_back({registration.receiver.Lock(), transform});
    }
}

void EventReceivers::CollectInHierarchy(const CustomAudioEvent& event, const engine::Transform& origin, Candidates& candidates) const {
    // The search returns the origin's own receivers as well, so these two modes must leave them
    // out.
    auto skipsOrigin = event.receiveMode == ChildrenOfOrigin || event.receiveMode == ParentsOfOrigin;
    auto& registrations = byEvent_.Get(event.name);
    for (auto& receiver : SearchHierarchy(event.receiveMode, origin)) {
        if (!receiver->HandlesEvent(event.name) || (skipsOrigin && &As<engine::Component>(receiver)->GetTransform() == &origin)) continue;
        auto registration = std::ranges::find_if(registrations, [&](auto& any) { return any.receiver.Peek() == receiver.Get(); });
        candidates.push_back({receiver, registration != registrations.end() ? LockIfAlive(registration->transform) : nullptr});
    }
}

void EventReceivers::Trim(const CustomAudioEvent& event, const engine::Vector3& position, Candidates& candidates) {
    auto count = int(candidates.size());
    // When nothing needs to be cut, candidates without a transform stay in. Otherwise the next
    // step drops them, even for a random choice.
    if (event.filterMode == ReceiverFilterMode::AllReceivers || event.filterCount >= count || count <= 1) return;
    std::erase_if(candidates, [](auto& candidate) { return !candidate.transform; });
    for (int index = 0; auto& candidate : candidates) {
        candidate.index = index++;
        if (event.filterMode == ReceiverFilterMode::RandomReceivers) candidate.sortKey = float(engine::Random::Range(0, RandomKeyCount));
        else candidate.sortKey = (candidate.transform->Position() - position).SqrMagnitude();
    }
    // `std::ranges::sort` isn't stable, hence the index. Squared distances of 9, 4, 4 and 1 with a
    // filter count of 2 keep the last candidate and the first of the two at 4.
    std::ranges::sort(candidates, {}, [](auto& candidate) { return std::pair(candidate.sortKey, candidate.index); });
    // Fewer candidates than the filter count may be left once those without a transform are gone.
    // Without the upper bound, `resize` would append candidates with empty receivers, which
    // `Deliver` would dereference. A negative count becomes 0.
    candidates.resize(std::clamp(event.filterCount, 0, int(candidates.size())));
}

}
