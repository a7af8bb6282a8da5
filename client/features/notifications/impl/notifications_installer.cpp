/*
 * Wires the notification hub and the milestone model into the client. BindModels gives the hub its
 * policies before binding it, so whoever receives the hub can queue the listed types at once. It
 * also links account changes to OnUserChanged, which empties the queues so that one account's
 * banners are not shown to the next. The milestone model is bound in a composition step, but
 * starts to listen only in a loading step.
 */
#include "client/core/account/user_service.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/notifications/impl/milestone_notification_model.h"
#include "client/features/notifications/impl/notifications_model.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/ui/milestone_reached_notification_presenter.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/tutorials/ftue_next_gen_mission_notification.h"

namespace qs::notifications {
namespace {

// A type without a policy cannot be queued: NotificationsModel::Queue logs a warning and drops it.
// The order counts too, because ProcessAllPendingNotifications visits the types in this order. A
// pending ZarnelEarnedNotification is therefore published before a pending JackpotWinNotification,
// even if it was queued later.
void AddPolicies(INotificationsModel& hub) {
  // Makes a new policy per call. The hub empties queues by type, so two types with one policy
  // would lose each other's notifications.
  const auto queued = [] { return std::make_shared<QueuedNotificationPolicy>(); };
  const auto unique = [] { return std::make_shared<UniqueNotificationPolicy>(); };
  hub.AddPolicy<ZarnelEarnedNotification>(unique());
  hub.AddPolicy<CrashGameWinNotification>(unique());
  hub.AddPolicy<JackpotWinNotification>(queued());
  hub.AddPolicy<MilestoneNotification>(queued());
  hub.AddPolicy<BoostedZarnelNotification>(queued());
  hub.AddPolicy<missions::MissionChaseCompletedNotification>(queued());
  hub.AddPolicy<missions::SeasonalChallengeProgressNotification>(queued());
  hub.AddPolicy<missions::FrenzyMissionCompletedNotification>(queued());
  hub.AddPolicy<ZarnelStrikesMissionCompletedNotification>(unique());
  hub.AddPolicy<ZarnelStrikesObjectiveCompletedNotification>(unique());
  hub.AddPolicy<piggybank::PiggyBankUpgradedNotification>(unique());
  hub.AddPolicy<piggybank::PiggyBankBonusNotification>(unique());
  hub.AddPolicy<piggybank::PiggyBankContributionTypeSpecificFullNotification>(queued());
  hub.AddPolicy<piggybank::PiggyBankGenericFullNotification>(unique());
  hub.AddPolicy<piggybank::PiggyBankContributionTypeThresholdNotification>(queued());
  hub.AddPolicy<missions::PremiumMissionAvailableNotification>(unique());
  hub.AddPolicy<missions::PremiumMissionNotification>(queued());
  hub.AddPolicy<tutorials::FtueNextGenMissionNotification>(queued());
}

class NotificationsInstaller final : public Installer {
  void BindModels() override {
    const auto hub = Make<NotificationsModel>();
    AddPolicies(*hub);
    GetContainer().Get<account::IUserService>().UserChanged += {hub.get(), &NotificationsModel::OnUserChanged};
    Model<INotificationsModel>(hub);
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<MilestoneReachedNotificationView, MilestoneReachedNotificationPresenter>();
  }
};

// The hub comes first because MilestoneNotificationModel injects INotificationsModel.
const CompositionStep kSteps[] = {
    {"NotificationsModel", Install<NotificationsInstaller>},
    {"MilestoneNotificationModel", BindModel<IMilestoneNotificationModel, MilestoneNotificationModel>},
};

// Startup looks up the milestone of the current balance, so it has to wait for loading and cannot
// run in the constructor.
const preloader::LoadingStep kLoadingSteps[] = {
    {"MilestoneNotificationModel", preloader::With<IMilestoneNotificationModel>(&IMilestoneNotificationModel::Startup)},
};

}  // namespace
}  // namespace qs::notifications
