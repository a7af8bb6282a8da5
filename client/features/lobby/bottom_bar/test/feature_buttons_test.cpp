/*
 * Checks the lobby's bottom bar buttons from the outside: what a tap opens, when a badge or a
 * timer shows, and when a button leaves the bar or comes back. A test starts the bar with the
 * named buttons, then changes a fake behind _features and raises the matching event or sets a
 * bindable property. It then reads the result from the header, the button's widgets or the texts
 * on the stage. Most fake fields are plain values that tell nobody about a change, so the field
 * has to be set before its event is raised. The _rebuilds counter separates a button that updates
 * itself in place from a bar that is built anew.
 */
#include "api/missions/records.h"
#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/lobby/bottom_bar/impl/zarnel_strike_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/test/bar_fixture.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/objective.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using Kind = BottomBarFeatureType;

// Adds typed access to the buttons and a way to read a badge as one string. The accessors look the
// button up again on each call, so they still reach the current one after a rebuild, whereas a
// reference kept by a test stays with the button it was taken from.
class FeatureButtonsTest : public BarFixture {
 protected:
  bool HasBadge(Kind type) { return ButtonOf<GeneralBottomBarFeatureButton>(type).Badge->Owner().IsActive(); }
  auto& CollectablesButton() { return ButtonOf<CollectablesBottomBarFeatureButton>(Kind::Collectables); }
  auto& StrikesButton() { return ButtonOf<ZarnelStrikeBottomBarFeatureButton>(Kind::ZarnelStrike); }

  // The badge's visible texts, and a "W" for the picture of a wildcard.
  static std::string Shown(const BottomBarFeatureBadge& badge) {
    // An inactive badge gives a word of its own, so that it can't be confused with an active badge
    // that has no text, which gives an empty string.
    if (!badge.Owner().IsActive()) return "hidden";
    std::string shown;
    for (const Text* each : badge.Owner().GetAllInChildren<Text>()) shown += each->GetText();
    // Only the collectables badge has a wildcard picture. For other badges the cast gives null and
    // the result is the texts alone, so the same helper serves the strikes badge too.
    const auto* const withPicture = dynamic_cast<const CollectablesBottomBarFeatureBadge*>(&badge);
    if (withPicture && withPicture->ImageGroup->IsActiveInHierarchy()) shown += 'W';
    return shown;
  }
};

TEST_F(FeatureButtonsTest, OpenTheirFeaturesOncePerClick) {
  const auto opened = Make<views::RecordingViewManager>();
  // Strikes open their view through the view manager and not through a command of a fake, so the
  // recorder is handed to that one feature. It is bound before Start, so that it is in place when
  // the feature is built.
  _stage.Container().Instance(opened).As<views::IQuellstarViewManager>().OnlyInto<ZarnelStrikeBottomBarFeature>();
  Start({"MissionsHub", "Collectables", "Charms", "CrashGame", "JackpotTower", "ZarnelStrikes", "Starscapes"});
  // The buttons are loaded again before the first tap. The single log entries and single calls
  // expected below therefore also show that a reload leaves no second click handler behind.
  Model().ReloadFeatureButtons();
  _stage.Step();
  for (const std::string& each : Header()) _stage.Tap(each + "Button");
  // The remaining buttons are in the menu, which has to be expanded before they can be tapped. The
  // wait gives it a second to open.
  _stage.Tap(Bar().ExpandButton);
  _stage.Wait(1);
  for (const std::string& each : Menu()) _stage.Tap(each + "Button");
  _stage.Wait(1);

  // The list is in tap order, header first and menu last. "Missions from None" is what FakeSeasons
  // writes for an empty location with popups left open, and "tower" is what FakeTower writes for
  // an empty location. For crash and tower the click is logged before the feature opens. Strikes
  // don't appear, because their opening is recorded by the view manager.
  EXPECT_THAT(_features.TakeCalls(),
              ElementsAre("mission_bottom_bar in lobby", "Missions from None",
                          "load collectables from lobby_bottom_bar", "charms HUB from lobby", "crash clicked", "crash",
                          "tower clicked", "tower", "starscapes from lobby_bottom_bar_expanded"));
  ASSERT_TRUE(opened->HasOpened(views::ViewDefinitions::ZarnelStrikesView));
  EXPECT_EQ(opened->PayloadAs<std::string>(), "lobby_bottom_bar_expanded");
  // One matcher in ElementsAre also demands exactly one log entry. 4711 is the number that
  // FakeCollectables gives to its sample cards.
  EXPECT_THAT(_stage.Logged("collectable_button_clicked_lobby"),
              ElementsAre(AllOf(HasSubstr("4711"), HasSubstr("lobby_bottom_bar"))));
  // These two are tapped in the menu, so their location has the ending "_expanded", unlike that of
  // the collectables button in the header.
  for (const char* each : {"zarnel_strikes_button_clicked_lobby", "starscapes_button_clicked_lobby"}) {
    EXPECT_THAT(_stage.Logged(each), ElementsAre(HasSubstr("lobby_bottom_bar_expanded")));
  }
}

