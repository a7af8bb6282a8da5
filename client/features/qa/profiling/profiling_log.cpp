/*
 * Renders the whole table anew for each output. A file or server message also carries the title,
 * which ties Append and Save in PrintToFile to the same file.
 */
#include "client/features/qa/profiling/profiling_log.h"

#include "base/time_format.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::qa {

void ProfilingLog::PrintToDebugLog() const { Platform::Get<IEngineLog>().Info(ToText()); }

void ProfilingLog::PrintToFile(FileSaveAction action) const {
  _output.Files.Append(ToText(), _title);
  _output.Files.Save(_title, action);
}

void ProfilingLog::PrintToServer(ServerSuccessAction action) const {
  _output.Server.SendMessage(_title, ToText(), action);
}

std::string ProfilingLog::TextOf(DateTime moment) { return FormatDateTime(moment, "yyyy-M-d hh-mm-ss.ffffff"); }

}  // namespace qs::qa
