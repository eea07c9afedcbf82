/*
 * Keeps a light in the view system's list while it is enabled.
 */
#include "engine/view/Light.h"
#include "engine/view/ViewSystem.h"

namespace engine {

void Light::OnEnable() { ViewSystem::Current().lights.push_back(this); }
void Light::OnDisable() { std::erase(ViewSystem::Current().lights, this); }

}
