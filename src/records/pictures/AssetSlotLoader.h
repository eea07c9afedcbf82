#pragma once
#include "api/kinds/SaveSlot.h"
#include "base/Result.h"
#include "core/values/TypedValue.h"
#include "records/pictures/ImageSlotStatus.h"
#include <span>

namespace engine {
struct Rect;
}

namespace game {

class AssetSlotLoader;
class ServiceContainer;
struct StoragePath;

/// An object that shows its own picture.
class IAssetSlotOwner : public virtual Shared {
public:
    /// Called after a new picture was captured and saved. The previous texture is destroyed afterwards.
    virtual void OnPictureChanged(AssetSlotLoader& picture) = 0;
};

/// The numbers are fixed.
enum class PictureExport : std::uint8_t { Done, Failed, NoPicture };

/// The picture of one record or tank: a file that is named after the owner's identity, and the texture loaded from it.
/// The file lies in the save slot that was current when the loader was created. Main thread only.
class AssetSlotLoader {
public:
    /// Does not keep the owner alive.
    AssetSlotLoader(ServiceContainer& context, const TypedValue& identity, const Ref<IAssetSlotOwner>& owner = {});
    AssetSlotLoader(const AssetSlotLoader&) = delete;
    AssetSlotLoader& operator=(const AssetSlotLoader&) = delete;

    const ImageSlotStatus& Status() const { return status_; }
    /// Sets the state to Stored or Absent, depending on whether the file exists.
    void RefreshStatus();

    /// Loads the texture on first use; the loader owns it. Returns null if that fails, and the status says why.
    /// A file that is no picture at all is deleted, unless a newer version of the game wrote it.
    Ref<engine::Texture2D> GetTexture();
    /// Destroys the texture and keeps the file.
    void Unload();
    /// Deletes the file and keeps the texture.
    Outcome Delete();
    /// Destroys the texture and deletes the file.
    Outcome Clear();

    // Replacing the picture. A failure leaves the previous one in place.

    /// Saves a region of `source`, given in texture coordinates, as the new picture and notifies the owner.
    Outcome CaptureAndSave(const Ref<engine::Texture2D>& source, const engine::Rect& region);
    /// Copies the picture of another object of the same save slot.
    Outcome CopyFromObject(const TypedValue& other);
    /// Takes over the picture that ExportTo wrote into the folder. Fails if it can't be decoded.
    Outcome ImportFrom(const StoragePath& folder);

    /// Copies the file into a folder. Every picture is exported under the same name, so each needs a folder of its own.
    PictureExport ExportTo(const StoragePath& folder) const;
    /// Copies this object's file from one save slot to another. Does nothing if they are the same, or if there is no file.
    Outcome CopyBetweenFolders(SaveSlot from, SaveSlot to);

    static Outcome DeleteAllIn(ServiceContainer& context, SaveSlot slot);
    /// Deletes all pictures of the current save slot except those of `owners`.
    static Outcome PruneOrphans(ServiceContainer& context, std::span<const TypedValue> owners);

private:
    /// Unloads the texture of a file that was overwritten.
    void OnFileReplaced();

    ServiceContainer& context_;
    WeakRef<IAssetSlotOwner> owner_;
    std::string name_;
    SaveSlot slot_;
    Ref<engine::Texture2D> texture_;
    ImageSlotStatus status_;
};

}
