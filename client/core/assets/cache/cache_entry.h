#pragma once

#include <cstdint>
#include <string>

#include "engine/device/hashes.h"

namespace qs::assets {

// A remote file and its place in the web cache: root/group/name/hash.extension.
class ICacheEntry {
 public:
  virtual ~ICacheEntry() = default;

  virtual const std::string& Url() const = 0;
  // The version of the file.
  virtual Hash128 Hash() const = 0;
  // Empty for a file directly below the root.
  virtual const std::string& Group() const = 0;
  virtual const std::string& Name() const = 0;
  // CRC-32C of a text, texture or zip file; the engine's own checksum of a bundle. 0 skips the check.
  virtual std::uint32_t Crc() const = 0;
  // Without the dot. Empty means "cache".
  virtual const std::string& Extension() const = 0;
  virtual void SetExtension(std::string extension) = 0;
};

// Unless given, the name is the URL's last segment without its extension, and the hash is that of the whole URL.
class CacheEntry : public ICacheEntry {
 public:
  explicit CacheEntry(const std::string& url, std::string extension = {});
  CacheEntry(const std::string& url, Hash128 hash, std::uint32_t crc = 0);
  CacheEntry(std::string url, std::string name, Hash128 hash, std::uint32_t crc);
  explicit CacheEntry(const ICacheEntry& other);

  const std::string& Url() const override { return _url; }
  Hash128 Hash() const override { return _hash; }
  const std::string& Group() const override { return _group; }
  const std::string& Name() const override { return _name; }
  std::uint32_t Crc() const override { return _crc; }
  const std::string& Extension() const override { return _extension; }

  void SetGroup(std::string group) { _group = std::move(group); }
  void SetExtension(std::string extension) override { _extension = std::move(extension); }

 private:
  std::string _url;
  Hash128 _hash;
  std::string _group;
  std::string _name;
  std::uint32_t _crc = 0;
  std::string _extension;
};

}  // namespace qs::assets
