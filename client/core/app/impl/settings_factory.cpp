/*
 * Registers one settings object per known flag and fills the matching one on request.
 */
#include "client/core/app/impl/settings_factory.h"

#include "api/init/records.h"

namespace qs::app {

SettingsFactory::SettingsFactory() {
  Add<AdsRotationDurationFeatureSetting, RewardedAdsWaitSettings, GoldenCasesGracePeriodSettings, WebsocketLogSettings,
      VantorWebsocketSettings, SeasonEndUncollectedRewardSetting, AgeStoreFeatureSettings>();
}

std::shared_ptr<IFeatureSetting> SettingsFactory::Create(const api::init::FeatureFlag& flag) {
  const auto found = _settings.find(flag.Name);
  if (found == _settings.end()) return nullptr;
  // Refills the registered object instead of making a new one, so earlier holders see the new
  // values.
  found->second->SetData(flag);
  return found->second;
}

}  // namespace qs::app
