/*
 * Turns the special keys left from an ended tower into a reward, first as an animation and then as
 * a real trade. The presenter finds a trade for at most MaxSpecialKeyToTrade keys, gives keys and
 * rewards to the view and starts the animation, which ends by showing the claim button. A click
 * sends the trade. Once that has succeeded, the collection helper gets the rewards, and the popup
 * closes when no collection animation runs and the coin counter stands still. _keyCount and
 * _rewards are set in Initialize, so the claim uses the same values that the view has shown.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_event_end_conversion_popup.h"

#include <algorithm>

#include "api/trade/records.h"
#include "base/log/log.h"
#include "client/core/account/user_service.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/account/currencies_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/rewards/uncollected/button_position.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {

void JackpotTowerEventEndConversionPopupView::Initialize() {
  RootView::Initialize();
  CoinsTopBar->SetTopbarActive(false);
  ClaimButton->Owner().SetActive(false);
  ClaimButton->Clicked += {this, &JackpotTowerEventEndConversionPopupView::HandleClaimButtonClick};
}

void JackpotTowerEventEndConversionPopupView::HandleClaimButtonClick() {
  // A second click would start a second trade, so the button goes dead with the first one.
  ClaimButton->Interactable = false;
  ClaimButtonPressed(ClaimButton->Rect().Position());
}

void JackpotTowerEventEndConversionPopupView::Configure(std::int64_t keyCount, const std::string& seed,
                                                        const rewards::RewardList& rewards) {
  std::vector<const TemplateRef<GameObject>*> looks;
  for (const auto& each : SpecialKeyConfig->SpecialKeyTemplates) looks.push_back(&each);
  utils::RandomSeedShuffleMap<const TemplateRef<GameObject>*> keys;
  keys.Initialize(looks, seed);
  // Separators stand only between keys: three keys give key, separator, key, separator, key. A
  // count of zero adds nothing.
  for (int i = 0; i < keyCount; ++i) {
    if (i > 0) SeparatorTemplate.Create(SpecialKeyParent.Get());
    if (const auto* key = keys.GetShuffledItem(i)) key->Create(SpecialKeyParent.Get());
  }
  for (const auto& each : rewards) {
    if (auto* item = RewardViews->GetRewardInstance(each, *RewardParent)) item->Configure(each, {});
  }
}

Task<> JackpotTowerEventEndConversionPopupView::StartConversionAnimation() {
  const CancellationToken destroyed = DestroyToken();
  co_await Delay(TimeSpan::FromSeconds(DelayBeforeConversion), destroyed);
  ConversionAnimator->SetTrigger(ToTotalHash);
  co_await ConversionAnimator->WaitForEventAsync(ToTotalHash, destroyed);
  co_await Delay(TimeSpan::FromSeconds(DelayBeforeClaimButton), destroyed);
  ClaimButton->Owner().SetActive(true);
  CoinsTopBar->SetTopbarActive(true);
}

void JackpotTowerEventEndConversionPopupPresenter::Initialize() {
  View().ClaimButtonPressed += {this, &JackpotTowerEventEndConversionPopupPresenter::OnClaimed};
  View().CoinsTopBar->IncrementalAnimationFinished() +=
      {this, &JackpotTowerEventEndConversionPopupPresenter::CloseOnceCounted};
  _animations.AllAnimationsCompleted += {this, &JackpotTowerEventEndConversionPopupPresenter::CloseOnceCounted};

  const std::string& currency = _trades.ConversionCurrency();
  // A balance of 5 asks for a trade of 3 keys, a balance of 2 for one of 2. The count that is
  // shown and traded then comes from the cost of the trade found, and stays 0 if there is none.
  const std::int64_t keys = std::min(_currencies.GetServerBalance(currency), MaxSpecialKeyToTrade);
  if (const auto conversion = _trades.GetConversionTradeAction(keys)) {
    _keyCount = conversion->Costs.front()->Amount;
    _rewards = conversion->Rewards;
  }
  View().Configure(_keyCount, _user.GameAccountId() + currency, _rewards);
  Spawn(View().StartConversionAnimation());
}

Task<> JackpotTowerEventEndConversionPopupPresenter::Claim(Vector3 buttonPosition) {
  const CancellationToken closed = Token();
  View().SetLoadingPanel(true);
  try {
    co_await _trades.TradeCurrency(_keyCount);
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    _errors.Report(JackpotTowerErrors::RewardTowerTradeConversionError().CloneWithException(std::current_exception()),
                   {this, &JackpotTowerEventEndConversionPopupPresenter::CloseView});
    co_return;
  }
  // The popup is gone, so this path must end before View() is used below, and there is no button
  // left for the rewards to start from.
  if (closed.IsCancelled()) {  // the reward still counts
    co_return _collection.SynchroniseRewards(rewards::RewardSeq(_rewards), rewards::ButtonPositionUnavailable, true,
                                             false);
  }
  View().SetLoadingPanel(false);
  // Has to be set before the rewards are handed over, because CloseOnceCounted ignores the
  // animation events until then.
  _isConverted = true;
  _collection.SynchroniseRewards(rewards::RewardSeq(_rewards), buttonPosition, true, false);
  CloseOnceCounted();
}

// A reward other than coins, or one that was counted already, does not move the counter.
void JackpotTowerEventEndConversionPopupPresenter::CloseOnceCounted() {
  // Two events and Claim lead here, and the popup closes on the first call that finds everything
  // at rest.
  if (!_isConverted || _animations.HasActiveCollectionAnimation()) return;
  if (!View().CoinsTopBar->Balance->IsAnimationPlaying()) CloseView();
}

}  // namespace qs::jackpot_tower
