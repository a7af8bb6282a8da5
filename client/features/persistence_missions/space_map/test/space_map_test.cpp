/*
 * Tests the space map from its path geometry up to claims, the ship's flight, the bet notice and
 * the countdown. Most tests build a mission with MakeMap, mark rewards as waiting with
 * LetRewardsOf and then open the view, which has to happen in that order unless a late reward is
 * the point of the test. Claims are left pending until the test calls Succeed or Fail on the fake
 * collection. What the map did is then read from its open tooltips, the claims and the recorded
 * calls.
 */
#include <algorithm>

#include "client/core/app/persistent_store_model.h"
#include "client/features/persistence_missions/popups/testing/mission_popup_fixture.h"
#include "client/features/persistence_missions/space_map/ui/persistence_space_map_view.h"

namespace qs::persistence_missions {
namespace {

using missions::MissionDisplayType;
using testing::ElementsAre;
using views::ViewDefinitions;
using Rewarded = PersistenceMilestoneWithRewardsView;

// Puts a curve for each minimum into a single section. The end of a curve lies at 120 times its
// minimum, so a test can tell from the last point which curve was picked.
std::shared_ptr<PersistenceBezierSplineData> MakeWay(const std::vector<int>& minimumMilestones) {
  const auto way =
      std::static_pointer_cast<PersistenceBezierSplineData>(DataType::Of<PersistenceBezierSplineData>().Make());
  auto& section = way->Sections.Add();
  for (const int each : minimumMilestones) {
    auto& curve = section.Curves.Add();
    // As a cubic Bezier with a minimum of 1, the point at parameter 0.5 has X = 3.75 + 7.5 + 15 =
    // 26.25, far from the middle at 60. Spacing by parameter instead of by length would therefore
    // fail the test.
    curve.MinimumMilestones = each;
    // A straight line along which the parameter doesn't grow evenly.
    curve.SectionData->Points = {{0, 0}, {10.0f * each, 0}, {20.0f * each, 0}, {120.0f * each, 0}};
  }
  return way;
}

TEST(MilestonePathTest, SpreadsTheMilestonesEvenly) {
  const auto way = MakeWay({5, 1});
  const auto places = way->FindPath(0, 4)->Spread(3);
  ASSERT_EQ(places.size(), 3u);
  // The way of 120 is cut into three parts of 40, and each milestone stands in the middle of its
  // part: 20, 60 and 100.
  for (int i = 0; i < 3; ++i) EXPECT_NEAR(places[static_cast<std::size_t>(i)].X, 20 + 40 * i, 0.5f);
  // Four milestones don't reach the minimum of 5, so the curve for 1 is taken, which ends at 120.
  // Five milestones reach it and get the curve that ends at 600. Zero reach neither, so there is
  // no path.
  EXPECT_EQ(way->FindPath(0, 4)->GetPoint(1).X, 120);
  EXPECT_EQ(way->FindPath(0, 5)->GetPoint(1).X, 600);
  EXPECT_FALSE(way->FindPath(0, 0));
  EXPECT_FLOAT_EQ(MilestonePath({{7, 0}, {7, 0}, {7, 0}, {7, 0}}).GetPoint(0.5f).X, 7) << "a path without length";
}

class SpaceMapTest : public MissionPopupTest {
 protected:
  // Stands in for the persistent store and remembers keys without their values. Only the integer
  // overload records anything, so a key written with another type wouldn't show up in Keys.
  struct Store final : Object, app::IPersistentStoreModel {
    bool AddOrUpdateKeyAndValue(const std::string&, const std::string&) override { return false; }
    // Returns false if the key is already there, as the set doesn't take it twice.
    bool AddOrUpdateKeyAndValue(const std::string& key, std::int64_t) override { return Keys.insert(key).second; }
    bool AddOrUpdateKeyAndValue(const std::string&, double) override { return false; }
    bool GetValueWithKey(const std::string&, std::string&) override { return false; }
    bool GetValueWithKey(const std::string&, std::int64_t&) override { return false; }
    bool GetValueWithKey(const std::string&, double&) override { return false; }
    bool RemoveKey(const std::string&) override { return false; }
    bool ContainsKey(const std::string& key) override { return Keys.contains(key); }
    bool AddOrUpdateObject(const std::string&, const std::string&) override { return false; }
    std::set<std::string> Keys;
  };