TEST_F(FeatureButtonsTest, CharmsRebuildTheBarOnlyOnce) {
  // Turns off both the feature and the possession of charms, since the fake answers both questions
  // with IsOn. News that arrives in this state must not rebuild the bar.
  _features.Charms.IsOn = false;
  Start({"Charms"});
  _features.Charms.CharmsReceived();
  EXPECT_EQ(_rebuilds, 0);
  // The first round brings charms and causes the one rebuild. The second takes them away again,
  // and the button must stay with the count still at 1.
  for (const bool hasCharms : {true, false}) {
    _features.Charms.IsOn = hasCharms;
    _features.Charms.CharmsReceived();
    EXPECT_THAT(Header(), ElementsAre("Charms"));
    EXPECT_EQ(_rebuilds, 1);
  }
}

TEST_F(FeatureButtonsTest, CollectablesCountBoxesAndWildcards) {
  Start({"Collectables"});
  const struct {
    int Boxes;
    int Wildcards;
    bool AreWildcardsOn;
    const char* Badge;
  } cases[] = {{0, 0, true, "hidden"}, {99, 0, true, "99"},     {100, 0, true, "!"}, {0, 1, true, "W"},
               {3, 2, true, "3W"},     {0, 1, false, "hidden"}, {3, 1, false, "3"}};
  for (const auto& each : cases) {
    _features.Wildcards.IsOn = each.AreWildcardsOn;
    // The boxes are split over two entries so that the badge has to add them up: 100 becomes 33
    // and 67, and 3 becomes 1 and 2.
    _features.Collectables.Cards.SetBoxes({each.Boxes / 3, each.Boxes - each.Boxes / 3});
    _features.Collectables.Cards.SetWildcards(each.Wildcards);
    EXPECT_EQ(Shown(*CollectablesButton().Badge), each.Badge);
    _stage.Wait(0.5f);
    // The animator has a reason to play only when there are both a number and a picture to switch
    // between, which is the "3W" case alone.
    const bool alternates = CollectablesButton().Badge->NotificationAnimator->IsPlaying();
    // Badge is a const char*, so one side is made a std::string to compare the characters and not
    // the pointers.
    EXPECT_EQ(alternates, each.Badge == std::string("3W")) << each.Badge;
    // Takes the wildcards away and lets time pass, so that an animation from this case doesn't run
    // on into the next one.
    _features.Collectables.Cards.SetWildcards(0);
    _stage.Wait(0.5f);
  }
}

