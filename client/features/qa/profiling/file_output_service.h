#pragma once

#include <string>
#include <string_view>

#include "base/ordered_map.h"

namespace qs::qa {

enum class FileSaveAction { None = 1, PrintFilePath, ReopenAfterSave };
enum class FileWriteState { None, NoChange, Success, Failure };

// Collects text for files in the application's persistent folder. It reaches the disk when a file is saved. The next
// text then begins a new file, whose name holds the time.
class FileOutputService {
 public:
  static constexpr const char* kDefaultFileName = "FileOutput";

  struct FileWriter {
    std::string FilePath;
    bool IsOpen = false;
    FileWriteState WriteState = FileWriteState::None;  // of the last save
    std::string Unsaved;
  };

  // These throw an IoException if the file cannot be written.
  void Append(std::string_view text, const std::string& fileName = kDefaultFileName);
  void AppendLine(std::string_view text, const std::string& fileName = kDefaultFileName);
  // Does nothing unless the file is open.
  void Save(const std::string& fileName = kDefaultFileName, FileSaveAction action = FileSaveAction::None);

  bool IsOpen(const std::string& fileName = kDefaultFileName) const;
  const OrderedMap<std::string, FileWriter>& Files() const { return _writers; }
  // Forgets the files, also what is not saved.
  void Reset() { _writers.clear(); }

  // Each is returned once, and NoChange afterwards. None until a first file was written.
  FileWriteState TakeLastWriteState();
  FileWriteState TakeWriteState(const std::string& fileName);

 private:
  FileWriter& Open(const std::string& fileName);
  void Write(FileWriter& writer);

  OrderedMap<std::string, FileWriter> _writers;
  FileWriteState _lastWriteState = FileWriteState::None;
};

}  // namespace qs::qa