  SpaceMapTest() : MissionPopupTest("PersistenceSpaceMapInstaller") {
    // The store is registered here, before a test opens the map. Its member initialiser runs ahead
    // of this body, so the pointer is already set.
    _stage.Container().Instance(_store).As<app::IPersistentStoreModel>();
  }

  // The rewards have ids, by which the map finds those that wait.
  std::shared_ptr<missions::Mission> MakeMap(const std::vector<int>& progress,
                                             const std::set<std::size_t>& withoutRewards = {}) {
    const auto mission = MakeMissionOf(MissionDisplayType::PersistenceV4, progress);
    for (std::size_t i = 0; i < progress.size(); ++i) {
      mission->Objectives[i]->Rewards = {rewards::samples::Coins(100, static_cast<int>(i) + 1)};
      // The set holds objective numbers from 1, while i counts from 0.
      if (withoutRewards.contains(i + 1)) mission->Objectives[i]->Rewards.clear();
    }
    return mission;
  }
  void LetRewardsOf(const missions::Mission& mission, const std::vector<std::size_t>& numbers) {
    for (const std::size_t each : numbers) {
      // Numbers start at 1; a 0 would wrap around and index far outside the vector. The objective
      // must also have a reward, since front() on an empty list is undefined, so don't pass one
      // listed in withoutRewards.
      const auto& objective = mission.Objectives[each - 1];
      _collection->Waiting[objective->InstanceId] = objective->Rewards.front();
    }
  }
  PersistenceSpaceMapView& Open(const std::shared_ptr<missions::Mission>& mission) {
    auto& map = _stage.OpenView<PersistenceSpaceMapView>(ViewDefinitions::PersistenceSpaceMapView,
                                                         {.Payload = views::Payload(mission)});
    // Drops what was recorded while opening, so that tests compare only the calls made afterwards.
    _calls.clear();
    return map;
  }
  void Close(PersistenceSpaceMapView& map) {
    _stage.Tap(map.CloseButton);
    _stage.Wait(1);
  }
  // The milestone of the objective with this number, from 1.
  template <class T = PersistenceSpaceMapMilestoneView>
  static T& Milestone(PersistenceSpaceMapView& map, int number) {
    // Milestones are named by an index from 0, so number 3 is looked up as "2". The type matters
    // too: asking for a kind of milestone that doesn't have this number throws.
    const auto all = map.Owner().GetAllInChildren<T>(Search::All);
    const auto found = std::ranges::find(all, std::to_string(number - 1), [](T* each) { return each->Name(); });
    return found == all.end() ? throw Exception("There is no such milestone") : **found;
  }
  // The numbers of the milestones with an open tooltip.
  static std::vector<int> OpenTooltips(PersistenceSpaceMapView& map) {
    std::vector<int> open;
    for (auto* each : map.Owner().GetAllInChildren<Rewarded>()) {
      if (each->RewardTooltip->Container->IsActive()) open.push_back(std::stoi(each->Name()) + 1);
    }
    return open;
  }

  const std::shared_ptr<Store> _store = Make<Store>();
};

TEST_F(SpaceMapTest, ClaimsTheFurthestRewardFirst) {
  // Objective 1 has no rewards, 2 and 3 have rewards waiting, and 4 is still under way. The map
  // should open the tooltip of 3 and move back to 2 after that claim.
  const auto mission = MakeMap({10, 10, 10, 4}, {1});
  LetRewardsOf(*mission, {2, 3});
  auto& map = Open(mission);
  EXPECT_TRUE(_stage.States().GetActiveStatus(app::UIState::PersistenceSpaceMap));
  EXPECT_THAT(OpenTooltips(map), ElementsAre(3));
  auto& third = Milestone<Rewarded>(map, 3);

  third.CollectRewardsButton->Click();
  EXPECT_FALSE(third.CollectRewardsButton->Interactable);
  // After a failure the same tooltip has to be open again and its button usable, because the next
  // step taps it once more.
  _collection->Fail();
  EXPECT_THAT(OpenTooltips(map), ElementsAre(3));
  third.CollectRewardsButton->Click();
  _collection->Succeed();
  EXPECT_TRUE(third.RewardCollectedCheckmark->IsActive());
  EXPECT_THAT(OpenTooltips(map), ElementsAre(2));
  Milestone<Rewarded>(map, 2).CollectRewardsButton->Click();
  _collection->Succeed();
  // The fake lists attempts, not successes, so the failed try makes "3" appear twice.
  EXPECT_THAT(_collection->Claims, ElementsAre("3", "3", "2"));
  EXPECT_THAT(OpenTooltips(map), testing::IsEmpty());
  Close(map);
  EXPECT_THAT(_calls, ElementsAre("get missions"));
  EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::PersistenceSpaceMap));
}

