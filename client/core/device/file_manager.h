#pragma once

#include <iosfwd>
#include <memory>
#include <string>
#include <string_view>

namespace qs::device {

// Plain files. Content is bytes in a std::string, and every failure an IoException. A relative path lies below the
// manager's base folder; an absolute one stands for itself either way.
class IFileManager {
 public:
  virtual ~IFileManager() = default;

  // A file or a folder.
  virtual bool Exists(const std::string& path, bool relative) = 0;
  // A folder goes with everything in it. Nothing happens when there is nothing.
  virtual void Delete(const std::string& path, bool relative) = 0;
  // Both make the missing folders above the file. A stream leaves what is there, until something is written over it.
  virtual void Write(const std::string& path, std::string_view content, bool relative) = 0;
  virtual std::unique_ptr<std::iostream> Write(const std::string& path, bool relative) = 0;
  virtual std::string Read(const std::string& path, bool relative) = 0;
  // Fails when the target exists and may not be overwritten.
  virtual void Copy(const std::string& from, const std::string& to, bool relative, bool overwrite) = 0;
};

}  // namespace qs::device
