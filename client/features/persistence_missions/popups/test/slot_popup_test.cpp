/*
 * Checks the slot popup from the outside: each test builds a mission, decides which rewards wait,
 * opens the popup and then reads its widgets. Milestone states come from the rows' animators, and
 * requests to other features come from `_calls`, which `Open` empties so that only later events
 * count. Claims stay pending until the test ends them, which lets it look at the popup in between.
 * The cases cover claiming, failure, late rewards, expiry and the way to the hub.
 */
#include "client/features/collectables/testing/fake_lab_overdrive_model.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/features/persistence_missions/popups/testing/mission_popup_fixture.h"
#include "client/features/persistence_missions/popups/ui/persistence_slot_view.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"

namespace qs::persistence_missions {
namespace {

using missions::MissionDisplayType;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// The expected values fit 1 - first / (second - third), held between 0 and 1. For (1, 6, 4) that
// is 1 - 1 / 2 = 0.5, and for (3, 5, 4) it is 1 - 3 / 1, which stops at 0. In the last case the
// third number exceeds the second, and the answer is 1.
TEST(SlotPopupRules, TheListScrollsToTheCurrentMilestone) {
  EXPECT_EQ(FindScrollTarget(0, 5, 4), 1);
  EXPECT_EQ(FindScrollTarget(3, 5, 4), 0);
  EXPECT_EQ(FindScrollTarget(1, 6, 4), 0.5f);
  EXPECT_EQ(FindScrollTarget(2, 3, 4), 1);
}

class SlotPopupTest : public MissionPopupTest {
 protected:
  // Fills the dependencies that these tests do not examine: there are no boosts.
  struct Extras final : Object, rewards::IZarnelBoostsModel, views::IOpenViewBasedOnOrientationCommand {
    using Interfaces = TypeList<IZarnelBoostsModel, IOpenViewBasedOnOrientationCommand>;
    const rewards::AllocatedItemList& ZarnelBoosts() const override { return None; }
    std::shared_ptr<const rewards::IAllocatedItem> CurrentZarnelBoost() const override { return nullptr; }
    std::shared_ptr<const rewards::IAllocatedItem> GetLongestBoost() const override { return nullptr; }
    void QueryZarnelBoosts() override {}
    // Proceeds at once, whatever the orientation, so a view opens within the call that asked for
    // it.
    void Execute(Action proceed, bool) override { proceed(); }
    rewards::AllocatedItemList None;
  };

  // The name must match the composition step that binds the popup's presenter.
  SlotPopupTest() : MissionPopupTest("PersistencePopupsInstaller") {
    auto& container = _stage.Container();
    container.Instance(Make<Extras>()).AsAllInterfaces();
    container.Instance(_labOverdrive).As<collectables::ILabOverdriveModel>();
    container.Bind<notifications::RecordingNotificationsModel>().As<notifications::INotificationsModel>();
  }

  PersistenceSlotView& Open(std::shared_ptr<missions::Mission> mission) {
    auto& popup = _stage.OpenView<PersistenceSlotView>(
        ViewDefinitions::PersistenceSlotView, {.Payload = views::Payload(PersistenceSlotViewModel{
                                                   std::move(mission), [this] { _calls.push_back("closed"); }})});
    // Drops whatever opening the popup recorded, so expectations list only what the test causes
    // afterwards.
    _calls.clear();
    return popup;
  }
  static std::vector<MilestoneSlotView*> RowsOf(PersistenceSlotView& popup) {
    return popup.ObjectivesContainer->GetAllInChildren<MilestoneSlotView>();
  }
  static std::vector<MilestoneState> StatesOf(PersistenceSlotView& popup) {
    std::vector<MilestoneState> states;
    for (const auto* each : RowsOf(popup)) {
      // The animator holds the state as a plain integer, so this cast relies on the popup writing
      // the enum's own numbers.
      states.push_back(static_cast<MilestoneState>(each->RowAnimator->GetInteger("ProgressState")));
    }
    return states;
  }

