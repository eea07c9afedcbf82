/*
 * Answers application-wide requests mostly by handing them to the engine's current application,
 * and turns engine callbacks into values and events that others can observe. OnEnable starts the
 * connection check, and Update raises the frame event. DestroyObject goes through the action
 * scheduler, while DestroyGameObject and InstantiatePrefab work on engine objects directly.
 */
#include "core/services/AppServices.h"
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/texts/UrlText.h"
#include "core/values/TimestampProvider.h"
#include "engine/scene/Prefab.h"
#include "engine/scene/World.h"
#include "engine/system/Desktop.h"

namespace game {

static engine::Application& Application() { return engine::World::Current().application; }

// The order of roots_ must match the numbers of StorageRoot: an empty path for None at 0, up to
// the pictures at 3.
AppServices::AppServices(ServiceContainer& context)
    : context_(context),
      roots_{{{}, Application().persistentDataPath, Application().temporaryCachePath, Application().picturesPath}},
      hasFocus_(Application().isFocused) {}

void AppServices::OnEnable() {
    // Each run of this step stores the connection state and asks for a wait of two real seconds,
    // so a time scale of 0 doesn't hold it up.
    StartCoroutine([this] {
        isOnline_.Set(engine::Desktop::IsOnline());
        return engine::Wait::RealSeconds(2);
    });
}

void AppServices::Update() {
    context_.Resolve<TimestampProvider>().NowWithDelta();
    // each handler is guarded separately, so that an exception in one doesn't stop the others
    frameHandlers_.ForEach([&](const Handler<>& handler) { ReportErrors(context_, typeid(AppServices), handler); });
}

void AppServices::SetRunInBackground(bool keepsRunning) { Application().runsInBackground = keepsRunning; }
void AppServices::Quit() { engine::World::Current().Quit(); }
std::string AppServices::GetVersion() const { return Application().version; }

void AppServices::SetClipboard(const std::string& text) { Application().clipboard = text; }
void AppServices::OpenMail(const std::string& address, const std::string& subject, const std::string& body) {
    // Escaping keeps the text inside its field: the subject "A & B" becomes "A%20%26%20B", whose
    // ampersand can't begin another field.
    OpenAddress("mailto:" + address + "?subject=" + UrlText::Escape(subject) + "&body=" + UrlText::Escape(body));
}
void AppServices::OpenAddress(const std::string& address) { Application().openAddress(address); }

void AppServices::DestroyObject(const Ref<engine::Object>& object) {
    // The action holds its own copy of the reference, because the caller's may be gone when the
    // main thread runs it.
    context_.Resolve<IActionScheduler>().RunOnMainThread([object] { engine::Object::Destroy(object); });
}
void AppServices::DestroyGameObject(const Ref<engine::GameObject>& object) {
    if (!engine::Alive(object)) return;
    engine::Object::Destroy(object);   // before detaching: a live object would wake when it leaves an inactive parent
    object->GetTransform().SetParent(nullptr);
}

Ref<engine::GameObject> AppServices::InstantiatePrefab(const Ref<engine::Prefab>& prefab) {
    return engine::Alive(prefab) ? prefab->Instantiate(&GetTransform()) : nullptr;
}

std::filesystem::path AppServices::GetRootDirectory(StorageRoot root) const {
    // The bounds check covers numbers from 4 up, which have no entry.
    return std::size_t(root) < roots_.size() ? roots_[std::size_t(root)] : std::filesystem::path();
}

}
