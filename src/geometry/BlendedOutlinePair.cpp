/*
 * Answers questions about a mixture of two outlines by asking each and interpolating the answers,
 * without building a third outline. Queries that yield a vector share one helper, while those that
 * yield parameters also deal with an outline that has no answer.
 */
#include "geometry/BlendedOutlinePair.h"
#include "engine/system/Debug.h"
#include <string>

namespace game {
using engine::Vector2;

namespace {

template <class Query> Vector2 BlendAnswers(const BlendedOutlinePair& pair, Query query) {
    auto answer = query(*pair.first);
    return pair.second ? Vector2::Lerp(answer, query(*pair.second), pair.factor) : answer;
}

}

// Near 1, `first` points at `to`, so a lone outline is always in `first` and the queries need only
// test `second` for null.
BlendedOutlinePair::BlendedOutlinePair(const Outline2D& from, const Outline2D& to, float t) : first(t >= 0.999f ? &to : &from) {
    if (t <= 0.001f || t >= 0.999f) return;
    second = &to;
    factor = t;
}

Vector2 BlendedOutlinePair::TangentAt(float u) const {
    return BlendAnswers(*this, [u](const Outline2D& outline) { return outline.TangentAt(u); });
}

Vector2 BlendedOutlinePair::NormalizedPointAt(float u) const {
    // An outline without extent on an axis gives 0 there instead of a division by zero.
    auto share = [](float value, float size) { return size > 0 ? value / size : 0; };
    return BlendAnswers(*this, [&](const Outline2D& outline) { return Vector2::Each(share, outline.PointAt(u), outline.GetSize()); });
}

float BlendedOutlinePair::ParameterAt(float y) const {
    auto onFirst = first->FirstParameterAtY(y);
    auto onSecond = second ? second->FirstParameterAtY(y) : std::nullopt;
    // Parameters 0.2 and 0.4 at factor 0.5 give 0.3. If only one outline reaches the height, its
    // parameter is used unblended.
    if (onFirst && onSecond) return engine::Mathf::Lerp(*onFirst, *onSecond, factor);
    if (onFirst) return *onFirst;
    if (onSecond) return *onSecond;
    return y < first->Min().y ? 0 : 1;
}

std::vector<float> BlendedOutlinePair::ParametersAt(float fraction) const {
    // Each outline is asked at the fraction of its own width, so the two x values may differ.
    auto parameters = first->ParametersAtX(first->GetSize().x * fraction);
    if (!second) return parameters;
    auto onSecond = second->ParametersAtX(second->GetSize().x * fraction);
    if (parameters.empty() || onSecond.empty()) {
        engine::Debug::LogError("A blended outline has no point at this fraction of its width: " + std::to_string(fraction));
        return {};
    }
    // Parameters are paired by position in the lists, and surplus ones from the longer list stay
    // unblended: {0.2, 0.8} and {0.4} at factor 0.5 give {0.3, 0.8}.
    for (std::size_t i = 0; i < onSecond.size(); ++i) {
        if (i < parameters.size()) parameters[i] = engine::Mathf::Lerp(parameters[i], onSecond[i], factor);
        else parameters.push_back(onSecond[i]);
    }
    return parameters;
}

Vector2 BlendedOutlinePair::BlendedAnchor() const {
    return BlendAnswers(*this, [](const Outline2D& outline) { return outline.MaxXPoint(); });
}

}
