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

// Without gems, the player can't buy anything. A soft restart takes them away too; a request would then be sent in the
// name of the former player.
void StarscapesOverviewModel::OnGemBalanceChanged(std::int64_t gems) {
  if (gems > 0) return LoadStarscapesOverview();
  ++_latestRequest;
  _areGemsSufficient.Set(false);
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
    // Without a response, the badge is off.
  }
  if (request == _latestRequest) _areGemsSufficient.Set(canPurchase);
}

}  // namespace qs::starscapes
