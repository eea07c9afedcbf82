/*
 * Turns Bullet's contacts and the overlaps of triggers into enter, stay and exit calls on
 * components. AddCollisions copies the touching points out of the manifolds, and Send then
 * compares the collected pairs with those of the previous round, which it replaces. Collisions go
 * out before triggers, and both colliders of a pair are told. The lists are sorted before use,
 * because the comparisons are binary searches.
 */
#include "engine/physics/bullet/ContactMessages.h"
#include "engine/physics/Collision.h"
#include "engine/physics/bullet/Actor.h"
#include "engine/scene/GameObject.h"

namespace engine::bullet {

namespace {

/// Bullet keeps points at a distance too; up to this one they count as touching.
constexpr btScalar TouchDistance = 0.01;

constexpr auto CollisionCalls = Component::Call(Component::CollisionEnterCall | Component::CollisionStayCall);
constexpr auto TriggerCalls = Component::Call(Component::TriggerEnterCall | Component::TriggerStayCall | Component::TriggerExitCall);

/// Returns the object of the collider's body if that is not the collider's own object, else null.
GameObject* BodyObject(const Collider& collider) {
    // A disabled collider has no actor and thus no body's object.
    auto actor = collider.Proxy().GetActor();
    auto object = actor ? &actor->GetTransform().GetGameObject() : nullptr;
    // Null keeps the components of a shared object from being called twice. It is also the result
    // for a static collider, whose actor sits on its own object.
    return object == &collider.GetGameObject() ? nullptr : object;
}

bool Listens(const Collider& collider, Component::Call calls) {
    auto bodyObject = BodyObject(collider);
    return collider.GetGameObject().Receives(calls) || (bodyObject && bodyObject->Receives(calls));
}

/// Makes the call on the components beside the collider and beside its body, as long as both colliders exist.
template <class Invoke> void Notify(const Collider& collider, const Collider& other, Component::Call call, const Invoke& invoke) {
    if (collider.IsDestroyed()) return;
    // Both objects are determined before the first call, so a component that moves the collider to
    // another body doesn't change who is told.
    for (auto object : {&collider.GetGameObject(), BodyObject(collider)}) {
        if (!object) continue;
        object->Notify(call, [&](Component& component) {
            // Checked again for each component, since the one before may have destroyed either
            // collider.
            if (!collider.IsDestroyed() && !other.IsDestroyed()) invoke(component);
        });
    }
}

void SendTrigger(Collider& first, Collider& second, Component::Call call, void (Component::*operation)(Collider&)) {
    Notify(first, second, call, [&](Component& component) { (component.*operation)(second); });
    Notify(second, first, call, [&](Component& component) { (component.*operation)(first); });
}

}

// The smaller id comes first, so the order of the two doesn't matter: ids 7 and 3 give the key (3,
// 7) either way.
ContactMessages::Pair::Pair(const ColliderProxy& first, const ColliderProxy& second)
    : first(&first.collider), second(&second.collider), key(std::min(first.Id(), second.Id()), std::max(first.Id(), second.Id())) {}

bool ContactMessages::ListensToTriggers(const ColliderProxy& proxy) { return Listens(proxy.collider, TriggerCalls); }

void ContactMessages::AddCollisions(btDispatcher& dispatcher) {
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) AddCollision(*dispatcher.getManifoldByIndexInternal(i));
}

