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
    None,             ///< the path is used as it is
    PersistentData,   ///< saves and settings
    TemporaryCache,   ///< files that may be deleted between runs
    Pictures          ///< the user's pictures
};

/// Application-wide services. Main thread only, except for `GetRootDirectory` and `DestroyObject`.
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
    /// Opens a new mail in the user's mail program. Escapes the subject and body.
    virtual void OpenMail(const std::string& address, const std::string& subject, const std::string& body) = 0;
    /// Opens the address outside the game.
    virtual void OpenAddress(const std::string& address) = 0;

    /// Destroys the object. When called from another thread, it is destroyed in the next frame.
    virtual void DestroyObject(const Ref<engine::Object>& object) = 0;
    /// Destroys the object and detaches it from its parent at once, so that it isn't found there for the rest of the frame.
    virtual void DestroyGameObject(const Ref<engine::GameObject>& object) = 0;
    /// Instantiates the prefab below the root object, where it finds its context. Returns an empty reference without a prefab.
    virtual Ref<engine::GameObject> InstantiatePrefab(const Ref<engine::Prefab>& prefab) = 0;

    /// Returns an empty path for StorageRoot::None and unknown values. The paths are read at start-up, so any thread may call this.
    virtual std::filesystem::path GetRootDirectory(StorageRoot root) const = 0;
};

}
