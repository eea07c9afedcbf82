/*
 * Gives colour tweens one way to read and write an object's colours, whether they sit on materials
 * or on a light, and works out from a table which colour is wanted. A whole colour in the table
 * beats single channels, and a separate alpha beats both.
 */
#include "motion/kinds/ObjectColours.h"
#include "engine/view/MaterialInstances.h"
#include "motion/TweenSettings.h"
#include "motion/TweenText.h"

namespace game {

using namespace engine;

ObjectColours::ObjectColours(GameObject& object, TweenColourProperty property) : property_(NameOf(property)) {
    if (auto renderer = object.GetComponent<Renderer>()) materials_ = MaterialInstances::Of(*renderer);
    else light_ = object.GetComponent<Light>();
    // Indices count the living materials only: if the second of three is destroyed, index 1 means
    // the third. A renderer left without materials gives a count of 0, and the light isn't tried.
    std::erase_if(materials_, [](auto& material) { return !Alive(material); });
}

// The index must be below Count(); a light ignores it.
Color ObjectColours::Get(std::size_t index) const { return light_ ? light_->color : materials_[index]->GetColor(property_); }

void ObjectColours::Set(std::size_t index, const Color& colour) const {
    if (light_) light_->color = colour;
    else materials_[index]->SetColor(property_, colour);
}

Color ReadColour(const TweenArgs& args, const Color& current) {
    if (auto colour = args.Find(TweenText::Colour)) return colour->As<Color>();
    return {args.GetOr(TweenText::Red, current.r), args.GetOr(TweenText::Green, current.g), args.GetOr(TweenText::Blue, current.b),
            args.GetOr(TweenText::AlphaChannel, current.a)};
}

std::string_view AlphaKey(const TweenArgs& args) { return args.Contains(TweenText::Amount) ? TweenText::Amount : TweenText::Alpha; }

Color ReadFadedColour(const TweenArgs& args, const Color& current) {
    auto colour = ReadColour(args, current);
    colour.a = args.GetOr(AlphaKey(args), colour.a);
    return colour;
}

// Lists direct children only; deeper levels follow when each child is launched.
std::vector<Ref<GameObject>> ColouredChildren(const GameObject& object, const TweenArgs& args) {
    std::vector<Ref<GameObject>> children;
    if (!args.GetOr(TweenText::IncludeChildren, true)) return children;
    auto& transform = object.GetTransform();
    for (int index = 0; index < transform.ChildCount(); ++index)
        if (auto& child = transform.GetChild(index); Alive(&child)) children.emplace_back(&child.GetGameObject());
    return children;
}

}
