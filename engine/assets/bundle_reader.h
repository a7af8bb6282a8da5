#pragma once

#include <cstdint>
#include <istream>
#include <memory>
#include <string>

#include "engine/assets/bundle.h"

namespace qs {

// Reads the file of a bundle piece by piece, so that a frame is never held up for long.
class BundleReader {
 public:
  // Throws IoException when there is nothing at the path.
  BundleReader(std::string path, std::uint32_t checksum);

  // Reads the next piece. False when it was the last.
  bool ReadOn();
  float Share() const;

  // Throws for a wrong checksum and for what is no bundle.
  std::shared_ptr<Bundle> Finish();

 private:
  void Check(std::string_view bytes) const;

  std::string _path;
  std::uint32_t _checksum;
  std::unique_ptr<std::istream> _file;  // none for a folder
  std::int64_t _size = 0;
  std::string _bytes;
};

}  // namespace qs
