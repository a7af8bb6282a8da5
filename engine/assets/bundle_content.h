#pragma once

#include <string>
#include <vector>

#include "base/ordered_map.h"

namespace qs {

class ArchiveReader;

// The files of a bundle, by their paths relative to its root.
class BundleContent {
 public:
  virtual ~BundleContent() = default;
  virtual std::vector<std::string> Names() const = 0;
  virtual bool Has(const std::string& name) const = 0;
  // Throws IoException if the file is missing.
  virtual std::string Read(const std::string& name) const = 0;
};

class FolderContent final : public BundleContent {
 public:
  explicit FolderContent(std::string path) : _path(std::move(path)) {}
  std::vector<std::string> Names() const override;
  bool Has(const std::string& name) const override;
  std::string Read(const std::string& name) const override;

 private:
  std::string _path;
};

// Unpacked into memory, since the archive may be replaced or deleted while the bundle is in use.
class ArchiveContent final : public BundleContent {
 public:
  struct Limits {
    std::size_t Bytes = std::size_t{200} << 20;  // of all files together, unpacked
    int Entries = 100'000;
    std::size_t NameLength = 1024;
  };

  ArchiveContent() = default;
  // Unpack throws ArchiveException before it holds more than these.
  explicit ArchiveContent(Limits limits) : _limits(limits) {}

  // Unpacks the next file of the archive. Returns false when no file is left.
  bool Unpack(ArchiveReader& archive);
  std::size_t Size() const { return _size; }

  std::vector<std::string> Names() const override;
  bool Has(const std::string& name) const override { return _files.contains(name); }
  std::string Read(const std::string& name) const override;

 private:
  OrderedMap<std::string, std::string> _files;
  std::size_t _size = 0;
  int _entries = 0;
  Limits _limits;
};

}  // namespace qs
