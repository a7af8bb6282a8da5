#pragma once

#include <memory>
#include <optional>

#include "api/games/forward.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_win_view.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::slots {
class IGamesStorage;
class ISlotGameLoader;
}  // namespace qs::slots
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::offers {

class IOutOfCoinsModel;

class OutOfCoinsWinPresenter final : public views::BasePresenter<OutOfCoinsWinView>,
                                     public views::IPayloadReceiver<rewards::RewardType> {
 public:
  // For a debug command, which shows the popup without a prize.
  void SetPayload(rewards::RewardType type) override { _sample = type; }
  void Initialize() override;

 private:
  void CollectJackpot(Vector3 position);
  void GoToSlot();

  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  slots::IGamesStorage& _games = Inject<slots::IGamesStorage>();
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();

  std::optional<rewards::RewardType> _sample;
  std::shared_ptr<void> _withheld;               // until the player claims the coins
  std::shared_ptr<api::games::IGameData> _game;  // null unless the prize is a free spin for one game
};

}  // namespace qs::offers
