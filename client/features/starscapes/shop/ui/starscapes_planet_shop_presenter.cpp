/*
 * Runs the planet shop from loading a star's planets to the view that follows it. A tap starts a
 * purchase that outlives the view: once the response is in, the counters are updated whether or
 * not the player is still there. Several purchases can overlap, so the shop goes on only when none
 * is left in _beingBought and no collection animation runs. It then leaves if the star or
 * constellation is complete, or gives the buttons back.
 */
#include "client/features/starscapes/shop/ui/starscapes_planet_shop_presenter.h"

#include <algorithm>
#include <exception>
#include <iterator>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/starscapes/data/sector.h"
#include "client/features/starscapes/models/starscapes_complete_constellation_model.h"
#include "client/features/starscapes/models/starscapes_shop_model.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::starscapes {

using app::UIState;
using rewards::RewardExtensions;
using rewards::RewardType;

void StarscapesPlanetShopPresenter::Initialize() {
  _uiState.UpdateState(UIState::StarscapesPlanetShop, true);
  View().PurchasePlanetClicked += {this, &StarscapesPlanetShopPresenter::OnPurchaseClicked};
  View().BuyGemsButtonClicked += {this, &StarscapesPlanetShopPresenter::OpenGemShop};
  View().ZarnelButtonClicked += {this, &StarscapesPlanetShopPresenter::OpenSeasons};
  View().CloseClicked += {this, &StarscapesPlanetShopPresenter::Leave};
  _gems.DisplayBalance().OnChange += {this, &StarscapesPlanetShopPresenter::OnGemsChanged};
  _gems.ServerBalance().OnChange += {this, &StarscapesPlanetShopPresenter::OnGemsChanged};
  _flights.AllAnimationsCompleted += {this, &StarscapesPlanetShopPresenter::FinishPurchases};
  LoadPlanets();
}

void StarscapesPlanetShopPresenter::Dispose() {
  // Ends the hold on the constellation's gems together with the shop.
  _withheldGems.reset();
  _uiState.UpdateState(UIState::StarscapesPlanetShop, false);
}

void StarscapesPlanetShopPresenter::LoadPlanets() {
  try {
    _shop.LoadShop(_payload.Star->Id(), _payload.Type);
  } catch (...) {
    // _star and _constellation stay null after this, which is why the ways out check for a missing
    // constellation.
    return _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()),
                          _restarts.RestartAction());
  }
  _star = _shop.CurrentStar();
  _constellation = _shop.CurrentConstellation();
  View().ShowPlanets(_gems.DisplayBalance().Value(), _star->Planets());
}

// The backend sells no planets of a timed constellation that has ended. Its own screen says so.
bool StarscapesPlanetShopPresenter::IsOver() const {
  // The cast gives null for a regular constellation, which therefore never counts as over.
  const auto* const timed = dynamic_cast<const TemporalConstellation*>(_constellation.get());
  return timed && !timed->IsAlive(_serverTime.Time().Now());
}

// Each change of the gem balance switches the cards on again, so that the player can buy the next planet meanwhile.
void StarscapesPlanetShopPresenter::OnPurchaseClicked(std::shared_ptr<Planet> planet) {
  // Asks the model rather than _beingBought, which is empty in a reopened shop while a purchase
  // from the last visit still runs.
  if (_shop.IsBeingBought(planet->Id())) return;
  if (IsOver()) return Leave();
  // Has to be in the set before the purchase starts, since FinishPurchases takes an empty set as
  // the sign that all are done.
  _beingBought.insert(planet);
  _hasBought = true;
  View().SetButtonsInteractableStatus(false);
  Spawn(Buy(std::move(planet)));
}

Task<> StarscapesPlanetShopPresenter::Buy(std::shared_ptr<Planet> planet) {
  // Tells after the request whether the player has left meanwhile. The purchase itself doesn't
  // stop for that.
  const CancellationToken closed = Token();
  // It can begin before the response arrives, if the map is loaded again meanwhile.
  const Task<> animation = View().FindCard(*planet)->WaitForPurchaseAnimation();
  try {
    co_await _shop.Purchase(planet->Id(),
                            [this](const auto& sector) { _analytics.LogStarscapesSectorCompleted(sector->Id()); });
    const bool hasLeft = closed.IsCancelled();
    if (!hasLeft) {
      _audio.Play(View().PlanetPurchasedSound.Get());
      WithholdGemsOfConstellation(*planet);
    }
    // Comes after the withholding, so that the counter doesn't show gems that the player has yet
    // to claim.
    _gems.SynchronizeDisplayBalance();
    RewardList rewards = planet->Rewards();
    if (hasLeft && _constellation->IsCompleted()) {  // the popup that would count these doesn't open
      std::ranges::copy(_completion.TakeRewards(_constellation), std::back_inserter(rewards));
    }
    co_await ShowRewards(std::move(rewards), planet);
    // A planet that isn't unlocked gives its card no reason to play the animation, and the wait
    // would not end.
    if (!hasLeft && planet->IsUnlocked()) co_await animation;
  } catch (...) {
    const auto failure = std::current_exception();
    // A player who has left gets no error view for the old purchase.
    if (closed.IsCancelled() || IsCancellation(failure)) co_return;
    // The constellation may have ended while the request was under way. Its own screen explains
    // that better than an error.
    if (IsOver()) co_return Leave();
    _beingBought.erase(planet);
    View().SetButtonsInteractableStatus(true);
    co_return _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
  }
  // Removed first, or FinishPurchases would still see this purchase as open.
  _beingBought.erase(planet);
  FinishPurchases();
}

