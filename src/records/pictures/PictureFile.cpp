/*
 * Locates, reads and writes picture files as raw bytes. Reading checks the length but not the
 * content; writing first decodes the bytes as a trial, so that nothing but a usable picture
 * replaces a file. Failures come back as results with the texture store's failure status.
 */
#include "records/pictures/PictureFile.h"
#include "core/services/IAppServices.h"
#include "persistence/files/SlotPaths.h"
#include "persistence/payloads/TextureStore.h"

namespace game {

static constexpr std::uint8_t PictureFailure = ToStatus(TextureData::Failure);

PictureFile PictureFile::Of(SaveSlot slot, const TypedValue& owner) {
    // The text includes the kind, because keys are unique only within their kind.
    return {FolderOf(slot), TextureStore::ToFileName(owner.GetText())};
}

StoragePath PictureFile::FolderOf(SaveSlot slot) { return SlotPath(slot, "RecordPictures"); }

Result<Bytes> PictureFile::Read(ServiceContainer& context) const {
    return AttemptValue(PictureFailure,
                        [&] { return FileOps::ReadFile(folder.GetFilePath(context, name), PictureFailure, MaxLength).Value(); });
}

Outcome PictureFile::Write(ServiceContainer& context, const Bytes& picture) const {
    // This has to precede the write, which would otherwise destroy the old picture before the new
    // one proved unusable.
    if (auto decodable = CheckDecodable(context, picture); !decodable) return decodable;
    return Attempt(PictureFailure, [&] { FileOps::WriteFile(folder.GetFilePath(context, name), picture, PictureFailure).ThrowIfFailed(); });
}

Outcome PictureFile::CheckDecodable(ServiceContainer& context, const Bytes& picture) {
    auto data = Serializer(context, StreamMode::Plain).DeserializeFromBytes<TextureData>(picture);
    if (!data) return data.GetOutcome();
    auto decoded = TextureCodec::Decode(context, data.Value(), /*markNonReadable=*/false);
    // Only the success of decoding matters. The texture goes to no one else, so it would leak if
    // it weren't destroyed here.
    if (decoded) context.Resolve<IAppServices>().DestroyObject(decoded.Value());
    return decoded.GetOutcome();
}

}
