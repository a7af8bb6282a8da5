/*
 * Runs the charms' console commands in a started client and checks what they cause. The reveal
 * commands must lead through the real screens without a summon reaching the backend. The boost
 * commands must reach the same service event and push subscription that other listeners use.
 */
#include "client/core/debug/testing/console_commands.h"
#include "client/features/charms/reveal/test/charms_reveal_fixture.h"
#include "client/features/charms/trade/charm_boost_rewards_service.h"

namespace qs::charms {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

class CharmsDebugCommandTest : public CharmsRevealFixture {
 protected:
  void Run(const char* command, const std::vector<debug::DebugArgument>& arguments = {}) {
    debug::ConsoleCommands(Container(), "CharmsDebugCommand").Run(command, arguments);
  }
};

TEST_F(CharmsDebugCommandTest, PlaysASummonThatNeverWas) {
  const struct {
    // The cases pin the limits of the count: 25 is cut to 10 cards, 0 is raised to 1, and 4 stays
    // 4.
    const char* Command;
    int Charms;
    std::size_t Expected;
    const views::ViewDefinition& View;
  } cases[] = {
      {"ShowFragmentRevealSequenceNormal", 25, 10, *ViewDefinitions::NormalFragmentRevealView},
      {"ShowFragmentRevealSequenceNormal", 0, 1, *ViewDefinitions::NormalFragmentRevealView},
      {"ShowFragmentRevealSequenceSpecial", 4, 4, *ViewDefinitions::SpecialFragmentRevealView},
  };
  StartWithCharms();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Charms);
    Run(each.Command, {each.Charms});
    auto& view = Current<FragmentRevealView>(each.View);
    // The click has to wait until the view enables its skip button.
    WaitUntil([&] { return *view.SkipButton->Interactable; });
    view.SkipButton->Click();
    EXPECT_THAT(view.Summon->CardParent->GetAllInChildren<SummonFragment>(), SizeIs(each.Expected));
    WaitUntil([&] { return CanTap(view.ContinueButton); });
    Tap(view.ContinueButton);
    WaitUntil([&] { return CanTap(view.BackButton); });
    // The summary has four cards in each case, although 10, 1 and 4 were revealed.
    EXPECT_THAT(view.Summary->CardParent->GetAllInChildren<SummaryFragment>(), SizeIs(4));
  }
  EXPECT_EQ(CountSummons(), 0u);
  EXPECT_THAT(TakeErrors(), Each(errors::ErrorSeverity::Minor)) << "the new charm's figure does not exist";
}

TEST_F(CharmsDebugCommandTest, AnnouncesTheRewardsOfBoosts) {
  StartWithCharms();
  std::vector<CharmBoostRewardList> received;
  Get<CharmBoostRewardsService>().CharmBoostRewardsReceived +=
      [&](const auto& rewards) { received.push_back(rewards); };
  int pushes = 0;
  Get<network::IDataRouterService>().Subscribe<api::charms::ICharmSpinBoostPush>([&](const auto&) { ++pushes; });

  Run("ShowBoostRewardMultiplier", {3});
  // One list with three rewards. The assertion ends the test before received[0] could index an
  // empty vector.
  ASSERT_THAT(received, ElementsAre(SizeIs(3)));
  for (const auto& each : received[0]) EXPECT_TRUE(each.Amount > 0 && each.Amount % 1000 == 0) << each.Amount;
  Run("ShowBoostRewardMultiplierJackpot");
  // The lists accumulate, so the jackpot's is the second, at index 1.
  ASSERT_THAT(received, SizeIs(2));
  EXPECT_EQ(received[1].at(0).DisplayText, "125%");

  Run("ShowBoostRewardAdditional", {2});
  // Two pushes come at once and a third within the next 1.5 seconds.
  EXPECT_EQ(pushes, 2);
  Wait(1.5f);
  EXPECT_EQ(pushes, 3);
  EXPECT_THAT(received, SizeIs(2)) << "these rewards have no amount that could be shown";
}

}  // namespace
}  // namespace qs::charms
