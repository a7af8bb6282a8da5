/*
 * Provides a bindable value that tells whether the player has enough gems for a planet. It is
 * taken from the loaded home at first, and from the backend after the gem balance changes. A
 * balance of zero switches it off without a request.
 */
#pragma once

#include <cstdint>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/starscapes/starscapes_overview_model.h"

namespace qs::api::starscapes {
class IStarscapesApi;
}
namespace qs::wallet {
class IGemWalletModel;
}

namespace qs::starscapes {

class StarscapesHomeModel;

// Asks the backend again whenever the gems change, if any are left.
class StarscapesOverviewModel final : public Model, public IStarscapesOverviewModel {
 public:
  void Initialize() override;
  void Reset() override { _areGemsSufficient.Set(false); }

  collections::IBindableProperty<bool>& AreGemsSufficient() override { return _areGemsSufficient; }
  void LoadStarscapesOverview();

 private:
  void OnHomeInitialised(bool isInitialised);
  void OnGemBalanceChanged(std::int64_t gems);
  // Takes the number of its request. If requests 1 and 2 overlap, the response to 1 is dropped,
  // even if it arrives last.
  Task<> Load(int request);

  api::starscapes::IStarscapesApi& _api = Inject<api::starscapes::IStarscapesApi>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  collections::MutableBindableProperty<bool> _areGemsSufficient;
  int _latestRequest = 0;  // the responses to earlier ones are ignored
};

}  // namespace qs::starscapes