void ContactMessages::AddCollision(const btPersistentManifold& manifold) {
    // Bullet keeps a manifold while the bounds of a pair overlap, even if it has no points.
    if (manifold.getNumContacts() == 0) return;
    auto& firstActor = Actor::Of(*manifold.getBody0());
    auto& secondActor = Actor::Of(*manifold.getBody1());
    // a manifold belongs to one pair of parts
    auto& first = firstActor.PartAt(manifold.getContactPoint(0).m_index0);
    auto& second = secondActor.PartAt(manifold.getContactPoint(0).m_index1);
    // Without a listener on either side, the points needn't be copied. The pair isn't remembered
    // either, so it counts as new if a listener appears later.
    if (!Listens(first.collider, CollisionCalls) && !Listens(second.collider, CollisionCalls)) return;

    Touch touch(first, second);
    // By now the solver has changed the velocities, so those from before the step are used to tell
    // how hard the two met.
    touch.relativeVelocity = FromBullet(secondActor.VelocityBeforeStep() - firstActor.VelocityBeforeStep());
    // A static actor is never awake, so a sleeping body on static ground counts as asleep.
    touch.isAsleep = !firstActor.IsAwake() && !secondActor.IsAwake();
    for (int i = 0; i < manifold.getNumContacts(); ++i) {
        auto& point = manifold.getContactPoint(i);
        // A point at a distance of 0.05 is dropped unless the solver has pushed there, as it may
        // when it stops a fast body just before it touches.
        if (point.getDistance() > TouchDistance && point.getAppliedImpulse() == 0) continue;
        touch.points[touch.pointCount++] = {FromBullet(point.getPositionWorldOnB()), FromBullet(point.m_normalWorldOnB),
                                            float(point.getDistance())};
    }
    if (touch.pointCount > 0) touches_.push_back(std::move(touch));
}

void ContactMessages::Send() {
    SendCollisions();
    SendTriggers();
}

void ContactMessages::SendCollision(const Touch& touch, bool toFirst, bool isNew) {
    auto& own = toFirst ? touch.first : touch.second;
    auto& other = toFirst ? touch.second : touch.first;
    // The stored normal points from the second collider to the first, and the velocity is the
    // second's relative to the first. Both are flipped for the second: if the first falls at -5
    // onto a resting floor, it gets 5 and the floor gets -5.
    auto sign = toFirst ? 1.0f : -1.0f;
    // A manifold holds no more points than this.
    std::array<ContactPoint, MANIFOLD_CACHE_SIZE> contacts;
    for (std::size_t i = 0; i < touch.pointCount; ++i)
        contacts[i] = {touch.points[i].position, touch.points[i].normal * sign, touch.points[i].separation, other};
    Collision collision{other, touch.relativeVelocity * sign, {contacts.data(), touch.pointCount}};
    if (isNew) Notify(*own, *other, Component::CollisionEnterCall, [&](Component& component) { component.OnCollisionEnter(collision); });
    else Notify(*own, *other, Component::CollisionStayCall, [&](Component& component) { component.OnCollisionStay(collision); });
}

void ContactMessages::SendCollisions() {
    // previousTouches_ is filled from this list in the same order, so it is sorted for the next
    // round's search.
    std::sort(touches_.begin(), touches_.end());
    for (auto& touch : touches_) {
        auto isNew = !std::binary_search(previousTouches_.begin(), previousTouches_.end(), touch.key);
        // A resting pair gets no stay calls but is still remembered, so waking up doesn't make it
        // new.
        if (touch.isAsleep && !isNew) continue;
        SendCollision(touch, true, isNew);
        SendCollision(touch, false, isNew);
    }
    // A pair that has parted drops out here without a call, and counts as new when it touches
    // again.
    previousTouches_.clear();
    for (auto& touch : touches_) previousTouches_.push_back(touch.key);
    touches_.clear();
}

void ContactMessages::SendTriggers() {
    std::sort(overlaps_.begin(), overlaps_.end());
    // Exits go out before stays and enters. If the pairs were A and B and now are B and C, A gets
    // an exit, then B a stay and C an enter.
    for (auto& pair : previousOverlaps_)
        if (!std::binary_search(overlaps_.begin(), overlaps_.end(), pair))
            SendTrigger(*pair.first, *pair.second, Component::TriggerExitCall, &Component::OnTriggerExit);
    for (auto& pair : overlaps_) {
        if (std::binary_search(previousOverlaps_.begin(), previousOverlaps_.end(), pair))
            SendTrigger(*pair.first, *pair.second, Component::TriggerStayCall, &Component::OnTriggerStay);
        else SendTrigger(*pair.first, *pair.second, Component::TriggerEnterCall, &Component::OnTriggerEnter);
    }
    // The swap hands the sorted list on without copying it; the old one is then emptied for the
    // next round.
    previousOverlaps_.swap(overlaps_);
    overlaps_.clear();
}

}