// The backend pays them with the last planet, but the player has yet to claim them.
void StarscapesPlanetShopPresenter::WithholdGemsOfConstellation(const Planet& lastPlanet) {
  // Until the last planet is bought, there is nothing to hold back.
  if (!_constellation->IsCompleted()) return;
  const std::int64_t gems = RewardExtensions::GetTotalRewardByType(_constellation->Rewards(), RewardType::Gems);
  if (gems == 0) return;
  _gems.DecrementDisplayBalance(lastPlanet.Cost());  // the counter would keep what it shows
  _withheldGems = _gems.Withhold(gems);
}

// The player has them already. If he has left the shop, only the counters change.
Task<> StarscapesPlanetShopPresenter::ShowRewards(RewardList rewards, std::shared_ptr<Planet> planet) {
  auto [others, orbs] = rewards::UncollectedRewardsUtilities::SplitRewardPacks(rewards);
  // The gem counter was just set to a balance that includes won gems.
  std::erase_if(others, [](const auto& each) { return rewards::TypeOf(each) == RewardType::Gems; });
  _collection.SynchroniseRewards(rewards::RewardSeq(others), /*collectAllByType=*/false);
  // Planets without orbs need no further request.
  if (orbs.empty()) co_return;
  co_await RefreshOrbs();
  // The view may have closed during the request, so it is looked up again. Without a card, the
  // orbs are counted with no position to fly from.
  const auto* const card = HasView() ? View().FindCard(*planet) : nullptr;
  const Vector3 origin = card ? card->GetUncollectedOrbSpawnPosition() : rewards::ButtonPositionUnavailable;
  for (const auto& each : orbs) {
    _collection.SynchroniseSingleOrb({each, rewards::RewardSourceType::Starscapes, origin});
  }
}

// The planet is bought even if this fails. The client then catches up by itself.
Task<> StarscapesPlanetShopPresenter::RefreshOrbs() {
  try {
    co_await ToTask(_uncollectedRewards.GetUncollectedRewards());
  } catch (...) {
    // A cancellation has to reach Buy, which ends quietly on it.
    if (IsCancellation(std::current_exception())) throw;
    Log::Warn(this, "The orbs of a bought planet are not counted yet: {0}", std::current_exception());
  }
}

void StarscapesPlanetShopPresenter::FinishPurchases() {
  // Called after each purchase and whenever the collection animations have ended, so whichever
  // comes last passes this line. _hasBought keeps animations that follow no purchase from doing
  // anything here.
  if (!_hasBought || HasPlayerLeft() || !_beingBought.empty() || _flights.HasActiveCollectionAnimation()) return;
  // Reset before leaving, so that a later end of animations can't leave a second time.
  _hasBought = false;
  if (_star->IsCompleted() || _constellation->IsCompleted()) return Leave();
  View().SetButtonsInteractableStatus(true);
}

void StarscapesPlanetShopPresenter::OnBackButtonPressed() {
  // Back would otherwise just close the shop and skip the popup in which the rewards are claimed.
  if (_constellation && _constellation->IsCompleted()) return Leave();
  BaseClosablePresenter::OnBackButtonPressed();
}

void StarscapesPlanetShopPresenter::Leave() {
  if (!_constellation) return CloseView();
  // Checked before the kind of constellation, so a completed seasonal one gets the popup too.
  if (_constellation->IsCompleted()) return _showCompletion.Execute(_constellation);
  if (_constellation->IsTemporal()) {
    return _openConstellation.Execute(std::dynamic_pointer_cast<TemporalConstellation>(_constellation));
  }
  // The ID lets the sector view open the constellation that the player came from.
  _openSector.Execute({_constellation->GetSector(), _constellation->Id()});
}

void StarscapesPlanetShopPresenter::OpenGemShop() {
  _openShop.OpenInTabWithHistory(shop::ShopTab::Stellar, /*closePopups=*/true);
}

void StarscapesPlanetShopPresenter::OpenSeasons() {
  _openSeasons.Execute(UIState::Rewards, /*closePopups=*/true, UIState::StarscapesPlanetShop);
}

}  // namespace qs::starscapes
