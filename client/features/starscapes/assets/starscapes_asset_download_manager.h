#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
class IDiskUsageProvider;
}  // namespace qs::assets

namespace qs::starscapes {

class Constellation;
class Sector;
class StarscapesConstellationConfiguration;
class StarscapesIconAsset;
class StarscapesStarsConfig;
class StarscapesTemplateAsset;

// Downloads the art of the star map, a small bundle for each asset. Those who ask for the same asset share its
// download, and each has a task of its own to wait for. A failed download is tried again at the next call.
class StarscapesAssetDownloadManager final : public Model {
 public:
  void Reset() override;

  Task<std::shared_ptr<StarscapesConstellationConfiguration>> GetStarscapesConstellationConfiguration(
      const Constellation& constellation);
  Task<std::shared_ptr<StarscapesStarsConfig>> GetSectorConfig(const Sector& sector);
  Task<std::shared_ptr<StarscapesIconAsset>> GetConstellationIcon(const Constellation& constellation);
  Task<std::shared_ptr<StarscapesIconAsset>> GetSectorIcon(const Sector& sector);
  // Ignores the letter case of the id.
  Task<std::shared_ptr<StarscapesTemplateAsset>> GetRankAsset(const std::string& assetId);

 private:
  template <class T>
  using Downloads = std::map<std::string, Task<std::shared_ptr<T>>>;  // by the asset's name, without its directory

  template <class T>
  Task<std::shared_ptr<T>> GetAsset(Downloads<T>& downloads, const std::string& name, const std::string& directory);
  template <class T>
  Task<std::shared_ptr<T>> Download(std::string name, std::string directory);

  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  assets::IDiskUsageProvider& _disk = Inject<assets::IDiskUsageProvider>();
  Downloads<StarscapesConstellationConfiguration> _constellations;
  Downloads<StarscapesStarsConfig> _sectors;
  Downloads<StarscapesIconAsset> _icons;
  Downloads<StarscapesTemplateAsset> _templates;
};

}  // namespace qs::starscapes
