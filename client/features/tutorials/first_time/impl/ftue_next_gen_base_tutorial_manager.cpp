#include "client/features/tutorials/first_time/impl/ftue_next_gen_base_tutorial_manager.h"

#include <memory>

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bundle.h"
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::tutorials {

void FtueNextGenBaseTutorialManager::Startup() {
  if (Ftue.IsFeatureEnabled()) JourneysTutorialManagerBase::Startup();
}

bool FtueNextGenBaseTutorialManager::TryShowCurrentEvent() {
  if (!IsBundleAvailable()) {
    JourneysTutorialManagerBase::Reset();
    return false;
  }
  ShowJourneyView(CurrentTutorialEvent().Value(), views::ViewDefinitions::FtueNextGenTutorialJourneyView);
  return true;
}

void FtueNextGenBaseTutorialManager::ShowJourneyView(TutorialEvent event, const views::CataloguedView& view) {
  ViewManager.OpenView(view, {.Payload = views::Payload(std::make_shared<const JourneyTutorialPayload>(
                                  JourneyTutorialPayload{TutorialJourneyName(), event}))});
}

bool FtueNextGenBaseTutorialManager::IsBundleAvailable() const {
  return _bundles.CurrentProviderType() == assets::AssetBundleSourceType::Editor ||
         _bundles.IsAssetBundleLoaded(FtueNextGenBundle::Name);
}

}  // namespace qs::tutorials
