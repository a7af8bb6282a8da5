#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::offers {

// While it is enabled, it decides what a player who runs out of coins is shown.
class IEngagementExtensionModel : public app::IBaseFeatureModel {
 public:
  // Valid even while the feature is disabled.
  virtual bool PlayerCanBet() const = 0;
};

}  // namespace qs::offers
