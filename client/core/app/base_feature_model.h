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

// The base of a feature that exists as a whole or not at all, as one flag of the backend says:
//
//   class ICollectablesModel : public IBaseFeatureModel { ... };
//   class CollectablesModel final : public BaseFeatureModel<ICollectablesModel> {
//    public:
//     CollectablesModel() : BaseFeatureModel("feature_collectables") {}
//   };
//
// The flag is looked up when flags become available, and again on a soft restart, not with each new list.
template <class Contract = IBaseFeatureModel>
class BaseFeatureModel : public Model, public Contract {
 public:
  bool IsFeatureEnabled() const override { return _isFeatureEnabled; }

  // A derived class that overrides it calls it.
  void Dispose() override {
    _featureFlagsModel.AreFeatureFlagsAvailable().UnBind(Action(this, &BaseFeatureModel::Evaluate));
  }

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
