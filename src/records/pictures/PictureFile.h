#pragma once
#include "api/kinds/SaveSlot.h"
#include "base/Bytes.h"
#include "core/values/TypedValue.h"
#include "persistence/files/StoragePath.h"

namespace game {

/// A file that holds the picture of a record or tank.
struct PictureFile {
    /// No picture that the game stores is longer.
    static constexpr std::int32_t MaxLength = 32 << 20;

    StoragePath folder;
    FileName name;

    /// Returns the file in which a save slot keeps the owner's picture. It may not exist.
    static PictureFile Of(SaveSlot slot, const TypedValue& owner);
    static StoragePath FolderOf(SaveSlot slot);

    Result<Bytes> Read(ServiceContainer& context) const;
    /// Replaces the file. Fails if the bytes aren't those of a picture, and leaves it as it was then.
    Outcome Write(ServiceContainer& context, const Bytes& picture) const;
    /// Main thread only.
    static Outcome CheckDecodable(ServiceContainer& context, const Bytes& picture);
};

}