  const std::shared_ptr<collectables::FakeLabOverdriveModel> _labOverdrive =
      Make<collectables::FakeLabOverdriveModel>();
};

// Progress is out of 10. The first two milestones are done, but only the second has a reward
// waiting, so they read Completed and Claim. The third stands at 4 of 10, hence 40%, and the
// fourth has not started.
TEST_F(SlotPopupTest, ShowsTheMilestones) {
  using enum MilestoneState;
  const auto mission = MakeMissionOf(MissionDisplayType::PersistenceV3, {10, 10, 4, 0});
  LetRewardsWait({"2"});
  // Far above the fake bet of 1000, yet the row stays Completed: a finished milestone is not
  // locked by its minimum bet.
  RequireBet(*mission->Objectives[0], 5'000'000);
  auto& popup = Open(mission);
  EXPECT_THAT(StatesOf(popup), ElementsAre(Completed, Claim, InProgress, Locked));
  EXPECT_TRUE(_stage.States().GetActiveStatus(app::UIState::PersistenceV3));
  const auto rows = RowsOf(popup);
  EXPECT_EQ(rows[0]->MinBetLabel->GetText(), "Min bet 5,000,000");
  EXPECT_FALSE(rows[2]->MinBetLabel->Owner().IsActive());
  EXPECT_EQ(rows[2]->ProgressLabel->GetText(), "40%");
  EXPECT_TRUE(rows[2]->CurrentObjectiveHighlight->IsActive());
  EXPECT_TRUE(rows[3]->FinalMilestoneArrow->IsActive());
  EXPECT_FALSE(rows[2]->FinalMilestoneArrow->IsActive());

  _stage.Tap(popup.CloseButton);
  _stage.Wait(1);
  EXPECT_THAT(_calls, ElementsAre("closed"));
  EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::PersistenceV3));

  // The current milestone now asks for 5000 while the total bet is 1000, so it turns from
  // InProgress to MinBetLocked.
  RequireBet(*mission->Objectives[2], 5000);
  EXPECT_THAT(StatesOf(Open(mission)), ElementsAre(Completed, Claim, MinBetLocked, Locked));
}

TEST_F(SlotPopupTest, ClaimsEachRewardOnceAndAgainAfterAFailure) {
  using enum MilestoneState;
  const auto mission = MakeMissionOf(MissionDisplayType::PersistenceV3, {10, 10});
  mission->Objectives[1]->Rewards.push_back(rewards::samples::Pack("any"));
  LetItRepeat(*mission);
  LetRewardsWait({"1", "2"});
  auto& popup = Open(mission);
  const auto rows = RowsOf(popup);

  _stage.Tap(rows[1]->CollectButton);
  EXPECT_TRUE(popup.ProgressSpinnerContainer->IsActive());
  for (const auto* each : rows) EXPECT_FALSE(each->CollectButton->Interactable);
  // A failed claim leaves the reward waiting, so the row returns to Claim and can be tapped again.
  _collection->Fail();
  EXPECT_FALSE(popup.ProgressSpinnerContainer->IsActive());
  EXPECT_THAT(StatesOf(popup), ElementsAre(Claim, Claim));

  _stage.Tap(rows[1]->CollectButton);
  _collection->Succeed(AnOrb());
  EXPECT_THAT(StatesOf(popup), ElementsAre(Claim, ClaimToComplete));
  EXPECT_THAT(_calls, ElementsAre("reveal"));
  EXPECT_FALSE(rows[1]->CollectButton->Interactable);

  _stage.Tap(rows[0]->CollectButton);
  _collection->Succeed();
  // The failed attempt counts as a claim too, which is why the 2 appears twice.
  EXPECT_THAT(_collection->Claims, ElementsAre("2", "2", "1"));
  EXPECT_FALSE(popup.AllRewardsClaimedContainer->IsActive());
  // The last row shows its completion first; the message for all rewards replaces the list only
  // after this wait.
  _stage.Wait(2.1f);
  EXPECT_TRUE(popup.AllRewardsClaimedContainer->IsActive());
  _calls.clear();
  _stage.Tap(popup.AllRewardsClaimedCloseButton);
  _stage.Wait(1);
  EXPECT_THAT(_calls, ElementsAre("closed", "refresh rewards", "get missions")) << "the next round";
}

// On closing, the reward still waits, so `Dispose` asks for nothing. `Succeed` then removes it,
// and the claim, finding the popup closed, fetches the next round. The payload holds an orb, but
// its reveal is skipped.
TEST_F(SlotPopupTest, AClaimOutlastsThePopup) {
  const auto mission = MakeMissionOf(MissionDisplayType::PersistenceV3, {10});
  LetItRepeat(*mission);
  LetRewardsWait({"1"});
  auto& popup = Open(mission);
  _stage.Tap(RowsOf(popup)[0]->CollectButton);
  _stage.Tap(popup.CloseButton);
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::PersistenceSlotView));
  _collection->Succeed(AnOrb());
  EXPECT_THAT(_calls, ElementsAre("closed", "refresh rewards", "get missions")) << "the next round, but no reveal";
}

