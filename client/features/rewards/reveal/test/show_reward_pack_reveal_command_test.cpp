/*
 * Checks which rewards the command passes to the reveal screen, on which layer it opens it and
 * when. Rewards the player cannot use are filtered out, and if none remain no view opens.
 * Otherwise the reveal opens at once, or a wait view stands in while a reward flies or time is
 * being added, until frames pass in which neither holds.
 */
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"

#include "client/features/rewards/reveal/test/reveal_fixture.h"
#include "client/features/rewards/reveal/ui/reward_packs_reveal_payload.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;
using views::ViewLayerNames;

class ShowRevealTest : public RevealFixture {
 protected:
  // The command is released at once, as when the popup that uses it closes.
  void Show(std::shared_ptr<const RewardPacksPayload> packs, RewardPackRevealOptions options = {}) {
    _stage.Container().Resolve<IShowRewardPackRevealCommand>()->Execute(std::move(packs), std::move(options));
  }
  bool IsRevealOpen() const { return _views->HasOpened(ViewDefinitions::RewardPacksReveal); }
  bool IsWaitOpen() const { return _views->HasOpened(ViewDefinitions::RewardPacksRevealWaitForCollectionAnimation); }
  auto Revealed() const { return _views->PayloadAs<std::shared_ptr<const RewardPacksRevealPayload>>(); }
};

TEST_F(ShowRevealTest, RevealsWhatThePlayerCanUse) {
  const auto coins = samples::Coins(), box = samples::Box(1), event = CollectibleOf("spring"),
             over = CollectibleOf("over");
  Show(Packs({{coins, over}, {box, event}}), {.ShouldHideCollectablesButton = true, .MaxRewardPacksFlow = true});
  ASSERT_TRUE(IsRevealOpen());
  EXPECT_TRUE(_views->Options.ClosePopups);
  // Cards are unavailable, so the box is dropped; the collectible of "over" is dropped in both
  // calls.
  EXPECT_THAT(Revealed()->TotalRewards, ElementsAre(coins, event));
  EXPECT_TRUE(Revealed()->ShouldHideCollectablesButton);
  EXPECT_TRUE(Revealed()->MaxRewardPacksFlow);

  _owners->SetCardsAvailable(true);
  Show(Packs({{coins, over}, {box, event}}), {.OpenOnPopupsUpper = true});
  EXPECT_EQ(_views->Opened->ViewId, "RewardPacksReveal");
  EXPECT_EQ(_views->Opened->LayerId, ViewLayerNames::PopupsUpper);
  EXPECT_FALSE(_views->Options.ClosePopups);
  // With cards available the box is back, in the order of the packs.
  EXPECT_THAT(Revealed()->TotalRewards, ElementsAre(coins, box, event));
}

TEST_F(ShowRevealTest, ShowsNothingWithoutUsableRewards) {
  Show(Packs({}));
  for (const bool isTimeAdded : {false, true}) {
    // Even a reason to wait must not open the wait view when there is nothing to reveal
    // afterwards.
    _timeExtensions->IsActive = isTimeAdded;
    Show(Packs({{samples::Box(1)}, {CollectibleOf("over")}}));
    EXPECT_FALSE(_views->Opened);
  }
}

TEST_F(ShowRevealTest, WaitsUntilNoRewardFliesAndNoTimeIsAdded) {
  const auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  Animations().CreateCollectionAnimation(flight);
  _timeExtensions->IsActive = true;
  Show(Packs({{samples::Coins()}}));
  EXPECT_TRUE(IsWaitOpen());

  Land(0);
  _stage.Step(2);
  // One of the two reasons is gone, the other still holds.
  EXPECT_TRUE(IsWaitOpen());
  _timeExtensions->IsActive = false;
  _stage.Step(2);
  EXPECT_TRUE(IsRevealOpen());
}

TEST_F(ShowRevealTest, DoesNotOpenAfterASoftRestart) {
  _timeExtensions->IsActive = true;
  Show(Packs({{samples::Coins()}}));
  _restarts->Restart();
  // The reason to wait ends after the restart, which would otherwise open the reveal as in the
  // test above.
  _timeExtensions->IsActive = false;
  _stage.Step(3);
  EXPECT_TRUE(IsWaitOpen());
}

}  // namespace
}  // namespace qs::rewards
