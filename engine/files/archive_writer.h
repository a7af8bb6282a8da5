#pragma once

#include <ctime>
#include <memory>
#include <string>
#include <string_view>

struct archive;

namespace qs {

// Writes an archive. The extension decides the format: ".zip", ".tar", and ".tgz" or ".tar.gz". Any other name that
// ends with ".gz" becomes a single compressed file, with one entry.
//
//   ArchiveWriter writer(path);
//   writer.Add("logs/today.txt", text);
//   writer.Finish();
class ArchiveWriter {
 public:
  // All entries get the given modification time.
  explicit ArchiveWriter(const std::string& path, std::time_t modified = std::time(nullptr));
  ~ArchiveWriter();

  void Add(const std::string& name, std::string_view content);
  void AddFolder(const std::string& name);

  // The archive is complete only after this.
  void Finish();

 private:
  void Check(int result) const;
  void AddEntry(const std::string& name, unsigned kind, std::string_view content);

  std::string _path;
  std::time_t _modified;
  std::unique_ptr<archive, int (*)(archive*)> _archive;
};

}  // namespace qs
