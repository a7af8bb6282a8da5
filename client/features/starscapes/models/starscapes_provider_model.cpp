/*
 * Takes the V2 address from the init data, and treats V2 as available if that address is more than
 * blanks.
 */
#include "client/features/starscapes/models/starscapes_provider_model.h"

#include "api/init/records.h"
#include "base/text.h"
#include "client/core/network/data_router.h"

namespace qs::starscapes {

StarscapesProviderModel::StarscapesProviderModel() : BaseFeatureModel("starscapes_feature_flag") {
  _router.Subscribe<api::init::IInitData>({this, &StarscapesProviderModel::OnInitData});
}

bool StarscapesProviderModel::IsV2Available() const { return !Trim(_v2Url).empty(); }

void StarscapesProviderModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Unsubscribes before it looks at the data. If this data has no settings, the address stays
  // empty.
  _router.Unsubscribe<api::init::IInitData>({this, &StarscapesProviderModel::OnInitData});
  if (data && data->Settings) _v2Url = data->Settings->StarscapesV2Url;
}

}  // namespace qs::starscapes