TEST_F(FeatureButtonsTest, CollectablesFollowTheSeasonAndItsAlbum) {
  auto& cards = _features.Collectables;
  Start({"Collectables"});
  cards.Cards.SetBoxes({5});
  // Keeps hold of the album from before the reset, so that its events can still be examined once
  // the manager has dropped it.
  const auto oldAlbum = cards.Cards.Manager->Albums().front();
  cards.Cards.Manager->DoReset();
  cards.SetAvailable(true);
  EXPECT_EQ(Shown(*CollectablesButton().Badge), "hidden");
  // The button must have unsubscribed from the old album. Otherwise that album's later events
  // would still reach the badge.
  EXPECT_TRUE(oldAlbum->UnopenedBoxesUpdated().IsEmpty() && oldAlbum->WildcardsUpdated().IsEmpty());
  // The feature was available from the start, so reporting it as available again must not rebuild
  // the bar.
  EXPECT_EQ(_rebuilds, 0);

  cards.SetAvailable(false);
  EXPECT_THAT(Header(), IsEmpty());
  // The new season arrives while the feature is unavailable. The boxes set afterwards then belong
  // to the new album, and the badge shows that the returned button listens to it.
  cards.Cards.Answer(R"({"season": {"albums": [{"id": 1}]}})");
  cards.SetAvailable(true);
  cards.Cards.SetBoxes({2});
  EXPECT_THAT(Header(), ElementsAre("Collectables"));
  EXPECT_EQ(Shown(*CollectablesButton().Badge), "2");
}

TEST_F(FeatureButtonsTest, CollectablesCountDownTheOverdrive) {
  auto& cards = _features.Collectables;
  Start({"Collectables"});
  auto& button = CollectablesButton();
  cards.Overdrive = collectables::LabOverdriveState::Active;
  // 2.5 seconds are shown as 00:02, so the fraction is not rounded up.
  cards.OverdriveLeft = TimeSpan::FromSeconds(2.5);
  // The fake returns its fields as they are, so the button learns of the new state only through
  // this event.
  cards.StateChanged();
  EXPECT_EQ(button.Title->GetText(), "Lab Overdrive");
  EXPECT_TRUE(button.LabOverdriveWidget->IsActive() && !button.CollectablesWidget->IsActive());
  EXPECT_TRUE(_stage.Shows("00:02"));
  for (const auto& [left, shown] : {std::pair(41, "00:41"), {42, "00:42"}, {43, "00:42"}}) {
    cards.OverdriveLeft = TimeSpan::FromSeconds(left);
    _stage.Wait(1.2f);
    EXPECT_TRUE(_stage.Shows(shown)) << "it ticks once for each whole second";
  }

  // The end of the overdrive has to undo each change it made: the title, the swapped widgets and
  // the timer.
  cards.Overdrive = collectables::LabOverdriveState::Expired;
  cards.StateChanged();
  EXPECT_EQ(button.Title->GetText(), "Collectables");
  EXPECT_TRUE(button.CollectablesWidget->IsActive());
  EXPECT_FALSE(button.LabOverdriveWidget->IsActive() || button.TimerContainer->IsActive());
}

TEST_F(FeatureButtonsTest, CrashGameFollowsTheCatalogueAndTheFreeGame) {
  auto& game = _features.Crash;
  game.IsFree = true;
  Start({"CrashGame"});
  EXPECT_TRUE(HasBadge(Kind::CrashGame));
  // The assignment is evaluated before the event is raised, so a listener sees the same value
  // whether it uses the argument or asks the model.
  game.FreeGameAvailabilityChanged(game.IsFree = false);
  EXPECT_FALSE(HasBadge(Kind::CrashGame));

  game.CrashGameAvailabilityInGameSetChanged(game.IsInCatalogue = false);
  EXPECT_THAT(Header(), IsEmpty());
  // The free game comes back while the button is out of the bar. No badge may show now, but the
  // button has to pick up the value when it returns.
  game.FreeGameAvailabilityChanged(game.IsFree = true);
  EXPECT_FALSE(HasBadge(Kind::CrashGame));

  game.CrashGameAvailabilityInGameSetChanged(game.IsInCatalogue = true);
  EXPECT_THAT(Header(), ElementsAre("CrashGame"));
  EXPECT_TRUE(HasBadge(Kind::CrashGame));
  // One rebuild for leaving the catalogue and one for returning. The changes of the free game add
  // none.
  EXPECT_EQ(_rebuilds, 2);
  // A single listener after two rebuilds shows that the earlier subscriptions were released.
  EXPECT_EQ(game.FreeGameAvailabilityChanged.Count(), 1u);
}

