/*
 * Declares the model for feature flags, which offers both the raw flags by name and the typed
 * settings made by the settings factory. Its observable property tells when init data has been
 * handled.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/settings_factory.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class FeatureFlagsModel final : public Model, public IFeatureFlagsModel {
 public:
  static constexpr std::string_view FeatureFlagEnabledValue = "enabled";

  FeatureFlagsModel();

  bindings::IBindableProperty<bool>& AreFeatureFlagsAvailable() const override { return _areFeatureFlagsAvailable; }
  bool IsFeatureEnabled(std::string_view flagName) const override;
  std::shared_ptr<api::init::IFeatureFlag> GetFeatureFlag(std::string_view flagName) const override;
  std::optional<int> GetIntFeatureFlagParameter(std::string_view flagName,
                                                std::string_view parameterName) const override;

  void Reset() override;

 private:
  // Private here, so it is called through the interface.
  const std::vector<std::shared_ptr<IFeatureSetting>>& FeatureSettings() const override { return _featureSettings; }
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  bindings::BindableProperty<bool> _areFeatureFlagsAvailable;
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  ISettingsFactory& _settingsFactory = Inject<ISettingsFactory>();
  // No value means that no flag list is held; an empty list means that one came without flags.
  std::optional<std::vector<std::shared_ptr<api::init::IFeatureFlag>>> _featureFlags;
  // Shares its objects with the settings factory, which refills the same ones for later data.
  std::vector<std::shared_ptr<IFeatureSetting>> _featureSettings;
};

}  // namespace qs::app
