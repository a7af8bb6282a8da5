/*
 * Gathers text in memory by file name and appends it to disk on a save. The first text for a name
 * without an open writer makes one, whose path holds the UTC time to the second. Creating and
 * saving share one write step, which records a failure in both states and throws on.
 */
#include "client/features/qa/profiling/file_output_service.h"

#include <utility>

#include "base/time_format.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

// None stays None, while Success or Failure is handed out once and leaves NoChange behind.
FileWriteState Take(FileWriteState& state) {
  return state == FileWriteState::None ? state : std::exchange(state, FileWriteState::NoChange);
}

}  // namespace

void FileOutputService::Append(std::string_view text, const std::string& fileName) { Open(fileName).Unsaved += text; }

void FileOutputService::AppendLine(std::string_view text, const std::string& fileName) {
  Append(std::string(text) + '\n', fileName);
}

FileOutputService::FileWriter& FileOutputService::Open(const std::string& fileName) {
  if (IsOpen(fileName)) return _writers[fileName];
  FileWriter writer{.FilePath = Platform::Get<Folders>().Persistent + "/" + fileName + "-" +
                                FormatDateTime(DateTime::UtcNow(), "yyyy-MM-dd-HH-mm-ss") + ".txt",
                    .IsOpen = true};
  Write(writer);  // creates the file, so that one that cannot be written is found now
  // Stored only after the write above succeeded, so a file that cannot be created leaves no open
  // writer in the map.
  return _writers[fileName] = std::move(writer);
}

void FileOutputService::Write(FileWriter& writer) {
  try {
    Platform::Get<IFiles>().Append(writer.FilePath, writer.Unsaved);
    // Reached only if the append did not throw. After a failure the text stays, and the next save
    // tries it again.
    writer.Unsaved.clear();
  } catch (...) {
    _lastWriteState = writer.WriteState = FileWriteState::Failure;
    throw;
  }
}

void FileOutputService::Save(const std::string& fileName, FileSaveAction action) {
  if (!IsOpen(fileName)) return;
  FileWriter& writer = _writers[fileName];
  Write(writer);
  _lastWriteState = writer.WriteState = FileWriteState::Success;
  // Reopening keeps the path, so later text grows the same file. After the other actions the next
  // text starts a new one.
  writer.IsOpen = action == FileSaveAction::ReopenAfterSave;
  if (action == FileSaveAction::PrintFilePath) Platform::Get<IEngineLog>().Info("File Saved: " + writer.FilePath);
}

bool FileOutputService::IsOpen(const std::string& fileName) const {
  const auto found = _writers.find(fileName);
  return found != _writers.end() && found->second.IsOpen;
}

FileWriteState FileOutputService::TakeLastWriteState() { return Take(_lastWriteState); }

FileWriteState FileOutputService::TakeWriteState(const std::string& fileName) {
  return Take(_writers[fileName].WriteState);
}

}  // namespace qs::qa
