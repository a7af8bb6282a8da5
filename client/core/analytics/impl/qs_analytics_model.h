/*
 * Maps things that happen in the client to named events and hands them to the inherited LogEvent.
 * Events without data of their own do this inline, while many that carry arguments are defined out
 * of line. The overrides can be reached through an interface, whereas the methods without override
 * need the concrete class. Some of the latter send nothing and are either empty or go through
 * WarnNotImplemented. The changing state declared here is the lobby ready flag, which Reset
 * clears.
 */
#pragma once

#include <cstdint>

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/core/analytics/qs_analytics_model.h"

namespace qs::network {
class INetworkReachability;
}

namespace qs::analytics {

class QsAnalyticsModel final : public AbstractAnalyticsModel, public IQsAnalyticsModel {
 public:
  using Interfaces = TypeList<IAnalyticsModel, IQsAnalyticsModel>;

  // Puts the flag back to its initial value. Nothing else declared in this class changes after
  // construction, so there is nothing more to reset here.
  void Reset() override { _isLobbyReadySent = false; }

  void LogLobbyReady() override;
  void LogAssetsGameFailed(int internalGameId) override;
  void LogAssetsCommonFailed(const std::string& error) override;
  void LogLobbyLoaded() override { LogEvent("lobby_loaded"); }
  void LogCabinetSelected(int internalGameId, int gameTilePositionIndex) override;
  void LogIntercomHistoryOpen() override { LogEvent("intercom_history_open"); }
  void LogApplicationBackgrounded() override { LogEvent("app_backgrounded"); }
  void LogApplicationForegrounded() override { LogEvent("app_foregrounded"); }
  // The location goes with the opening alone. Closing passes the catalogue id, which is what the
  // two events have in common.
  void LogCatalogOpened(const std::string& catalogueId, const std::string& location) override;
  void LogCatalogClosed(const std::string& catalogueId) override;
  void LogPaymentResumptionStarted() override { LogEvent("resumption_started"); }
  void LogFeedbackFormOpened(const std::string& source) override;
  void LogHandledErrorShown(const std::string& errorId) override;
  void LogGameTilesReorganizedEvent(const lobby::RefilledGroupGameTileInformation& information) override;

  // This two-argument form implements the interface. The one-argument overload further down shares
  // the name but ends in a warning, so the number of arguments decides which one runs. Even a lone
  // string literal would compile there, because a pointer converts to bool.
  void LogAudioToggled(const std::string& soundType, bool isEnabled) override;
  void LogPlayerNoticeShown(int noticeId) override;
  void LogLocalisationUpdate(const std::string& deviceLocale, const std::string& userLocale) override;
  void LogResponsiblePlayClicked() override { LogEvent("rg_link_clicked"); }
  void LogNoSaleDataClicked() override { LogEvent("dnsmpi_link_clicked"); }
  void LogExitGameRequested() override { LogEvent("user_requested_exit_game"); }
  void LogExitedFromGame() override { LogEvent("user_exited_from_game"); }
  void LogReturnedToGame() override { LogEvent("user_returned_to_game"); }
  // In these names the screen that was opened comes before the place it was opened from: going
  // from rewards to missions gives ui_missions_shown_rewards, and the way back gives
  // ui_rewards_shown_missions. The method names use the same order.
  void LogMissionsFromRewards() override { LogEvent("ui_missions_shown_rewards"); }
  void LogMissionsFromLeaderboard() override { LogEvent("ui_missions_shown_leaderboard"); }
  void LogLeaderboardFromRewards() override { LogEvent("ui_leaderboard_shown_rewards"); }
  void LogLeaderboardFromMissions() override { LogEvent("ui_leaderboard_shown_missions"); }
  void LogRewardsFromMissions() override { LogEvent("ui_rewards_shown_missions"); }
  void LogRewardsFromLeaderboard() override { LogEvent("ui_rewards_shown_leaderboard"); }
  void LogMissionsFromNewSeason() override { LogEvent("ui_missions_shown_newseason"); }
  void LogMissionsFromTopbar() override { LogEvent("ui_missions_shown_topbar"); }
  void LogRewardsFromTopbar() override { LogEvent("ui_rewards_shown_topbar"); }
  void LogProfileFromTopbar() override { LogEvent("ui_profile_shown_topbar"); }
  void LogAchievementsShown() override { LogEvent("ui_profile_achievements_shown"); }
  // The first profile in the event name is the prefix shared with the achievements, settings and
  // badge events, the second is the tab. Opening the profile from the top bar is a different
  // event, ui_profile_shown_topbar.
  void LogProfileTabFromProfileShown() override { LogEvent("ui_profile_profile_shown"); }
  void LogSettingsShown() override { LogEvent("ui_profile_settings"); }
  void LogBadgeShown() override { LogEvent("ui_profile_badge_shown"); }
  void LogSlotInfoShown() override { LogEvent("ui_slot_info_shown"); }
  void LogPiggyBankShown(const std::string& location) override;
  void LogSeasonCloseEvent() override { LogEvent("zarnel_rewards_closed"); }
  void LogBonusSkippedCompleted(const std::string& bonusType) override;
  void LogTutorialShownEvent(tutorials::TutorialEvent tutorialEvent, const std::string& location) override;
  void LogTutorialDismissed(tutorials::TutorialEvent tutorialEvent, const std::string& location,
                            bool isSkipTutorialChecked) override;
  void LogDisplayAdOpened() override { LogEvent("display_ad_opened"); }
  void LogDisplayAdClosed() override { LogEvent("display_ad_closed"); }
  void LogDisplayAdCancelled() override { LogEvent("display_ad_cancelled"); }
  void LogDisplayAdForceClosed() override { LogEvent("display_ad_force_closed"); }
  void LogDisplayAdFailed() override { LogEvent("display_ad_failed"); }
  void LogDisplayAdCompleted() override { LogEvent("display_ad_completed"); }
  void LogDisplayAdNoneAvailable() override { LogEvent("display_ad_none_available"); }
  void LogDisplayAdRewarded() override { LogEvent("display_ad_rewarded"); }

