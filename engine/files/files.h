#pragma once

#include <cstdint>
#include <iosfwd>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/exception.h"
#include "base/time.h"

namespace qs {

class FileNotFoundException : public ExceptionOf<FileNotFoundException, IoException> {
  using ExceptionOf::ExceptionOf;
};

struct FileInfo {
  std::string Path;
  std::int64_t Size = 0;  // 0 for a folder
  DateTime LastAccess;    // UTC; how exact it is depends on the file system
  DateTime LastWrite;
};

struct DiskSpace {
  std::int64_t Total = 0;
  std::int64_t Free = 0;
  std::int64_t Usable = 0;  // what this application may still fill
};

// The device's files. Content is bytes in a std::string. Every failure is an IoException that names the file. Writing a
// file creates its missing parent folders. May be used from any thread.
//
// Reading also takes packaged paths: "file://..." and, for a file inside an archive, "jar:file://archive!/name".
class IFiles {
 public:
  virtual ~IFiles() = default;

  virtual bool IsFile(const std::string& path) const = 0;
  virtual bool IsFolder(const std::string& path) const = 0;
  bool Exists(const std::string& path) const { return IsFile(path) || IsFolder(path); }

  virtual std::string Read(const std::string& path) const = 0;
  // Returns UTF-8. A byte-order mark selects the file's encoding and is removed.
  std::string ReadText(const std::string& path) const;

  virtual void Write(const std::string& path, std::string_view content) = 0;
  // Atomic: after a crash or a power loss the file holds either the complete old content or the complete new one.
  virtual void Replace(const std::string& path, std::string_view content) = 0;
  virtual void Append(const std::string& path, std::string_view content) = 0;

  // For reading in pieces.
  virtual std::unique_ptr<std::istream> OpenToRead(const std::string& path) const = 0;
  // Opens for random-access reading and writing. Creates a missing file; does not truncate an existing one.
  virtual std::unique_ptr<std::iostream> Open(const std::string& path) = 0;

  virtual void Copy(const std::string& from, const std::string& to, bool overwrite) = 0;
  // Overwrites an existing file at `to`.
  virtual void Move(const std::string& from, const std::string& to) = 0;
  // Deletes a file, or a folder with its content. Does nothing if the path does not exist.
  virtual void Delete(const std::string& path) = 0;
  virtual void CreateFolder(const std::string& path) = 0;

  enum class Depth { Direct, Recursive };
  // Files whose name matches a pattern of "*" and "?", in the order of their paths.
  virtual std::vector<FileInfo> ListFiles(const std::string& folder, const std::string& pattern = "*",
                                          Depth depth = Depth::Direct) const = 0;
  // The paths of the folders directly inside, in order.
  virtual std::vector<std::string> ListFolders(const std::string& folder) const = 0;

  virtual FileInfo Info(const std::string& path) const = 0;
  // The length of a file, or of all files below a folder.
  virtual std::int64_t Size(const std::string& path) const = 0;

  // The space on the device that holds the path. The path need not exist yet.
  virtual DiskSpace Space(const std::string& path) const = 0;
};

// Converts bytes to UTF-8. A UTF-8 or UTF-16 byte-order mark selects the encoding and is removed.
std::string DecodeText(std::string bytes);

}  // namespace qs
