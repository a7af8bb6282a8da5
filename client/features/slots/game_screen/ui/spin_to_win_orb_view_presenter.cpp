/*
 * Turns a spin-to-win reward event into a flying orb and, when that lands, into a new orb balance.
 * Initialize subscribes to the router, OnEventActionTriggered starts the animation at the view's
 * spawn position, and the animation's completion calls OnOrbLanded. The wallet is updated only at
 * that last step, so that the number changes when the orb arrives.
 */
#include "client/features/slots/game_screen/ui/spin_to_win_orb_view_presenter.h"

#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"

namespace qs::slots {

using api::shared::IEventActionTriggered;

void SpinToWinOrbViewPresenter::Initialize() {
  if (_spinToWinNextGen.FeatureFlagEnabled()) return;
  _router.Subscribe<IEventActionTriggered>({this, &SpinToWinOrbViewPresenter::OnEventActionTriggered});
}

void SpinToWinOrbViewPresenter::Dispose() {
  // The presenter can be disposed while an orb is still in flight, before OnOrbLanded has updated
  // the wallet.
  _orbWallet.SynchroniseQueuedBalance();
  // The utility is null until the first orb flies.
  if (_collectionAnimationUtility) _collectionAnimationUtility->Dispose();
}

// Only the first reward of an event flies.
void SpinToWinOrbViewPresenter::OnEventActionTriggered(const std::shared_ptr<IEventActionTriggered>& action) {
  constexpr auto kSource = api::shared::RewardSourceType::SpinToWin;
  // Events from other reward sources are ignored. The check for an empty list must stay ahead of
  // the call to front() below, which is undefined on an empty vector.
  if (action->Source != kSource || action->Rewards.empty()) return;
  _collectionAnimationUtility = _collection.CreateCollectionAnimationUtility(
      {action->Rewards.front(), kSource, View().GetSpinToWinOrbSpawnPosition()});
  _collectionAnimationUtility->CreateCollectionAnimation()->Then({this, &SpinToWinOrbViewPresenter::OnOrbLanded});
}

void SpinToWinOrbViewPresenter::OnOrbLanded() {
  // The balance is updated first, so that the forced synchronisation has the new amount to
  // display.
  _orbWallet.UpdateBalance();
  _orbWallet.ForceSynchroniseDisplayBalance();
  _refreshOrbs.Execute();
}

}  // namespace qs::slots
