/*
 * Mixes two bulges by interpolating the tube's axis and its size with one shared factor.
 */
#include "genome/anatomy/BodyBulge.h"

namespace game {

BodyBulge BodyBulge::Blend(const BodyBulge& first, const BodyBulge& second, float t) {
    return {Segment2::Lerp(first.segment, second.segment, t), engine::Vector2::Lerp(first.size, second.size, t)};
}

}
