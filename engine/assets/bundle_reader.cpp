#include "engine/assets/bundle_reader.h"

#include <algorithm>

#include "engine/assets/asset_list.h"
#include "engine/assets/bundle_content.h"
#include "engine/device/hashes.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs {
namespace {

constexpr std::size_t kPiece = 1 << 19;     // read in a frame
constexpr std::size_t kUnpacked = 1 << 18;  // and unpacked, which takes longer

}  // namespace

BundleReader::BundleReader(std::string path, std::uint32_t checksum) : _path(std::move(path)), _checksum(checksum) {
  const IFiles& files = Platform::Get<IFiles>();
  if (files.IsFolder(_path)) return;
  _file = files.OpenToRead(_path);
  _size = _file->seekg(0, std::ios::end).tellg();
  _file->seekg(0);
}

BundleReader::~BundleReader() = default;

bool BundleReader::ReadOn() {
  if (!_file) return false;
  if (_archive) return UnpackPiece();
  ReadPiece();
  return true;
}

void BundleReader::ReadPiece() {
  const std::size_t before = _bytes.size();
  // One byte more than the file has, to reach its end. More would cost a frame's time for memory that is not needed.
  const std::size_t rest = static_cast<std::size_t>(_size) > before ? static_cast<std::size_t>(_size) - before : 0;
  const std::size_t piece = std::min(rest + 1, kPiece);
  _bytes.resize(before + piece);
  _file->read(_bytes.data() + before, static_cast<std::streamsize>(piece));
  _bytes.resize(before + static_cast<std::size_t>(_file->gcount()));
  if (_file->bad()) throw IoException("it cannot be read to its end");
  if (!_file->eof()) return;
  Check(_bytes);
  _archive = std::make_unique<ArchiveReader>(_path, _bytes);
  _content = std::make_unique<ArchiveContent>();
}

bool BundleReader::UnpackPiece() {
  const std::size_t enough = _content->Size() + kUnpacked;
  while (_content->Size() < enough) {
    if (!_content->Unpack(*_archive)) return false;
  }
  return true;
}

float BundleReader::Share() const {
  const float read = _size > 0 ? std::min(1.0f, static_cast<float>(_bytes.size()) / static_cast<float>(_size)) : 0;
  return (read + (_archive ? Clamp01(_archive->Position()) : 0)) / 2;
}

std::shared_ptr<Bundle> BundleReader::Finish() {
  if (_content) return Make<Bundle>(_path, std::move(_content));
  auto folder = std::make_unique<FolderContent>(_path);
  if (_checksum != 0) Check(folder->Read(kAssetList));
  return Make<Bundle>(_path, std::move(folder));
}

void BundleReader::Check(std::string_view bytes) const {
  const std::uint32_t actual = Crc32(bytes);
  if (_checksum == 0 || actual == _checksum) return;
  throw IoException("its checksum is " + std::to_string(actual) + ", not " + std::to_string(_checksum));
}

}  // namespace qs
