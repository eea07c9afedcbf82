#include "models/kinds/wood/BarkedWoodGenerator.h"
#include "engine/math/Quaternion.h"

namespace game {

using namespace engine;

int BarkedWoodGenerator::ExtendLimb(int face, const Vector3& direction, float length, const Vector3& secondAxis) {
    auto base = mesh_.Face(face);
    auto offset = direction * length;
    mesh_.ExtrudeFace(face, {.offset = offset, .newGroup = true, .direction = direction, .bendBase = false});
    int cap = mesh_.FaceCount() - 1;

    auto secondOffset = secondAxis * offset.Magnitude();
    auto centre = mesh_.SecondFaceCentre(base);
    auto turn = Quaternion::FromToRotation(mesh_.SecondFaceNormal(base), secondOffset);
    auto& capCorners = mesh_.Face(cap).corners;
    for (std::size_t i = 0; i < base.corners.size(); ++i)
        mesh_.Vertex(capCorners[i]).secondPosition = centre + secondOffset + turn * (mesh_.Vertex(base.corners[i]).secondPosition - centre);
    return cap;
}

void BarkedWoodGenerator::Bend() {
    auto bend = [this](float frequency, float reach) {
        auto noiseAt = [&](const Vector3& place, float shift) { return ValueNoiseAt(place * frequency + Vector3::one * shift); };
        for (auto& vertex : mesh_.Vertices()) {
            auto at = vertex.position;
            vertex.position += Vector3{noiseAt(at, 0), noiseAt(at, 20), noiseAt(at, 40)} * reach;
        }
    };
    bend(0.3f, 0.7f);
    bend(0.9f, 0.22f);
}

}
