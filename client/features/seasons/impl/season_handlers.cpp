/*
 * Decides when the season-end, new-season and tier-upgrade views open. Each handler checks its
 * model in TryExecuteAction and returns true if it has opened a view. The season-end and
 * tier-upgrade handlers also subscribe to a model event in their constructors, and unsubscribe in
 * Destroy. The table at the end pairs each handler's name with its factory.
 */
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/rewards/allocated_items_model.h"
#include "client/features/seasons/season_end_uncollected_rewards_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/slots/base_handler.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

using views::ViewDefinitions;

class SeasonEndHandler final : public BaseHandler {
 public:
  SeasonEndHandler() {
    _seasons.SeasonUpdated += {this, &SeasonEndHandler::TryExecuteAction};
    // The season may have ended before the subscription, and then no further event need come.
    TryExecuteAction();
  }

  bool TryExecuteAction() override {
    // SeasonModel sets this for a season that had already expired at init, and then no popup opens
    // here.
    if (_seasons.SeasonAlreadyEnded().Value()) return false;
    if (_viewManager.IsViewOpen(*ViewDefinitions::StarscapesOnBoadingIntro)) return false;
    const auto season = _seasons.CurrentSeason().Value();
    // While spins are locked the popup waits. When the lock ends, SeasonModel clears it and raises
    // SeasonUpdated, which brings control back here.
    if (!season || season->IsSpinLocked()) return false;
    // An end time equal to now passes: with an end at 12:00:00 this returns at 11:59:59 and goes
    // on at 12:00:00.
    if (_seasons.EndOfSeasonTime().Value() > _serverTime.Time().Now()) return false;
    // The popup is due but the handler is disabled, so auto spin is stopped and the popup is left
    // for a later call.
    if (!IsEnabled) {
      StopAutoSpin();
      return false;
    }
    _viewManager.OpenView(ViewDefinitions::SeasonEndPopup);
    return true;
  }

  // Must name the same object and method as the constructor, or the subscription stays.
  void Destroy() override { _seasons.SeasonUpdated -= {this, &SeasonEndHandler::TryExecuteAction}; }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  seasons::ISeasonModel& _seasons = Inject<seasons::ISeasonModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
};

// Keeps triggering until the screen marks the season as seen.
class SeasonNewHandler final : public Object, public IHandler {
 public:
  bool TryExecuteAction() override {
    const auto season = _seasons.CurrentSeason().Value();
    if (!season || season->IsPopUpSeen()) return false;
    _viewManager.OpenView(ViewDefinitions::NewSeasonView);
    _leftRewards.UpdateAvailableSeasonEndUncollectedRewards();
    return true;
  }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  seasons::ISeasonModel& _seasons = Inject<seasons::ISeasonModel>();
  seasons::ISeasonEndUncollectedRewardsModel& _leftRewards = Inject<seasons::ISeasonEndUncollectedRewardsModel>();
};

// Shows one tier upgrade at a time.
class TierUpgradeHandler final : public BaseHandler {
 public:
  TierUpgradeHandler() { _milestones.LastRewardReceived += {this, &TierUpgradeHandler::OnLastReward}; }

  bool TryExecuteAction() override {
    auto& pending = _milestones.PendingTierUpgrades();
    if (pending.empty()) return false;
    // Copied before the pop destroys the element. As pending is a reference, the pop changes the
    // model's own queue, and the next call shows the next upgrade.
    const auto tier = pending.front();
    pending.pop_front();
    _viewManager.OpenView(ViewDefinitions::TierUpgradeView, {.Payload = views::Payload(tier)});
    _allocatedItems.UpdateAllocatedItems();
    return true;
  }

  void Destroy() override { _milestones.LastRewardReceived -= {this, &TierUpgradeHandler::OnLastReward}; }

 private:
  // The reward itself is not used; what to show comes from the queue.
  void OnLastReward(std::shared_ptr<rewards::Reward>) { ActOrStopAutoSpin(); }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  notifications::IMilestoneNotificationModel& _milestones = Inject<notifications::IMilestoneNotificationModel>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
};

const HandlerSlot kSeasonHandlersSlots[] = {
    {"SeasonEndHandler", MakeHandler<SeasonEndHandler, slots::IUnifiedPlayer, seasons::ISeasonModel>},
    {"SeasonNewHandler",
     MakeHandler<SeasonNewHandler, seasons::ISeasonModel, seasons::ISeasonEndUncollectedRewardsModel>},
    {"TierUpgradeHandler", MakeHandler<TierUpgradeHandler, slots::IUnifiedPlayer,
                                       notifications::IMilestoneNotificationModel, rewards::IAllocatedItemsModel>},
};

}  // namespace
}  // namespace qs::popups
