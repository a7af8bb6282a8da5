#include "client/features/starscapes/models/starscapes_overview_model.h"

#include "api/starscapes/client.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::starscapes {

void StarscapesOverviewModel::Initialize() {
  _gems.ServerBalance().OnChange += {this, &StarscapesOverviewModel::OnGemBalanceChanged};
  _home.IsInitialised().AddListenerAndCallIt({this, &StarscapesOverviewModel::OnHomeInitialised});
}

void StarscapesOverviewModel::OnHomeInitialised(bool isInitialised) {
  if (isInitialised) _areGemsSufficient.Set(_home.AreGemsSufficient());
}

void StarscapesOverviewModel::LoadStarscapesOverview() {
  if (_home.IsV2Available()) Spawn(Load(++_latestRequest));
}

Task<> StarscapesOverviewModel::Load(int request) {
  bool canPurchase = false;
  try {
    canPurchase = (co_await _api.StarscapesV2OverviewGet())->CanPurchasePlanet;
  } catch (const OperationCancelledException&) {
    throw;
  } catch (...) {
    // Without a response, the badge stays off.
  }
  if (request == _latestRequest) _areGemsSufficient.Set(canPurchase);
}

}  // namespace qs::starscapes
