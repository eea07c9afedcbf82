#include "core/services/AppServices.h"
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/values/TimestampProvider.h"
#include "engine/scene/Prefab.h"
#include "engine/scene/World.h"
#include "engine/system/Desktop.h"

namespace game {

static engine::Application& Application() { return engine::World::Current().application; }

/// Everything but letters, digits and a few marks as the hexadecimal numbers of its bytes.
static std::string Escape(std::string_view text) {
    static constexpr auto digits = "0123456789ABCDEF";
    static constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    std::string escaped;
    for (char c : text) {
        if (plain.find(c) != plain.npos) escaped += c;
        else escaped += {'%', digits[std::uint8_t(c) >> 4], digits[c & 15]};
    }
    return escaped;
}

AppServices::AppServices(ServiceContainer& context)
    : context_(context)
    , roots_{{{}, Application().persistentDataPath, Application().temporaryCachePath, Application().picturesPath}}
    , hasFocus_(Application().isFocused) {}

void AppServices::OnEnable() {
    StartCoroutine([this] {
        isOnline_.Set(engine::Desktop::IsOnline());
        return engine::Wait::RealSeconds(2);
    });
}

void AppServices::Update() {
    context_.Resolve<TimestampProvider>().NowWithDelta();
    // each by itself, so that an error in one doesn't stop the others
    frameHandlers_.ForEach([&](const Handler<>& handler) { ReportErrors(context_, typeid(AppServices), handler); });
}

void AppServices::SetRunInBackground(bool keepsRunning) { Application().runsInBackground = keepsRunning; }
void AppServices::Quit() { engine::World::Current().Quit(); }
std::string AppServices::GetVersion() const { return Application().version; }

void AppServices::SetClipboard(const std::string& text) { Application().clipboard = text; }
void AppServices::OpenMail(const std::string& address, const std::string& subject, const std::string& body) {
    OpenAddress("mailto:" + address + "?subject=" + Escape(subject) + "&body=" + Escape(body));
}
void AppServices::OpenAddress(const std::string& address) { Application().openAddress(address); }

void AppServices::DestroyObject(const Ref<engine::Object>& object) {
    context_.Resolve<IActionScheduler>().RunOnMainThread([object] { engine::Object::Destroy(object); });
}
void AppServices::DestroyGameObject(const Ref<engine::GameObject>& object) {
    if (!engine::Alive(object)) return;
    engine::Object::Destroy(object);   // first: taken out of an inactive parent, a living object would wake
    object->GetTransform().SetParent(nullptr);
}

Ref<engine::GameObject> AppServices::InstantiatePrefab(const Ref<engine::Prefab>& prefab) {
    return engine::Alive(prefab) ? prefab->Instantiate(&GetTransform()) : nullptr;
}

std::filesystem::path AppServices::GetRootDirectory(StorageRoot root) const {
    return std::size_t(root) < roots_.size() ? roots_[std::size_t(root)] : std::filesystem::path();
}

}
