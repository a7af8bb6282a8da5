/*
 * Runs the analytics models of several features and compares what they log with short texts. The
 * fixture binds recording fakes into a container, and the container builds the model under test
 * from them. A test calls the model, then TakeLog turns the recorded events into one line of text
 * and empties the record. Most checks use Log, which creates a model for a single operation. Tests
 * about state that lasts between calls, such as the lobby count, hold on to one model and call
 * TakeLog after each step.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>

#include "api/crm/records.h"
#include "api/runtime/reader.h"
#include "client/core/analytics/analytics_model_extensions.h"
#include "client/core/analytics/impl/qs_analytics_model.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/refilled_group_game_tile_information.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/network/network_reachability.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/features/account/social_sign_in_analytics_model.h"
#include "client/features/charms/charms_analytics_model.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/liveops/live_ops_analytics_model.h"
#include "client/features/notices/player_notices_analytics_model.h"
#include "client/features/slots/slot_analytics_model.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"
#include "client/features/tutorials/tutorial_event.h"
#include "client/features/zarnel/tiers/extra_tiers_v2_analytics_model.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"
#include "client/features/zarnel/zarnel_strikes_analytics_model.h"
#include "client/features/zarnel/zarnel_wheel_analytics_model.h"

namespace qs::analytics {
namespace {

using testing::ElementsAre;

// Keeps the action names in the order they were started. The source location and the end of a
// recording are dropped, so tests can check only what was started.
class Interactions final : public Object, public IInteractionAnalyticsModel {
 public:
  void StartRecording(const std::string& actionName, std::source_location) override { Started.push_back(actionName); }
  void StopRecording() override {}

  std::vector<std::string> Started;
};

// Tests get their models from the container, so a dependency that a model's constructor needs has
// to be bound in the constructor below.
class FeatureAnalytics : public testing::Test {
 protected:
  FeatureAnalytics() {
    // One object stands behind both interfaces, so events sent through either of them land in the
    // same list, in the order they were sent.
    container->Instance(events).As<IAnalyticsEventService, IAnalyticsSender>();
    container->Bind<network::FakeNetworkReachability>().As<network::INetworkReachability>();
    container->Instance(interactions).As<IInteractionAnalyticsModel>();
    container->Instance(states).As<app::IUIStateModel>();
    container->Instance(dataRouter).As<network::IDataRouterService>();
    // The recorder gives this location to events that bring none, and TakeLog leaves it out. An
    // "@" in an expected text therefore means that the event carried a location of its own.
    events->SetLocation("here");
  }

  // Returns what one operation logs, without the default fields: "cabinet_clicked game=7 @lobby/1".
  template <class Model>
  std::string Log(const std::function<void(Model&)>& operation) {
    // The pointer from Create lasts only until the end of this statement, so the model has to log
    // during the operation itself for TakeLog to see it.
    operation(*container->Create<Model>());
    return TakeLog();
  }
  // The order of the parts is fixed: action, item, argument, change, new value, additional data,
  // custom arguments, location. Expected texts have to follow it exactly.
  std::string TakeLog() {
    std::string log;
    // The exchange leaves an empty list behind, so the next call returns only what was logged
    // after this one.
    for (const EventData& each : std::exchange(events->Events, {})) {
      log += (log.empty() ? "" : "; ") + each.ActionType;
      // One of the two fields is enough to print the pair, and "-" marks the one that is not set.
      // A field that is set but empty prints as nothing, so "catalogue=" means an empty id and
      // "pellacor=-" means no id.
      if (each.ItemType || each.ItemId) log += " " + each.ItemType.value_or("-") + "=" + each.ItemId.value_or("-");
      if (each.ArgumentType) log += " " + *each.ArgumentType;
      // Zero prints nothing, here and for the new value, so an expected text without a number
      // doesn't tell zero from unset.
      if (each.ArgumentChange) log += " change " + std::to_string(each.ArgumentChange);
      if (each.ArgumentNewValue) log += " new " + std::to_string(each.ArgumentNewValue);
      if (each.AdditionalData) log += " (" + *each.AdditionalData + ")";
      if (!each.CustomArguments.empty()) log += " " + Json(each.CustomArguments).ToString();
      // The recorder fills in an empty location before it stores an event, so there is a value to
      // dereference here.
      if (each.Location != "here") log += " @" + *each.Location;
    }
    // Fails if a model changes the location of the service instead of the location of its own
    // event, which would leak into later events.
    EXPECT_EQ(events->Location(), "here");
    return log;
  }

  const std::shared_ptr<RecordingAnalytics> events = Make<RecordingAnalytics>();
  const std::shared_ptr<Interactions> interactions = Make<Interactions>();
  const std::shared_ptr<app::FakeUIStateModel> states = Make<app::FakeUIStateModel>();
  const std::shared_ptr<network::DataRouterService> dataRouter = Make<network::DataRouterService>();
  // Declared last, so it is destroyed before the fakes that it hands out. All these initialisers
  // run before the constructor body, which uses them.
  const std::shared_ptr<Container> container = Make<Container>();
};

TEST_F(FeatureAnalytics, LogsWhatHappensToTheClient) {
  using Model = QsAnalyticsModel;
  using Catalogs = AnalyticsModelExtensions;
  // The rows with blank texts pin down differences between the methods. LogCatalogOpened drops a
  // location of two spaces, while LogPiggyBankShown keeps it and prints "@  ". An empty catalogue
  // is still sent as an id. LogAudioToggled logs nothing when it is called without the name of a
  // sound.
  const std::pair<std::function<void(Model&)>, const char*> cases[] = {
      {[](Model& model) { model.LogCabinetSelected(1234, 0); }, "cabinet_clicked game=1234 @lobby/1"},
      {[](Model& model) { model.LogCatalogOpened("7", "  "); }, "catalogue_open catalogue=7"},
      {[](Model& model) { model.LogCatalogOpened("", "shop"); }, "catalogue_open catalogue= @shop"},
      {[](Model& model) { Catalogs::LogAnalyticsCatalogEvent(model, {}, &IAnalyticsModel::LogCatalogClosed); },
       "catalogue_closed catalogue="},
      {[](Model& model) {
         // The helper takes the method to call as a member pointer, so the same helper can serve
         // opening and closing. The result matches a direct call with "7" and "shop".
         Catalogs::LogAnalyticsCatalogEventWithLocation(model, "7", "shop", &IAnalyticsModel::LogCatalogOpened);
       },
       "catalogue_open catalogue=7 @shop"},
      {[](Model& model) { model.LogAudioToggled("music", false); }, "audio enabled=0 music"},
      {[](Model& model) { model.LogAudioToggled(false); }, ""},
      {[](Model& model) { model.LogPiggyBankShown(""); }, "ui_piggy_bank_shown"},
      {[](Model& model) { model.LogPiggyBankShown("  "); }, "ui_piggy_bank_shown @  "},
      {[](Model& model) { model.LogGameTilesReorganizedEvent({"12", 2, "Comets, Moons"}); },
       "grouping_pulled_fallback_games subcategory_id=12 pulled_fallback_games change 2 (Comets, Moons) @Lobby"},
      {[](Model& model) { model.LogTutorialDismissed(tutorials::TutorialEvent::BetUp, "Game", true); },
       "tutorial_popup_dismissed type= skip_tutorial new 1 @Game"},
      {[](Model& model) { model.LogPellacorConnectionDropped(3, 1.5); },
       R"(pellacor_connection_dropped pellacor=- {"arg_consecutive_event_count":3,)"
       R"("arg_time_since_pellacor_connection_recovered":1.5,"arg_is_network_reachable":true})"},
  };
  // Model is deduced from the std::function type in the table, so it needs no template argument.
  for (const auto& [operation, expected] : cases) EXPECT_EQ(Log(operation), expected);
}

// The interface's methods default to no-ops, so a missing override would silently log nothing.
TEST_F(FeatureAnalytics, NamesEachPlainEventAsTheBackendDoes) {
  // Calling through a pointer to a virtual method still picks the override of the object. The rows
  // can therefore name the interface and yet test QsAnalyticsModel. Since the whole text is
  // compared, an item, argument or location added to one of these events fails its row too.
  const std::pair<void (IQsAnalyticsModel::*)(), const char*> cases[] = {
      {&IQsAnalyticsModel::LogLobbyLoaded, "lobby_loaded"},
      {&IQsAnalyticsModel::LogIntercomHistoryOpen, "intercom_history_open"},
      {&IQsAnalyticsModel::LogApplicationBackgrounded, "app_backgrounded"},
      {&IQsAnalyticsModel::LogApplicationForegrounded, "app_foregrounded"},
      {&IQsAnalyticsModel::LogPaymentResumptionStarted, "resumption_started"},
      {&IQsAnalyticsModel::LogResponsiblePlayClicked, "rg_link_clicked"},
      {&IQsAnalyticsModel::LogNoSaleDataClicked, "dnsmpi_link_clicked"},
      {&IQsAnalyticsModel::LogExitGameRequested, "user_requested_exit_game"},
      {&IQsAnalyticsModel::LogExitedFromGame, "user_exited_from_game"},
      {&IQsAnalyticsModel::LogReturnedToGame, "user_returned_to_game"},
      {&IQsAnalyticsModel::LogMissionsFromRewards, "ui_missions_shown_rewards"},
      {&IQsAnalyticsModel::LogMissionsFromLeaderboard, "ui_missions_shown_leaderboard"},
      {&IQsAnalyticsModel::LogLeaderboardFromRewards, "ui_leaderboard_shown_rewards"},
      {&IQsAnalyticsModel::LogLeaderboardFromMissions, "ui_leaderboard_shown_missions"},
      {&IQsAnalyticsModel::LogRewardsFromMissions, "ui_rewards_shown_missions"},
      {&IQsAnalyticsModel::LogRewardsFromLeaderboard, "ui_rewards_shown_leaderboard"},
      {&IQsAnalyticsModel::LogMissionsFromNewSeason, "ui_missions_shown_newseason"},
      {&IQsAnalyticsModel::LogMissionsFromTopbar, "ui_missions_shown_topbar"},
      {&IQsAnalyticsModel::LogRewardsFromTopbar, "ui_rewards_shown_topbar"},
      {&IQsAnalyticsModel::LogProfileFromTopbar, "ui_profile_shown_topbar"},
      {&IQsAnalyticsModel::LogAchievementsShown, "ui_profile_achievements_shown"},
      {&IQsAnalyticsModel::LogProfileTabFromProfileShown, "ui_profile_profile_shown"},
      {&IQsAnalyticsModel::LogSettingsShown, "ui_profile_settings"},
      {&IQsAnalyticsModel::LogBadgeShown, "ui_profile_badge_shown"},
      {&IQsAnalyticsModel::LogSlotInfoShown, "ui_slot_info_shown"},
      {&IQsAnalyticsModel::LogSeasonCloseEvent, "zarnel_rewards_closed"},
      {&IQsAnalyticsModel::LogDisplayAdOpened, "display_ad_opened"},
      {&IQsAnalyticsModel::LogDisplayAdClosed, "display_ad_closed"},
      {&IQsAnalyticsModel::LogDisplayAdCancelled, "display_ad_cancelled"},
      {&IQsAnalyticsModel::LogDisplayAdForceClosed, "display_ad_force_closed"},
      {&IQsAnalyticsModel::LogDisplayAdFailed, "display_ad_failed"},
      {&IQsAnalyticsModel::LogDisplayAdCompleted, "display_ad_completed"},
      {&IQsAnalyticsModel::LogDisplayAdNoneAvailable, "display_ad_none_available"},
      {&IQsAnalyticsModel::LogDisplayAdRewarded, "display_ad_rewarded"},
  };
  // A member pointer gives the compiler nothing to deduce Model from, so it is named here. The
  // pointer then converts to a std::function that takes the model as its argument.
  for (const auto& [operation, expected] : cases) EXPECT_EQ(Log<QsAnalyticsModel>(operation), expected);
}

TEST_F(FeatureAnalytics, LogsTheLobbyOnceAStart) {
  // The test needs one model for all the calls, because Log would create another one each time and
  // the second call could not be seen to stay silent.
  const auto model = container->Create<QsAnalyticsModel>();
  model->LogLobbyReady();
  model->LogLobbyReady();
  EXPECT_EQ(TakeLog(), "lobby_ready");
  // Reset stands for a new start: the same model logs the event once more afterwards.
  model->Reset();
  model->LogLobbyReady();
  EXPECT_EQ(TakeLog(), "lobby_ready");
}

TEST_F(FeatureAnalytics, LogsWhatPlayersDoWithTheFeatures) {
  // The 60 arrives as the new value, and the empty second argument leaves no trace in the event.
  EXPECT_EQ(Log<charms::CharmsAnalyticsModel>([](auto& model) { model.LogCharmsChargedCompleted("m1", {}, 60); }),
            "charm_charge_completed mission_instance_id=m1 new 60");
  EXPECT_EQ(Log<collectables::CollectablesAnalyticsModel>([](auto& model) {
              model.LogCollectablesButtonClickedEventFromLobbyNoSeason("lobby");
              // The three numbers go to different fields: 40 is the item id, 9 is sent as the
              // location, hence "@9", and 3600 is the new value.
              model.LogTradeViewCloseEvent(40, 9, 3600);
              // An empty source leads to no "@" part, since the recorder puts its own location in
              // place of an empty one.
              model.LogCollectablesViewedEvent("");
            }),
            "collectable_button_clicked_lobby season_id=-1 @lobby; "
            "trade_view_closed duplicate_balance=40 time_until_next_trade new 3600 @9; collectables_viewed");
  EXPECT_EQ(Log<zarnel::ZarnelWheelAnalyticsModel>([](auto& model) {
              model.LogZarnelWheelShopShown(5, "product", "topbar");
              // The flag picks the location: true gives "super_zarnel_wheel".
              model.LogTutorialClosed(true);
            }),
            "zarnel_wheel_shop_shown bonus_id=5 (product) @topbar; tutorial_closed @super_zarnel_wheel");
  EXPECT_EQ(Log<zarnel::ZarnelTiersAnalyticsModel>([](auto& model) {
              // The enum value reaches the backend under another name, "banner", so renaming the
              // enumerator must not change the text.
              model.LogOpenLeaderboardsRequested(zarnel::LeaderboardNavigationSources::LeaderboardJackpotItem);
            }),
            "leaderboard_clicked @banner");
  EXPECT_EQ(Log<zarnel::ExtraTiersV2AnalyticsModel>([](auto& model) {
              model.LogExtraTiersV2Shown();
              model.LogExtraTiersV2ExpandButtonClicked(7);
            }),
            "extra_tiersv2_view_shown; extra_tiersv2_expand_button_clicked tier_id=7");
  // The event type "race" becomes the name of the item and 3 its id. The step of 5 and the
  // resulting balance of 25 are sent side by side as change and new value.
  EXPECT_EQ(Log<liveops::LiveOpsAnalyticsModel>([](auto& model) { model.LogEventBalanceChanged(3, "race", 5, 25); }),
            "liveops_balance_increase race=3 liveops_balance change 5 new 25");
  EXPECT_EQ(Log<notices::PlayerNoticesAnalyticsModel>([](auto& model) {
              model.LogEventImageDownloadFailed(7, true);
              model.LogEventImageDownloadFailed(7, false);
            }),
            "player_notice_image_download_failed notice_id=7 did_timeout; "
            "player_notice_image_download_failed notice_id=7 did_timeout change 1");
  EXPECT_EQ(Log<slots::SlotAnalyticsModel>([](auto& model) {
              // False selects the "ended" action. The item has a type but no id, so it prints
              // "autospin=-", and the game and session travel as custom arguments, the game as a
              // number and the session as text.
              model.LogAutoSpinEvent(false, 42, "s1");
              model.Send({.ItemType = "game", .ItemId = "42", .ActionType = "wrapper_loading_completed"});
            }),
            R"(autospin_ended autospin=- {"arg_current_game_id":42,"arg_current_game_session_id":"s1"}; )"
            "wrapper_loading_completed game=42");
  EXPECT_EQ(Log<starscapes::StarscapesV2AnalyticsModel>(
                [](auto& model) { model.LogStarscapesRevivedConstellationCompleted(8); }),
            R"(starscapes_sector_completed id=8 {"arg_additional_data":"true"})");
}

TEST_F(FeatureAnalytics, NamesWhatWentWrongWithASocialAccount) {
  // Implements both error interfaces at once, so a single object can feed two overloads of
  // LogSocialConnectFailed.
  struct Failure final : account::ISocialAccountNativeError, account::ISocialAccountException {
    account::NativeErrorType Type() const override { return account::NativeErrorType::NoNetwork; }
    account::SocialAccountErrorType ErrorType() const override {
      return account::SocialAccountErrorType::IncorrectAccountUsed;
    }
  };
  const Failure failure;
  // The static type of the reference chooses the overload. Passing the failure itself would fit
  // both interfaces equally well and not compile.
  const account::ISocialAccountNativeError& nativeError = failure;
  const account::ISocialAccountException& accountException = failure;
  // Matches neither interface, so it covers the general case, where the name of the exception type
  // is logged.
  const auto other = std::make_exception_ptr(TimeoutException());
  using account::AccountType;
  EXPECT_EQ(Log<account::SocialSignInAnalyticsModel>([&](auto& model) {
              model.LogSocialMigrationCancelled(AccountType::Google);
              model.LogSocialConnectFailed(AccountType::Apple, nativeError);
              model.LogSocialConnectFailed(AccountType::Apple, accountException);
              model.LogSocialConnectFailed(AccountType::Apple, other);
              // Signing out logs a shorter reason than connecting does: the account and the error
              // type, without the name of the interface.
              model.LogSocialSignOutFailed(AccountType::Facebook, nativeError);
              model.LogSocialSignOutOnDeviceFailed(other);
            }),
            "social_connect_cancelled network=Google; "
            "social_connect_failed failure_reason=Apple  ISocialAccountNativeError Type NoNetwork; "
            "social_connect_failed failure_reason=Apple  ISocialAccountException ErrorType IncorrectAccountUsed; "
            "social_connect_failed failure_reason=Apple  Exception type qs::TimeoutException; "
            "social_sign_out_failed failure_reason=Facebook NoNetwork; "
            "social_sign_out_on_device_failed failure_reason=qs::TimeoutException");
}

TEST_F(FeatureAnalytics, CountsVisitsToTheLobby) {
  // Each call replaces the whole state, so a field that the caller does not name goes back to its
  // default.
  const auto publish = [this](app::StateProperties properties) {
    states->Properties.Set(std::make_shared<const app::StateProperties>(properties));
  };
  // The lobby is already the current state when the model is created, and that counts as the first
  // visit.
  publish({.Location = app::UIState::Lobby});
  const auto model = container->Create<crm::CrmAnalyticsModel>();
  // Logs the current number without changing the state. The balance of 100 is constant, so only
  // the visit number can differ between the checks.
  const auto visit = [&] {
    model->LogLobbyReadyForCRM(100);
    return TakeLog();
  };
  EXPECT_EQ(visit(), "lobby_ready_for_crms visit_number=1 balance new 100");
  // A popup over the lobby does not end the visit, so the number stays 1. Going to a game and back
  // below makes it 2.
  publish({.Location = app::UIState::Popup});
  EXPECT_EQ(visit(), "lobby_ready_for_crms visit_number=1 balance new 100");
  publish({.Location = app::UIState::Game});
  publish({.Location = app::UIState::Lobby});
  EXPECT_EQ(visit(), "lobby_ready_for_crms visit_number=2 balance new 100");
  // Reset takes the number to 0, not 1. It becomes 1 only when the next state is published,
  // although that state names no location.
  model->Reset();
  EXPECT_EQ(visit(), "lobby_ready_for_crms visit_number=0 balance new 100");
  publish({.IsFullscreen = true});
  EXPECT_EQ(visit(), "lobby_ready_for_crms visit_number=1 balance new 100");
}

TEST_F(FeatureAnalytics, RecordsEachCrmThatTheBackendSends) {
  const auto model = container->Create<crm::CrmAnalyticsModel>();
  // The message is published under the interface type ICrm, not under the concrete type that Read
  // returns.
  const auto publish = [this](const char* crm) { dataRouter->Publish<api::crm::ICrm>(api::Read<api::crm::Crm>(crm)); };
  model->Initialize();
  // Each message has less to tell than the one before. The first yields the offer and the kind of
  // target, the second has no target and yields the offer alone, and the third has no delivery
  // method, so even its offer id "o3" is left out of the name.
  publish(R"({"offer_id": "o1", "delivery_method": {"target": {"type": "game_ui"}}})");
  publish(R"({"offer_id": "o2", "delivery_method": {}})");
  publish(R"({"offer_id": "o3"})");
  EXPECT_THAT(interactions->Started, ElementsAre("QS_Crm_Received_Server o1 GameUiCrmTarget",
                                                 "QS_Crm_Received_Server o2", "QS_Crm_Received_Server"));
}

}  // namespace
}  // namespace qs::analytics
