/*
 * Stands in for the platform with state held in the object itself. Storage roots become subfolders
 * of the folder that the test passes in, while requests such as opening an address are written to
 * public fields or ignored. The events and observable values are returned by reference, so this
 * object must outlive the code that uses them.
 */
#pragma once
#include "core/ObservableValue.h"
#include "core/services/IAppServices.h"
#include "engine/scene/Object.h"

namespace game {

/// An IAppServices that only provides the storage roots and destroys objects.
class FakeAppServices final : public IAppServices {
public:
    explicit FakeAppServices(std::filesystem::path folder) : folder_(std::move(folder)) {}
    // With the folder "t", `PersistentData` gives "t/data". The path is only put together, not
    // created on disk, and other roots give an empty path.
    std::filesystem::path GetRootDirectory(StorageRoot root) const override {
        switch (root) {
            case StorageRoot::PersistentData: return folder_ / "data";
            case StorageRoot::TemporaryCache: return folder_ / "cache";
            case StorageRoot::Pictures: return folder_ / "pictures";
            default: return {};
        }
    }

    Event<>& FrameHandlers() override { return frames_; }
    IObservableProperty<bool>& HasFocus() override { return hasFocus; }
    IObservableProperty<bool>& IsOnline() override { return alwaysTrue_; }
    void SetRunInBackground(bool keepsRunning) override { runsInBackground = keepsRunning; }
    void Quit() override {}
    std::string GetVersion() const override { return "1"; }
    void SetClipboard(const std::string&) override {}
    void OpenMail(const std::string&, const std::string&, const std::string&) override {}
    void OpenAddress(const std::string& address) override { openedAddress = address; }
    void DestroyObject(const Ref<engine::Object>& object) override { engine::Object::Destroy(object); }
    void DestroyGameObject(const Ref<engine::GameObject>&) override {}
    // Gives a null reference, so code that needs the instance can't be tested with this class.
    Ref<engine::GameObject> InstantiatePrefab(const Ref<engine::Prefab>&) override { return {}; }

    ObservableValue<bool> hasFocus{true};
    bool runsInBackground = false;
    std::string openedAddress;

private:
    std::filesystem::path folder_;
    Event<> frames_;
    ObservableValue<bool> alwaysTrue_{true};
};

}
