#include "settings/player/PlayerSettingsRecord.h"
#include "support/Damaged.h"
#include "support/SettingsRun.h"
#include "support/StoredBytes.h"
#include <cstdlib>

using namespace game;

namespace {

SettingsRun& Run() {
    static SettingsRun run("unused");
    return run;
}

const Bytes& UsualFile() {
    static const Bytes file = [] {
        PlayerSettingsRecord record{.contentState = {1, 2}, .optionsPage = Run().options->Save(OptionPage::Player)};
        record.folder = StoragePath(StorageRoot::None, {"Pictures"});
        record.namedSlots = {0, 1};
        record.slotNames = {"First", "Second"};
        return WriteToBytes(Run(), record);
    }();
    return file;
}

/// Whatever the page was, the one saved afterwards must load without a report and be saved as the same bytes.
void CheckPage(const Bytes& bytes, OptionPage page) {
    auto& options = *Run().options;
    options.Load(bytes, page);
    auto saved = options.Save(page);
    Run().errors->reports = 0;
    options.Load(saved, page);
    if (Run().errors->reports != 0 || options.Save(page) != saved) std::abort();
}

void CheckFile(std::span<const std::uint8_t> file) {
    auto record = Serializer(Run(), StreamMode::Plain).DeserializeFromBytes<PlayerSettingsRecord>(file);
    if (!record) return;
    CheckPage(record.Value().optionsPage, OptionPage::Player);
    if (ReadFromBytes<PlayerSettingsRecord>(Run(), WriteToBytes(Run(), record.Value()), 0).units != record.Value().units) std::abort();
}

}

/// The input is read as a decoded settings file and as a page of options, and also as damage to a usual file.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    CheckFile({data, size});
    CheckFile(Damaged(UsualFile(), {data, size}));
    CheckPage({data, data + size}, OptionPage::Game);
    return 0;
}
