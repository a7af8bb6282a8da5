/*
 * Extends the feature's model with a check for V2, based on an address from the init data.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "client/features/starscapes/starscapes_provider_model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::starscapes {

class StarscapesProviderModel final : public app::BaseFeatureModel<IStarscapesProviderModel> {
 public:
  StarscapesProviderModel();

  // Doesn't look at the feature flag, so StarscapesHomeModel::Startup asks for both.
  bool IsV2Available() const;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  std::string _v2Url;  // from the program's first init data
};

}  // namespace qs::starscapes
