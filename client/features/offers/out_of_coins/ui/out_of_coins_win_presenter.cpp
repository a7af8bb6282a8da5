/*
 * Fills the win popup from the last prize in the out-of-coins model and answers its clicks. The
 * kind of reward picks the layout: an allocated item shows a game's name, another reward shows a
 * coin amount, and with no reward the sample type from the payload decides. Initialize sets _game
 * and _withheld, on which the click handlers then depend.
 */
#include "client/features/offers/out_of_coins/ui/out_of_coins_win_presenter.h"

#include "api/games/records.h"
#include "api/shared/records.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::offers {

void OutOfCoinsWinPresenter::Initialize() {
  const auto reward = _outOfCoins.OutOfCoinsReward();
  if (const auto token = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(reward)) {
    // An item without a value names no game, so _game stays null. The popup then shows an empty
    // name, and GoToSlot just closes it.
    _game = token->Value ? _games.GetGameDataByGameId(token->Value->GetGameId()) : nullptr;
    View().ConfigureGame(_game ? _game->ProviderData->PublicName : "");
  } else if (reward) {
    const std::int64_t coins = rewards::RewardExtensions::GetAmount(reward);
    View().ConfigureJackpot(coins);
    _withheld = _wallets.Withhold(wallet::CurrencyType::Coins, coins);
  } else if (_sample == rewards::RewardType::AllocatedItem) {
    View().ConfigureGame("");
  } else if (_sample) {
    View().ConfigureJackpot(0);
  }
  View().CloseClicked += {this, &OutOfCoinsWinPresenter::CloseView};
  View().CollectJackpotClicked += {this, &OutOfCoinsWinPresenter::CollectJackpot};
  View().GoToSlotClicked += {this, &OutOfCoinsWinPresenter::GoToSlot};
}

void OutOfCoinsWinPresenter::CollectJackpot(Vector3 position) {
  CloseView();
  // The coins are released before their animation is created. The start position was passed in by
  // value, so closing the view first does not affect it.
  _withheld = nullptr;
  const auto coins = std::make_shared<effects::CollectionAnimationPayload>();
  coins->From = position;
  coins->CollectionItemType = effects::CollectionItemType::Coins;
  _collectionAnimations.CreateCollectionAnimation(coins);
}

// A free spin for any game leaves the player in the lobby, where he can choose one.
void OutOfCoinsWinPresenter::GoToSlot() { _game ? _gameLoader.OpenGame(_game->ProviderData->GameId) : CloseView(); }

}  // namespace qs::offers
