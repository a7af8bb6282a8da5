#pragma once

#include "base/bindings/bindable_property.h"
#include "client/core/app/base_feature_model.h"

namespace qs::missions {

// The variant of the seasons screen that shows all kinds of missions together.
class IMissionsHubModel : public app::IBaseFeatureModel {
 public:
  virtual bindings::IMutableBindableProperty<bool>& HasAnyExtraTiersUncollectedRewards() = 0;
  virtual bindings::IMutableBindableProperty<bool>& HasAnySeasonalUncollectedRewards() = 0;
  virtual bindings::IMutableBindableProperty<bool>& HasAnyPersistenceUncollectedRewards() = 0;
};

}  // namespace qs::missions
