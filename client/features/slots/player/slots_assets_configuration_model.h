#pragma once

#include <memory>
#include <string>
#include <vector>

namespace qs::assets {
class ICacheEntry;
}

namespace qs::slots {

// An archive that the open game needs.
struct SlotAssetInfo {
  std::shared_ptr<assets::ICacheEntry> CompressedFile;
  std::string UncompressedLocation;  // a file or a folder
  bool Downloaded = false;
};

// Records which files the slot games need, so that the clean-up spares them.
class ISlotsAssetsConfigurationModel {
 public:
  using CacheEntries = std::vector<std::shared_ptr<assets::ICacheEntry>>;

  virtual ~ISlotsAssetsConfigurationModel() = default;

  // The limit of the archive folder in MiB; 0 means no limit.
  virtual int MaxCacheSize() const = 0;
  // The web cache group of the archives.
  virtual const std::string& CacheGroup() const = 0;
  // Where the open game's provider unpacks its games; empty before the first load.
  virtual const std::string& DecompressRootLocation() const = 0;
  // Empty until the init response has arrived.
  virtual const std::vector<std::string>& AllSlotsNames() const = 0;
  virtual const std::vector<SlotAssetInfo>& ActiveSlotRequiredAssets() const = 0;
  // The archives that all games of a provider share. A provider is named as in responses: "tolvar".
  virtual CacheEntries GetSharedAssets(const std::string& providerType) const = 0;
};

class ISlotsAssetsConfigurationWriteModel : public ISlotsAssetsConfigurationModel {
 public:
  virtual void SetMaxCacheSize(int value) = 0;
  virtual void SetAllAssets(std::vector<std::string> allAssets) = 0;
  virtual void SetCacheGroup(std::string cacheGroup) = 0;
  virtual void SetDecompressRootLocation(std::string decompressRootLocation) = 0;
  // A failed load deletes the location with all its content, so build it with PathBelow from a name sent by a server.
  virtual void AddAsset(std::shared_ptr<assets::ICacheEntry> cacheEntry, std::string uncompressedLocation,
                        bool downloaded) = 0;
  // Replaces the provider's earlier entries.
  virtual void AddSharedAssets(CacheEntries cacheEntries, const std::string& providerType) = 0;
  virtual void ClearActiveAssets() = 0;
};

}  // namespace qs::slots
