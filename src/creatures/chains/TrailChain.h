#pragma once
#include "creatures/chains/ChainLink.h"
#include "creatures/chains/TurningCurve.h"
#include "geometry/PathTrail.h"
#include "geometry/TurnController.h"

namespace game {

struct TrailChainSettings {
    int segmentCount = 6;   ///< at least 3
    float length = 10;
    float visualHeight = 1;   ///< of a segment's visual, in widths
    float totalMass = 0.06f;
    float trailSpacing = 0.5f;

    // How the head moves.
    float speed = 0;
    float wiggleAngle = 0;          ///< how far it weaves to either side, in degrees
    float wiggleRate = 0.25f;       ///< radians for each length that it swims
    float targetRadius = 30;        ///< of the disc around the world's origin on which it picks its targets without a host
    float targetHeightFactor = 0;   ///< the height of those targets, in radii
    bool steerOnly = false;         ///< whether it only turns on the spot
    bool upsideDown = false;

    // How strongly the bodies are turned: on the spot, along the trail, and after the one before.
    TurnGains steering{400, 0.0001f};
    TurnGains alignment{100, 0.001f};
    TurnGains following{5000, 0.000001f};
};

/// A snake that passes wherever its head was. A row of places is worked out first: the head's runs along curves to random targets, and
/// the others slide along its trail. The bodies are pulled to these places, and turned to lie along the chain.
/// Its head is the component's own object, which starts at the world's origin and unturned.
class TrailChain : public engine::Component {
public:
    using Vector3 = engine::Vector3;

    TrailChainSettings settings;

    /// Each segment but the last gets a copy of the visual, which is a unit long, high and wide and has a `BoxCollider`.
    TrailChain(const TrailChainSettings& settings, Ref<engine::Prefab> segmentVisual)
        : settings(settings), segmentVisual_(std::move(segmentVisual)) {}

    /// From head to tail. Empty before the start.
    const std::vector<ChainLink>& Links() const { return links_; }
    /// Where each link is pulled.
    const std::vector<Vector3>& Places() const { return places_; }
    const Vector3& Target() const { return curve_.Target(); }
    /// Has the next step begin from where the bodies are, as after a collision.
    void RequestReset() { resetRequested_ = true; }
    /// Has the next step end with a new target.
    void RequestTarget() { retargetRequested_ = true; }

    /// Throws `ArgumentRangeError` for fewer than three segments.
    void Start() override;
    void FixedUpdate() override;

private:
    void AddLink(int index);
    /// They don't collide with each other.
    void AddVisuals();
    float Spacing() const { return settings.length / float(settings.segmentCount - 1); }

    void AdvancePlaces();
    /// Decides whether the head's place is held at its body in this step.
    void UpdateHold();
    void TurnOnSpot(float distance);
    void MoveHead(const Vector3& unwiggled);
    void RestartTrail();
    void ChooseTarget();
    Vector3 PickTarget() const;

    void DriveBodies();
    void Pull(std::size_t index);
    void SteerOnSpot();
    void FollowEachOther();
    void AlignAlongChain();
    float HeadShare(std::size_t index) const { return 1 - float(index) / float(links_.size()); }

    Ref<engine::Prefab> segmentVisual_;
    std::vector<ChainLink> links_;
    std::vector<Vector3> places_;
    PathTrail trail_{2, 0, {}};
    TurnController turning_;
    TurningCurve curve_;
    Vector3 headOffset_;                        ///< from the head's place to where it would be without weaving
    Vector3 targetDirection_ = Vector3::left;   ///< from there
    Vector3 aim_ = Vector3::left;
    float wigglePhase_ = 0;
    bool holding_ = false;
    bool resetRequested_ = false;
    bool retargetRequested_ = false;
};

/// Notifies the chain when one of its segments hits something.
class ChainResetRelay : public engine::Component {
public:
    explicit ChainResetRelay(TrailChain& chain) : chain_(&chain) {}

    void OnCollisionEnter(const engine::Collision& /*collision*/) override { Relay(); }
    void OnCollisionStay(const engine::Collision& /*collision*/) override { Relay(); }

private:
    void Relay() {
        if (auto chain = chain_.Lock()) chain->RequestReset();
    }

    WeakRef<TrailChain> chain_;
};

}
