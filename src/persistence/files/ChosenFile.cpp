#include "persistence/files/ChosenFile.h"
#include "core/IErrorReporter.h"

namespace game {

Ref<FileStore> ChosenFile::Store() const {
    return New<FileStore>(context_, StreamMode::CompressedEnciphered, StoragePath(StorageRoot::None, {path_.parent_path().string()}));
}

Outcome ChosenFile::ReportCaught() const {
    auto failure = Outcome::Caught(ToStatus(failure_));
    context_.Resolve<IErrorReporter>().Report(typeid(ChosenFile), failure.Exception());
    return failure;
}

}
