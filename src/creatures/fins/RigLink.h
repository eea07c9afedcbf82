#pragma once
#include "creatures/fins/TrailingPoint.h"

namespace game {

/// Keeps two particles at a distance. It moves only free particles, such as trailing points. Both must outlive it.
class RigLink {
public:
    /// Keeps their present distance.
    template <std::derived_from<RigPoint> First, std::derived_from<RigPoint> Second>
    RigLink(First& first, Second& second) : RigLink(first, second, engine::Vector3::Distance(first.position, second.position)) {}
    template <std::derived_from<RigPoint> First, std::derived_from<RigPoint> Second>
    RigLink(First& first, Second& second, float restLength)
        : first_(&first),
          second_(&second),
          firstShare_(Share<First, Second>),
          secondShare_(Share<Second, First>),
          restLength_(restLength),
          length_(restLength) {}

    void SetScale(float scale) { length_ = scale * restLength_; }
    /// Does nothing while the ends coincide, since they have no line to part along.
    void Solve() const {
        auto gap = second_->position - first_->position;
        auto distance = gap.Magnitude();
        if (distance < MinDistance) return;
        auto excess = gap * (1 - length_ / distance);
        first_->position += excess * firstShare_;
        second_->position -= excess * secondShare_;
    }

private:
    static constexpr float MinDistance = 0.00001f;
    template <class End> static constexpr bool IsFree = std::derived_from<End, VerletParticle>;
    /// How much of a correction falls to an end.
    template <class End, class OtherEnd> static constexpr float Share = !IsFree<End> ? 0 : IsFree<OtherEnd> ? 0.5f : 1;

    RigPoint* first_;
    RigPoint* second_;
    float firstShare_;
    float secondShare_;
    float restLength_;
    float length_;
};

}
