/*
 * Runs the mission widget inside a screen, with its installer bound in a container and the game,
 * missions, root view and rewards replaced by fakes. A test sets up missions, opens the screen and
 * enters a game or the lobby; Push then replaces an objective and raises the model's events.
 * Results are read from the scene through Part and the shown texts, and from recorded flights,
 * banners and notifications. Two clocks are independent: waiting on the stage runs animations and
 * the rotation, while deadlines follow _game->Now, which tests move by hand.
 */
#include <gmock/gmock.h>

#include "base/enum_name.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/missions/active_objective.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/missions/premium_mission_notification_manager.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/missions/widget/ui/mission_widget_presenter.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/seasons/challenges/testing/fake_seasonal_challenges_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/root_view_manager.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/idle_root_view_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"

namespace qs::missions {
namespace {

using app::UIState;
using rewards::samples::Coins;
using testing::ElementsAre;
using testing::IsEmpty;
using Names = std::vector<std::string>;

// A bet with a settable total. The search methods return their argument, as if the requested
// amount were on offer.
struct Bet final : slots::IBetConfiguration {
  explicit Bet(std::int64_t total) : Total(total) {}
  std::int64_t MaxBet() const override { return 0; }
  std::int64_t MinBet() const override { return 0; }
  std::int64_t TotalBet() const override { return Total; }
  const std::vector<std::int64_t>& AllBets() const override { return None; }
  std::int64_t FindClosestBetLessOrEqual(std::int64_t bet) const override { return bet; }
  std::int64_t FindClosestBetGreaterOrEqual(std::int64_t bet) const override { return bet; }
  std::int64_t FindClosestBet(std::int64_t bet) const override { return bet; }
  std::int64_t GetLineBet(std::int64_t bet) const override { return bet; }
  void Change(std::int64_t total) {
    // Stored before the event is raised, so that listeners already read the new total.
    Total = total;
    TotalBetChanged();
  }

  std::int64_t Total;
  std::vector<std::int64_t> None;
};

// Plays the session, the player and the server time in one object, so a test changes the open
// game, its bet and the clock in one place.
struct Game final : Object, slots::FakeGameSession, slots::FakeUnifiedPlayer, app::IServerTimeProvider {
  using Interfaces = TypeList<ICurrentGameSession, IUnifiedPlayer, IServerTimeProvider>;

  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Bet; }
  utils::ITime& Time() const override { return Clock; }

  // The type is qualified because the member takes over the name Bet within this class.
  std::shared_ptr<missions::Bet> Bet;
  DateTime Now{2030, 1, 1};
  // The lambda reads Now when it is called, so assigning Now moves the clock at once. It holds
  // this object's address, so the object must stay where it is; mutable lets the const Time() hand
  // out a non-const reference.
  mutable utils::Time Clock{[this] { return Now; }};
};

// One fake behind the mission, chase, challenge and premium banner interfaces. Banner calls are
// logged as short texts in the order they come, and the mission whose id equals SeenId counts as
// already announced.
struct Missions final : Object,
                        FakeMissionsModel,
                        IMissionChaseModel,
                        seasons::FakeSeasonalChallengesModel,
                        IPremiumMissionNotificationManager {
  using Interfaces = TypeList<IMissionsModel, IMissionChaseModel, seasons::ISeasonalChallengesModel,
                              IPremiumMissionNotificationManager>;

  std::shared_ptr<Mission> CurrentMissionChase() const override { return Chase; }
  bool HasMissionChaseExpired() const override { return HasExpired; }
  // Derived from the two fields, so setting HasExpired is enough to make a present chase invalid.
  bool HasValidMissionChase() const override { return Chase && !HasExpired; }

  void NotifyPremiumMissionAvailable(int id) override { Banners.push_back("available " + std::to_string(id)); }
  void NotifyPremiumMissionUnlocked() override { Banners.push_back("unlocked"); }
  void NotifyPreRequisiteObjectiveProgress() override { Banners.push_back("progress"); }
  bool IsPremiumMissionNotificationSeen(int id) const override { return id == SeenId; }

  std::shared_ptr<Mission> Chase;
  bool HasExpired = false;
  Names Banners;
  int SeenId = 0;
};

struct Screens final : Object, views::IdleRootViewManager, rewards::IZarnelBoostsModel {
  using Interfaces = TypeList<IRootViewManager, IZarnelBoostsModel>;

