/*
 * Declares the presenter that takes a jackpot set as payload and claims it without waiting for a
 * click. Three events move it along: the payload arrives, the opening transition ends, and the
 * player presses the button. The set and the withheld rewards are the state it carries between
 * them.
 */
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/task.h"
#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_complete_view.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::collectables {

class ICollectablesAlbumUpgradeModel;
class ICollectablesModel;
class Set;

// Claims the reward of the jackpot set, and flies its coins to the counter.
class CollectablesJackpotCardsCompletePresenter final
    : public CollectablesSubStatePresenter<CollectablesJackpotCardsCompleteView>,
      public views::IPayloadReceiver<std::shared_ptr<Set>> {
 public:
  // Must be called with a set before Initialize, which reads the special reward from it.
  void SetPayload(std::shared_ptr<Set> jackpotSet) override { _set = std::move(jackpotSet); }
  void Initialize() override;

 private:
  // Sends the claim as soon as the view is fully open. The player's click later only collects what
  // was won.
  void OnTransitionInFinished() override { Spawn(ClaimJackpot()); }
  Task<> ClaimJackpot();
  void CollectCoins(Vector3 buttonPosition);
  // Hides the top bar before the base class closes the view. It also serves as the callback of the
  // coin animation.
  void CloseView() override;

  std::shared_ptr<Set> _set;
  // The handles have no usable type: holding them is all that counts, and clearing the list lets
  // go of the rewards.
  std::vector<std::shared_ptr<void>> _withheld;  // until the player claims the jackpot

  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
};

}  // namespace qs::collectables
