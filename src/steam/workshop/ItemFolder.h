#pragma once
#include "persistence/files/FileStore.h"
#include "persistence/streams/StoredObject.h"
#include "steam/WorkshopCodes.h"
#include "steam/client/ISteamClient.h"
#include "tank/storage/TankSaveHolder.h"

namespace engine {
class Texture2D;
}

namespace game {

/// The tag of items that hold a tank.
inline constexpr std::string_view TankTag = "Tank";

/// The small file that says what an item holds and who published it.
struct WorkshopItemOrigin {
    static constexpr FailureCode Failure = FailureCode::Workshop;
    static constexpr std::uint8_t TankFlag = 1;

    std::uint8_t flag = 0;
    SteamId owner = 0;
    PublishedFileId id = 0;

    bool operator==(const WorkshopItemOrigin&) const = default;
    void Write(DataWriter& writer) const { writer.Fields(std::uint16_t(0), flag, owner, id); }
    /// Every version starts with these fields.
    static WorkshopItemOrigin Read(DataReader& reader, std::uint16_t) {
        WorkshopItemOrigin origin;
        reader.ReadUShort();
        reader.Fields(origin.flag, origin.owner, origin.id);
        return origin;
    }
};

/// The folder of one shared tank: its origin, the tank file, a preview, the tank's picture, and those of its wall backgrounds.
/// A downloaded folder comes from a stranger. Its files have fixed names and are read only through the checked readers.
class ItemFolder {
public:
    static constexpr std::size_t MinPreviewBytes = 16, MaxPreviewBytes = 1'000'000;

    ItemFolder(ServiceContainer& context, StoragePath path) : context_(context), path_(std::move(path)) {}

    std::filesystem::path Directory() const { return path_.ToDirectory(context_); }
    std::filesystem::path PreviewFile() const;

    /// Writes all files. The tank's water and time are left out. Never throws.
    WorkshopSubmitCode PrepareContent(const WorkshopItemOrigin& origin, const ITank& tank, bool allowsCopies) const;
    void Clear() const;

    /// `ReadOrigin` and `ReadTank` return nothing for a file that is missing or damaged.
    std::optional<WorkshopItemOrigin> ReadOrigin() const;
    std::optional<TankSaveHolder> ReadTank() const;
    /// Gives a restored tank its pictures. Returns false when that of a wall background can't be taken.
    bool CopyPicturesTo(const ITank& tank) const;

private:
    WorkshopSubmitCode WriteFiles(const WorkshopItemOrigin& origin, const ITank& tank, bool allowsCopies) const;
    Ref<FileStore> OriginStore() const { return New<FileStore>(context_, StreamMode::Enciphered, path_); }
    Ref<FileStore> TankStore() const { return New<FileStore>(context_, StreamMode::CompressedEnciphered, path_); }

    ServiceContainer& context_;
    StoragePath path_;
};

/// Returns the best JPEG that is no longer than `maxBytes`. When there is none, or it is shorter than `minBytes`, returns that many zeros.
Bytes EncodePreviewJpeg(const engine::Texture2D& picture, std::size_t maxBytes, std::size_t minBytes);

}
