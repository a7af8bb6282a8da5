#pragma once

#include <string>
#include <utility>

#include "base/container.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class IBaseFeatureModel {
 public:
  virtual ~IBaseFeatureModel() = default;
  virtual bool IsFeatureEnabled() const = 0;
};

// Base class of a feature that one backend flag switches on or off:
//
//   class ICollectablesModel : public IBaseFeatureModel { ... };
//   class CollectablesModel final : public BaseFeatureModel<ICollectablesModel> {
//    public:
//     CollectablesModel() : BaseFeatureModel("feature_collectables") {}
//   };
//
// The flag is read when flags first become available and on a soft restart, not for each new list of flags.
template <class Contract = IBaseFeatureModel>
class BaseFeatureModel : public Model, public Contract {
 public:
  bool IsFeatureEnabled() const override { return _isFeatureEnabled; }

 protected:
  explicit BaseFeatureModel(std::string featureFlagName) : _featureFlagName(std::move(featureFlagName)) {
    _featureFlagsModel.AreFeatureFlagsAvailable().Bind(Action(this, &BaseFeatureModel::Evaluate));
  }

 private:
  void Evaluate() { _isFeatureEnabled = _featureFlagsModel.IsFeatureEnabled(_featureFlagName); }

  const std::string _featureFlagName;
  IFeatureFlagsModel& _featureFlagsModel = Inject<IFeatureFlagsModel>();
  bool _isFeatureEnabled = false;
};

}  // namespace qs::app
