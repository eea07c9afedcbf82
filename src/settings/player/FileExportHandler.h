#pragma once
#include "base/Bytes.h"
#include "base/Result.h"
#include "core/ServiceContainer.h"
#include <functional>

namespace game {

/// Receives the result of a dialog for a file or a folder. Exactly one of the operations is called.
class IFileDialogHandler : public virtual Shared {
public:
    virtual void OnCancelled() = 0;
    virtual void OnFileChosen(const std::string& path) = 0;
    virtual void OnFolderChosen(const std::string& folder) = 0;
    virtual void OnClosed() = 0;
};

/// The numbers are fixed.
enum class ExportStatus : std::uint8_t { Done, Cancelled };

struct ExportAnswer {
    ExportStatus status = ExportStatus::Done;
    std::string path{};   ///< the file or folder; empty when cancelled
    bool operator==(const ExportAnswer&) const = default;
};

/// Writes bytes to the file that the player chose, or remembers a chosen folder for later exports.
class FileExportHandler final : public IFileDialogHandler {
public:
    /// May be empty.
    using Callback = std::function<void(const Result<ExportAnswer>&)>;

    FileExportHandler(ServiceContainer& context, Callback callback, Bytes data)
        : context_(context), callback_(std::move(callback)), data_(std::move(data)) {}

    void OnCancelled() override { Answer(ExportAnswer{ExportStatus::Cancelled}); }
    void OnFileChosen(const std::string& path) override;
    void OnFolderChosen(const std::string& folder) override;
    void OnClosed() override { OnCancelled(); }

private:
    /// Reports a failure, and calls back either way.
    void Finish(const Outcome& outcome, const std::string& path);
    void Answer(const Result<ExportAnswer>& answer) const;

    ServiceContainer& context_;
    Callback callback_;
    Bytes data_;
};

}
