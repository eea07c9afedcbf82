#include "world/surface/DripEmitter.h"
#include "engine/scene/Random.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

int DripEmitter::Update(WaterSurface& surface, float deltaTime) {
    accumulator_ += deltaTime;
    auto count = Mathf::FloorToInt(accumulator_ / interval_);
    accumulator_ -= float(count) * interval_;
    for (int drip = 0; drip < count; ++drip) EmitOne(surface);
    return count;
}

void DripEmitter::EmitOne(WaterSurface& surface) const {
    auto x = area_.x + Random::Value() * area_.width;
    auto z = area_.y + Random::Value() * area_.height;
    surface.Disturb({x, z}, Random::Range(-strength_, strength_));
}

}
