#pragma once
#include "engine/assets/Mesh.h"

namespace game {

/// How a tree grows and how it is meshed. Lengths only matter in proportion, since the finished tree is scaled to its height.
struct BranchSettings {
    int growthSteps = 5;   ///< generations after the root, at full size
    float minLength = 8;
    float maxLength = 12;
    float clearance = 1;      ///< the least distance between segments
    float chanceFactor = 1;   ///< a child's chance to fork is its parent's times this
    float minAngle = -30;     ///< degrees against the parent, positive towards +x
    float maxAngle = 30;
    float depthWobble = 0.1f;   ///< how far a segment may leave the plane, for each unit of length and generation

    float baseRadius = 1;
    float tipRadius = 0.5f;
    float ringSpacing = 1;
    int radialSegments = 0;   ///< at least 3 are used
    int leavesPerRing = 0;
    float jitter = 0.2f;            ///< how far the vertices of a segment's inner rings are moved
    Ref<engine::Mesh> leafMesh{};   ///< grows along +z, and has normals and texture coordinates; without one there are no leaves
    float leafSize = 1;

    int colliderRingPoints = 3;   ///< at least 3 are used
    float colliderRadiusFactor = 1.5f;
};

}