TEST_F(SpaceMapTest, AnOrbOpensAboveTheMapAndTheLastClaimEndsIt) {
  const auto mission = MakeMap({10, 10});
  // Has to come before LetRewardsOf, which stores the objective's first reward as the waiting one;
  // the other way round, coins would be waiting instead of the pack.
  mission->Objectives[1]->Rewards = {rewards::samples::Pack("any")};
  LetRewardsOf(*mission, {2});
  auto& map = Open(mission);
  Milestone<Rewarded>(map, 2).CollectRewardsButton->Click();
  EXPECT_TRUE(map.ProgressSpinnerContainer->IsActive());
  // The tooltip closes as soon as the claim starts, while the spinner covers the wait.
  EXPECT_THAT(OpenTooltips(map), testing::IsEmpty());
  _collection->Succeed(AnOrb());
  EXPECT_FALSE(map.ProgressSpinnerContainer->IsActive());
  EXPECT_THAT(_calls, ElementsAre("reveal above"));
  EXPECT_EQ(map.InfoLabel->GetText(), "All claimed");
  _stage.Tap(map.InfoCtaButton);
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::PersistenceSpaceMapView));
}

TEST_F(SpaceMapTest, OffersRewardsThatArriveWhileItIsOpen) {
  const auto mission = MakeMap({10, 10, 10});
  auto& map = Open(mission);
  EXPECT_EQ(map.InfoLabel->GetText(), "All claimed");
  LetRewardsOf(*mission, {1});
  // Changing what waits isn't enough by itself; the test raises the update to which the open map
  // reacts.
  _rewards->Updated();
  EXPECT_FALSE(map.InfoGameElements[0]->IsActive());
  EXPECT_THAT(OpenTooltips(map), ElementsAre(1));
  LetRewardsOf(*mission, {3});
  _rewards->Updated();
  // A reward further along takes over from the tooltip that is already open. Reward 1 isn't lost:
  // its tooltip returns once 3 is claimed.
  EXPECT_THAT(OpenTooltips(map), ElementsAre(3));
  Milestone<Rewarded>(map, 3).CollectRewardsButton->Click();
  _collection->Succeed();
  EXPECT_THAT(OpenTooltips(map), ElementsAre(1));

  Milestone<Rewarded>(map, 1).CollectRewardsButton->Click();
  _collection->Succeed();
  EXPECT_TRUE(map.InfoGameElements[0]->IsActive());
  LetRewardsOf(*mission, {2});
  _rewards->Updated();
  // The notice that all is claimed isn't final: a reward that arrives later hides it again.
  EXPECT_FALSE(map.InfoGameElements[0]->IsActive());
  EXPECT_THAT(OpenTooltips(map), ElementsAre(2));
}

TEST_F(SpaceMapTest, MoreRewardsThanSectionsAreStillClaimed) {
  const auto mission = MakeMap({10, 10, 10, 10, 10, 4});  // the template has two sections
  LetRewardsOf(*mission, {1, 5});
  auto& map = Open(mission);
  EXPECT_THAT(OpenTooltips(map), ElementsAre(5));
  // Objective 4 has a reward in its data but none waiting, so its milestone must not offer one.
  EXPECT_FALSE(Milestone<Rewarded>(map, 4).HasUncollectedRewards());
  Milestone<Rewarded>(map, 5).CollectRewardsButton->Click();
  _collection->Succeed();
  EXPECT_THAT(_collection->Claims, ElementsAre("5"));
  EXPECT_THAT(OpenTooltips(map), ElementsAre(1));
}

