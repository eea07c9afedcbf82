#pragma once
#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace engine {
class Material;
}

namespace game {
class AppearanceEntry;
}

/// What the materials of placed items and relief walls have in common: the highlight pass, and two coatings.
namespace game::PartMaterial {

inline constexpr engine::Color MarkColour{0.66f, 0.66f, 0, 0.5f};
inline constexpr engine::Color BlockedColour{1, 0, 0, 1};

/// Lights the whole part.
void SetHighlight(engine::Material& material, bool shown, const engine::Color& colour);
/// Shows the brush as a spot around a point in the world.
void ShowMark(engine::Material& material, const engine::Vector3& point, float radius, float intensity);
void HideHighlight(engine::Material& material);

/// Shows two coatings, each with the share that it covers. Either may be null; without the first, none shows.
void SetCoatings(engine::Material& material, const AppearanceEntry* first, float firstAmount, const AppearanceEntry* second,
                 float secondAmount);

}
