#include "client/features/zarnel/zappy/ui/coin_zappy_win_popup.h"

#include "client/core/app/catch_up.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/bonuses/timed_bonus_model.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "engine/scene/game_object.h"
#include "engine/scene/rect_transform.h"

namespace qs::zarnel {

constexpr errors::CataloguedError kCollectRewardFailed{"POPUP:COINZAPPYREWARD_COLLECT_ERROR"};

void CoinZappyWinPopupView::Initialize() {
  RootView::Initialize();
  ConfirmButton->Clicked += {this, &CoinZappyWinPopupView::OnConfirmed};
}

void CoinZappyWinPopupView::SetLoader(bool isVisible) { Loader->SetActive(isVisible); }

void CoinZappyWinPopupView::OnConfirmed() {
  ConfirmButton->Interactable = false;
  GreatButtonClicked(ConfirmButton->Rect().Position());
}

// Nothing else in the client collects these coins, so the win is kept until they are paid. After a failure, the client
// fetches the player's items again by itself, and they tell whether he still has it. Closing the popup does not cancel
// the requests, because the client must learn of the coins.
Task<> CoinZappyWinPopupPresenter::RefreshBonusAndCollectReward(Vector3 buttonPosition) {
  View().SetLoader(true);
  std::exception_ptr failure;
  try {
    co_await _bonus.RefreshBonus();
    _wins.DoubtCoinZappyWinEntry();
    co_await _bonus.CollectBonus();
    _wins.RemoveCoinZappyWinEntry();
    _items.RemoveAllItems(rewards::AllocatedItemType::Label, "coin_zappy");  // the response does not list the items
  } catch (...) {
    failure = std::current_exception();
  }
  if (HasView()) View().SetLoader(false);
  if (failure) {
    _errors.Report(kCollectRewardFailed().CloneWithException(failure), {this, &CoinZappyWinPopupPresenter::CloseView});
  } else if (HasView()) {
    FlyCoins(buttonPosition);
  } else {
    _catchUp.ShowBalances();
  }
}

void CoinZappyWinPopupPresenter::FlyCoins(Vector3 from) {
  Make<effects::CurrencyCollectionAnimationUtility>(_animations, from, effects::CollectionItemType::Coins, false)
      ->CreateCollectionAnimation()
      ->Then({this, &CoinZappyWinPopupPresenter::CloseView});
}

}  // namespace qs::zarnel
