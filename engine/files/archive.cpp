#include "engine/files/archive.h"

#include <archive.h>
#include <archive_entry.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "base/scope_guard.h"
#include "engine/files/path.h"
#include "engine/files/utf8_names.h"

namespace qs {
namespace {

constexpr std::size_t kPieceSize = 64 * 1024;
constexpr std::size_t kMostReserved = 4 << 20;

// A tar file ends with empty blocks. The library does not notice a file that is truncated between two entries.
bool LacksItsEnd(archive* read) {
  const bool isTar = (archive_format(read) & ARCHIVE_FORMAT_BASE_MASK) == ARCHIVE_FORMAT_TAR;
  return isTar && archive_filter_bytes(read, 0) == archive_read_header_position(read);
}

// Several archives may hold the same file, and be extracted at the same time.
std::string UniqueSuffix() {
  static std::atomic<int> count = 0;
  return "." + std::to_string(++count) + ".part";
}

class Extraction {
 public:
  Extraction(const std::string& archive, const std::string& target, const ExtractOptions& options)
      : _path(archive), _target(target), _options(options), _reader(archive) {}

  void Run() {
    if (_options.Progress) MeasureTotal();
    if (!_options.IntoOneFile) MakeFolder(_target);
    for (int entries = 1; _reader.Next(); ++entries) {
      _options.Cancellation.ThrowIfCancelled();
      if (entries > _options.MaxEntries) throw ArchiveException(_path + " has too many entries");
      if (_reader.IsLink()) throw ArchiveException(_path + ": \"" + _reader.Name() + "\" is a link");
      const std::string place = Place();
      if (!_reader.IsFolder()) {
        WriteFile(place);
      } else if (!_options.IntoOneFile) {
        MakeFolder(place);
      }
    }
  }

 private:
  // Only a zip file lists its entries; for other formats the read position gives the progress.
  void MeasureTotal() {
    ArchiveReader reader(_path);
    while (reader.Next() && reader.IsZip()) _total += reader.Size();
  }

  std::string Place() const {
    if (_options.IntoOneFile) return _target;
    try {
      return PathBelow(_target, _reader.Name());
    } catch (const IoException& outside) {
      throw ArchiveException(_path + ": " + outside.Message());
    }
  }

  void MakeFolder(const std::string& folder) const {
    std::error_code error;
    if (!folder.empty()) std::filesystem::create_directories(folder, error);
    if (error) throw IoException("Cannot make the folder " + folder + ": " + error.message());
  }

  // The file gets its name last, because other code takes a file that exists for a complete one.
  void WriteFile(const std::string& path) {
    MakeFolder(FolderOf(path));
    const std::string unfinished = path + _unfinishedSuffix;
    std::error_code error;
    const ScopeGuard discard([&] { std::filesystem::remove(unfinished, error); });
    WriteContent(unfinished);
    std::filesystem::rename(unfinished, path, error);
    if (error) throw IoException("Cannot write " + path + ": " + error.message());
  }

  void WriteContent(const std::string& path) {
    std::ofstream file(path, std::ios::binary | std::ios::trunc);
    for (auto piece = _reader.ReadPiece(); file && !piece.empty(); piece = _reader.ReadPiece()) {
      _options.Cancellation.ThrowIfCancelled();
      _written += static_cast<std::int64_t>(piece.size());
      if (_written > _options.MaxBytes) throw ArchiveException(_path + " holds too much");
      file.write(piece.data(), static_cast<std::streamsize>(piece.size()));
      ReportProgress();
    }
    file.close();
    if (!file) throw IoException("Cannot write " + path + ": " + std::strerror(errno));
  }

  void ReportProgress() {
    if (!_options.Progress) return;
    const double share = _total > 0 ? static_cast<double>(_written) / static_cast<double>(_total) : _reader.Position();
    if (share <= _reported || share > 1) return;
    _reported = share;
    _options.Progress(static_cast<float>(share));
  }