  // Known to the backend, though nothing in the client sends them.
  void LogAssetsLobbyStarted() { LogEvent("assets_lobby_started"); }
  void LogAssetsLobbyCompleted() { LogEvent("assets_lobby_completed"); }
  // The overload that takes a string warns instead, so adding a message to this call turns the
  // event into a log warning.
  void LogAssetsLobbyFailed() { LogEvent("assets_lobby_failed"); }
  void LogApplicationRunning() { LogEvent("lobby_flash_running"); }
  void LogLobbyIconReady(const std::string& iconType);
  void LogTOLVARRecoveryStatus(int status);
  void LogJackpotNotificationClosed() { LogEvent("jackpot_notification_closed"); }
  // Names the one field it sets; the other fields keep the defaults of their type.
  void LogGameWrapperLoadingCompleted() { LogEvent("wrapper_loading_completed", {.ItemType = "game"}); }
  void LogCloseApplication() { LogEvent("close_confirmation_accept"); }
  void LogDeclineCloseApplication() { LogEvent("close_confirmation_decline"); }
  void LogFbConnectMergeComplete() { LogEvent("fb_connect_merge_complete"); }
  void LogFBConnectClicked() { LogEvent("fb_connect_clicked"); }
  void LogFacebookConnectPopupShown() { LogEvent("fb_connect_popup_shown"); }
  // The kind of share travels as the item type, so all kinds are counted under the one event name
  // fb_share.
  void LogFacebookShare(const std::string& eventType) { LogEvent("fb_share", {.ItemType = eventType}); }
  void LogUpsellWheelBought() { LogEvent("upsell_wheel_bought"); }
  void LogUpsellWheelCancelled() { LogEvent("upsell_wheel_cancelled"); }
  void LogUpsellTriggered() { LogEvent("upsell_wheel_spin_button_clicked"); }
  // The key becomes the event name unchanged, so the caller must pass a name that the backend
  // knows.
  void LogEventByKey(const std::string& key) { LogEvent(key); }

  // The backend has no events for these.
  void LogAssetsGameStarted() {}
  void LogAssetsGameCompleted() {}
  void LogAssetsCommonStarted() {}
  void LogAssetsCommonCompleted() {}
  void LogPaymentResumptionPopupShown() {}

  // The backend has no events for these either; they log a warning.
  void LogAudioToggled(bool) { WarnNotImplemented("LogAudioToggled"); }
  void LogFayeLoaded() { WarnNotImplemented("LogFayeLoaded"); }
  void LogFayeConnectionError() { WarnNotImplemented("LogFayeConnectionError"); }
  void LogAssetsLobbyFailed(const std::string&) { WarnNotImplemented("LogAssetsLobbyFailed"); }
  void LogDailyWheelShown() { WarnNotImplemented("LogDailyWheelShown"); }
  void LogDailyWheelComplete() { WarnNotImplemented("LogDailyWheelComplete"); }
  void LogUserAccountDuplicated() { WarnNotImplemented("LogUserAccountDuplicated"); }
  void LogCategorySelected() { WarnNotImplemented("LogCategorySelected"); }
  void LogFBLogoutClicked() { WarnNotImplemented("LogFBLogoutClicked"); }

  // Connection health of the script games.
  void LogPellacorConnectionDropped(std::uint32_t consecutiveEventCount, double secondsSinceRecovered);
  void LogPellacorConnectionRecovered(double secondsSinceDropped);
  // The end of a recovery has the session id but no game id, so the game has to be found through
  // the start with the same session id.
  void LogPellacorRecoveryStarted(int gameId, const std::string& sessionId);
  void LogPellacorRecoveryEnded(const std::string& sessionId, bool success);
  void LogPellacorError(int gameId, int errorCode);

 private:
  // The name is passed as a literal and isn't tied to the method, so renaming a method means
  // changing its string too.
  void WarnNotImplemented(const char* operation) const;

  network::INetworkReachability& _networkReachability = Inject<network::INetworkReachability>();
  bool _isLobbyReadySent = false;
};

}  // namespace qs::analytics