std::shared_ptr<missions::Mission> StrikesDay(int completed, std::optional<int> needed) {
  const auto mission = std::make_shared<missions::Mission>();
  // The rewards below are matched to the mission by this id: "today_1" belongs to it and
  // "yesterday_3" does not.
  mission->InstanceId = "today";
  for (int i = 0; i < completed; ++i) {
    mission->Objectives.push_back(std::make_shared<missions::Objective>());
    mission->Objectives.back()->Status = missions::MissionObjectiveStatusType::Completed;
  }
  // No value leaves the mission without a count reward, while 0 adds a reward that needs no
  // objectives. Both have to be handled, and they are different cases.
  if (needed) {
    const auto reward = std::make_shared<api::missions::ObjectiveCountReward>();
    reward->Count = *needed;
    mission->ObjectiveCountRewards.push_back(reward);
  }
  return mission;
}

TEST_F(FeatureButtonsTest, StrikesShowProgressAndObjectivesWithRewards) {
  using Source = rewards::RewardSourceType;
  const auto waiting = Make<rewards::FakeUncollectedRewardsModel>();
  _stage.Container().Instance(waiting).As<rewards::IUncollectedRewardsModel>().OnlyInto<ZarnelStrikeBottomBarFeature>();
  Start({"ZarnelStrikes"});
  const struct {
    std::shared_ptr<missions::Mission> Mission;
    float Progress;
    const char* Badge;
  } cases[] = {{nullptr, 0, "!"},
               {StrikesDay(0, 5), 0, "!"},
               {StrikesDay(2, {}), 0, "!"},
               {StrikesDay(2, 0), 0, "!"},
               {StrikesDay(2, 5), 0.4f, "hidden"}};
  for (const auto& each : cases) {
    _features.Strikes.Mission = each.Mission;
    // Setting Mission on the fake tells nobody, so the event that makes the button read it is
    // raised by hand.
    _stage.Get<missions::IMissionsModel>().MissionsUpdatedPostprocess();
    EXPECT_EQ(StrikesButton().Progress(), each.Progress);
    EXPECT_EQ(Shown(*StrikesButton().Badge), each.Badge);
  }

  const auto reward = [](Source source, const char* linkedId) {
    const auto made = std::make_shared<api::shared::UncollectedReward>();
    made->Source = source;
    made->LinkedId = linkedId;
    return made;
  };
  // The badge counts different objectives of the current mission. "today_1" is there twice but
  // counts once, "today_2" is the second, "yesterday_3" belongs to another mission, and the reward
  // for the objective count adds nothing. That makes 2.
  waiting->SetUncollectedRewards(
      {reward(Source::ZarnelStrikeObjective, "today_1"), reward(Source::ZarnelStrikeObjective, "today_1"),
       reward(Source::ZarnelStrikeObjective, "today_2"), reward(Source::ZarnelStrikeObjective, "yesterday_3"),
       reward(Source::ZarnelStrikeObjectiveCount, "today")});
  waiting->Updated();
  EXPECT_EQ(Shown(*StrikesButton().Badge), "2");
  EXPECT_EQ(_rebuilds, 0);

  _features.Strikes.IsOn = false;
  _features.Strikes.ZarnelStrikesUpdated();
  EXPECT_THAT(Header(), IsEmpty());
}

TEST_F(FeatureButtonsTest, StrikesCountDownToTheEndOfTheDay) {
  Start({"ZarnelStrikes"});
  EXPECT_FALSE(StrikesButton().TimerContainer->IsActive());
  // No event is raised after this, so the button has to notice the mission by itself as time
  // passes.
  _features.Strikes.Mission = StrikesDay(0, 5);
  _features.Strikes.Mission->EndTime = _stage.Get<app::IServerTimeProvider>().Time().Now() + TimeSpan::FromSeconds(5.5);
  _stage.Wait(2);
  // After 2 of the 5.5 seconds 3.5 are left, shown as 00:03. The next 4 seconds go past the end,
  // and the timer has to hide.
  EXPECT_TRUE(_stage.Shows("00:03"));
  _stage.Wait(4);
  EXPECT_FALSE(StrikesButton().TimerContainer->IsActive());
}

