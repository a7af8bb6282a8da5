/*
 * Holds in memory the settings and asset lists that loading and clean-up of slot games share.
 * Values come in through the write interface, and readers such as SlotCleanupService see them at
 * their next call. Getters that return references expose the members themselves, so a later setter
 * or clear changes what a holder of the reference sees.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/container.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"

namespace qs::slots {

class SlotsAssetsConfigurationModel final : public Object, public ISlotsAssetsConfigurationWriteModel {
 public:
  using Interfaces = TypeList<ISlotsAssetsConfigurationModel, ISlotsAssetsConfigurationWriteModel>;

  int MaxCacheSize() const override { return _maxCacheSize; }
  const std::string& CacheGroup() const override { return _cacheGroup; }
  const std::string& DecompressRootLocation() const override { return _decompressRootLocation; }
  const std::vector<std::string>& AllSlotsNames() const override { return _allSlotsNames; }
  const std::vector<SlotAssetInfo>& ActiveSlotRequiredAssets() const override { return _activeSlotRequiredAssets; }
  CacheEntries GetSharedAssets(const std::string& providerType) const override {
    // Uses find because operator[] would insert an entry; an unknown provider gets empty entries.
    const auto found = _sharedAssets.find(providerType);
    return found == _sharedAssets.end() ? CacheEntries() : found->second;
  }

  void SetMaxCacheSize(int value) override { _maxCacheSize = value; }
  void SetAllAssets(std::vector<std::string> allAssets) override { _allSlotsNames = std::move(allAssets); }
  void SetCacheGroup(std::string cacheGroup) override { _cacheGroup = std::move(cacheGroup); }
  void SetDecompressRootLocation(std::string location) override { _decompressRootLocation = std::move(location); }
  // Appends without looking for duplicates. The entry must not be null, since the clean-up
  // dereferences it.
  void AddAsset(std::shared_ptr<assets::ICacheEntry> cacheEntry, std::string uncompressedLocation,
                bool downloaded) override {
    _activeSlotRequiredAssets.push_back({std::move(cacheEntry), std::move(uncompressedLocation), downloaded});
  }
  void AddSharedAssets(CacheEntries cacheEntries, const std::string& providerType) override {
    // Replaces the provider's earlier entries instead of adding to them.
    _sharedAssets[providerType] = std::move(cacheEntries);
  }
  void ClearActiveAssets() override { _activeSlotRequiredAssets.clear(); }

 private:
  // In MiB, as the clean-up compares it with sizes in that unit; 0 means no limit.
  int _maxCacheSize = 500;
  // The folder below the cache root in which the clean-up looks for archives.
  std::string _cacheGroup = "SlotAssets";
  std::string _decompressRootLocation;
  // While this is empty, the clean-up leaves all archives alone.
  std::vector<std::string> _allSlotsNames;
  std::vector<SlotAssetInfo> _activeSlotRequiredAssets;
  std::map<std::string, CacheEntries> _sharedAssets;  // by provider
};

}  // namespace qs::slots
