/*
 * Follows the command from the rewards it is given to the reveal of packs. Plain rewards fly
 * first; once they have landed, or the wait for them has run out, the command reports "landed". If
 * there are packs, it opens the loading panel, asks the backend for the uncollected rewards,
 * collects the matching entries and reveals them. The three callbacks write into _steps, so its
 * contents show both the outcome and the order.
 */
#include "client/features/rewards/reveal/synchronise_and_reveal_rewards_command.h"

#include "client/core/app/alarm_scheduler.h"
#include "client/features/rewards/reveal/test/reveal_fixture.h"
#include "client/features/rewards/reveal/ui/reward_packs_reveal_payload.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Open is begun minus ended loadings: 1 while loading, 0 when each begin has had its end.
struct LoadingPanel final : Object, views::IInteractionManager {
  void BeginLoadingProcess(bool) override { ++Open; }
  void EndLoadingProcess() override { --Open; }
  void BeginInputBlocking() override {}
  void EndInputBlocking() override {}
  int Open = 0;
};

class SynchroniseAndRevealTest : public RevealFixture {
 protected:
  SynchroniseAndRevealTest() {
    _stage.Container().Instance(_panel).As<views::IInteractionManager>();
    app::BindSlot(_stage.Container(), "AlarmScheduler");
  }

  // The command is released at once.
  void Execute(const RewardSeq& rewards) {
    _stage.Container().Resolve<ISynchroniseAndRevealRewardsCommand>()->Execute(
        rewards, {1, 2}, Source::PaymentsTransaction, _cancellation.Token(), true,
        [this] { _steps.push_back("landed"); }, [this] { _steps.push_back("reveal"); },
        [this] { _steps.push_back("nothing"); });
  }
  void AnswerWith(std::vector<std::shared_ptr<IUncollectedReward>> rewards) {
    AnswerList(std::move(rewards));
    // An empty list leads to no collect request, so there is nothing to answer.
    if (!_api->Collects.empty()) AnswerCollect();
    _stage.Step(2);
  }

  const std::shared_ptr<LoadingPanel> _panel = Make<LoadingPanel>();
  CancellationSource _cancellation;
  std::vector<std::string> _steps;
};

TEST_F(SynchroniseAndRevealTest, RevealsThePacksOnceTheOtherRewardsHaveLanded) {
  const auto pack = samples::Pack("reward_pack_gold", {samples::Coins(5)});
  Execute({pack, samples::Coins(), samples::Box(1, false)});
  _stage.Step(2);
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins));
  EXPECT_THAT(_steps, IsEmpty());

  Land(0);
  _stage.Step(2);
  EXPECT_THAT(_steps, ElementsAre("landed"));
  EXPECT_EQ(_panel->Open, 1);
  AnswerWith({Entry(1, pack, Source::PaymentsTransaction), Entry(2, pack, Source::Crm)});
  // Entry 2 holds the same pack but comes from another source than the one given to Execute, so it
  // is not collected.
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1)));
  EXPECT_EQ(_panel->Open, 0);
  EXPECT_THAT(_steps, ElementsAre("landed", "reveal"));
  EXPECT_EQ(_views->Opened->LayerId, views::ViewLayerNames::PopupsUpper);
  EXPECT_TRUE(
      _views->PayloadAs<std::shared_ptr<const RewardPacksRevealPayload>>()->ShouldOpenCollectablesHomeAfterReveal);
}

TEST_F(SynchroniseAndRevealTest, DoesNotWaitForeverForAFlight) {
  Execute({samples::Coins()});
  // The flight never lands here. At 4.5 s the command still waits, at 5.5 s it has given up, and
  // without a pack it asks the backend for nothing.
  _stage.Wait(4.5f);
  EXPECT_THAT(_steps, IsEmpty());
  _stage.Wait(1);
  EXPECT_THAT(_steps, ElementsAre("landed"));
  EXPECT_THAT(_api->Lists, IsEmpty());
}

TEST_F(SynchroniseAndRevealTest, RevealsNothingAfterACancellationARestartOrAnEmptyAnswer) {
  const RewardSeq rewards{samples::Pack("reward_pack_gold", {samples::Coins()})};
  // Leaves a fresh source behind, as a cancelled one would stop the next round from the start.
  const auto cancel = [this] { std::exchange(_cancellation, {}).Cancel(); };
  const auto restart = [this] { _restarts->Restart(); };
  for (const std::function<void()>& stop : {std::function<void()>(cancel), std::function<void()>(restart)}) {
    for (const int frames : {0, 2}) {  // while rewards may still fly, and while the packs are being collected
      _steps.clear();
      Execute(rewards);
      _stage.Step(frames);
      EXPECT_EQ(_panel->Open, frames > 0);
      stop();
      _stage.Step(2);
      EXPECT_EQ(_panel->Open, 0);
      // A stopped run still reports "landed", even when stopped before the first frame, but
      // neither "reveal" nor "nothing".
      EXPECT_THAT(_steps, ElementsAre("landed"));
    }
  }
  _stage.ExpectError("offline");
  for (const bool isLost : {false, true}) {
    _steps.clear();
    Execute(rewards);
    _stage.Step(2);
    if (isLost) {
      // Earlier rounds have left requests unanswered, so the latest one is meant.
      _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("offline")));
    } else {
      AnswerWith({});
    }
    EXPECT_EQ(_panel->Open, 0);
    EXPECT_THAT(_steps, ElementsAre("landed", "nothing"));
  }
  EXPECT_FALSE(_views->Opened);
}

TEST_F(SynchroniseAndRevealTest, CountsPacksThatAreCollectedAfterTheScreenHasClosed) {
  const auto pack = samples::Pack("reward_pack_gold", {samples::Coins(5)});
  Execute({pack});
  _stage.Step(2);
  AnswerList({Entry(1, pack, Source::PaymentsTransaction)});
  _cancellation.Cancel();
  AnswerCollect();
  EXPECT_FALSE(_views->Opened);
  // The cancellation came between the collect request and its answer. The screen is not opened,
  // yet the 100 coins must reach the counter.
  EXPECT_EQ(Counters()[0], 100);
}

}  // namespace
}  // namespace qs::rewards
