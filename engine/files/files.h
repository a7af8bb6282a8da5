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

// The device's files. Content is bytes in a std::string. Every failure is an IoException that names the file. Whatever
// writes a file makes the missing folders above it. May be used from any thread.
//
// Reading also takes packaged paths: "file://..." and, for a file inside an archive, "jar:file://archive!/name".
class IFiles {
 public:
  virtual ~IFiles() = default;

  virtual bool IsFile(const std::string& path) const = 0;
  virtual bool IsFolder(const std::string& path) const = 0;
  bool Exists(const std::string& path) const { return IsFile(path) || IsFolder(path); }

  virtual std::string Read(const std::string& path) const = 0;
  // As UTF-8: a byte-order mark decides how it is read, and is left out.
  std::string ReadText(const std::string& path) const;

  virtual void Write(const std::string& path, std::string_view content) = 0;
  // However the process or the device ends, the file then holds its old content or the new one, whole.
  virtual void Replace(const std::string& path, std::string_view content) = 0;
  virtual void Append(const std::string& path, std::string_view content) = 0;

  // For reading in pieces.
  virtual std::unique_ptr<std::istream> OpenToRead(const std::string& path) const = 0;
  // For reading and writing at any place; made when missing, and not emptied.
  virtual std::unique_ptr<std::iostream> Open(const std::string& path) = 0;

  virtual void Copy(const std::string& from, const std::string& to, bool overwrite) = 0;
  // Replaces a file that lies at the new place.
  virtual void Move(const std::string& from, const std::string& to) = 0;
  // A file, or a folder with everything in it. Nothing happens when there is none.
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

  // Of the device that holds the path, which need not exist yet.
  virtual DiskSpace Space(const std::string& path) const = 0;
};

// Bytes as UTF-8 text: a byte-order mark of UTF-8 or UTF-16 decides, and is left out.
std::string DecodeText(std::string bytes);

}  // namespace qs
