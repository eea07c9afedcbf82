#pragma once
#include "base/Event.h"
#include "core/ObservableValue.h"
#include <cstdint>
#include <filesystem>
#include <string>

namespace engine {
class GameObject;
class Object;
class Prefab;
}

namespace game {

/// The base directory of a stored path. The numbers are fixed.
enum class StorageRoot : std::uint8_t {
    None,             ///< the path stands by itself
    PersistentData,   ///< what the game keeps
    TemporaryCache,   ///< what may vanish between two starts
    Pictures          ///< the user's pictures
};

/// What the running application offers to everybody. Main thread only, apart from the root directories.
class IAppServices : public virtual Shared {
public:
    /// Raised once a frame.
    virtual Event<>& FrameHandlers() = 0;
    virtual IObservableProperty<bool>& HasFocus() = 0;
    /// Whether the internet is reachable.
    virtual IObservableProperty<bool>& IsOnline() = 0;

    /// Whether the application keeps running while it has no focus.
    virtual void SetRunInBackground(bool keepsRunning) = 0;
    virtual void Quit() = 0;
    virtual std::string GetVersion() const = 0;

    virtual void SetClipboard(const std::string& text) = 0;
    /// Subject and body are escaped here.
    virtual void OpenMail(const std::string& address, const std::string& subject, const std::string& body) = 0;
    /// Outside the game.
    virtual void OpenAddress(const std::string& address) = 0;

    /// From another thread it happens in the next frame.
    virtual void DestroyObject(const Ref<engine::Object>& object) = 0;
    /// Takes the object from its parent first, so that nobody finds it there until the frame ends.
    virtual void DestroyGameObject(const Ref<engine::GameObject>& object) = 0;
    /// A new object of the prefab's pattern, below the root, where it finds its context; empty without a prefab.
    virtual Ref<engine::GameObject> InstantiatePrefab(const Ref<engine::Prefab>& prefab) = 0;

    /// Empty for StorageRoot::None and unknown numbers. Read once when the application starts, so any thread may ask.
    virtual std::filesystem::path GetRootDirectory(StorageRoot root) const = 0;
};

}
