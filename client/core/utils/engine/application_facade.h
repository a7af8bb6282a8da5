#pragma once

#include <memory>

#include "base/event.h"

namespace qs::assets {
class IAssetBundlesService;
class ITextureDownloadModel;
}  // namespace qs::assets
namespace qs::audio {
class IAudioManager;
}
namespace qs::charms {
class IUncollectedRewardsViewModelFactory;
}
namespace qs::collectables {
class ICollectablesModel;
class ICollectablesSeasonalAssetsDownloadManager;
}  // namespace qs::collectables
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::utils {

// Gives older views and helpers access to services. New code injects them, also in a view.
class ApplicationFacade {
 public:
  std::shared_ptr<audio::IAudioManager> AudioManager;
  std::shared_ptr<assets::IAssetBundlesService> AssetBundlesService;
  std::shared_ptr<collectables::ICollectablesSeasonalAssetsDownloadManager> CollectablesSeasonalAssetsDownloadManager;
  std::shared_ptr<collectables::ICollectablesModel> CollectablesModel;
  std::shared_ptr<assets::ITextureDownloadModel> TextureDownloadModel;
  std::shared_ptr<localisation::ILocalizationManager> LocalizationManager;
  std::shared_ptr<liveops::ILiveOpsModel> LiveOpsModel;
  std::shared_ptr<charms::IUncollectedRewardsViewModelFactory> RewardViewModels;

  // Raised by each Initialize.
  static Event<> Initialised;

  // The composition calls it once the services exist.
  static void Initialize(ApplicationFacade services);

  // Throws InvalidOperationException before Initialize.
  static ApplicationFacade& Instance();

  // Releases the services when the application quits.
  static void Clear();
};

}  // namespace qs::utils
