#pragma once

#include <iosfwd>
#include <memory>
#include <string>
#include <string_view>

namespace qs::device {

// Plain file access. Content is raw bytes in a std::string; every failure throws IoException. A relative path is
// resolved against the manager's base folder; an absolute path is used as is, whatever `relative` says.
class IFileManager {
 public:
  virtual ~IFileManager() = default;

  // A file or a folder.
  virtual bool Exists(const std::string& path, bool relative) = 0;
  // Deletes a folder with all its contents. Does nothing if the path does not exist.
  virtual void Delete(const std::string& path, bool relative) = 0;
  // Both overloads create missing parent folders. The stream overload does not truncate an existing file.
  virtual void Write(const std::string& path, std::string_view content, bool relative) = 0;
  virtual std::unique_ptr<std::iostream> Write(const std::string& path, bool relative) = 0;
  // Like Write, but atomic: a crash leaves either the complete old content or the complete new one.
  virtual void Replace(const std::string& path, std::string_view content, bool relative) = 0;
  virtual std::string Read(const std::string& path, bool relative) = 0;
  // Fails when the target exists and may not be overwritten.
  virtual void Copy(const std::string& from, const std::string& to, bool relative, bool overwrite) = 0;
};

}  // namespace qs::device
