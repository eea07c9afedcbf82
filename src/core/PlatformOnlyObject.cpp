#include "core/PlatformOnlyObject.h"
#include "core/ServiceContainer.h"
#include "core/services/IAppServices.h"
#include "engine/system/Application.h"
#include <algorithm>

namespace game {

void PlatformOnlyObject::Start() {
    if (std::find(platforms_.begin(), platforms_.end(), engine::Application::Platform) != platforms_.end()) return;
    auto target = target_.Lock();
    Context().Resolve<IAppServices>().DestroyGameObject(engine::Alive(target) ? target : Ref<engine::GameObject>(&GetGameObject()));
}

}
