#pragma once
#include "creatures/chains/ChainLink.h"
#include "creatures/chains/TurningCurve.h"
#include "geometry/TurnController.h"

namespace game {

struct UndulatingChainSettings {
    int segmentCount = 6;   ///< at least 2
    float length = 10;      ///< also the distance at which a target counts as reached
    float totalMass = 0.06f;
    engine::Vector3 origin{0, 0, 5};   ///< where the head starts
    float targetRadius = 30;           ///< of the circle around the world's origin on which it picks its targets

    // How it swims. The strength scales all of it, and 0 leaves it limp.
    float strength = 0;
    bool propel = false;               ///< whether it is pushed towards its target
    bool retargetWhenFacing = false;   ///< whether it picks a new target as soon as its head points at the last
    bool followCurve = true;           ///< instead of turning straight to the target
    float maxSpeed = 200;
    float angularSpeedLimit = 20;
    float steerGain = 5000;
    float bodyGain = 100;
    float derivativeRatio = 0.000001f;   ///< of each gain

    // The wave that runs down the body.
    float waveSpeed = 2;
    float waveAmplitude = 1;
    float wavelength = 15;   ///< in bodies; 0 gives no wave
    float waveTorqueScale = 1;
    int wavePasses = 1;
    bool fullAmplitude = false;   ///< whether it beats at full strength, without being pushed
    bool freezeWave = false;

    // A torque that swings one segment, in radians a second.
    bool wobble = false;
    int wobbleSegment = 2;
    float wobbleTorque = 100;
    float wobbleFrequency = 6;
};

/// An eel that swims by a wave of bends. It turns its head along a curve to one random target after the other, and each segment turns
/// towards the one before it, bent by the wave.
class UndulatingChain : public engine::Component {
public:
    using Vector3 = engine::Vector3;

    UndulatingChainSettings settings;

    /// Each segment but the last gets a copy of the visual, which is a unit long, high and wide.
    UndulatingChain(const UndulatingChainSettings& settings, Ref<engine::Prefab> segmentVisual)
        : settings(settings), segmentVisual_(std::move(segmentVisual)) {}

    /// From head to tail. Empty before the start.
    const std::vector<ChainLink>& Links() const { return links_; }
    const Vector3& Target() const { return curve_.Target(); }
    /// Returns the bend at a place from 0, the head, to 1, in degrees.
    float WaveAngle(float place) const { return WaveBend(place) * engine::Mathf::Rad2Deg; }
    /// Bends the row of plain transforms that shows the wave alone.
    void PoseReference();
    void DrawGizmos() const;

    /// Throws `ArgumentRangeError` for fewer than two segments.
    void Start() override;
    void FixedUpdate() override;

private:
    void AddSegment(const Vector3& offset);
    float PlaceOf(std::size_t index) const { return float(index) / float(links_.size() - 1); }
    float WaveBend(float place) const;
    void ChooseTarget();
    void UpdateAim(const Vector3& toTarget);
    void Propel(float distance);
    void BendSegments();
    /// Throws `IndexError` for a segment that the chain doesn't have.
    void Wobble();

    Ref<engine::Prefab> segmentVisual_;
    std::vector<ChainLink> links_;
    std::vector<Ref<engine::Transform>> references_;
    TurnController turning_;
    TurningCurve curve_;
    Vector3 direction_ = Vector3::left;   ///< to the target
    Vector3 aim_ = Vector3::left;         ///< where the head is turned
    float amplitude_ = 0;
    float phase_ = 0;
};

}
