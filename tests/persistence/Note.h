#pragma once
#include "api/kinds/FailureCode.h"
#include "core/IActionScheduler.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// A serializable string. "" serializes to no bytes; "?" fails to deserialize.
struct Note {
    static constexpr FailureCode Failure = FailureCode::GameState;
    std::string text;
    void Write(DataWriter& writer) const {
        if (!text.empty()) writer.WriteString(text);
    }
    static Note Read(DataReader& reader, std::uint16_t) {
        Note note{reader.ReadString()};
        if (note.text == "?") throw DataFormatException();
        return note;
    }
};

/// A Note that can be serialized only on the main thread.
struct EngineNote : Note {
    void Write(DataWriter& writer) const {
        writer.Context().Resolve<IActionScheduler>().RequireMainThread();
        Note::Write(writer);
    }
    static EngineNote Read(DataReader& reader, std::uint16_t version) {
        reader.Context().Resolve<IActionScheduler>().RequireMainThread();
        return {Note::Read(reader, version)};
    }
};

}
