/*
 * Turns a path into a bundle in one of two ways. A folder is left on disk and its files are read
 * on demand, whereas an archive is read whole, compared with its checksum and unpacked into memory
 * before the bundle is made.
 */
#include "engine/assets/bundle_reader.h"

#include "engine/assets/asset_list.h"
#include "engine/assets/bundle.h"
#include "engine/assets/bundle_content.h"
#include "engine/device/hashes.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs {
namespace {

// A checksum of 0 means that none is known, and accepts whatever was read.
void Check(std::string_view bytes, std::uint32_t checksum) {
  const std::uint32_t actual = checksum == 0 ? 0 : Crc32(bytes);
  if (actual == checksum) return;
  throw IoException("its checksum is " + std::to_string(actual) + ", not " + std::to_string(checksum));
}

}  // namespace

std::shared_ptr<Bundle> ReadBundle(const std::string& path, std::uint32_t checksum, std::atomic<float>& share) {
  const IFiles& files = Platform::Get<IFiles>();
  if (files.IsFolder(path)) {
    auto folder = std::make_unique<FolderContent>(path);
    // For a folder, the checksum covers just the asset list.
    if (checksum != 0) Check(folder->Read(kAssetList), checksum);
    return Make<Bundle>(path, std::move(folder));
  }
  const std::string bytes = files.Read(path);
  Check(bytes, checksum);
  ArchiveReader archive(path, bytes);
  auto content = std::make_unique<ArchiveContent>();
  while (content->Unpack(archive)) share = archive.Position();
  return Make<Bundle>(path, std::move(content));
}

}  // namespace qs
