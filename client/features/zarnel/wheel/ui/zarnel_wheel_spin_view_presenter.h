/*
 * Declares the presenter of the spin screen. Its short handlers receive the view's events and
 * spawn coroutines, because the events themselves can't wait. The three fields at the end carry
 * the state from one coroutine to the next: the bonus from ShowWheel, then the prizes and the flag
 * from CollectRewards, which Claim and Dispose read.
 */
#pragma once

#include "base/task.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_spin_view.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class ICatchUp;
class IRestartManager;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class ISynchroniseAndRevealRewardsCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::views {
class IInteractionManager;
class IQuellstarOrientationManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::zarnel {

class IOpenZarnelWheelCommand;
class OpenZarnelWheelRetriggerCommand;
class ZarnelWheelAnalyticsModel;
class ZarnelWheelModel;

// Leads through one spin. The backend decides and pays it while the wheel turns.
class ZarnelWheelSpinViewPresenter final : public views::BasePresenter<ZarnelWheelSpinView>,
                                           public views::PayloadKeeper<ZarnelWheelSpinViewPayload> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  using Rewards = ZarnelWheelBonusModel::Rewards;

  Task<> ShowWheel();
  void OnSpinButtonClicked();
  // The wheel doesn't stop at this event. It goes on turning until CollectRewards gives it a
  // target.
  void OnWheelSpinFinished() { Spawn(CollectRewards()); }
  Task<> CollectRewards();
  // Reports the error and leaves the next step to the report's callback, so SpinAgain doesn't
  // start on its own beside the message.
  void ShowCollectFailure(std::exception_ptr failure);
  void OnCollectFailureShown() { Spawn(SpinAgain()); }
  Task<> SpinAgain();

  // The position is that of the claim button, and the prizes start their flight there.
  void OnClaimButtonClicked(Vector3 position) { Spawn(Claim(position)); }
  Task<> Claim(Vector3 position);
  Task<> FlyToCounters(Vector3 position);
  void LeaveForNextWheel();  // if there is one
  // Needs the bonus, so it can't be called before ShowWheel has found one.
  std::string NextSource() const;
  void HandOver();

  // The id of the item that pays for the spin, or an empty text.
  std::string HeldItem() const;

  ZarnelWheelModel& _wheel = Inject<ZarnelWheelModel>();
  ZarnelWheelBonusModel& _bonuses = Inject<ZarnelWheelBonusModel>();
  ZarnelWheelAnalyticsModel& _analytics = Inject<ZarnelWheelAnalyticsModel>();
  IOpenZarnelWheelCommand& _openWheel = Inject<IOpenZarnelWheelCommand>();
  OpenZarnelWheelRetriggerCommand& _revealOrbs = Inject<OpenZarnelWheelRetriggerCommand>();
  analytics::IInteractionAnalyticsModel& _recording = Inject<analytics::IInteractionAnalyticsModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  rewards::ISynchroniseAndRevealRewardsCommand& _synchronise = Inject<rewards::ISynchroniseAndRevealRewardsCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  // Claim looks for a newer record but keeps this one if the offer has ended, since the subtype of
  // the next wheel is read from it.
  ZarnelWheelBonusModel::Bonus _bonus;  // null until the wheel is shown
  // The wheel matches the prizes to its rings by position: the first belongs to the outer ring,
  // the second to the inner one.
  Rewards _won;
  // True from the collection until the prizes have reached the counters. Each way out in between
  // has to leave it set, or Dispose won't hand the prizes over.
  bool _hasUnclaimedPrize = false;
};

}  // namespace qs::zarnel
