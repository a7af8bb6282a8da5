#pragma once

namespace qs::collectables {

// The pictures and configuration of the current season's cards. It gets its operations together with the cards.
class ICollectablesSeasonalAssetsDownloadManager {
 public:
  virtual ~ICollectablesSeasonalAssetsDownloadManager() = default;
};

}  // namespace qs::collectables
