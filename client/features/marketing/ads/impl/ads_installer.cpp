#include "api/ads/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/ads/impl/ad_event_analytics_model.h"
#include "client/features/marketing/ads/impl/iron_source_logger.h"
#include "client/features/marketing/ads/impl/iron_source_provider.h"
#include "client/features/marketing/ads/impl/mock_rewarded_ad_provider.h"
#include "engine/device/device.h"

namespace qs::marketing {
namespace {

// The development editor has no ad mediation.
void BindProvider(Container& container) {
  const bool isEditor = container.Get<IDevice>().Facts.IsEditor;
  (isEditor ? BindSingle<IRewardedAdsProvider, MockRewardedAdProvider>
            : BindSingle<IRewardedAdsProvider, IronSourceProvider>)(container);
}

const CompositionStep kSteps[] = {
    {"AdsApi",
     [](Container& container) {
       BindSingle<api::ads::IAdsApi, api::ads::AdsApi>(container);
       BindProvider(container);
     }},
    {"AdEventAnalyticsModel", BindAllInterfaces<AdEventAnalyticsModel>},
    {"IronSourceLogger", BindAllInterfaces<IronSourceLogger>},
};

}  // namespace
}  // namespace qs::marketing
