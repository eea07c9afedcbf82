#include "plants/stems/PlantSettings.h"
#include "core/values/SeededRandom.h"
#include <cmath>

namespace game {

using namespace engine;

namespace {

Color RandomMix(const std::vector<Color>& colors, SeededRandom& random) {
    if (colors.empty()) return Color::white;
    auto& first = colors[std::size_t(random.Next(int(colors.size())))];
    auto& second = colors[std::size_t(random.Next(int(colors.size())))];
    return Color::Lerp(first, second, random.NextFloat01());
}

}

const Ref<LeafShape>& PlantSettings::RandomLeafShape(SeededRandom& random) const {
    if (leafShapes.empty()) throw ArgumentError("The plant has no leaf shape.");
    return leafShapes[random.NextUInt() % leafShapes.size()];
}

float PlantSettings::TwistAngle(SeededRandom& random) const {
    auto angle = std::pow(random.NextFloat01(), bendTwistExponent) * bendTwistMax;
    return random.NextFloat01() >= 0.5f ? -angle : angle;
}

Color PlantSettings::RandomColor(SeededRandom& random) const { return RandomMix(palette, random); }

Color PlantSettings::GradientColor(SeededRandom& random, float position) const {
    if (palette.size() < 2) return Color::white;
    auto place = Mathf::Clamp((random.NextFloat01() - 0.5f) * 0.1f + position, 0, 0.99f) * float(palette.size() - 1);
    auto index = std::size_t(Mathf::FloorToInt(place));
    return Color::Lerp(palette[index], palette[index + 1], place - float(index));
}

Vector3 PlantSettings::RandomStemColor(SeededRandom& random) const {
    auto color = RandomMix(stemPalette, random);
    return {color.r, color.g, color.b};
}

}
