/*
 * Runs the leaderboard tab and its popups with their real presenters on a test stage, while fakes
 * stand in for the models. The fixture registers the fakes and binds each view to its presenter; a
 * test then sets up the fakes, opens a view, taps its buttons and checks both the panels and what
 * the fakes recorded. Player names tell the lists apart: \"Ann\" is in the top list and \"Bob\" in
 * that of the closest tier.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "base/completion_source.h"
#include "base/enum_name.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_end_popup.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_popups.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_presenter.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "client/features/seasons/tournaments/testing/fake_leaderboard_model.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {
namespace {

using enum UserLeaderboardPosition;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using views::ViewDefinitions;

struct Tiers final : Object, rewards::FakeTierRewardsModel {
  // Read anew at each call, so a test can change IsUnlocked while the view is open.
  bool IsTierFiveUnlocked() const override { return IsUnlocked; }
  bool IsUnlocked = true;
};

struct Coins final : Object, wallet::FakeWalletModel<wallet::ICoinWalletModel> {};

// The backend answers a collection only when the test does.
struct Neighbours final : Object, IOpenSeasonsViewCommand, ILeaderboardPrizeCollectionHandlerModel {
  void Execute(app::UIState tab, bool, app::UIState, std::string) override { Opened.push_back(tab); }
  std::shared_ptr<LeaderboardResult> GetLatestPendingTournamentResult() override { return Result; }
  Task<> CollectWin(std::shared_ptr<api::shared::ITournamentWin>) override {
    // The task stays pending until the test completes its source. A deque keeps the earlier
    // sources in place when another is added.
    return Collections.emplace_back().GetTask();
  }
  void ResetPreviousTournamentResults() override { ++Resets; }

  // Must not be null when OpenResult is called, as that writes through the pointer.
  std::shared_ptr<LeaderboardResult> Result = std::make_shared<LeaderboardResult>();
  std::deque<CompletionSource<>> Collections;
  std::vector<app::UIState> Opened;
  int Resets = 0;
};

class LeaderboardScreens : public testing::Test {
 protected:
  // The members below are constructed before this body runs, so the stage and the fakes can be
  // used here. All registrations have to be made before a test opens a view, since the presenters
  // inject their models when they are created.
  LeaderboardScreens() {
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    Container& container = _stage.Container();
    container.Instance(_leaderboard).As<ILeaderboardModel>();
    container.Instance(_tiers).As<rewards::ITierRewardsModel>();
    container.Instance(_coins).As<wallet::ICoinWalletModel>();
    // One object serves both interfaces, so a test finds opened tabs, resets and collections in
    // one place.
    container.Instance(_neighbours).As<IOpenSeasonsViewCommand, ILeaderboardPrizeCollectionHandlerModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Bind<zarnel::ZarnelTiersAnalyticsModel>();
    _stage.Presenters().Bind<LeaderboardView, LeaderboardPresenter>();
    _stage.Presenters().Bind<LeaderboardStartedView, LeaderboardStartedPresenter>();
    _stage.Presenters().Bind<LeaderboardInfoPopupView, LeaderboardInfoPopupPresenter>();
    _stage.Presenters().Bind<LeaderboardEndView, LeaderboardEndPresenter>();
  }

  // Opens the end popup for a finished tournament. The player's place 150 lies within the only
  // reward, which ends at 200, but matches nobody in either list, so the shown list holds just
  // \"Ann\" or just \"Bob\".
  LeaderboardEndView& OpenResult(UserLeaderboardPosition position, bool hasWin) {
    *_neighbours->Result = {.TopLeaderboardUsers = {{.Name = "Ann", .Place = 1}},
                            .ClosestTierLeaderboardUsers = {{.Name = "Bob", .Place = 1}},
                            .PossibleRewards = {{0, 200, 5}},
                            .User = {.Place = 150},
                            .Position = position,
                            .Prize = 15'000};
    // The win is set apart from the position, so that a rewarded position without a win, and a win
    // without a rewarded position, can both be tried.
    if (hasWin) _neighbours->Result->TournamentWin = std::make_shared<api::shared::TournamentWin>();
    return _stage.OpenView<LeaderboardEndView>(ViewDefinitions::LeaderboardEndedPopup);
  }
  bool HasPopup() { return _stage.Views().HasViewOnLayer("Popups"); }
  void WaitUntilClosed() {
    _stage.WaitUntil([this] { return !HasPopup(); });
  }
  // Search::All is needed because the list can lie in a hidden tab: at the positions without a
  // reward, the end popup starts with its scores hidden.
  static std::vector<std::string> NamesIn(const LeaderboardUserListView& list) {
    std::vector<std::string> names;
    for (const auto* each : list.Container->Owner().GetAllInChildren<LeaderboardPlaceItemView>(Search::All)) {
      names.push_back(each->UserNameLabel->GetText());
    }
    return names;
  }

  views::ViewStage _stage;
  const std::shared_ptr<FakeLeaderboardModel> _leaderboard = Make<FakeLeaderboardModel>();
  const std::shared_ptr<Tiers> _tiers = Make<Tiers>();
  const std::shared_ptr<Coins> _coins = Make<Coins>();
  const std::shared_ptr<Neighbours> _neighbours = Make<Neighbours>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

TEST_F(LeaderboardScreens, ShowTheRunningTournamentInTheTab) {
  // The stage opens the bare view here, so the test itself has to initialize it and then create
  // its presenter.
  auto& view = _stage.Open<LeaderboardView>();
  view.Initialize();
  _stage.Presenters().CreatePresenter(view);
  EXPECT_TRUE(view.DisabledPanel->IsActive() && !view.EnabledPanel->IsActive());
  EXPECT_THAT(NamesIn(view.Players), IsEmpty());

  // Setting the flag notifies the presenter at once, but the tab counts as active only if the top
  // list has players too.
  _leaderboard->IsRunning.Set(true);
  EXPECT_FALSE(view.EnabledPanel->IsActive()) << "nobody takes part yet";
  _leaderboard->Top = {{.Name = "Ann", .Place = 1}};
  _leaderboard->ClosestTier = {{.Name = "Bob", .Place = 1}};
  _leaderboard->Rewards = {{0, 200, 5}};
  const struct {
    int Place;
    bool HasTierFive;
    const char* Shown;
  } cases[] = {{99, true, "Ann"}, {100, true, "Bob"}, {201, true, "Bob"}, {201, false, "Ann"}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Place);
    _leaderboard->Own = {.Place = each.Place};
    _tiers->IsUnlocked = each.HasTierFive;
    // The fields of the fake are plain values, so the change has to be announced by hand.
    _leaderboard->LeaderboardUpdated();
    // The former rows of a shown list are not destroyed immediately; without this step their names
    // could still be found.
    _stage.Step();
    EXPECT_THAT(NamesIn(view.Players), ElementsAre(each.Shown));
    EXPECT_TRUE(view.EnabledPanel->IsActive() && !view.DisabledPanel->IsActive());
    EXPECT_EQ(view.Tier5NotReachedPanel->IsActive(), !each.HasTierFive);
  }
  // The presenter listens to this flag by itself, so no LeaderboardUpdated is needed.
  _leaderboard->IsRunning.Set(false);
  EXPECT_TRUE(view.DisabledPanel->IsActive());

  _stage.Tap(view.InfoButton);
  // The tap travels from the view's event through the presenter to the view manager, and the popup
  // is not there at once.
  _stage.WaitUntil([this] { return HasPopup(); });
}

TEST_F(LeaderboardScreens, AnnounceATournamentOnce) {
  _leaderboard->HasNewLeaderboard = true;
  auto& popup = _stage.OpenView<LeaderboardStartedView>(ViewDefinitions::LeaderboardStartedPopup);
  // Opening the popup is enough to mark the tournament as seen; no button has been tapped yet.
  EXPECT_FALSE(_leaderboard->HasNewLeaderboard);
  _stage.Tap(popup.LeaderboardButton);
  WaitUntilClosed();
  EXPECT_THAT(_neighbours->Opened, ElementsAre(app::UIState::Leaderboard));
}

// Goes through the positions with and without a win. The third case matters most: a win alone does
// not allow collecting if the position is not rewarded.
TEST_F(LeaderboardScreens, ShowTheResultForEachPosition) {
  const struct {
    UserLeaderboardPosition Position;
    bool HasWin;
    const char* Shown;
  } cases[] = {{NotInTier5, false, "Ann"},
               {InTier5NotEligibleForAReward, false, "Ann"},
               {InTier5NotEligibleForAReward, true, "Ann"},
               {InTier5AndInTop100, true, "Ann"},
               {InTier5AndNotTop100, true, "Bob"},
               {InTier5AndNotTop100, false, "Bob"}};
  for (const auto& each : cases) {
    SCOPED_TRACE(EnumName(each.Position));
    auto& popup = OpenResult(each.Position, each.HasWin);
    const bool isRewarded = each.Position == InTier5AndInTop100 || each.Position == InTier5AndNotTop100;
    const bool canCollect = isRewarded && each.HasWin;
    EXPECT_THAT(NamesIn(popup.Players), ElementsAre(each.Shown));
    EXPECT_EQ(popup.ScoresTab->IsActive(), isRewarded);
    EXPECT_EQ(popup.RewardsTab->IsActive(), !isRewarded);
    EXPECT_EQ(popup.Prizes->Top10000Panel->IsActive(), !isRewarded);
    EXPECT_EQ(popup.Tier5NotReachedPanel->IsActive(), each.Position == NotInTier5);
    EXPECT_EQ(popup.NotEnoughZarnelPanel->IsActive(), each.Position == InTier5NotEligibleForAReward);
    EXPECT_EQ(popup.RewardGainedPanel->IsActive(), canCollect);
    EXPECT_EQ(popup.CloseButton->Owner().IsActive(), !canCollect);

    _stage.PressBack();
    // Gives the popup time to close, so that a back press which is ignored can be told from one
    // that merely takes a while.
    _stage.Wait(1);
    EXPECT_EQ(HasPopup(), canCollect);
    // While a prize waits, back does nothing, and the missions button is used to leave.
    if (HasPopup()) _stage.Tap(popup.MissionsButton);
    WaitUntilClosed();
  }
  // One reset for each of the six popups, whether it was left by the back button or through the
  // missions.
  EXPECT_EQ(_neighbours->Resets, 6);
  // Just the two cases with a collectable prize were left through the missions button.
  EXPECT_THAT(_neighbours->Opened, ElementsAre(app::UIState::Missions, app::UIState::Missions));
}

TEST_F(LeaderboardScreens, CollectAPrizeOnce) {
  auto& popup = OpenResult(InTier5AndInTop100, true);
  EXPECT_EQ(popup.PrizeValue->GetText(), "15,000");
  _stage.Tap(popup.CollectWin);
  // Both buttons are blocked from the tap on, before the backend has answered.
  EXPECT_FALSE(_stage.CanTap(popup.CollectWin));
  EXPECT_FALSE(_stage.CanTap(popup.MissionsButton));
  ASSERT_THAT(_neighbours->Collections, SizeIs(1));
  // The server balance changes first; the displayed one has to follow only when the collection
  // succeeds.
  _coins->Server.Set(20'000);
  _neighbours->Collections.front().TrySetResult();
  EXPECT_EQ(_coins->Display.Value(), 20'000);
  WaitUntilClosed();
}

TEST_F(LeaderboardScreens, OfferARestartIfThePrizeCannotBeCollected) {
  auto& popup = OpenResult(InTier5AndInTop100, true);
  _stage.Tap(popup.CollectWin);
  // The refusal is thrown inside the presenter's coroutine, which reports it instead of closing
  // the popup.
  _neighbours->Collections.front().TrySetException(std::make_exception_ptr(Exception("Refused")));
  ASSERT_THAT(_stage.Errors().Reports, SizeIs(1));
  // The callback is the restart action that the presenter hands over with the error.
  EXPECT_TRUE(_stage.Errors().Reports.front().Callback);
  // A failed collection does not free the button again, so the prize cannot be requested twice
  // from the same popup.
  EXPECT_FALSE(_stage.CanTap(popup.CollectWin));
  EXPECT_TRUE(HasPopup());
}

}  // namespace
}  // namespace qs::seasons
