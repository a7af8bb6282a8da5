/*
 * Plays the reveal from orb to orb by raising timeline events by hand, and reads which texts stand
 * in the orb and in the strip of totals. Open assigns the kinds to the strip and the orb template
 * and then configures the view. PassOrb takes one orb through opening, revealing and banking,
 * after which the strip has taken over its rewards. The Proceed trigger, echoed as an event and
 * counted in _proceeds, tells that the view has asked for the next step.
 */
#include "client/features/rewards/reveal/ui/reward_packs_reveal_view.h"

#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/reveal/test/reveal_fixture.h"
#include "engine/motion/animator_script.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;

// The test raises the events of the timeline. Every orb and the strip have a place for coins, and one for gems.
class RevealViewTest : public RevealFixture {
 protected:
  using View = RewardPacksRevealView;

  RevealViewTest() {
    AnimatorScript::Add(AnimatorStimulus::Trigger("Reveal"), "Revealed");
    AnimatorScript::Add(AnimatorStimulus::Trigger("Proceed"), "ProceedSet");
  }

  View& Open(std::shared_ptr<const RewardPacksPayload> packs, bool maxRewardPacksFlow = false) {
    View& view = _stage.Open<View>();
    _view = &view;
    SetKinds(*view.TopBarRewards);
    const auto orb = GrowTemplate<RewardPackRevealOrbRewardsView>();
    SetKinds(*orb->Get<RewardPackRevealOrbRewardsView>());
    for (const auto& each : view.Showcase->OrbView->OrbSource->AssetConfigs) each->Asset.Set(orb);
    // Taken out first, because packs is moved into the same payload below.
    auto rewards = packs->GetAllRewardsFromRewardPacks();
    view.Configure({.TotalRewards = std::move(rewards),
                    .RewardPacksPayload = std::move(packs),
                    .MaxRewardPacksFlow = maxRewardPacksFlow});
    // Added after Configure, so a Proceed set during it is not counted.
    view.Timeline->AddListener("ProceedSet", [this] { ++_proceeds; });
    return view;
  }
  static void SetKinds(RewardPackRevealRewardsView& rewards) {
    rewards.RewardItemViews[0]->Kind = WrappedRewardType::Coins;
    rewards.RewardItemViews[1]->Kind = WrappedRewardType::Gems;
  }
  void Raise(const char* event) {
    _stage.RaiseEvent(_view->Timeline, event);
    _stage.Step(3);
  }
  // From the tap on the open button until the orb's rewards are in the strip.
  void PassOrb() {
    for (const char* each : {"RewardPackOpening", "RewardsRevealed"}) Raise(each);
    _stage.Wait(3);
    for (const char* each : {"ProceedNext", "RewardsBanked"}) Raise(each);
  }
  static std::vector<std::string> Shown(const RewardPackRevealRewardsView& rewards) {
    std::vector<std::string> texts;
    for (const auto* each : rewards.ActiveRewardItemViews()) texts.push_back(each->Value->GetText());
    return texts;
  }
  std::vector<std::string> InOrb() { return Shown(*_view->Showcase->OrbView->Orb()); }
  std::vector<std::string> InStrip() {
    // The strip counts up as well, so reading it lets 3 s of stage time pass; InOrb reads without
    // waiting.
    _stage.Wait(3);
    return Shown(*_view->TopBarRewards);
  }

  Handle<View> _view;
  int _proceeds = 0;
};

TEST_F(RevealViewTest, LeadsFromOrbToOrbAndThenToTheTotals) {
  View& view = Open(Packs({{samples::Coins(10)}, {samples::Gems(2), samples::Coins(5)}, {samples::Coins(1)}}));
  EXPECT_TRUE(view.Showcase->OpenAllContainer->IsActive());
  PassOrb();
  EXPECT_FALSE(view.Timeline->GetBool("DisplayFinalRewards"));
  EXPECT_FALSE(view.Showcase->OpenAllContainer->IsActive());
  EXPECT_THAT(InStrip(), ElementsAre("10"));
  PassOrb();
  EXPECT_EQ(_proceeds, 2);

  PassOrb();
  EXPECT_TRUE(view.Timeline->GetBool("DisplayFinalRewards"));
  EXPECT_EQ(view.Timeline->GetInteger("TotalRewardPacks"), 3);
  // Coins 10 + 5 + 1 = 16, gems 2.
  EXPECT_THAT(InStrip(), ElementsAre("16", "2"));
  // The orb keeps its own pack until the two total events below.
  EXPECT_THAT(InOrb(), ElementsAre("1"));
  Raise("RewardsInitTotal");
  Raise("RewardsAddTotal");
  _stage.Wait(3);
  EXPECT_THAT(InOrb(), ElementsAre("16", "2"));
}

