/*
 * Adds up a host's water movement from two parts: currents that FillGrid sums from the sources
 * into a grid, and a wobble that GetFlowAt computes from time and place at each query. Until
 * FillGrid has run, both queries return zero, wobble included, so water without sources needs that
 * call too if it is to move. Update or FixFlowStrength supplies the strength that sizes the
 * wobble, and SetFlowStrength hands it to the dressing.
 */
#include "world/hosts/HostFlow.h"
#include "engine/scene/Time.h"
#include "world/dressing/DressingObject.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float PreferredCellSize = 5;
constexpr float CalmStrength = 0.1f;
constexpr float CalmSiteStrength = 0.2f;
constexpr float SiteWobble = 5;
constexpr int FramesBetweenReads = 60;

}

HostFlow::Axis HostFlow::Axis::Over(float length) {
    // Clamping before rounding keeps the count within 4 to 20, and the cells then stretch to fill
    // the length: 62 gives 13 cells of about 4.8, 10 gives 4 of 2.5, and 200 gives 20 of 10.
    auto cells = Mathf::CeilToInt(Mathf::Clamp(length / PreferredCellSize, 4, 20));
    return {.cells = cells, .cellSize = length / float(cells)};
}

int HostFlow::Axis::CellAt(float coordinate) const {
    // Clamped before the conversion, so that no coordinate, however large or NaN, leaves the grid.
    auto cell = coordinate / cellSize;
    return cell > 0 ? int(std::min(cell, float(cells - 1))) : 0;
}

void HostFlow::FillGrid(const Bounds& volume, std::span<const FlowSource> sources) {
    auto size = volume.Size();
    corner_ = volume.Min();
    x_ = Axis::Over(size.x);
    y_ = Axis::Over(size.y);
    z_ = Axis::Over(size.z);
    // A narrow jet must not slip between the centres of the cells.
    auto margin = std::max({x_.cellSize, y_.cellSize, z_.cellSize}) / 2;

    grid_.clear();
    // CurrentIn computes its index from this nesting, so the two must change together.
    for (int x = 0; x < x_.cells; ++x)
        for (int y = 0; y < y_.cells; ++y)
            for (int z = 0; z < z_.cells; ++z) {
                auto centre = volume.Min() + Vector3(x_.CentreOf(x), y_.CentreOf(y), z_.CentreOf(z));
                auto& current = grid_.emplace_back();
                for (auto& source : sources) current += source.Evaluate(centre, margin);
            }
}

Vector3 HostFlow::GetFlowAt(const Vector3& point) const {
    if (grid_.empty()) return {};
    auto strength = FlowStrength();
    auto seconds = host_.GetWorld().TimeVector().y;
    // The angle swings by up to 5.5 radians either way at strength 0.1 and by 10 at strength 1, so
    // stronger water also turns faster.
    auto angle = (strength * 5 + 5) * std::sin(seconds + point.y + point.x + point.z);
    auto wobble = Vector3(std::sin(angle), std::sin(angle * 1.3f), std::cos(angle * 1.14f)) * WobbleSpeed();
    return CurrentIn(point) + wobble;
}

const Vector3& HostFlow::CurrentIn(const Vector3& point) const {
    // Needs a filled grid, which both callers check first.
    return grid_[std::size_t((x_.CellAt(point.x) * y_.cells + y_.CellAt(point.y)) * z_.cells + z_.CellAt(point.z))];
}

Vector3 HostFlow::GetCurrentAt(const Vector3& place) const { return grid_.empty() ? Vector3() : CurrentIn(place - corner_); }

float HostFlow::WobbleSpeed() const {
    auto strength = FlowStrength();
    return isStrengthFixed_ ? SiteWobble * std::max(strength, CalmSiteStrength) : std::max(strength, CalmStrength);
}

void HostFlow::Update() {
    // While the strength is empty it is read at once, whatever the frame number.
    if (isStrengthFixed_ || (flowStrength_ && Time::FrameCount() % FramesBetweenReads != 0)) return;
    auto strength = CalmStrength;
    if (host_.IsMemberActive()) {
        auto base = host_.GetSource()->GetFlowBase();
        strength = base * base;
    }
    SetFlowStrength(strength);
}

void HostFlow::FixFlowStrength(float strength) {
    isStrengthFixed_ = true;
    SetFlowStrength(strength);
}

void HostFlow::SetFlowStrength(float strength) {
    // An empty strength equals no number, so the first value gets through even if it is 0.
    if (flowStrength_ == strength) return;
    flowStrength_ = strength;
    for (auto& element : host_.Contents().Dressing()) element->SetShaderValues(strength);
}

}
