#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/tracking/impl/app_tracking_prompt.h"
#include "client/features/marketing/tracking/impl/app_tracking_service.h"
#include "client/features/marketing/tracking/impl/attribution_service.h"
#include "client/features/marketing/tracking/impl/attribution_tracker.h"
#include "client/features/marketing/tracking/impl/facebook_mediator_service.h"
#include "client/features/marketing/tracking/impl/firebase.h"

namespace qs::marketing {
namespace {

void BindAppTracking(Container& container) {
  BindSingle<IAppTrackingPrompt, NoAppTrackingPrompt>(container);
  BindSingle<IAppTrackingService, AppTrackingService>(container);
}

const CompositionStep kSteps[] = {
    {"AppsFlyerTrackerFactory", BindSingle<AttributionTracker, AttributionTracker>},
    {"AppTrackingServiceInstaller", BindAppTracking},
    {"QuellstarAppsFlyerService", BindModel<IAttributionService, AttributionService>},
    {"Firebase", BindSingle<IFirebase, Firebase>},
    {"FacebookAdMediatorInstaller", BindSingle<IFacebookMediatorService, FacebookMediatorService>},
};

}  // namespace
}  // namespace qs::marketing