  // Starts in a game although the fixture puts the application into the lobby; a test that needs
  // the lobby's root view calls EnterLobby.
  Screens() { State = views::RootViewState::Game; }

  const rewards::AllocatedItemList& ZarnelBoosts() const override { return Boosts; }
  std::shared_ptr<const rewards::IAllocatedItem> CurrentZarnelBoost() const override {
    return Boosts.empty() ? nullptr : Boosts.front();
  }
  std::shared_ptr<const rewards::IAllocatedItem> GetLongestBoost() const override { return nullptr; }
  void QueryZarnelBoosts() override {}

  rewards::AllocatedItemList Boosts;
};

// Counts a fetch before delegating it, so that a test can tell whether several rewards led to a
// single request.
struct UncollectedRewards final : rewards::FakeUncollectedRewardsModel, zarnel::IZarnelStrikesAsyncRewardsModel {
  bool IsFeatureEnabled() const override { return false; }
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override {
    ++Fetches;
    return FakeUncollectedRewardsModel::GetUncollectedRewards();
  }
  int Fetches = 0;
};

class ScreenWithWidget final : public views::RootView {
 public:
  Ref<MissionWidgetView> Widget{"_widget"};
};

class MissionWidgetTest : public testing::Test {
 protected:
  MissionWidgetTest() {
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    Container& container = _stage.Container();
    container.Instance(_game).AsAllInterfaces();
    container.Instance(_missions).AsAllInterfaces();
    container.Instance(_screens).AsAllInterfaces();
    container.Instance(_notifications).As<notifications::INotificationsModel>();
    container.Instance(_uncollected).As<rewards::IUncollectedRewardsModel, zarnel::IZarnelStrikesAsyncRewardsModel>();
    // The fakes and the slots have to be in the container before Composition::Initialize; the
    // models used below are fetched after it.
    for (const char* each : {"DataRouterService", "ABTestModel", "TimeManager", "WalletInstaller",
                             "CollectionAnimationModel", "MissionWidgetInstaller"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    // Records the collection types in the order in which their animations complete.
    container.Get<effects::ICollectionAnimationModel>().AnimationCompleted +=
        [this](std::int64_t, effects::CollectionItemType type) { _flown.push_back(EnumName(type)); };
    container.Get<app::IUIStateModel>().ChangeState(UIState::Preloader, UIState::Lobby);
    _stage.Presenters().Bind<ScreenWithWidget, views::BasePresenter<ScreenWithWidget>>();
  }

  void Open() {
    const auto screen = GrowTemplate<ScreenWithWidget>();
    // The screen with the widget takes the place of the lobby's asset, so it has to be in the
    // bundles before the view opens. It also stays open when a test enters a game, since that
    // changes states and not the view.
    _stage.Bundles().Add(views::ViewDefinitions::Lobby->LandscapeAssetPath, screen);
    _screen = &_stage.OpenView<ScreenWithWidget>(views::ViewDefinitions::Lobby);
  }
  // The game, the bet and the root view state are set before the state change, because its
  // listeners may read them. The default argument is evaluated anew for each call, so tests do not
  // share a bet; nullptr gives a game without one.
  void EnterGame(int id, std::shared_ptr<Bet> bet = std::make_shared<Bet>(100)) {
    _game->OpenGame = id;
    _game->Bet = std::move(bet);
    _screens->State = views::RootViewState::Game;
    _stage.Container().Get<app::IUIStateModel>().ChangeState(UIState::Lobby, UIState::Game);
  }
  void EnterLobby() {
    auto& states = _stage.Container().Get<app::IUIStateModel>();
    // Goes through the game first, so that the second call is a real change into the lobby even if
    // the test is there already.
    states.ChangeState(UIState::Lobby, UIState::Game);
    _game->OpenGame = Game::kNoGame;
    _game->Bet = nullptr;
    _screens->State = views::RootViewState::Lobby;
    states.ChangeState(UIState::Game, UIState::Lobby);
  }

  // A mission and a chase of which 30 seconds are left.
  std::shared_ptr<Mission> MakeTimedMission() {
    const auto objective = MakeObjective("hurry");
    objective->IsTimedObjective = true;
    objective->MissionCompletionTime = std::make_shared<MissionObjectiveCompletionTime>();
    // A duration of 60 seconds with the end 30 seconds away puts the objective halfway through its
    // time.
    objective->MissionCompletionTime->Duration = 60;
    objective->MissionCompletionTime->EndTs = _game->Now + TimeSpan::FromSeconds(30);
    auto mission = MakeMission("a", {objective});
    mission->HasTimedObjectives = true;
    return mission;
  }
  void StartChase() {
    _missions->Chase = MakeMission("chase", {MakeObjective("c1")}, MissionDisplayType::MissionChase);
    _missions->Chase->CompletionEndTime = _game->Now + TimeSpan::FromSeconds(30);
    // Far beyond the 30 seconds of the chase, so that the completion time is what runs out first.
    _missions->ExpirationTime.Set(_game->Now + TimeSpan::FromSeconds(1000));
  }

  // The names of the parts that the widget shows.
  std::string Part() {
    // Names are joined without a separator, so a comparison with a single name also fails when two
    // parts are visible at once.
    std::string shown;
    for (const MissionWidgetProperties* look : _screen->Owner().GetAllInChildren<MissionWidgetProperties>()) {
      for (const BaseWidgetProperties* part : look->Owner().GetAllInChildren<BaseWidgetProperties>()) {
        // Parts can contain further parts; those directly below a look are the ones that count.
        if (part->Owner().Parent() == &look->Owner()) shown += part->Name();
      }
    }
    return shown;
  }

  // Replaces the objective as a push would, and raises the events in its order.
  void Push(const std::shared_ptr<Mission>& mission, const std::shared_ptr<Objective>& updated) {
    // The mission must already hold an objective with this id, since the iterator is dereferenced
    // as it is.
    auto& place = *std::ranges::find(mission->Objectives, updated->InstanceId, &Objective::InstanceId);
    const auto cached = std::exchange(place, updated);
    const bool isCompleted = updated->Status == MissionObjectiveStatusType::Completed;
    // Completion is raised on the change to Completed, ahead of the general update. Pushing an
    // objective that was completed before does not raise it again.
    if (isCompleted && cached->Status != updated->Status) _missions->ObjectivesCompleted({updated});
    _missions->ObjectivesUpdated({{cached, updated}});
    _missions->MissionsUpdatedPreprocess();
    _missions->MissionsUpdatedPostprocess();
  }

  wallet::ICoinWalletModel& CoinWallet() { return _stage.Container().Get<wallet::ICoinWalletModel>(); }
  std::int64_t ShownCoins() { return CoinWallet().DisplayBalance().Value(); }
  // Publishes a player with this balance, as the server would. ShownCoins reads the displayed
  // balance instead, which the tests check separately.
  void SetServerCoins(std::int64_t balance) {
    const auto player = std::make_shared<api::shared::Player>();
    player->Balance = balance;
    _stage.Container().Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(player);
  }

  Names Notifications() {
    Names names;
    // Takes the queue along, so a later call sees newer notifications alone.
    for (const auto& each : std::exchange(_notifications->Queued, {})) names.push_back(each->Type().Name());
    return names;
  }

  views::ViewStage _stage{"UIStateModel"};
  const std::shared_ptr<Game> _game = Make<Game>();
  const std::shared_ptr<Missions> _missions = Make<Missions>();
  const std::shared_ptr<Screens> _screens = Make<Screens>();
  const std::shared_ptr<UncollectedRewards> _uncollected = Make<UncollectedRewards>();
  const std::shared_ptr<notifications::RecordingNotificationsModel> _notifications =
      Make<notifications::RecordingNotificationsModel>();
  Names _flown;
  Handle<ScreenWithWidget> _screen;
};

TEST_F(MissionWidgetTest, SummarisesAllMissionsOutsideTheirGames) {
  _missions->HasMissions.Set(false);
  _missions->Daily = {MakeMission("a", {MakeObjective("a1", 10), MakeObjective("a2")})};
  Open();
  EXPECT_EQ(Part(), "NoMissionsAvailable");

  _missions->HasMissions.Set(true);
  _missions->Chase = MakeMission("chase", {MakeObjective("c1")}, MissionDisplayType::MissionChase);
  _missions->MissionsUpdatedPostprocess();
  EXPECT_EQ(Part(), "OverallMissionProgress");
  // One of three objectives is done: a1 is at its goal of 10, while a2 and the chase's c1 are
  // open. The chase counts towards the same sum.
  EXPECT_TRUE(_stage.Shows("1/3"));

  // None of the missions belongs to game 2, so the summary stays until the model reports a
  // failure.
  EnterGame(2);
  EXPECT_EQ(Part(), "OverallMissionProgress");
  _missions->GetMissionsFailed();
  EXPECT_EQ(Part(), "GetMissionsFailed");

  // The one objective left is at its goal and the chase is gone, so nothing open remains to be
  // counted.
  _missions->Daily = {MakeMission("a", {MakeObjective("a1", 10)})};
  _missions->Chase = nullptr;
  _missions->MissionsUpdatedPostprocess();
  EXPECT_EQ(Part(), "AllMissionsCompleted");
}

TEST_F(MissionWidgetTest, IntroducesTheGamesMissionsOnceAndRotatesThemUntilASummary) {
  _missions->Daily = {MakeMission("a", {MakeObjective("collect")}), MakeMission("b", {MakeObjective("spin")})};
  Open();
  EnterGame(1);
  EXPECT_EQ(Part(), "_dailyAvailableObjective");
  // The introduction takes about 2 seconds; then the missions rotate, changing after 5.
  _stage.Wait(2.2f);
  EXPECT_EQ(Part(), "_dailyObjectiveProgress");
  EXPECT_TRUE(_stage.Shows("collect"));
  _stage.Wait(5);
  EXPECT_TRUE(_stage.Shows("spin"));

  EnterLobby();
  EXPECT_EQ(Part(), "OverallMissionProgress");
  // Long enough for several turns, to prove that the rotation does not go on behind the summary.
  _stage.Wait(20);
  EXPECT_EQ(Part(), "OverallMissionProgress");
  // A second visit goes straight to the progress, without the introduction.
  EnterGame(1);
  EXPECT_EQ(Part(), "_dailyObjectiveProgress");
}

TEST_F(MissionWidgetTest, ForgetsTheMissionsOfYesterday) {
  const auto old = MakeMission("old", {MakeObjective("collect")});
  old->EndTime = _game->Now + TimeSpan::FromSeconds(1);
  _missions->Daily = {old};
  Open();
  EnterGame(1);
  // Waiting does not move _game->Now, so the old mission, which ends a second after the start, is
  // still valid here.
  _stage.Wait(3);
  EXPECT_TRUE(_stage.Shows("collect"));
  _game->Now = _game->Now + TimeSpan::FromSeconds(2);
  _missions->Daily = {MakeMission("new", {MakeObjective("spin")})};
  _missions->MissionsUpdatedPostprocess();
  // Looks at 0, 3, 6 and 9 seconds, which spans more than one turn of 5, so an old mission left in
  // the rotation would show up.
  for (int i = 0; i < 4; ++i, _stage.Wait(3)) EXPECT_TRUE(_stage.Shows("spin"));
}

TEST_F(MissionWidgetTest, RemovesAnEndedFrenzyFromTheRotation) {
  _missions->Daily = {MakeMission("a", {MakeObjective("collect")}),
                      MakeMission("b", {MakeObjective("spin")}, MissionDisplayType::TiersFrenzyMission)};
  Open();
  EnterGame(1);
  _stage.Wait(3);
  EXPECT_EQ(Part(), "_frenzyObjectiveProgress");
  // The part has to change within this call, without waiting for the frenzy's turn to end.
  _screen->Widget->RemoveFrenzyWidget();
  EXPECT_EQ(Part(), "_dailyObjectiveProgress");
}

TEST_F(MissionWidgetTest, FailsWithoutABetAndShowsWhenTheBetIsTooLow) {
  const auto objective = MakeObjective("collect");
  const auto wager = std::make_shared<api::shared::ThresholdRequirement>();
  wager->Type = api::shared::RequirementType::Wager;
  wager->RelationalOperator = api::shared::RelationalOperator::GreaterThanOrEqual;
  wager->Threshold = 50;
  objective->Conditions = {wager};
  _missions->Daily = {MakeMission("a", {objective}), MakeMission("b", {MakeObjective("spin")})};
  Open();
  EnterGame(1, nullptr);
  EXPECT_EQ(Part(), "GetMissionsFailed");

  const auto old = _game->Bet = std::make_shared<Bet>(10);
  _missions->MissionsUpdatedPostprocess();
  _stage.Wait(2.2f);
  EXPECT_EQ(Part(), "_dailyObjectiveLocked");
  // The bound is inclusive, so a bet of exactly 50 already unlocks the objective.
  old->Change(50);
  EXPECT_EQ(Part(), "_dailyObjectiveProgress");
  _stage.Wait(5);
  // By now the second mission is in view. The first one's lock closes at 10 and opens at 60, but
  // that must not write into the part they share.
  old->Change(10);
  old->Change(60);
  EXPECT_TRUE(_stage.Shows("spin")) << "the other mission shares this part";

  // Here the bet object itself is exchanged. The widget has to leave the event of the old one and
  // follow the new one, whose 20 is still below the threshold of 50.
  _game->Bet = std::make_shared<Bet>(10);
  _missions->MissionsUpdatedPostprocess();
  EXPECT_TRUE(old->TotalBetChanged.IsEmpty());
  _game->Bet->Change(20);
  _stage.Wait(5);
  EXPECT_EQ(Part(), "_dailyObjectiveLocked");
  _stage.Views().CloseView(*_screen);
  // The view does not vanish at once, so the check for a leftover listener waits until the handle
  // is empty.
  _stage.WaitUntil([&] { return !_screen; });
  EXPECT_TRUE(_game->Bet->TotalBetChanged.IsEmpty());
}

TEST_F(MissionWidgetTest, CelebratesAnObjectiveFliesItsRewardsAndGoesOnWithTheNext) {
  const std::vector<std::shared_ptr<rewards::IReward>> rewards = {Coins(500), rewards::samples::Pack("orb"),
                                                                  rewards::samples::Pack("orb")};
  const auto mission = MakeMission("a", {MakeObjective("collect", 3, rewards), MakeObjective("spin")});
  _missions->Daily = {mission};
  Open();
  EnterGame(1);
  _stage.Wait(3);
  // The goal of the sample objectives is 10, so a progress of 5 makes 50%.
  Push(mission, MakeObjective("collect", 5, rewards));
  EXPECT_TRUE(_stage.Shows("50%"));

  // The new balance arrives before the completion, so the reward is already part of it when the
  // coins fly.
  SetServerCoins(500);
  Push(mission, MakeObjective("collect", 10, rewards));
  EXPECT_TRUE(_stage.Shows("100%"));
  // The two orb packs show in their wallet right away and cause one fetch, while the coins do not
  // fly before the completion panel.
  EXPECT_EQ(_stage.Container().Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(), 2);
  EXPECT_EQ(_uncollected->Fetches, 1);
  EXPECT_THAT(_flown, IsEmpty());
  _stage.Wait(1.7f);
  EXPECT_EQ(Part(), "_dailyObjectiveCompleted");
  EXPECT_THAT(_flown, ElementsAre("Coins"));
  EXPECT_EQ(ShownCoins(), 500);
  // Together 3.3 seconds after the completion: the celebration is over and the next objective of
  // the same mission takes the part.
  _stage.Wait(1.6f);
  EXPECT_EQ(Part(), "_dailyObjectiveProgress");
  EXPECT_TRUE(_stage.Shows("spin"));

  Push(mission, MakeObjective("spin", 10));
  EXPECT_EQ(Part(), "_dailyObjectiveProgress") << "the summary must wait for the celebration";
  _stage.Wait(3.4f);
  EXPECT_EQ(Part(), "AllMissionsCompleted");
}

TEST_F(MissionWidgetTest, CountsCoinsOnceWhenTheNextSpinStartsDuringTheCelebration) {
  const auto mission = MakeMission("a", {MakeObjective("collect"), MakeObjective("spin")});
  _missions->Daily = {mission};
  Open();
  EnterGame(1);
  _stage.Wait(3);
  SetServerCoins(500);
  Push(mission, MakeObjective("collect", 10, {Coins(500)}));
  _stage.Wait(1);
  // Brings the displayed balance to 500 before the coins have landed. The flight must not add its
  // 500 on top, which would show 1000.
  CoinWallet().SynchronizeDisplayBalance();  // as at the start of each spin
  _stage.Wait(1);
  EXPECT_THAT(_flown, ElementsAre("Coins"));
  EXPECT_EQ(ShownCoins(), 500);
}

TEST_F(MissionWidgetTest, CountsTheCoinsOfObjectivesThatItDoesNotCelebrate) {
  const auto mission = MakeMission("a", {MakeObjective("collect"), MakeObjective("spin")});
  _missions->Daily = {mission};
  Open();
  // In the lobby the widget shows a summary and celebrates nothing, yet the coins must fly and the
  // displayed balance must follow.
  EnterLobby();
  SetServerCoins(500);
  Push(mission, MakeObjective("collect", 10, {Coins(500)}));
  _stage.Wait(2);
  EXPECT_THAT(_flown, ElementsAre("Coins"));
  EXPECT_EQ(ShownCoins(), 500);
}

TEST_F(MissionWidgetTest, ShowsThatAnObjectivesTimeRanOutAndDecidesAgain) {
  const auto mission = MakeTimedMission();
  const auto objective = mission->Objectives[0];
  _missions->Daily = {mission};
  Open();
  EnterGame(1);
  _stage.Wait(3);
  EXPECT_EQ(Part(), "_timedObjectiveProgress");
  // An equal copy takes the place of the objective for which the countdown was started. The
  // comparison of texts below proves that the time still runs for it.
  Push(mission, objective->Clone());
  _stage.Step(2);
  const Names before = _stage.Texts();
  _game->Now = _game->Now + TimeSpan::FromSeconds(5);
  _stage.Step(2);
  EXPECT_NE(_stage.Texts(), before) << "progress must not stop the countdown";
  // 5 and 31 seconds make 36, past the deadline at 30.
  _game->Now = _game->Now + TimeSpan::FromSeconds(31);
  _stage.Step(2);
  EXPECT_EQ(Part(), "_missionExpired");
  // The missions change while the notice is up. When it ends after about 2 seconds, the widget has
  // to decide from the new state instead of returning to the old part.
  _missions->Daily.clear();
  _stage.Wait(2.1f);
  EXPECT_EQ(Part(), "NoMissionsAvailable");
}

TEST_F(MissionWidgetTest, ShowsThatTheChasesTimeRanOut) {
  StartChase();
  Open();
  EnterGame(1);
  _stage.Wait(3);
  EXPECT_EQ(Part(), "_missionChaseProgress");
  // One second past the chase's completion time, while its expiration time is still far off.
  _game->Now = _game->Now + TimeSpan::FromSeconds(31);
  _stage.Step(2);
  EXPECT_EQ(Part(), "MissionExpired");
  // Set during the notice, so that no valid chase is left when the widget decides again.
  _missions->HasExpired = true;
  _stage.Wait(2.1f);
  EXPECT_EQ(Part(), "NoMissionsAvailable");
}

TEST_F(MissionWidgetTest, ForgetsTheTimeForWhatIsComplete) {
  const auto mission = MakeTimedMission();
  _missions->Daily = {mission, MakeMission("b", {MakeObjective("spin")})};
  StartChase();
  // An hour ahead, so that neither mission drops out by its end time when the clock moves on by 31
  // seconds.
  mission->EndTime = _missions->Chase->EndTime = _game->Now + TimeSpan::FromHours(1);
  Open();
  EnterGame(1);
  _stage.Wait(15);
  Push(mission, MakeObjective("hurry", 10));
  Push(_missions->Chase, MakeObjective("c1", 10));
  // Leaves room for both celebrations, each a little over 3 seconds long, after which only the
  // mission b has something open.
  _stage.Wait(7);
  EXPECT_TRUE(_stage.Shows("spin"));
  // Past both 30-second deadlines: the completed objective and the completed chase must not bring
  // up a notice that their time ran out.
  _game->Now = _game->Now + TimeSpan::FromSeconds(31);
  _stage.Step(2);
  EXPECT_EQ(Part(), "_dailyObjectiveProgress");
}

TEST_F(MissionWidgetTest, AnnouncesThePremiumMission) {
  const auto prerequisite = [](int progress) {
    const auto objective = MakeObjective("buy", progress);
    objective->Type = MissionObjectiveType::CoinsBought;
    return objective;
  };
  const auto premium = MakeMission("p", {prerequisite(0), MakeObjective("p2")}, MissionDisplayType::PremiumMission);
  premium->Id = 7;
  _missions->Daily = {premium};
  Open();
  // No banner yet, as the root view still reports a game; it comes with the change to the lobby.
  EXPECT_THAT(_missions->Banners, IsEmpty());
  EnterLobby();
  EXPECT_THAT(std::exchange(_missions->Banners, {}), ElementsAre("available 7"));
  // Marks the mission as announced, so the pushes below report its prerequisite alone and not its
  // availability once more.
  _missions->SeenId = 7;
  Push(premium, prerequisite(5));
  EXPECT_THAT(std::exchange(_missions->Banners, {}), ElementsAre("progress"));
  Push(premium, prerequisite(10));
  EXPECT_THAT(_missions->Banners, ElementsAre("unlocked"));
}

TEST_F(MissionWidgetTest, AnnouncesChallengesChasesAndBoostedPoints) {
  const auto milestone = std::make_shared<SeasonalChallengeObjective>();
  // Has the same id as the chase's first objective, so a single push concerns both the challenge
  // and the chase.
  milestone->Objective = MakeObjective("c1");
  _missions->Challenges = {std::make_shared<seasons::SeasonalChallengeData>()};
  _missions->Challenges[0]->Objectives = {milestone};
  const auto boost = std::make_shared<api::shared::AllocatedItem>();
  // A factor of 1.5 means a surplus of 0.5, so for the 1000 points of the reward the notification
  // at the end has to name 500.
  boost->Value = 1.5;
  _screens->Boosts = {boost};
  _missions->Chase = MakeMission("chase", {MakeObjective("c1"), MakeObjective("c2")}, MissionDisplayType::MissionChase);
  Open();
  EnterGame(1);
  _stage.Wait(3);
  _stage.Container().Get<app::IUIStateModel>().UpdateState(UIState::IsPlaying, true);
  Push(_missions->Chase, MakeObjective("c1", 10, {rewards::samples::Value(rewards::RewardType::Zarnel, 1000)}));
  EXPECT_THAT(Notifications(),
              ElementsAre("SeasonalChallengeProgressNotification", "MissionChaseCompletedNotification"));
  // The challenge is reported once more after play has ended, and a second end of play must not
  // repeat it.
  for (int i = 0; i < 2; ++i) _game->PlayEnded();
  EXPECT_THAT(Notifications(), ElementsAre("SeasonalChallengeProgressNotification"));

  // The boosted points were in neither list above: they are announced after the celebration and
  // not together with the push.
  _stage.Wait(3.4f);
  ASSERT_EQ(_notifications->Queued.size(), 1u);
  // A cast to a reference throws on a different type, so a wrong notification fails the test
  // before its fields are read.
  const auto& points = dynamic_cast<notifications::BoostedZarnelNotification&>(*_notifications->Queued.front());
  EXPECT_EQ(points.ZarnelAmount, 500);
  EXPECT_EQ(points.Percentage, 0.5);
}

}  // namespace
}  // namespace qs::missions
