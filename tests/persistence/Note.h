#pragma once
#include "core/IActionScheduler.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// A stored text. "" is stored as nothing at all, "?" can't be read back.
struct Note {
    static constexpr std::uint8_t FailureCode = 9;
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

/// One that touches the engine.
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
