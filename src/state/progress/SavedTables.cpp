#include "state/progress/SavedTables.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "records/catalogue/SkipWatch.h"

namespace game {

Bytes SavedTables::ExportState() const {
    DataWriter writer(context_);
    for (auto table : tables_) table->Write(writer);
    return writer.Finish();
}

void SavedTables::RestoreState(const Bytes& saved) {
    for (auto table : tables_) table->Reset();
    DataReader reader(context_, saved);
    for (auto table : tables_) {
        bool wasRead = false;
        if (!RestoreOrSkip(context_, typeid(*this), [&] { wasRead = reader.Remaining() > 0 && table->Read(reader); })) table->Reset();
        if (!wasRead) return;
    }
}

}
