/*
 * Tests the wait for ad rewards and the button that starts an ad. The first fixture runs the real
 * command against a held rewards API: the test decides when each request is answered, moves the
 * time forward and counts the requests in Lists. The second opens the button's view over fake ad
 * placements and checks when it is visible and clickable. Times are chosen just below and just
 * above a limit, so a changed duration in the setup means changing them too.
 */
#include "api/ads/records.h"
#include "client/core/app/feature_setting.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/rewards/popups/test/popups_fixture.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_view.h"
#include "client/features/rewards/popups/ui/uncollected_rewards_display_ads_presenter.h"
#include "client/features/rewards/popups/wait_for_display_ads_rewards_command.h"
#include "client/gui/views/testing/slow_exit.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::SlowExit;
using views::ViewDefinitions;

class WaitForAdsRewardsTest : public PopupsFixture {
 protected:
  // The settings must be in place before Execute, which reads them once per wait. The final step
  // lets the popup open.
  void Begin(bool isWaitEnabled = true) {
    const auto settings = std::make_shared<app::RewardedAdsWaitSettings>();
    settings->IsEnabled = isWaitEnabled;
    settings->WaitDuration = 10;
    settings->CooldownDuration = 2;
    _flags->Settings = {settings};
    _command->Execute();
    _stage.Step();
  }
  // The second entry has another source, so it must neither end the wait nor be claimed with the
  // first.
  static std::vector<std::shared_ptr<IUncollectedReward>> AdReward() {
    return {Entry(1, samples::Coins(), Source::Ads), Entry(2, samples::Gems(), Source::Crm)};
  }
  // The waiting popup opens only once SlowExit::Finish is called.
  void BeginBelowAnotherPopup() {
    _stage.Views().OpenView(ViewDefinitions::UncollectedOrbsView);
    _stage.Step(3);
    // Answers the request of the orbs popup, so that the one sent by Begin is the last in Lists
    // and the next to be answered.
    _api->AnswerList({});
    _stage.Step(3);
    Begin();
    EXPECT_FALSE(IsWaiting());
  }
  bool IsWaiting() { return IsOpen(ViewDefinitions::WaitForAdsRewardsPopup); }
  bool IsOffered() { return IsOpen(ViewDefinitions::UncollectedAdsRewards); }

  const std::shared_ptr<IWaitForDisplayAdsRewardsCommand> _command =
      _stage.Container().Resolve<IWaitForDisplayAdsRewardsCommand>();
};

TEST_F(WaitForAdsRewardsTest, AsksAgainUntilTheRewardsAreThere) {
  Begin();
  EXPECT_TRUE(IsWaiting());
  _api->AnswerList({});
  // The cooldown of 2 s runs from the answer: after 1.9 s there is still one request, after 2.1 s
  // there are two.
  _stage.Wait(1.9f);
  EXPECT_EQ(_api->Lists.size(), 1u);
  _stage.Wait(0.2f);
  EXPECT_EQ(_api->Lists.size(), 2u);
  _api->AnswerList(AdReward());
  _stage.Step();
  EXPECT_TRUE(IsOffered());
  EXPECT_FALSE(IsWaiting());

  // Runs past the limit of 10 s, where TimeOut would report an error if finding the rewards had
  // not ended its token.
  _stage.Wait(20);
  EXPECT_EQ(_api->Lists.size(), 2u);
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
  _stage.Tap("_claimButton");
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1)));
}

TEST_F(WaitForAdsRewardsTest, GivesUpAfterAWhile) {
  Begin();
  _api->AnswerList({});
  // The second request, sent after about 2 s, stays unanswered, so the limit of 10 s has to end
  // the wait while a request is pending.
  _stage.Wait(10.5f);
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_ADS_REWARDS_TIMEOUT");
  EXPECT_FALSE(IsWaiting());
  const auto asked = _api->Lists.size();
  _stage.Wait(10);
  EXPECT_EQ(_api->Lists.size(), asked);
}

TEST_F(WaitForAdsRewardsTest, AsksOnceWithoutTheSetting) {
  Begin(false);
  EXPECT_FALSE(IsWaiting());
  _api->AnswerList({});
  _stage.Wait(20);
  EXPECT_EQ(_api->Lists.size(), 1u);
  // Without the setting a single answer is still enough to offer the rewards, and the command can
  // be executed again.
  Begin(false);
  _api->AnswerList(AdReward());
  EXPECT_TRUE(IsOffered());
}

