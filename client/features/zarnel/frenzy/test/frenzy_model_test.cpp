/*
 * Drives the frenzy model from the backend's side and checks what it reports. The tests feed
 * items, tickets, missions and account changes through the fixture, then read the model's values
 * and the calls that _around has recorded. TakeCalls hands over the calls made since it was last
 * used, so each check covers only the steps just before it.
 */
#include "client/features/zarnel/frenzy/test/frenzy_fixture.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class FrenzyModelTest : public FrenzyFixture {
 protected:
  // Keeps the order in which the model lists the rewards, because the tests check that order too.
  // Each listed reward must carry an id, as it is dereferenced without a check.
  std::vector<std::int64_t> TicketIds() {
    std::vector<std::int64_t> ids;
    for (const auto& each : _frenzy->GetFrenzyActivationUncollectedRewards()) ids.push_back(*each->UncollectedRewardId);
    return ids;
  }
};

TEST_F(FrenzyModelTest, BoostsTheMilestonesUntilItEnds) {
  EXPECT_EQ(_frenzy->RewardMultiplierValue(), 0);
  EXPECT_EQ(_frenzy->FrenzyControlItemId(), 0);
  StartFrenzy();
  EXPECT_TRUE(_frenzy->IsFrenzyActive().Value());
  EXPECT_EQ(_frenzy->RewardMultiplierValue(), 0.5f);
  EXPECT_EQ(_frenzy->FrenzyControlItemId(), kItemId);
  EXPECT_EQ(_frenzy->FrenzyTicketDuration(), TimeSpan::FromSeconds(600));
  EXPECT_EQ(_missions->Fetches, 1);
  _around->Ladder.Set(std::make_shared<rewards::RewardTierList>());  // the backend has sent the track anew
  // The first entry comes from the start and the second from the new ladder, which has to be
  // boosted again while the frenzy runs. The factor is 1 plus the multiplier of 0.5.
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("extra x1.5, 1 boosts", "extra x1.5, 1 boosts"));

  GiveItems({ItemJson(R"("internal_name": "frenzy_active", "active": false)")});
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("extra x1, 0 boosts", "no extra"));
  EXPECT_FALSE(_frenzy->IsFrenzyActive().Value());
  EXPECT_TRUE(_frenzy->HasFrenzyEnded().Value());
  EXPECT_EQ(_frenzy->RewardMultiplierValue(), 0.5f) << "the player is still to be told how much it was";
  EXPECT_EQ(_missions->Fetches, 2);

  _frenzy->FrenzyEndSeen();
  EXPECT_FALSE(_frenzy->HasFrenzyEnded().Value());
  EXPECT_EQ(_frenzy->RewardMultiplierValue(), 0);
  // Once the end has been seen, another list without a frenzy must not count as a second end.
  GiveItems({});
  EXPECT_FALSE(_frenzy->HasFrenzyEnded().Value());
}

TEST_F(FrenzyModelTest, EndsAlsoIfThePlayerWasToldOfAnEarlierEndMeanwhile) {
  StartFrenzy();
  GiveItems({});
  StartFrenzy();
  // This acknowledges the end of the first frenzy while the second already runs. It must not use
  // up the end that is still to come.
  _frenzy->FrenzyEndSeen();
  _around->TakeCalls();
  GiveItems({});
  EXPECT_TRUE(_frenzy->HasFrenzyEnded().Value());
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("extra x1, 0 boosts", "no extra"));
}

TEST_F(FrenzyModelTest, FindsTheTicketAmongTheUncollectedRewards) {
  StartFrenzy(600);
  EXPECT_THAT(TicketIds(), IsEmpty());
  GiveTicket(90);
  EXPECT_TRUE(_frenzy->IsTicketAvailable());
  EXPECT_THAT(TicketIds(), ElementsAre(2, 3, 1)) << "activation, boost, multiplier";
  // The ticket's 90 seconds take precedence over the 600 of the running frenzy. Without a ticket
  // the same getter falls back to those 600.
  EXPECT_EQ(_frenzy->FrenzyTicketDuration(), TimeSpan::FromSeconds(90));

  // A soft restart, after which the list may not arrive.
  dynamic_cast<Model&>(Get<rewards::IUncollectedRewardsModel>()).Reset();
  EXPECT_FALSE(_frenzy->IsTicketAvailable());
  EXPECT_EQ(_frenzy->FrenzyTicketDuration(), TimeSpan::FromSeconds(600));
}

TEST_F(FrenzyModelTest, OffersItsMissionWhileThereIsAnObjectiveToPlay) {
  // An objective at progress 10 is complete, so only "b" keeps the mission available here.
  SetMission({missions::MakeObjective("a", 10), missions::MakeObjective("b", 3)});
  EXPECT_EQ(_frenzy->FrenzyMission()->InstanceId, "frenzy");
  EXPECT_TRUE(_frenzy->IsFrenzyMissionAvailable());
  SetMission({missions::MakeObjective("a", 10)});
  EXPECT_FALSE(_frenzy->IsFrenzyMissionAvailable());
}

// Its end, too, is told only to the player who had it.
TEST_F(FrenzyModelTest, BelongsToOneGameAccount) {
  SetMission({missions::MakeObjective("a")});
  // The account changes once during a frenzy and once after an end that the player has not been
  // told of.
  for (const bool hasEnded : {false, true}) {
    StartFrenzy();
    if (hasEnded) GiveItems({});
    _account->UserChanged();
    EXPECT_FALSE(_frenzy->IsFrenzyActive().Value() || _frenzy->HasFrenzyEnded().Value());
    EXPECT_EQ(_frenzy->FrenzyMission(), nullptr);
    EXPECT_EQ(_frenzy->RewardMultiplierValue(), 0);
    // The new account never had a frenzy, so a list without one is no end for it.
    GiveItems({});
    EXPECT_FALSE(_frenzy->HasFrenzyEnded().Value());
  }
}

}  // namespace
}  // namespace qs::zarnel
