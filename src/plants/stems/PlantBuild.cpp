#include "plants/stems/PlantBuild.h"

namespace game {

namespace {

template <class T> void AddAll(std::vector<T>& to, const std::vector<T>& from) { to.insert(to.end(), from.begin(), from.end()); }

}

void PlantBuild::Append(const PlantBuild& other) {
    for (auto index : other.triangles) triangles.push_back(index + int(vertices.size()));
    for (auto weight : other.boneWeights) {
        weight.bones[0] += int(bones.size());
        weight.bones[1] += int(bones.size());
        boneWeights.push_back(weight);
    }
    AddAll(vertices, other.vertices);
    AddAll(uvs, other.uvs);
    AddAll(colors, other.colors);
    AddAll(bindPoses, other.bindPoses);
    AddAll(bones, other.bones);
    AddAll(bodies, other.bodies);
    AddAll(colliders, other.colliders);
    AddAll(joints, other.joints);
}

}
