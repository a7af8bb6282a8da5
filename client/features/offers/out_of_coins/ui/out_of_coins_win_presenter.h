#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_win_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::slots {
class IGamesStorage;
class ISlotGameLoader;
}  // namespace qs::slots

namespace qs::offers {

class IOutOfCoinsModel;

class OutOfCoinsWinPresenter final : public views::BasePresenter<OutOfCoinsWinView> {
 public:
  void Initialize() override;

 private:
  void CollectJackpot(Vector3 position);
  void GoToSlot();

  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  slots::IGamesStorage& _games = Inject<slots::IGamesStorage>();
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();

  std::shared_ptr<const api::shared::IAllocatedItem> _freeSpinToken;  // null after another prize
};

}  // namespace qs::offers
