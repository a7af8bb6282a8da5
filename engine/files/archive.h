#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "base/cancellation.h"
#include "base/exception.h"

struct archive;

namespace qs {

// Thrown for an archive that is damaged, has an unknown format, is too large, or would write outside its folder.
class ArchiveException : public ExceptionOf<ArchiveException, IoException> {
  using ExceptionOf::ExceptionOf;
};

// Reads a zip, tar, tar.gz or single gzip file from front to back.
//
//   ArchiveReader reader(path);
//   while (reader.Next()) Use(reader.Name(), reader.ReadAll());
class ArchiveReader {
 public:
  static constexpr std::size_t kMaxBytesInMemory = std::size_t{1} << 30;

  explicit ArchiveReader(const std::string& path);
  // Reads an archive in memory; `content` must outlive the reader. The name is for error messages.
  ArchiveReader(const std::string& name, std::string_view content);
  ~ArchiveReader();

  // Goes to the next entry; false at the end.
  bool Next();

  const std::string& Name() const { return _name; }  // straight from the archive: do not trust it as a path
  std::int64_t Size() const { return _size; }        // as the archive claims; 0 if unknown
  bool IsFolder() const { return _isFolder; }
  bool IsLink() const { return _isLink; }

  // The next piece of the entry's content, valid until the next call; empty at the end.
  std::string_view ReadPiece();
  // The rest of the entry. Throws ArchiveException as soon as more than the limit comes out, whatever Size() claims.
  std::string ReadAll(std::size_t maxBytes = kMaxBytesInMemory);

  bool IsZip() const;
  // How much of the archive itself was read, from 0 to 1.
  float Position() const;

 private:
  void ExpectAnyKind();
  [[noreturn]] void Fail() const;

  std::string _path;
  std::int64_t _length = 0;
  std::unique_ptr<archive, int (*)(archive*)> _archive;
  std::string _piece;
  std::string _name;
  std::int64_t _size = 0;
  bool _isFolder = false;
  bool _isLink = false;
};

// Returns nullopt if the archive has no file of that name.
std::optional<std::string> ReadArchiveEntry(const std::string& archive, const std::string& name);

struct ExtractOptions {
  // Called on the extracting thread with the progress, which rises from 0 to 1.
  std::function<void(float)> Progress;
  // May be cancelled from any thread. Files already written are kept.
  CancellationToken Cancellation;
  // The target names a file, and each entry replaces it in turn.
  bool IntoOneFile = false;
  std::int64_t MaxBytes = std::int64_t{4} << 30;
  int MaxEntries = 100'000;
};

// Extracts the archive into the target folder, overwriting existing files. An entry that is a link, or whose path leads
// outside the target, throws ArchiveException before any of it is written.
void ExtractArchive(const std::string& archive, const std::string& target, const ExtractOptions& options = {});

}  // namespace qs
