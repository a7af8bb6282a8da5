/*
 * Tests the challenges from the player's side, mostly with the whole client running against a
 * scripted backend. The fixture scripts one challenge with a claimable milestone, and OpenTab
 * starts the client and goes to the tab. From there the tests tap buttons, wait for the scene to
 * change and count the requests that went out. One test feeds the view from a fake model instead,
 * and the grouping of rewards is tested without any client.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/seasons/challenges/seasonal_challenges_view.h"
#include "client/features/seasons/challenges/testing/fake_seasonal_challenges_model.h"
#include "client/features/seasons/challenges/ui/seasonal_challenge_notification.h"
#include "client/features/seasons/challenges/ui/seasonal_challenges_info_popup.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/grown.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::seasons {
namespace {

using views::ViewDefinitions;

// Coins of different amounts share a group, while packs are split by their id. The first milestone
// gives pack 1 and 5 coins, the second gems, 6 coins, pack 2 and pack 1. That makes two coins, one
// gems, two of pack 1 and one of pack 2, with the packs last although one of them came first.
TEST(SeasonalChallengeRewards, AreGroupedByTheirKind) {
  using namespace rewards::samples;
  const auto pack = [](int id) {
    const auto value = std::make_shared<api::shared::RewardPack>();
    value->RewardPackId = id;
    return MakeReward<api::shared::RewardPackReward>(RewardType::RewardPack, value);
  };
  SeasonalChallengeData challenge;
  for (auto& rewards :
       std::vector<std::vector<std::shared_ptr<IReward>>>{{pack(1), Coins(5)}, {Gems(), Coins(6), pack(2), pack(1)}}) {
    challenge.Objectives.push_back(std::make_shared<missions::SeasonalChallengeObjective>());
    challenge.Objectives.back()->Objective = missions::MakeObjective("", 10, std::move(rewards));
  }
  // Written as one text so that a single comparison covers the order, the kind and the size of the
  // groups. Reading the front needs groups that aren't empty.
  std::string groups;
  for (const auto& each : GroupRewards(challenge)) {
    groups += Format("{0} x {1}, ", EnumName(rewards::TypeOf(each.front())), each.size());
  }
  EXPECT_EQ(groups, "Coins x 2, Gems x 1, RewardPack x 2, RewardPack x 1, ");
}

// The base fake is unavailable when its list is empty. Here the flag decides, so a test can have
// an available feature without challenges and an unavailable one with them. The duration of 1000
// seconds puts the timer's threshold at 100.
struct SomeChallenges final : FakeSeasonalChallengesModel {
  bool IsFeatureAvailable() const override { return IsAvailable; }
  TimeSpan TotalDuration() const override { return TimeSpan::FromSeconds(1000); }
  bool IsAvailable = true;
};

// The whole client in the lobby. The player has reached the first milestone of a challenge.
class SeasonalChallengesScreen : public testing::Test {
 protected:
  // Used both to script the answer and to count the requests, so the two can't drift apart.
  static constexpr const char* kCollect = "POST /api/rewards/collect";

  // Everything is scripted before the client starts, and a test can still add to it until it calls
  // OpenTab. The feature needs both the flag and the experiment.
  SeasonalChallengesScreen() {
    _stage.Settings["feature_flags"] = Json::Parse(R"([{"name": "feature_seasonal_challenges", "value": "enabled"}])");
    _stage.InitData["ab_testing"] = Json::Parse(R"([{"experiment_name": "seasonal_challenges", "value": "enabled"}])");
    _stage.InitData["user"] = Json::Parse(R"({"game_account_id": "1", "profile_language": "en",
        "currencies": [{"type": "coins", "value": 0, "update_version": 1}]})");
    _stage.InitData["season"] = Json::Parse(R"({"name": "Summer", "time_left": 600, "season_info_popup_seen": true})");
    // Milestone "a" is completed at 10 of 10, and "b" stands at 10 of 2000. The tab therefore
    // shows one claimable milestone and the progress "10 / 2,000".
    _stage.Backend().Answer("POST /api/missions", {.Body = R"({"missions": [
        {"instance_id": "bonus", "display_type": "seasonal_challenge", "rewards": [], "game_ids": [],
         "objective_count_rewards": [], "completion_time": {"enabled": false}, "objectives": [
            {"instance_id": "bonus-1", "status": "in_progress", "targets": [], "limits": [], "conditions": [],
             "rewards": [{"type": "zarnel", "value": 12000}]}]},
        {"instance_id": "spins", "name": "Spin", "display_type": "seasonal_challenge_mission", "rewards": [],
         "game_ids": [], "objective_count_rewards": [], "completion_time": {"enabled": false}, "objectives": [
            {"instance_id": "a", "status": "completed", "limits": [], "conditions": [],
             "targets": [{"type": "incremental", "value": 10, "target_value": 10}],
             "rewards": [{"type": "coins", "value": 5}]},
            {"instance_id": "b", "status": "in_progress", "limits": [], "conditions": [],
             "targets": [{"type": "incremental", "value": 10, "target_value": 2000}],
             "rewards": [{"type": "coins", "value": 7}]}]}]})"});
    // The source and the linked id tie this reward to milestone "a", which makes it claimable.
    _stage.Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": [
        {"uncollected_reward_id": 3, "source": "seasonal_challenge_mission_objective", "linked_id": "a",
         "item": {"type": "coins", "value": 5}}]})"});
    // Confirms the same reward id 3 that the uncollected list contains.
    _stage.Backend().Answer(kCollect, {.Body = R"({"collected_rewards": [{"id": 3}],
        "user": {"currencies": [{"type": "coins", "value": 5, "update_version": 1000}]}})"});
  }

  // Starts the client, so call it once per test and only after the backend has been scripted.
  SeasonalChallengesView& OpenTab() {
    _stage.StartToLobby();
    _stage.Container().Resolve<IOpenSeasonsViewCommand>()->Execute(app::UIState::SeasonalChallenges, false);
    _stage.WaitForView(*ViewDefinitions::SeasonViewV2);
    _stage.Step();
    return *_stage.Engine().GetScene().FindAll<SeasonalChallengesView>().at(0);
  }
  // Takes the first item, which is enough for the one scripted challenge. The list must not be
  // empty.
  SeasonalChallengeListItemView& Item(const SeasonalChallengesView& view) {
    return *view.ListContainer->GetInChildren<SeasonalChallengeListItemView>();
  }
  std::size_t Collections() { return _stage.Backend().Sent(kCollect).size(); }

  app::ClientStage _stage;
};

// Follows one claim from the tap to the collected mark, and checks that a second click during the
// request sends nothing.
TEST_F(SeasonalChallengesScreen, ClaimsAMilestoneOnce) {
  auto& view = OpenTab();
  auto& item = Item(view);
  EXPECT_EQ(item.ObjectiveProgressBar->ProgressText->GetText(), "10 / 2,000");
  EXPECT_EQ(view.ZarnelAmount->GetText(), "12,000");
  auto& milestone = *item.MilestoneRewards[0];
  // The second milestone isn't reached yet, so it has no button.
  EXPECT_FALSE(item.MilestoneRewards[1]->ClaimRewardButton->Owner().IsActive());
  EXPECT_FALSE(milestone.CollectedImage->IsActive());

  auto& notifications = _stage.Get<notifications::INotificationsModel>();
  // Waits in the queue so that the test can see the claim remove it.
  notifications.Queue(Make<missions::SeasonalChallengeProgressNotification>());
  _stage.Tap(milestone.ClaimRewardButton);
  EXPECT_FALSE(_stage.CanTap(milestone.ClaimRewardButton));
  // Raises the event directly, since a tap can't reach the disabled button. The count below must
  // still be 1.
  milestone.ClaimRewardButton->Clicked();
  _stage.WaitUntil([&] { return milestone.CollectedImage->IsActive(); });
  EXPECT_FALSE(notifications.AreNotificationsPending<missions::SeasonalChallengeProgressNotification>());
  EXPECT_EQ(Collections(), 1u);
  EXPECT_FALSE(milestone.ClaimRewardButton->Owner().IsActive());
  // Being visible and being interactable are separate: the claimed button stays hidden but becomes
  // interactable again once the claim is over.
  _stage.WaitUntil([&] { return *milestone.ClaimRewardButton->Interactable; });

  _stage.Tap(view.InfoButton);
  _stage.WaitForView(*ViewDefinitions::SeasonalChallengesInfoPopup);
  _stage.PressBack();
  _stage.Wait(1);
  // Pressing back must not close this popup, and the wait gives it time to do so if it would.
  EXPECT_TRUE(_stage.IsOpen(*ViewDefinitions::SeasonalChallengesInfoPopup));
}

TEST_F(SeasonalChallengesScreen, LetsThePlayerClaimAgainAfterAFailure) {
  // Only the first request fails. The second gets the fixture's normal answer.
  _stage.Backend().AnswerOnce(kCollect, {.Status = 400});
  auto& view = OpenTab();
  auto& milestone = *Item(view).MilestoneRewards[0];
  _stage.Tap(milestone.ClaimRewardButton);
  // The button comes back after the failure, still visible because the reward wasn't collected.
  _stage.WaitUntil([&] { return *milestone.ClaimRewardButton->Interactable; });
  EXPECT_TRUE(milestone.ClaimRewardButton->Owner().IsActive());
  milestone.ClaimRewardButton->Clicked();  // the error's popup covers it
  _stage.WaitUntil([&] { return milestone.CollectedImage->IsActive(); });
  // The failed request and the successful one.
  EXPECT_EQ(Collections(), 2u);
}

// Calls the view directly with a model of its own, so the list can change in ways that the
// scripted backend doesn't offer.
TEST_F(SeasonalChallengesScreen, FollowsTheListAndTheTime) {
  auto& view = OpenTab();
  SomeChallenges challenges;
  // Shows one challenge per entry and returns the list as text: 'x' for a completed item, 'o' for
  // an open one, and '|' after an item with the bottom line.
  const auto show = [&](std::vector<bool> areComplete) {
    challenges.Challenges.clear();
    for (const bool each : areComplete) {
      const auto challenge = std::make_shared<SeasonalChallengeData>();
      challenge->Objectives = {std::make_shared<missions::SeasonalChallengeObjective>()};
      // A value of 10 reaches the milestone and 0 doesn't. No reward waits for it, so reaching it
      // completes the challenge.
      challenge->Objectives.front()->Objective = missions::MakeObjective("", each ? 10 : 0);
      challenges.Challenges.push_back(challenge);
    }
    view.SetSeasonalChallenges(challenges);
    std::string lines;
    for (const auto* item : view.ListContainer->GetAllInChildren<SeasonalChallengeListItemView>()) {
      lines += item->ProgressAnimator->GetBool("IsComplete") ? 'x' : 'o';
      if (item->BottomLineContainer->IsActive()) lines += '|';
    }
    return lines;
  };
  EXPECT_EQ(show({false}), "o|");
  EXPECT_FALSE(Item(view).MilestoneRewards[1]->ClaimRewardButton->Owner().IsActive()) << "there is one milestone";
  // The count changes from one to three, so the items are rebuilt. The old item has to be gone at
  // once, or it would add a letter here.
  EXPECT_EQ(show({true, false, false}), "xoo|");
  // The count is the same, so the items are reused. The first must lose its completed state and
  // the second must gain it.
  EXPECT_EQ(show({false, true, false}), "oxo|");
  EXPECT_EQ(show({true}), "x|");
  EXPECT_FALSE(view.NoActiveChallengesWarning->IsActive());

  // Also checks that exactly one of the two timers is visible.
  const auto isRunningOut = [&](int seconds) {
    view.SetTimeLeft(TimeSpan::FromSeconds(seconds));
    EXPECT_NE(view.TimerRunning->Owner().IsActive(), view.TimerRunningOut->Owner().IsActive());
    return view.TimerRunningOut->Owner().IsActive();
  };
  // The threshold is a tenth of 1000 seconds and belongs to the last stretch: 101 is still normal,
  // 100 is running out.
  EXPECT_FALSE(isRunningOut(101));
  EXPECT_TRUE(isRunningOut(100));

  EXPECT_EQ(show({}), "");
  // Without challenges the warning appears, but the progress panel stays as long as the feature is
  // available.
  EXPECT_TRUE(view.NoActiveChallengesWarning->IsActive() && view.ProgressPanel->IsActive());
  challenges.IsAvailable = false;
  // The model does hold a challenge here, but an unavailable feature shows none.
  EXPECT_EQ(show({false}), "");
  EXPECT_TRUE(view.NoActiveChallengesWarning->IsActive() && !view.ProgressPanel->IsActive());
}

TEST_F(SeasonalChallengesScreen, OpensFromABannerUnlessTheReelsSpin) {
  _stage.StartToLobby();
  auto& lobby = *_stage.Engine().GetScene().FindAll<views::RootView>().at(0);
  // The container is placed in the lobby by hand and then added as a sub view of the root.
  auto& container = *Instantiate(*GrowTemplate<SeasonalChallengeNotificationContainer>(), &lobby.Owner())
                         .Get<SeasonalChallengeNotificationContainer>();
  lobby.AddSubView(container);
  // Three are queued to check that they lead to a single banner.
  for (int i = 0; i < 3; ++i) {
    _stage.Get<notifications::INotificationsModel>().Queue(Make<missions::SeasonalChallengeProgressNotification>());
  }
  const auto banner = [&] {
    return container.Container->GetInChildren<SeasonalChallengeProgressNotificationView>(Search::All);
  };
  _stage.WaitUntil([&] { return banner(); });
  // Belongs to the banner, so it must not be used once the banner has left.
  const Button& button = *banner()->OpenButton;
  auto& player = _stage.Get<slots::IUnifiedPlayer>();
  EXPECT_TRUE(*button.Interactable);
  // The button is off between the start and the end of a round. The tap below works only because
  // the round has ended.
  player.PlayStarted();
  EXPECT_FALSE(*button.Interactable);
  player.PlayEnded();
  _stage.Tap(banner()->OpenButton);
  _stage.WaitForView(*ViewDefinitions::SeasonViewV2);
  _stage.WaitUntil([&] { return !banner(); });
  // Gives a second banner time to appear before the check that there is none.
  _stage.Wait(3);
  EXPECT_FALSE(banner()) << "one banner stands for all milestones";
}

}  // namespace
}  // namespace qs::seasons