TEST_F(FeatureButtonsTest, MissionsHubShowsAnyUncollectedRewardAlsoAfterARebuild) {
  auto& hub = _features.Hub;
  Start({"MissionsHub"});
  // Each flag is raised alone, so the badge can't owe its state to one of the others.
  for (auto* flag : {&hub.HasAnyExtraTiersUncollectedRewards(), &hub.HasAnySeasonalUncollectedRewards(),
                     &hub.HasAnyPersistenceUncollectedRewards()}) {
    flag->Set(true);
    EXPECT_TRUE(HasBadge(Kind::MissionsHub));
    // The new button must read the flag when it is built, since no change follows to tell it.
    // Clearing the flag afterwards shows that the new button is subscribed as well.
    Model().ReloadFeatureButtons();
    EXPECT_TRUE(HasBadge(Kind::MissionsHub));
    flag->Set(false);
    EXPECT_FALSE(HasBadge(Kind::MissionsHub));
  }
}

TEST_F(FeatureButtonsTest, StarscapesFollowTheGemsOnceTheMapIsLoaded) {
  auto& map = _features.Starscapes;
  Start({"Starscapes"});
  map.CanBuy.Set(true);
  EXPECT_FALSE(HasBadge(Kind::Starscapes));

  auto& coins = _stage.Get<wallet::ICoinWalletModel>();
  auto& gems = _stage.Get<wallet::IGemWalletModel>();
  // Moves both displayed balances away from their starting values, so that the sum of 0 below
  // shows that loading the map reset them.
  coins.IncrementDisplayBalance(5);
  gems.IncrementDisplayBalance(5);
  // The map is loaded twice with an unload in between, yet HomeReloaded may have only one listener
  // afterwards.
  for (const bool isLoaded : {true, false, true}) map.IsLoaded.Set(isLoaded);
  EXPECT_EQ(coins.DisplayBalance().Value() + gems.DisplayBalance().Value(), 0);
  EXPECT_EQ(map.HomeReloaded.Count(), 1u);
  EXPECT_TRUE(HasBadge(Kind::Starscapes));
  Model().ReloadFeatureButtons();
  EXPECT_TRUE(HasBadge(Kind::Starscapes));
  map.CanBuy.Set(false);
  EXPECT_FALSE(HasBadge(Kind::Starscapes));
}

TEST_F(FeatureButtonsTest, TowerCountsDownWhileItsEventIsLive) {
  using Status = jackpot_tower::JackpotTowerStatus;
  auto& tower = _features.Tower;
  Start({"JackpotTower"});
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds.
  tower.Left = TimeSpan::FromSeconds(3725);
  _stage.Step();
  EXPECT_TRUE(_stage.Shows("01:02:05"));

  tower.HasIndicator = true;
  // The event stays live through these three states, so the button only updates its badge and the
  // bar isn't rebuilt.
  for (const Status each : {Status::PaidAccessAvailable, Status::InProgress, Status::ReplayLimitReached})
    tower.State.Set(each);
  EXPECT_TRUE(HasBadge(Kind::JackpotTower));
  EXPECT_EQ(_rebuilds, 0);

  // None of these states is live. Three changes and the expiry event together may cost one rebuild
  // only.
  for (const Status each : {Status::Expired, Status::InitializedWithError, Status::InitializationInProgress})
    tower.State.Set(each);
  tower.JackpotTowerExpired();
  _stage.Step();
  EXPECT_THAT(Header(), IsEmpty());
  EXPECT_EQ(_rebuilds, 1);
  // The button can still be reached after leaving the bar, and its label must not keep the last
  // time.
  EXPECT_EQ(ButtonOf<BottomBarFeatureButtonWithTimer>(Kind::JackpotTower).Timer->Label->GetText(), "");

  tower.State.Set(Status::FreeAccessAvailable);
  EXPECT_THAT(Header(), ElementsAre("JackpotTower"));
}

}  // namespace
}  // namespace qs::lobby