TEST_F(RevealViewTest, OpensAllRemainingOrbsAsOneOfTheRarest) {
  const auto packs = std::make_shared<RewardPacksPayload>(RewardSeq());
  for (int i = 0; i < 5; ++i) {
    // Amounts of 1, 2, 4, 8 and 16 make every sum tell which packs are in it.
    packs->AddReward(samples::Pack(std::string(RewardPackId::All[i]), {samples::Coins(1 << i)}));
  }
  View& view = Open(packs);
  _stage.Tap(view.Showcase->OpenAllButton);
  PassOrb();
  // The first orb still opens alone although the tap came before it.
  EXPECT_THAT(InStrip(), ElementsAre("1"));

  PassOrb();
  // The other four in one: 2 + 4 + 8 + 16 = 30, and with the first 31 in the strip.
  EXPECT_THAT(InOrb(), ElementsAre("30"));
  EXPECT_THAT(InStrip(), ElementsAre("31"));
  EXPECT_TRUE(view.Timeline->GetBool("DisplayFinalRewards"));
}

TEST_F(RevealViewTest, GoesOnAfterASkippedOrbOfTheSameKind) {
  View& view = Open(Packs({{samples::Coins(1), samples::Gems(1)}, {samples::Coins(2), samples::Gems(2)}}));
  Raise("RewardPackOpening");
  // Raised directly, since Raise would step three frames and the tap has to fall into the running
  // reveal.
  _stage.RaiseEvent(view.Timeline, "RewardsRevealed");
  _stage.Tap(view.Showcase->SkipButton);  // while the coins are being revealed
  Raise("ProceedNext");
  Raise("RewardsBanked");
  // Forgets the skipped orb, so that the 1 below belongs to the second.
  _proceeds = 0;
  PassOrb();
  EXPECT_EQ(_proceeds, 1);
  EXPECT_THAT(InOrb(), ElementsAre("2", "2"));
  EXPECT_THAT(InStrip(), ElementsAre("3", "3"));
}

TEST_F(RevealViewTest, ShowsManyOrbsAsOneWhoseRevealCanBeCutShort) {
  View& view = Open(Packs({{samples::Coins(1)}, {samples::Gems(2)}, {samples::Coins(4)}}), true);
  EXPECT_EQ(view.RewardPacksCount->GetText(), "(3)");
  EXPECT_FALSE(view.Showcase->OpenAllContainer->IsActive());
  _stage.RaiseEvent(view.Timeline, "RewardsRevealed");
  _stage.Tap(view.Showcase->SkipButton);
  _stage.Wait(1.2f);
  EXPECT_EQ(_proceeds, 1);
  // The three packs are merged by kind: coins 1 + 4 = 5, gems 2.
  EXPECT_THAT(InOrb(), ElementsAre("5", "2"));
}

TEST_F(RevealViewTest, LeavesOutWhatHasNoPlace) {
  View& view = Open(Packs({{samples::Coins(1)}, {samples::Coins(1), samples::Gems(1)}}));
  auto& orb = *view.Showcase->OrbView->Orb();
  orb.Containers[0].MaximumReward = 1;
  // With room for 1 and 0, the coins of the second pack take the sole place and its gems find
  // none. The strip has no containers, so it still counts them.
  orb.Containers[1].MaximumReward = 0;
  PassOrb();
  PassOrb();
  EXPECT_THAT(InOrb(), ElementsAre("1"));
  EXPECT_THAT(InStrip(), ElementsAre("2", "1"));
}

}  // namespace
}  // namespace qs::rewards