TEST_F(WaitForAdsRewardsTest, EndsQuietlyWhenItCannotGoOn) {
  struct Case {
    const char* What;
    std::function<void()> End;
  };
  for (const Case& each : {
           Case{"a failed request",
                [&] { _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("gone"))); }},
           Case{"the player leaves", [&] { _api->AnswerList({}), _stage.Tap("_closeButton"); }},
           Case{"a soft restart", [&] { _stage.Restarts().Restart(); }},
       }) {
    SCOPED_TRACE(each.What);
    Begin();
    each.End();
    // Outlasts the cooldown of 2 s. A poll that was already in it when the player left may still
    // send one more request, so counting starts only afterwards.
    _stage.Wait(3);
    const auto asked = _api->Lists.size();
    _stage.Wait(20);
    EXPECT_EQ(_api->Lists.size(), asked);
    EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
    EXPECT_FALSE(IsOffered());
  }
}

TEST_F(WaitForAdsRewardsTest, HeedsAResponseThatIsQuickerThanTheWaitingPopup) {
  auto orbs = GrowTemplate<UncollectedOrbsView>();
  // Holds the orbs popup in its exit until Finish is called, which delays the waiting popup that
  // is to open after it.
  orbs->Add<SlowExit>();
  _stage.Bundles().Add("UncollectedOrbsView", orbs);
  const auto finish = [this] {
    // The exchange clears the static callback before running it, so the next round cannot pick up
    // an old one.
    std::exchange(SlowExit::Finish, nullptr)();
    _stage.Step(2);
  };

  BeginBelowAnotherPopup();
  // Poll keeps the failure until the waiting popup has opened and closes it only then. Closing at
  // once would find nothing open and leave the popup standing.
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("gone")));
  finish();
  _stage.Step(2);
  EXPECT_FALSE(IsWaiting());

  BeginBelowAnotherPopup();
  _api->AnswerList(AdReward());
  finish();
  EXPECT_TRUE(IsOffered());

  BeginBelowAnotherPopup();
  // An empty answer lets the popup open as usual, and the cooldown starts only after that, hence
  // one more request within 2.1 s.
  _api->AnswerList({});
  finish();
  EXPECT_TRUE(IsWaiting());
  const std::size_t asked = _api->Lists.size();
  _stage.Wait(2.1f);
  EXPECT_EQ(_api->Lists.size(), asked + 1);
}

class AdButtonTest : public PopupsFixture {
 protected:
  UncollectedRewardsDisplayAdsView& OpenButton(const std::vector<api::ads::Placement>& placements) {
    // Tests call this several times, so the placements of the previous call must go first. The new
    // ones are set before the presenter is created.
    _neighbours->AdPlacements.clear();
    for (const auto& each : placements) {
      _neighbours->AdPlacements.push_back(std::make_shared<api::ads::Placement>(each));
    }
    auto& view = _stage.Open<UncollectedRewardsDisplayAdsView>();
    view.Initialize();
    _presenter = _stage.Presenters().CreatePresenter(view);
    return view;
  }
  DateTime Now() { return Get<app::IServerTimeProvider>().Time().Now(); }

  std::shared_ptr<views::IPresenter> _presenter;
};

TEST_F(AdButtonTest, ShowsOnlyWithAnAdForIt) {
  EXPECT_FALSE(OpenButton({{.VarPlacement = "other"}}).FreeOrbButton->Owner().IsActive());
  _neighbours->HasAds = false;
  EXPECT_FALSE(OpenButton({{.VarPlacement = "urv_placement"}}).FreeOrbButton->Owner().IsActive());
  _neighbours->HasAds = true;
  // The matching placement comes second, so looking at the first alone would not find it.
  auto& view = OpenButton({{.VarPlacement = "other"}, {.VarPlacement = "urv_placement"}});
  view.FreeOrbButton->Click();
  EXPECT_THAT(_neighbours->Calls, ElementsAre("ad urv_placement"));
}

TEST_F(AdButtonTest, WaitsForTheNextAllowedTime) {
  // The button is locked for 90 s: still so after 89 s, open after 91 s. Now reads the same clock
  // that the stage moves.
  auto& view = OpenButton({{.VarPlacement = "urv_placement", .NextAdTs = Now() + TimeSpan::FromSeconds(90)}});
  EXPECT_FALSE(view.FreeOrbButton->Interactable);
  EXPECT_FALSE(view.ActiveElements[0]->IsActive());
  EXPECT_TRUE(view.InactiveElements[0]->IsActive());
  _stage.Wait(89);
  EXPECT_FALSE(view.FreeOrbButton->Interactable);
  _stage.Wait(2);
  EXPECT_TRUE(view.FreeOrbButton->Interactable);
  EXPECT_TRUE(view.ActiveElements[0]->IsActive());
}

}  // namespace
}  // namespace qs::rewards
