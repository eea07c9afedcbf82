#pragma once
#include "persistence/files/FileStore.h"

namespace game {

/// A compressed and enciphered file at a path that the player chose. No extension is added to the path.
/// Operations never throw: an unexpected error is reported, and returned with the status `failure`.
class ChosenFile {
public:
    ChosenFile(ServiceContainer& context, std::filesystem::path path, FailureCode failure)
        : context_(context), path_(std::move(path)), failure_(failure) {}

    /// Saves the object that `capture` returns.
    template <class Capture> SaveResult Save(Capture capture) const {
        try {
            return Store()->Save(capture(), Name());
        } catch (...) {
            return {SaveStatus::NotConverted, ReportCaught()};
        }
    }
    /// Loads a T, and returns what `restore` makes of it.
    template <SerializableObject T, class Restore> LoadResult<std::invoke_result_t<Restore, T&>> Load(Restore restore) const {
        try {
            auto loaded = Store()->Load<T>(Name());
            if (!loaded.value) return {loaded.code, {}, loaded.outcome};
            return {loaded.code, restore(*loaded.value), loaded.outcome};
        } catch (...) {
            return {LoadStatus::ReadFailed, {}, ReportCaught()};
        }
    }

private:
    Ref<FileStore> Store() const;
    FileName Name() const { return {path_.filename().string()}; }
    /// Reports the current exception and returns it as a failure. Call it inside a catch clause.
    Outcome ReportCaught() const;

    ServiceContainer& context_;
    std::filesystem::path path_;
    FailureCode failure_;
};

}
