#pragma once
#include "core/ServiceContainer.h"
#include "core/services/IAppServices.h"
#include "engine/scene/Object.h"
#include "persistence/files/FileOps.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

namespace game {

/// An IAppServices that only provides the storage roots and destroys objects.
class FakeAppServices final : public IAppServices {
public:
    explicit FakeAppServices(std::filesystem::path folder) : folder_(std::move(folder)) {}
    std::filesystem::path GetRootDirectory(StorageRoot root) const override {
        switch (root) {
            case StorageRoot::PersistentData: return folder_ / "data";
            case StorageRoot::TemporaryCache: return folder_ / "cache";
            case StorageRoot::Pictures: return folder_ / "pictures";
            default: return {};
        }
    }

    Event<>& FrameHandlers() override { return frames_; }
    IObservableProperty<bool>& HasFocus() override { return alwaysTrue_; }
    IObservableProperty<bool>& IsOnline() override { return alwaysTrue_; }
    void SetRunInBackground(bool) override {}
    void Quit() override {}
    std::string GetVersion() const override { return "1"; }
    void SetClipboard(const std::string&) override {}
    void OpenMail(const std::string&, const std::string&, const std::string&) override {}
    void OpenAddress(const std::string&) override {}
    void DestroyObject(const Ref<engine::Object>& object) override { engine::Object::Destroy(object); }
    void DestroyGameObject(const Ref<engine::GameObject>&) override {}
    Ref<engine::GameObject> InstantiatePrefab(const Ref<engine::Prefab>&) override { return {}; }

private:
    std::filesystem::path folder_;
    Event<> frames_;
    ObservableValue<bool> alwaysTrue_{true};
};

/// Gives each test a temporary folder and a context whose storage roots are inside it.
class StorageFixture : public testing::Test {
protected:
    StorageFixture() { context.Register<IAppServices>(New<FakeAppServices>(folder)); }

    static void WriteText(const std::filesystem::path& file, std::string_view text) {
        auto bytes = reinterpret_cast<const std::uint8_t*>(text.data());
        FileOps::WriteFile(file, {bytes, text.size()}, 2).ThrowIfFailed();
    }
    static std::string ReadText(const std::filesystem::path& file) {
        auto bytes = FileOps::ReadFile(file, 2).ValueOr({'-'});
        return {bytes.begin(), bytes.end()};
    }
    /// Returns the names of the files in a directory, separated by spaces.
    static std::string FileNames(const std::filesystem::path& directory) {
        std::string names;
        for (auto& file : FileOps::ListFiles(directory)) names += (names.empty() ? "" : " ") + file.filename().string();
        return names;
    }

    const TempFolder temporary;
    const std::filesystem::path& folder = temporary.path;
    ServiceContainer context;
};

}
