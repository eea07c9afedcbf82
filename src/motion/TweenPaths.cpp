/*
 * Measures, follows and draws a path by way of `TweenSplinePath`. A path becomes a plain list of
 * points first, and the curve is built anew from it in each call, so nothing is cached. Length and
 * drawing work on the curve's samples, while placing an object evaluates a single point.
 */
#include "motion/TweenPaths.h"
#include "engine/system/Debug.h"
#include "engine/view/DebugLines.h"
#include "motion/TweenSplinePath.h"
#include "motion/TweenText.h"

namespace game {

using namespace engine;

PathPoints::PathPoints(const std::vector<Ref<Transform>>& transforms) {
    // Positions are copied here, so transforms that move later do not change the path.
    for (auto& transform : transforms) points.push_back(transform->Position());
}

PathPoints PathPoints::From(const TweenArg& value) {
    if (auto points = value.Find<std::vector<Vector3>>()) return *points;
    return value.As<std::vector<Ref<Transform>>>();
}

namespace Tweens {

static bool HasCurve(const PathPoints& path) { return path.points.size() >= 2; }

// An empty list stands for "no curve": the length then adds up to 0 and nothing is drawn.
static std::vector<Vector3> SampleCurve(const PathPoints& path) {
    return HasCurve(path) ? TweenSplinePath::Through(path.points).Sample() : std::vector<Vector3>();
}

float PathLength(const PathPoints& path) {
    auto samples = SampleCurve(path);
    float length = 0;
    // Adds up straight pieces between samples, 60 of them for a path of three points, so the
    // result approximates the curve's length.
    for (std::size_t i = 1; i < samples.size(); ++i) length += Vector3::Distance(samples[i - 1], samples[i]);
    return length;
}

Vector3 PointOnPath(const PathPoints& path, float t) { return TweenSplinePath::Through(path.points).GetPoint(t); }

void PutOnPath(Transform& target, const PathPoints& path, float t) {
    // The check keeps a short path from reaching `Through`, which throws for it.
    if (HasCurve(path)) target.SetPosition(PointOnPath(path, t));
}

static void DrawSegments(std::span<const Vector3> points, const Color& colour, DrawMethod method, const char* refusal) {
    for (std::size_t i = 1; i < points.size(); ++i) {
        if (method == DrawMethod::Gizmo) DebugLines::Draw({points[i - 1], points[i], colour});
        else Debug::LogError(refusal);
    }
}

void DrawLine(const PathPoints& path, const Color& colour, DrawMethod method) {
    DrawSegments(path.points, colour, method, TweenText::LineDrawMessage);
}

void DrawPath(const PathPoints& path, const Color& colour, DrawMethod method) {
    DrawSegments(SampleCurve(path), colour, method, TweenText::PathDrawMessage);
}

}

}