TEST_F(SlotPopupTest, OffersRewardsThatArriveWhileItIsOpen) {
  using enum MilestoneState;
  auto& popup = Open(MakeMissionOf(MissionDisplayType::PersistenceV3, {10, 10}));
  // Both milestones are done and nothing waits, which looks the same as everything claimed until
  // the first reward arrives.
  EXPECT_TRUE(popup.AllRewardsClaimedContainer->IsActive());
  LetRewardsArrive({"1"});
  EXPECT_FALSE(popup.AllRewardsClaimedContainer->IsActive());
  EXPECT_THAT(StatesOf(popup), ElementsAre(Claim, Completed));

  _stage.Tap(RowsOf(popup)[0]->CollectButton);
  // The set of waiting objectives grows from {1} to {1, 2} during the claim, so the rows are
  // refreshed while the first is still busy.
  LetRewardsArrive({"2"});
  EXPECT_THAT(StatesOf(popup), ElementsAre(Claim, Claim));
  EXPECT_FALSE(RowsOf(popup)[0]->CollectButton->Interactable) << "it is being claimed";
  _collection->Succeed();
  EXPECT_THAT(StatesOf(popup), ElementsAre(ClaimToComplete, Claim));
}

TEST_F(SlotPopupTest, OffersARewardThatArrivesRightAfterTheLastClaim) {
  auto& popup = Open(MakeMissionOf(MissionDisplayType::PersistenceV3, {10, 10}));
  LetRewardsArrive({"1"});
  _stage.Tap(RowsOf(popup)[0]->CollectButton);
  _collection->Succeed();
  // The claim raised no update, so the presenter still remembers {1}. The set is now {2}, which
  // counts as an arrival although its size is the same. It has to cancel the pending switch to the
  // message that all is claimed.
  LetRewardsArrive({"2"});
  _stage.Wait(PersistenceSlotView::ClaimToCompleteSeconds + 0.5f);
  EXPECT_FALSE(popup.AllRewardsClaimedContainer->IsActive());
}

TEST_F(SlotPopupTest, TellsThatTheTimeIsUp) {
  const auto mission = MakeMissionOf(MissionDisplayType::PersistenceV3, {10, 4});
  // One second in the past, so the popup opens on a mission that is over already.
  mission->EndTime = _clocks->Time().Now() - TimeSpan::FromSeconds(1);
  LetRewardsWait({"1"});
  auto& withRewards = Open(mission);
  // No time passes, but listeners get their tick, and with it the expiry.
  _clocks->TimeChanged(0);
  EXPECT_FALSE(withRewards.CountdownTimerContainer->IsActive());
  EXPECT_TRUE(withRewards.MilestoneContentContainer->Owner().IsActive()) << "the player can still claim";
  _stage.Tap(withRewards.CloseButton);
  _stage.Wait(1);

  _collection->Waiting.clear();
  auto& popup = Open(mission);
  _clocks->TimeChanged(0);
  EXPECT_TRUE(popup.TimeExpiredContainer->IsActive());
  // Raises no update event, so the popup learns of the reward only when the button makes it look
  // again.
  LetRewardsWait({"1"});  // they arrive late
  _stage.Tap(popup.TimeExpiredCloseButton);
  _stage.Wait(1);
  EXPECT_EQ(_offered, 1u);
}

// The mission itself has two hours left, so an expiry here shows that its own end time is not the
// one used.
TEST_F(SlotPopupTest, TheLabOverdriveMissionEndsWithItsEvent) {
  const auto mission = MakeMissionOf(MissionDisplayType::PersistentLabOverdrive, {4, 0});
  auto& popup = Open(mission);
  for (const auto* each : RowsOf(popup)) EXPECT_TRUE(each->FinalMilestoneArrow->IsActive());
  _clocks->TimeChanged(0);
  EXPECT_TRUE(popup.TimeExpiredContainer->IsActive()) << "there is no event";
}

TEST_F(SlotPopupTest, LeadsToTheMissionsHub) {
  _hub->IsOn = true;
  auto& popup = Open(MakeMissionOf(MissionDisplayType::PersistenceV3, {4}));
  _stage.Tap(popup.MissionsHubButton);
  // The click is logged before the hub opens.
  EXPECT_THAT(_calls, ElementsAre("mission_bom_popup in lobby", "open BoltOnMissions"));
}

}  // namespace
}  // namespace qs::persistence_missions
