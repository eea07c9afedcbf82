#pragma once
#include "engine/assets/Material.h"
#include "engine/scene/GameObject.h"
#include "engine/view/Light.h"
#include "motion/TweenArgs.h"
#include "motion/TweenDefaults.h"

namespace game {

/// The colours of a scene object: one for each material of its renderer, which gets copies of them, or else that of its light.
class ObjectColours {
public:
    explicit ObjectColours(engine::GameObject& object, TweenColourProperty property = TweenDefaults::ColourProperty);

    /// 0 for an object with neither renderer nor light.
    std::size_t Count() const { return light_ ? 1 : materials_.size(); }
    engine::Color Get(std::size_t index) const;
    void Set(std::size_t index, const engine::Color& colour) const;

private:
    engine::PropertyId property_;
    std::vector<Ref<engine::Material>> materials_;
    Ref<engine::Light> light_;
};

/// Returns the table's colour, or else `current` with each channel replaced for which the table has a key.
engine::Color ReadColour(const TweenArgs& args, const engine::Color& current);
/// Returns the key that gives a colour tween's alpha: the amount goes before the alpha.
std::string_view AlphaKey(const TweenArgs& args);
/// `ReadColour` with the alpha under `AlphaKey`, if there is one.
engine::Color ReadFadedColour(const TweenArgs& args, const engine::Color& current);
/// The objects that a colour operation visits before this one: its children, unless the table excludes them.
std::vector<Ref<engine::GameObject>> ColouredChildren(const engine::GameObject& object, const TweenArgs& args);

}
