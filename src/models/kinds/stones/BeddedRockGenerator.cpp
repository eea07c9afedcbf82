#include "models/kinds/stones/BeddedRockGenerator.h"

namespace game {

using namespace engine;

namespace {

float ShadeOf(const QuadVertex& vertex) { return Mathf::Clamp(0.05f * vertex.data.x, -0.1f, 0.0f); }

}

Vector3 BeddedRockGenerator::VertexColour(const QuadVertex& vertex) {
    return {0.5f + 0.02f * ValueNoiseAt(vertex.position), 0.5f, 0.5f + ShadeOf(vertex)};
}

Vector3 BeddedRockGenerator::VertexExtra(const QuadVertex& vertex) {
    float noise = ValueNoiseAt(vertex.position * 0.5f);
    return {0.5f + 0.01f * noise, 0.5f - 0.03f * noise, 0.5f + 0.04f * noise + ShadeOf(vertex)};
}

float BeddedRockGenerator::VertexAlpha(const QuadVertex& vertex) { return ShadeOf(vertex); }

}
