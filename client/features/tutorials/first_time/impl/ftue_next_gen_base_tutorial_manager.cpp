/*
 * Holds the checks shared by the first-time tutorials: startup does nothing while the feature is
 * disabled, and showing a tutorial needs its templates.
 */
#include "client/features/tutorials/first_time/impl/ftue_next_gen_base_tutorial_manager.h"

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bundle.h"

namespace qs::tutorials {

void FtueNextGenBaseTutorialManager::Startup() {
  if (Ftue.IsFeatureEnabled()) JourneysTutorialManagerBase::Startup();
}

void FtueNextGenBaseTutorialManager::ShowCurrentEvent() {
  OpenJourneyView(views::ViewDefinitions::FtueNextGenTutorialJourneyView, CurrentTutorialEvent().Value());
}

bool FtueNextGenBaseTutorialManager::IsBundleAvailable() const {
  // The Editor source needs no loaded bundle; any other source does.
  return _bundles.CurrentProviderType() == assets::AssetBundleSourceType::Editor ||
         _bundles.IsAssetBundleLoaded(FtueNextGenBundle::Name);
}

}  // namespace qs::tutorials
