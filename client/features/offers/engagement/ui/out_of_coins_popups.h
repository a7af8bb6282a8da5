/*
 * Declares the presenters of the out-of-coins popups. Each one hands its analytics names to the
 * base class and overrides OnSecondaryAction, which the base calls after it has logged the click.
 * The shop button, the close button and the recording stay in the base, while a service that a
 * single popup needs is injected in that popup's class.
 */
#pragma once

#include "base/task.h"
#include "client/features/offers/engagement/ui/out_of_coins_with_reward_presenter.h"

namespace qs::errors {
// Forward declarations are enough in this header, since the members are references and the calls
// on them stand in the source file.
class IErrorReporter;
}
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::slots {
class IExitGameCommand;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::zarnel {
class IOpenZarnelStrikesCommand;
}

namespace qs::offers {

class IOutOfCoinsModel;
class OpenBonusReadyFromSlotCommand;

// Asks the backend for its help, which the player then collects in the lobby.
class OutOfCoinsWithRewardPopupPresenter final : public OutOfCoinsWithRewardBasePresenter {
 public:
  // The popup is logged as "loc_free_coins" even when its button ends up requesting a free spin.
  OutOfCoinsWithRewardPopupPresenter()
      : OutOfCoinsWithRewardBasePresenter({"loc_free_coins", "lobby", "loc_free_coins"}) {}

 private:
  void OnSecondaryAction() override;
  // The flag picks both the request and the error that is reported if it fails. Callers spawn the
  // task and do not wait for it.
  Task<> RequestHelp(bool areFreeCoins);
  void GoToLobby();

  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();
  slots::IExitGameCommand& _exitGame = Inject<slots::IExitGameCommand>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

// The constructor is defined in the source file, because it asks the engagement model for the
// popup's name and that model is only forward declared here.
class OutOfCoinsPopupWithBonusReadyPresenter final : public OutOfCoinsWithRewardBasePresenter {
 public:
  OutOfCoinsPopupWithBonusReadyPresenter();

 private:
  void OnSecondaryAction() override;

  OpenBonusReadyFromSlotCommand& _openBonus = Inject<OpenBonusReadyFromSlotCommand>();
};

class OutOfCoinsPopupWithMilestoneRewardsPresenter final : public OutOfCoinsWithRewardBasePresenter {
 public:
  OutOfCoinsPopupWithMilestoneRewardsPresenter()
      : OutOfCoinsWithRewardBasePresenter({"loc_zarnel_milestones", "zarnel_milestones", "loc_zarnel_milestones"}) {}

 private:
  void OnSecondaryAction() override;

  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
};

// Has nothing to collect: the second button closes the popup and leaves the bet as it is, for the
// player to change.
class OutOfCoinsPopupWithLowerBetPresenter final : public OutOfCoinsWithRewardBasePresenter {
 public:
  OutOfCoinsPopupWithLowerBetPresenter()
      : OutOfCoinsWithRewardBasePresenter({"loc_lower_bet", "lower_bet", "loc_lower_bet"}) {}

 private:
  void OnSecondaryAction() override { CloseView(); }
};

// Closes the popup first and then opens the view of the uncollected orbs.
class OutOfCoinsPopupWithOrbsPresenter final : public OutOfCoinsWithRewardBasePresenter {
 public:
  OutOfCoinsPopupWithOrbsPresenter() : OutOfCoinsWithRewardBasePresenter({"loc_orbs", "orbs", "loc_orbs"}) {}

 private:
  void OnSecondaryAction() override;

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

class OutOfCoinsPopupWithZarnelStrikesRewardsPresenter final : public OutOfCoinsWithRewardBasePresenter {
 public:
  OutOfCoinsPopupWithZarnelStrikesRewardsPresenter()
      : OutOfCoinsWithRewardBasePresenter({"loc_zarnel_strikes", "zarnel_strikes", "loc_zarnel_strikes"}) {}

 private:
  void OnSecondaryAction() override;

  zarnel::IOpenZarnelStrikesCommand& _openStrikes = Inject<zarnel::IOpenZarnelStrikesCommand>();
};

}  // namespace qs::offers