  const std::string& _path;
  const std::string& _target;
  const ExtractOptions& _options;
  ArchiveReader _reader;
  const std::string _unfinishedSuffix = UniqueSuffix();
  std::int64_t _total = 0;
  std::int64_t _written = 0;
  double _reported = 0;
};

}  // namespace

ArchiveReader::ArchiveReader(const std::string& path) : _path(path), _archive(archive_read_new(), archive_read_free) {
  std::error_code error;
  _length = static_cast<std::int64_t>(std::filesystem::file_size(path, error));
  if (error) throw IoException("Cannot read " + path + ": " + error.message());
  ExpectAnyKind();
  if (archive_read_open_filename(_archive.get(), path.c_str(), kPieceSize) != ARCHIVE_OK) Fail();
}

ArchiveReader::ArchiveReader(const std::string& name, std::string_view content)
    : _path(name), _length(static_cast<std::int64_t>(content.size())), _archive(archive_read_new(), archive_read_free) {
  ExpectAnyKind();
  if (archive_read_open_memory(_archive.get(), content.data(), content.size()) != ARCHIVE_OK) Fail();
}

ArchiveReader::~ArchiveReader() = default;

void ArchiveReader::ExpectAnyKind() {
  archive_read_support_filter_gzip(_archive.get());
  archive_read_support_format_zip(_archive.get());
  archive_read_support_format_tar(_archive.get());
  archive_read_support_format_raw(_archive.get());  // for a single gzip file
}

void ArchiveReader::Fail() const {
  const char* reason = archive_error_string(_archive.get());
  throw ArchiveException("Cannot unpack " + _path + ": " + (reason ? reason : "it is damaged"));
}

bool ArchiveReader::Next() {
  const Utf8Names borrowed;
  archive_entry* entry = nullptr;
  const int result = archive_read_next_header(_archive.get(), &entry);
  if (result == ARCHIVE_EOF) {
    if (LacksItsEnd(_archive.get())) throw ArchiveException("Cannot unpack " + _path + ": it is cut off");
    return false;
  }
  if (result != ARCHIVE_OK && result != ARCHIVE_WARN) Fail();

  const bool isBareFile = archive_format(_archive.get()) == ARCHIVE_FORMAT_RAW &&
                          archive_filter_code(_archive.get(), 0) == ARCHIVE_FILTER_NONE;
  const char* name = archive_entry_pathname(entry);
  if (isBareFile || !name) throw ArchiveException("Cannot unpack " + _path + ": it is no archive");
  _name = name;
  _size = archive_entry_size(entry);
  _isFolder = archive_entry_filetype(entry) == AE_IFDIR;
  _isLink = archive_entry_hardlink(entry) || !(_isFolder || archive_entry_filetype(entry) == AE_IFREG);
  return true;
}

std::string_view ArchiveReader::ReadPiece() {
  _piece.resize(kPieceSize);
  const auto size = archive_read_data(_archive.get(), _piece.data(), _piece.size());
  if (size < 0) Fail();  // the library reports a wrong checksum only as a warning
  return std::string_view(_piece).substr(0, size);
}

std::string ArchiveReader::ReadAll(std::size_t maxBytes) {
  std::string content;
  // The size is only a claim, so it does not decide about much memory.
  content.reserve(std::clamp<std::int64_t>(_size, 0, std::min(maxBytes, kMostReserved)));
  for (auto piece = ReadPiece(); !piece.empty(); piece = ReadPiece()) {
    if (piece.size() > maxBytes - content.size()) throw ArchiveException(_path + ": \"" + _name + "\" is too large");
    content += piece;
  }
  return content;
}

bool ArchiveReader::IsZip() const {
  return (archive_format(_archive.get()) & ARCHIVE_FORMAT_BASE_MASK) == ARCHIVE_FORMAT_ZIP;
}

float ArchiveReader::Position() const {
  return static_cast<float>(static_cast<double>(archive_filter_bytes(_archive.get(), -1)) /
                            static_cast<double>(_length));
}

std::optional<std::string> ReadArchiveEntry(const std::string& archive, const std::string& name) {
  ArchiveReader reader(archive);
  while (reader.Next()) {
    if (reader.Name() == name && !reader.IsFolder()) return reader.ReadAll();
  }
  return std::nullopt;
}

void ExtractArchive(const std::string& archive, const std::string& target, const ExtractOptions& options) {
  Extraction(archive, target, options).Run();
}

}  // namespace qs
