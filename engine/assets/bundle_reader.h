#pragma once

#include <cstdint>
#include <istream>
#include <memory>
#include <string>

#include "engine/assets/bundle.h"

namespace qs {

class ArchiveContent;
class ArchiveReader;

// Reads and unpacks the file of a bundle piece by piece, so that no frame is held up for long.
class BundleReader {
 public:
  // Throws IoException when there is nothing at the path.
  BundleReader(std::string path, std::uint32_t checksum);
  ~BundleReader();

  // Processes the next piece. Returns false after the last one. Throws for a wrong checksum or an invalid archive.
  bool ReadOn();
  float Share() const;

  std::shared_ptr<Bundle> Finish();

 private:
  void ReadPiece();
  bool UnpackPiece();
  void Check(std::string_view bytes) const;

  std::string _path;
  std::uint32_t _checksum;
  std::unique_ptr<std::istream> _file;  // null for a folder
  std::int64_t _size = 0;
  std::string _bytes;
  std::unique_ptr<ArchiveReader> _archive;  // null until the file is read
  std::unique_ptr<ArchiveContent> _content;
};

}  // namespace qs
