#pragma once
#include "tank/storage/TankSaveHolder.h"

namespace game {

/// A tank in a file that the player chose, which brings the player's own pictures along. Other saved tanks have those in files beside them.
struct TankFile {
    static constexpr FailureCode Failure = TankSaveHolder::Failure;

    struct WallPicture {
        MountClass place{};
        Bytes file{};   ///< as `PictureFile` reads it

        bool operator==(const WallPicture&) const = default;
        void Write(DataWriter& writer) const;
        static WallPicture Read(DataReader& reader, std::uint16_t);
    };

    TankSaveHolder tank{};
    std::vector<WallPicture> wallPictures{};

    bool operator==(const TankFile&) const = default;
    void Write(DataWriter& writer) const;
    /// Also reads the files of earlier games, which end after the tank.
    static TankFile Read(DataReader& reader, std::uint16_t);
};

}
