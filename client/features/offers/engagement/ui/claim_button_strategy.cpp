/*
 * Turns the state of the models into what the lobby's free-coins button shows. One strategy
 * follows the out-of-coins model and also decides when to ask the backend again; the other maps
 * the state of the engagement flow. Both end in Show, which adds whether the hold-and-spin bonus
 * is ready.
 */
#include "client/features/offers/engagement/ui/claim_button_strategy.h"

#include <utility>

#include "client/features/bonuses/bonus_model.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/slots/games_storage.h"

namespace qs::offers {

void ClaimButtonStrategy::Show(bool areFreeCoinsAvailable, bool areFreeCoinsEnabled) {
  const auto holdAndSpin = _bonuses.GetBonus<api::bonuses::IZarnelBonus>().Value();
  _view.ConfigureView(areFreeCoinsAvailable, areFreeCoinsEnabled, holdAndSpin && holdAndSpin->ReadyToCollect);
}

ClaimForOutOfCoinsV3::ClaimForOutOfCoinsV3(BonusReadyAreaView& view, bonuses::IBonusModel& bonuses,
                                           IOutOfCoinsModel& outOfCoins, slots::IGamesStorage& games,
                                           std::int64_t balance)
    : ClaimButtonStrategy(view, bonuses), _outOfCoins(outOfCoins), _games(games), _balance(balance) {
  _outOfCoins.OnFreeSpinTokenUpdated += {this, &ClaimForOutOfCoinsV3::OnChanged};
  _outOfCoins.OnOutOfCoinsBonusUpdated += {this, &ClaimForOutOfCoinsV3::OnChanged};
}

void ClaimForOutOfCoinsV3::OnChanged() {
  // The presenter updates once more after the collection, so nothing skipped here is lost.
  if (!_isCollecting) Update();
}

// While the player holds a free spin, changes to the free coins are not shown.
void ClaimForOutOfCoinsV3::Update() {
  if (_outOfCoins.FreeSpinToken()) return;
  Show(_outOfCoins.IsOutOfCoinsBonusReady(), _outOfCoins.IsOutOfCoinsBonusCollectionEnabled());
}

bool ClaimForOutOfCoinsV3::IsRequestDue(std::int64_t balance) {
  // Stored before the early return, so that a rise during a collection is not taken for a new one
  // later.
  const std::int64_t former = std::exchange(_balance, balance);
  if (_isCollecting || !_outOfCoins.IsOutOfCoinsBonusReady()) return false;
  const std::int64_t smallestBet = _games.CurrentMinBet();
  // True only on crossing the smallest bet from below: with a bet of 100, a change from 50 to 120
  // counts, but 120 to 300 does not.
  return former < smallestBet && balance >= smallestBet;
}

bool ClaimForOutOfCoinsV3::IsRefreshDue() { return !_isCollecting && _outOfCoins.IsOutOfCoinsBonusReady(); }

ClaimForEngagementExtension::ClaimForEngagementExtension(BonusReadyAreaView& view, bonuses::IBonusModel& bonuses,
                                                         IEngagementExtensionModel& engagement)
    : ClaimButtonStrategy(view, bonuses), _engagement(engagement) {
  _engagement.LobbyButtonState().OnChange += {this, &ClaimForEngagementExtension::OnStateChanged};
}

void ClaimForEngagementExtension::Update() {
  const auto state = _engagement.LobbyButtonState().Value();
  // The disabled state still shows the button, but blocked.
  Show(state != EngagementExtenstionBonusButtonStates::Hidden, state == EngagementExtenstionBonusButtonStates::Enabled);
}

void ClaimForEngagementExtension::SetIsCollecting(bool isCollecting) {
  // Only the start matters to the flow; the end of a collection is ignored.
  if (isCollecting) _engagement.OutOfCoinsBonusCollected();
}

}  // namespace qs::offers
