/*
 * Declares the file interface's implementation for the local disk. The methods keep no state
 * between calls, so one object can serve several callers, and each call sees the file system as it
 * is at that moment. Only IsFile, Read and OpenToRead understand packaged paths; the others take a
 * path literally.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/files/files.h"

namespace qs {

// The files of this machine.
class LocalFiles : public IFiles {
 public:
  bool IsFile(const std::string& path) const override;
  bool IsFolder(const std::string& path) const override;
  std::string Read(const std::string& path) const override;
  void Write(const std::string& path, std::string_view content) override;
  // Uses `path` + ".new" as a draft. A failed call may leave it behind, and the next call for the
  // same path reuses it.
  void Replace(const std::string& path, std::string_view content) override;
  void Append(const std::string& path, std::string_view content) override;
  std::unique_ptr<std::istream> OpenToRead(const std::string& path) const override;
  std::unique_ptr<std::iostream> Open(const std::string& path) override;
  void Copy(const std::string& from, const std::string& to, bool overwrite) override;
  void Move(const std::string& from, const std::string& to) override;
  void Delete(const std::string& path) override;
  void CreateFolder(const std::string& path) override;
  std::vector<FileInfo> ListFiles(const std::string& folder, const std::string& pattern = "*",
                                  Depth depth = Depth::Direct) const override;
  std::vector<std::string> ListFolders(const std::string& folder) const override;
  FileInfo Info(const std::string& path) const override;
  std::int64_t Size(const std::string& path) const override;
  DiskSpace Space(const std::string& path) const override;
};

}  // namespace qs
