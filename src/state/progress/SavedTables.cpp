#include "state/progress/SavedTables.h"
#include "core/IErrorReporter.h"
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
        try {
            if (!reader.Remaining() || !table->Read(reader)) return;
        } catch (...) {
            context_.Resolve<IErrorReporter>().Report(typeid(*this), std::current_exception());
            SkipWatch::NoteSkip();
            return table->Reset();
        }
    }
}

}
