/*
 * Writes the files of a shared tank into its folder and reads them back. Inside `WriteFiles` most
 * failures are thrown, and `PrepareContent` turns them into a code. On the other side `ReadOrigin`
 * and `ReadTank` deliver the data, and `CopyPicturesTo` adds the pictures once a tank has been
 * restored from it.
 */
#include "steam/workshop/ItemFolder.h"
#include "api/IStoredAsset.h"
#include "core/IErrorReporter.h"
#include "engine/assets/ImageConversion.h"
#include "modules/walls/WallBackgroundSet.h"
#include "tank/ITank.h"

namespace game {
namespace {

const FileName TankFileName{std::string(TankTag)}, CompanionFileName{"Picture"}, OriginFileName{"Origin"}, PreviewFileName{"Preview"};

}

// Tries the qualities 100, 90 and so on down to 10, then 1 in place of 0, and takes the first
// result that fits. With a limit of 1,000,000 bytes, 1,400,000 at quality 100 and 900,000 at 90,
// the second is returned. A fitting result of 12 bytes with a minimum of 16 gives 16 zeros.
Bytes EncodePreviewJpeg(const engine::Texture2D& picture, std::size_t maxBytes, std::size_t minBytes) {
    for (int quality = 100; quality >= 0; quality -= 10) {
        auto jpeg = engine::ImageConversion::EncodeToJPG(picture, std::max(quality, 1));
        if (jpeg.size() <= maxBytes) return jpeg.size() < minBytes ? Bytes(minBytes) : jpeg;
    }
    return Bytes(minBytes);
}

std::filesystem::path ItemFolder::PreviewFile() const { return path_.GetFilePath(context_, PreviewFileName); }

void ItemFolder::Clear() const { std::ignore = path_.DeleteDirectory(context_, true); }

WorkshopSubmitCode ItemFolder::PrepareContent(const WorkshopItemOrigin& origin, const ITank& tank, bool allowsCopies) const {
    // Stays the answer when `WriteFiles` throws, because the assignment below is then never
    // reached.
    auto code = WorkshopSubmitCode::ContentNotPrepared;
    ReportErrors(context_, typeid(*this), [&] { code = WriteFiles(origin, tank, allowsCopies); });
    return code;
}

WorkshopSubmitCode ItemFolder::WriteFiles(const WorkshopItemOrigin& origin, const ITank& tank, bool allowsCopies) const {
    OriginStore()->Save(origin, OriginFileName).outcome.ThrowIfFailed();
    auto asset = context_.Resolve<IPreviewSource>().PreviewOf(tank);
    auto picture = asset->GetTexture();
    FileOps::WriteFile(PreviewFile(), EncodePreviewJpeg(*picture, MaxPreviewBytes, MinPreviewBytes), FileOps::FileStatus).ThrowIfFailed();
    TankStore()->Save(TankSaveHolder{TankSnapshot::Capture(tank, true), allowsCopies}, TankFileName).outcome.ThrowIfFailed();

    for (auto& background : tank.GetWallBackgrounds().Items()) {
        // The first background that fails ends the work with its code. The files written so far
        // stay in the folder.
        if (auto code = ResultCodes::FromStatus(background->ExportTo(path_)); code != WorkshopSubmitCode::Ok) return code;
    }

    auto companion = path_.GetFilePath(context_, CompanionFileName);
    // A picture that has a file is copied as it is; one without is encoded as PNG. Both end up
    // under the same name.
    if (auto file = asset->GetFilePath()) FileOps::CopyFile(*file, companion, FileOps::FileStatus).ThrowIfFailed();
    else FileOps::WriteFile(companion, engine::ImageConversion::EncodeToPNG(*picture), FileOps::FileStatus).ThrowIfFailed();
    return WorkshopSubmitCode::Ok;
}

std::optional<WorkshopItemOrigin> ItemFolder::ReadOrigin() const { return OriginStore()->Load<WorkshopItemOrigin>(OriginFileName).value; }

std::optional<TankSaveHolder> ItemFolder::ReadTank() const {
    auto holder = TankStore()->Load<TankSaveHolder>(TankFileName).value;
    if (holder) holder->snapshot.ResetEquipment();
    return holder;
}

bool ItemFolder::CopyPicturesTo(const ITank& tank) const {
    bool allTaken = true;
    // `&=` doesn't short-circuit, so the remaining backgrounds are still imported after one has
    // failed.
    for (auto& background : tank.GetWallBackgrounds().Items()) allTaken &= background->ImportFrom(path_).Succeeded();
    if (!allTaken) return false;

    auto asset = context_.Resolve<IPreviewSource>().PreviewOf(tank);
    if (auto file = asset->GetFilePath()) {
        // A tank without its picture is still worth having.
        std::ignore = FileOps::CopyFile(path_.GetFilePath(context_, CompanionFileName), *file, FileOps::FileStatus);
        asset->Reload();
    }
    return true;
}

}
