#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Transform.h"
#include <optional>

namespace engine {

/// A constant, or a range from which each particle draws its own value.
template <class T> struct MinMax {
    T min;
    T max;

    MinMax(const T& constant) : min(constant), max(constant) {}
    MinMax(const T& min, const T& max) : min(min), max(max) {}
    /// From `min` at 0 to `max` at 1.
    T At(float fraction) const { return min + (max - min) * fraction; }
};

enum class ParticleShapeType : std::uint8_t {
    Cone,   ///< from a disc across the z axis, spreading out
    Box,    ///< from anywhere in a unit cube, along the z axis
};

/// What a `ParticleSystem` emits, in world units and seconds. Changes apply to the particles emitted afterwards.
struct ParticleSettings {
    struct Main {
        MinMax<float> startLifetime = 5;
        MinMax<float> startSpeed = 5;
        MinMax<float> startSize = 1;   ///< the width of the square
        MinMax<Color> startColor = Color::white;
        float fadeOut = 0;   ///< the last part of the lifetime, from 0 to 1, in which a particle fades
        int maxParticles = 1000;
        bool playOnAwake = true;
    };
    struct Emission {
        float rateOverTime = 10;   ///< particles a second
    };
    /// Where particles start, in the space of the system's transform.
    struct Shape {
        ParticleShapeType type = ParticleShapeType::Cone;
        float radius = 1;   ///< of the cone's disc
        float angle = 25;   ///< between the cone's axis and its side, in degrees
        Vector3 position;
        Vector3 rotation;   ///< Euler angles
        Vector3 scale = Vector3::one;
    };
    struct PlaneCollision {
        /// Particles end where they cross, from either side, the plane through this transform that is normal to its y axis.
        WeakRef<Transform> plane;
        bool sendCollisionMessages = false;
    };

    Main main;
    Emission emission;
    Shape shape;
    PlaneCollision collision;
};

/// What `ParticleSystem::Emit` takes instead of the system's settings.
struct EmitParams {
    std::optional<Vector3> position;   ///< in the world
    std::optional<float> startSize;
};

}
