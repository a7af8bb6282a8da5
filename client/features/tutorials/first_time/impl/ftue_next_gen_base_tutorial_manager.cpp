#include "client/features/tutorials/first_time/impl/ftue_next_gen_base_tutorial_manager.h"

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bundle.h"

namespace qs::tutorials {

void FtueNextGenBaseTutorialManager::Startup() {
  if (Ftue.IsFeatureEnabled()) JourneysTutorialManagerBase::Startup();
}

bool FtueNextGenBaseTutorialManager::TryShowCurrentEvent() {
  if (!IsBundleAvailable()) {
    JourneysTutorialManagerBase::Reset();
    return false;
  }
  OpenJourneyView(views::ViewDefinitions::FtueNextGenTutorialJourneyView, CurrentTutorialEvent().Value());
  return true;
}

bool FtueNextGenBaseTutorialManager::IsBundleAvailable() const {
  return _bundles.CurrentProviderType() == assets::AssetBundleSourceType::Editor ||
         _bundles.IsAssetBundleLoaded(FtueNextGenBundle::Name);
}

}  // namespace qs::tutorials
