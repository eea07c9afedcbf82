/*
 * Implements the application services as a scene component, so that the engine's callbacks can
 * drive them. The callbacks write the two observable values and raise the frame event, while
 * callers reach the same members through the interface's accessors.
 */
#pragma once
#include "core/ServiceContainer.h"
#include "core/services/IAppServices.h"
#include "engine/scene/Component.h"
#include <array>

namespace game {

class AppServices final : public engine::Component, public IAppServices {
public:
    explicit AppServices(ServiceContainer& context);

    Event<>& FrameHandlers() override { return frameHandlers_; }
    IObservableProperty<bool>& HasFocus() override { return hasFocus_; }
    IObservableProperty<bool>& IsOnline() override { return isOnline_; }

    void SetRunInBackground(bool keepsRunning) override;
    void Quit() override;
    std::string GetVersion() const override;

    void SetClipboard(const std::string& text) override;
    void OpenMail(const std::string& address, const std::string& subject, const std::string& body) override;
    void OpenAddress(const std::string& address) override;

    void DestroyObject(const Ref<engine::Object>& object) override;
    void DestroyGameObject(const Ref<engine::GameObject>& object) override;
    Ref<engine::GameObject> InstantiatePrefab(const Ref<engine::Prefab>& prefab) override;
    std::filesystem::path GetRootDirectory(StorageRoot root) const override;

    void OnEnable() override;
    void Update() override;
    /* Keeps the value current after the constructor has read the initial focus. */
    void OnApplicationFocus(bool hasFocus) override { hasFocus_.Set(hasFocus); }

private:
    /* Held by reference, so the container must outlive this component. */
    ServiceContainer& context_;
    /* Constant after construction, which lets GetRootDirectory read it from any thread without a
       lock. */
    const std::array<std::filesystem::path, 4> roots_;
    Event<> frameHandlers_;
    ObservableValue<bool> hasFocus_;
    /* Set by the coroutine that OnEnable starts, not by the constructor. */
    ObservableValue<bool> isOnline_;
};

}