TEST_F(SpaceMapTest, TheShipTravelsOnce) {
  const auto mission = MakeMap({0, 0});
  Close(Open(mission));
  // With no objective completed the key ends in "any"; once objective 1 is done, a second key ends
  // in "1". Each point of progress thus has its own mark that the flight was shown.
  EXPECT_THAT(_store->Keys, ElementsAre("PersistenceMapAnimationSeenany"));
  mission->Objectives[0] = missions::MakeObjective("1", 10);
  Close(Open(mission));
  // The set is sorted, and "1" comes before "any", so the newer key is expected first.
  EXPECT_THAT(_store->Keys, ElementsAre("PersistenceMapAnimationSeen1", "PersistenceMapAnimationSeenany"));

  auto& ship = _stage.Open<PersistenceSpaceMapProgressIndicatorView>();
  ship.AnimationSeconds = 1;
  // The positions are the start, the goal and the next milestone. Without animation the ship is at
  // the goal, 200, at once, and as the next one lies at 150 it is mirrored to face left.
  ship.SetProgress({{100, 0}, {200, 0}, {150, 0}}, false);
  EXPECT_EQ(ship.Rect().Position().X, 200);
  EXPECT_EQ(ship.Rect().LocalScale().X, -1) << "the next milestone is to the left";
  // With animation the ship begins at 100 and faces right, the way it flies. The flight lasts 1
  // second, so it has arrived after 1.1.
  ship.SetProgress({{100, 0}, {200, 0}, {200, 0}}, true);
  EXPECT_EQ(ship.Rect().Position().X, 100);
  EXPECT_EQ(ship.Rect().LocalScale().X, 1);
  _stage.Wait(1.1f);
  EXPECT_EQ(ship.Rect().Position().X, 200);
}

TEST_F(SpaceMapTest, TellsAMinimumBet) {
  // Objectives 1 and 2 carry no rewards, so milestone 1 can be looked up as the generic kind,
  // which has the two images checked below.
  const auto mission = MakeMap({10, 4, 0}, {1, 2});
  RequireBet(*mission->Objectives[1], 15'000);
  auto& map = Open(mission);
  EXPECT_TRUE(map.MinimumBetContainer->IsActive());
  EXPECT_EQ(map.MinimumBetValue->GetText(), "15,000");
  EXPECT_FALSE(Milestone<PersistenceSpaceMapGenericMilestoneView>(map, 1).HighlightImage->IsActive());
  // The bet is required by objective 2, the one under way, but the sign is expected at milestone
  // 1, the last one completed, in place of its highlight.
  EXPECT_TRUE(Milestone<PersistenceSpaceMapGenericMilestoneView>(map, 1).MinimumBetImage->IsActive());
}

TEST_F(SpaceMapTest, CountsTheLastHourDownAndEnds) {
  const auto mission = MakeMap({10, 4});
  auto& map = Open(mission);
  // The countdown is hidden until the last hour: it is absent at first and there with 59 minutes
  // left.
  EXPECT_FALSE(map.CountdownTimerContainer->IsActive());
  WaitUntilLeft(*mission, TimeSpan::FromMinutes(59));
  EXPECT_TRUE(map.CountdownTimerContainer->IsActive());
  WaitUntilLeft(*mission, TimeSpan());
  _stage.Step(2);
  EXPECT_FALSE(map.CountdownTimerContainer->IsActive());
  EXPECT_EQ(map.InfoLabel->GetText(), "Time is up");
  Close(map);

  // The first part ran the mission's time out, so it gets a new end an hour ahead before the map
  // is opened again.
  mission->EndTime = _clocks->Time().Now() + TimeSpan::FromHours(1);
  LetRewardsOf(*mission, {1});
  auto& withRewards = Open(mission);
  Milestone<Rewarded>(withRewards, 1).CollectRewardsButton->Click();
  // The time ends while the claim is still pending. The map has to wait for its result before it
  // closes and offers what is left.
  WaitUntilLeft(*mission, TimeSpan());
  _stage.Wait(1);
  EXPECT_TRUE(IsOpen(ViewDefinitions::PersistenceSpaceMapView)) << "until the claim has ended";
  _collection->Fail();
  // The claim failed, so the reward still waits and is offered once the clock reports again.
  _clocks->TimeChanged(0);
  _stage.Wait(1);
  EXPECT_EQ(_offered, 1u);

  // The earlier offer was counted, so the counter starts again. The end still lies in the past and
  // the reward still waits, so opening the map now should lead straight to another offer.
  _offered = 0;
  Open(mission);  // too late
  _clocks->TimeChanged(0);
  _stage.Wait(1);
  EXPECT_EQ(_offered, 1u);
}

}  // namespace
}  // namespace qs::persistence_missions
