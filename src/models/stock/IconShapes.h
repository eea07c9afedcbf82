#pragma once
#include "engine/math/Vector.h"

/// Outlines for `GeneratedModelFacts::iconShape`.
namespace game::IconShapes {

float LumpAt(engine::Vector2 uv, engine::Vector2 extents, float roughness);
float SprayAt(engine::Vector2 uv, int arms, float radius);

/// An uneven oval. All three are in percent.
template <int width, int height, int roughness> float Lump(engine::Vector2 uv) {
    return LumpAt(uv, engine::Vector2(width, height) / 100, roughness / 100.0f);
}
/// Arms that curve apart from one foot. Their radius is in thousandths of the icon's width.
template <int arms, int radius> float Spray(engine::Vector2 uv) { return SprayAt(uv, arms, radius / 1000.0f); }
float Panel(engine::Vector2 uv);
/// A lying limb with three arms.
float Limb(engine::Vector2 uv);

}
