/*
 * Tests what happens when the backend acts on a request but its answer is lost or late. Each Case
 * names a route and the steps that send the request; SendRequest runs them, and from the last tap
 * on the interceptor passes requests on that route to Lose, which lets the backend act and then
 * spoils the answer. ExpectEverythingToBeRightSoon repairs the network and compares the client
 * with the backend, so it has to follow SendRequest. ExpectTheSameLobbyAfterARestart then checks
 * that a fresh start shows the same lobby.
 */
#pragma once

#include <algorithm>
#include <iterator>
#include <map>
#include <ostream>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "api/shared/records.h"
#include "base/text.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/backend/jackpot_tower.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/out_of_coins.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/seasons.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/descriptions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Endpoint = Descriptions::Endpoint;

// Built at the first call and then kept. The unnamed namespace gives each translation unit that
// includes this header its own copy.
const Descriptions& Api() {
  static const Descriptions api;
  return api;
}

// By its name, or because the client sends it at any time to make up for what it has missed.
bool IsRead(const Endpoint& each) {
  // The method GET alone does not make a read: "GET /collectables/open_box" is one of the cases
  // below, and asking it for a snapshot would itself open a box. So the operation's name must
  // contain "Get" too, unless the path is one of the catch-up steps.
  const auto& fetches = app::CatchUpStep::All();
  return (each.Method == "GET" && each.Operation.find("Get") != std::string::npos) ||
         std::ranges::find(fetches, each.Path, &app::CatchUpStep::Step::Route) != fetches.end();
}

// Case takes a LostAnswer by reference, and LostAnswer needs the complete Case as its parameter
// type, so one of them has to be declared first.
class LostAnswer;

// A request that takes something from the player or gives him something.
struct Case {
  const char* Name;
  // Method and path in one string, as RoutePattern takes it. Parts in braces such as {id} and
  // {host} are placeholders.
  const char* Route;
  // A plain function pointer, so the lambdas in kCases cannot capture anything. They reach the
  // fixture through the argument alone.
  void (*Send)(LostAnswer& player);  // with the taps that lead to the request

  // GoogleTest prints a test's parameter with this operator; without it, a failure would show the
  // bytes of the struct.
  friend std::ostream& operator<<(std::ostream& out, const Case& each) { return out << each.Route; }
};

// The backend acts on a request, but the client does not learn of it in time.
class LostAnswer : public Journey, public testing::WithParamInterface<Case> {
 public:
  // Spin hands Jackpot (1) and Bonus (2) to TriggerFeature as numbers, so reordering the names
  // would trigger something else.
  enum Feature { None, Jackpot, Bonus };  // of a native game's round

  using Journey::FailOnce;
  using Journey::GetBackend;
  using Journey::GetFeature;
  using Journey::GetPlayer;

  // The first of these calls starts the client, so a case can prepare the backend before.
  // The answers get lost from the last tap on.
  void Tap(const std::vector<const char*>& parts) {
    StartOnce();
    for (const char* const& each : parts) {
      // Compares addresses, not texts, which is why the loop variable is a reference. A case may
      // name the same button several times, such as "Overlay/Feed" five times in EventMilestone,
      // and Begin must run before the fifth tap and not before the first.
      if (&each == &parts.back()) Begin();
      Journey::Tap(each);
    }
  }
  void Spin(int gameId, Feature feature = None) {
    StartOnce();
    OpenGameByTaps(gameId);
    _stage.WaitForView(*views::ViewDefinitions::Game);
    _stage.Wait(1);
    // The feature has to be set before the spin is tapped, because it belongs to the round that
    // this tap starts.
    if (feature != None) _stage.Get<slots::IUnifiedPlayer>().TriggerFeature(feature);
    Tap({CanTap("SpinButton") ? "SpinButton" : "TolvarNativeView/Spin"});
  }
  void ClaimTopJackpot() {
    StartOnce();
    OpenGameByTaps(1);
    _stage.WaitForView(*views::ViewDefinitions::Game);
    // The push goes out once the game's view is open, and the button it brings is the last tap.
    AnnounceFile("pushes/after_spin_update.json");
    Tap({"ClaimButton"});
  }
  // The spins complete an objective of the game's mission, whose popup opens from the bar.
  void ClaimInGame(int gameId, int spins, const char* bar, const char* claim) {
    StartOnce();
    OpenGameByTaps(gameId);
    _stage.WaitForView(*views::ViewDefinitions::Game);
    _stage.Wait(1);
    // Advances the mission in the backend directly, so no real spins are needed. The wait that
    // follows gives the client time to show the progress before the bar is tapped.
    GetFeature<Missions>().Advance({{"total_spins", spins}}, gameId);
    _stage.Wait(5);
    Tap({bar, claim});
  }
  // For a request that the test sends without taps.
  template <class T>
  T& Model() {
    StartOnce();
    // There is no last tap here, so the network turns bad as soon as the model is handed out. Each
    // call does this again, so a case should ask for a model once, and only after the preparations
    // that the client should start with.
    Begin();
    return _stage.Get<T>();
  }
  // Does not start the client, so the tower is ready before the first tap. Returns the tower so
  // that a case can go on with Hide, GiveUp or EndIn.
  JackpotTower& Climb(int floor, JackpotTower::Floor state = JackpotTower::Floor::Ready) {
    auto& tower = GetFeature<JackpotTower>();
    tower.Enter(floor, state);
    return tower;
  }
  void ClaimCoinZappy() {
    // The item is added before the start, so the client receives it with its first data. The entry
    // in the metadata store can only follow once the client runs.
    GetFeature<AllocatedItems>().Add(
        GetBackend().File("pushes/coin_zappy_won.json")["rewards"][0]["value"]["rewards"][0]["value"]);
    StartOnce();
    _stage.Get<zarnel::IZappyWinMetadataStore>().AddCoinZappyWinEntry();
    Tap({"CoinZappyWinPopup/Panel/Claim"});
  }
  void EnterNextSeason() {
    // Set before the start, so that the season runs out while the client is in the lobby and the
    // announcement appears there.
    GetFeature<Seasons>().EndIn(10);
    StartOnce();
    WaitForWords("A new season is about to begin");
    WaitForWords("Continue");
    Tap({"SeasonEndPopup/Panel/Continue"});
  }
  void ClaimHeadStart() {
    GetFeature<Seasons>().Introduce();
    Start();  // the new season covers the lobby
    // Set by hand because StartOnce would call StartToLobby and wait for a lobby that is covered.
    // It keeps the Tap below from starting the client again. AfterTheStart does not run on this
    // path.
    _isStarted = true;
    Tap({"SeasonChangeUncollectedRewardsPopup/Panel/Claim", "NewSeasonView/Previous/Continue"});
  }
  // The player has seen the event's welcome.
  SnowyAdventure& Adventure() {
    auto& event = dynamic_cast<SnowyAdventure&>(GetFeature<LiveOps>().Game(kAdventure));
    // Called for its effect, the result is not needed. CollectCoinsOfAMole does the same with its
    // own event.
    event.Event();
    return event;
  }
  // Shows at once what it has cost, as a screen would.
  Task<> ReviveMissionChase() {
    // The case spawns this coroutine instead of waiting for it, so SendRequest goes on and can
    // watch for the backend's change while the retry is still waiting for an answer.
    GetFeature<Missions>().Advance({{"total_spins", 1}}, 4);
    co_await Model<missions::IMissionsModel>().RetryMission("chase").Ended();
    // Uses the stage and not Model, because Model would call Begin and turn the network bad again,
    // perhaps after the test has already repaired it.
    _stage.Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(wallet::CurrencyType::Diamonds);
  }
  // Hits a mole that hides coins, and collects them.
  void CollectCoinsOfAMole() {
    auto& parade = GetFeature<LiveOps>().Game("lantern_parade_runtime");
    parade.Event();
    StartOnce();
    // Goes to Journey::Tap directly. The Tap of this class would begin the bad network at the last
    // of these buttons, but the request of this case comes two taps later.
    for (const char* each : {"LiveOpsEventButton[0]/Body", "Stage0/Point", "MolePrizes/Start"}) Journey::Tap(each);
    Json saved;
    // Which mole hides what is known only when the backend has saved the field, so this waits for
    // the data to appear and keeps it for the search below.
    _stage.WaitUntil([&] { return !(saved = parade.Event()["collections"][0]["saved_data"]).IsNull(); });
    // The saved data is a string that holds JSON of its own, in which the holes are again a member
    // called "saved_data".
    const auto holes = Json::Parse(saved.As<std::string>())["saved_data"].Items();
    const auto coins = std::ranges::find_if(holes, [](const Json& each) { return each["Reward"].Or("") == "Coins_1"; });
    // The position of the hole is the number in the mole's name: coins in the third hole give
    // index 2 and "MolesField/Mole2/TapArea". The case relies on at least one hole with this
    // reward.
    const std::string mole = "MolesField/Mole" + std::to_string(coins - holes.begin()) + "/TapArea";
    Tap({mole.c_str(), "MoleCelebration/Collect"});
  }
  void CollectTournamentPrize() {
    // The client must be running before the push is announced, because the popup comes from the
    // push.
    StartOnce();
    AnnounceFile("pushes/tournament_win.json");
    Tap({"LeaderboardEndPopup/Panel/Won/Collect"});
  }

 protected:
  LostAnswer() {
    // Looks at the errors when the engine is destroyed, so that late ones count too. Only two
    // kinds are expected: the dropped connection, and the backend's refusal, which a repeated
    // request may meet. Any other error fails the test.
    _stage.Engine().At(Moment::Destroy) += [this] {
      for (const std::string& each : _stage.TakeErrors()) {
        EXPECT_THAT(each, testing::AnyOf(testing::HasSubstr(kFailure), testing::HasSubstr(kRefusal)));
      }
    };
    // The store and the sign-in answer by themselves, so the taps of a case need not deal with
    // their dialogs.
    GetStore().Preset = PlayStore::Outcome::Buy;
    GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
    // Only the route of the case is affected, and only while the network is bad. The other
    // requests of the same taps are served as usual, so Bet and Win can use the same spin and lose
    // different answers.
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      return _isNetworkBad && RoutePattern(GetParam().Route).Match(request) ? Lose(serve) : serve();
    });
  }

  void SendRequest() {
    GetParam().Send(*this);
    // Waits until the backend has really changed, not merely until a request has gone out. A
    // matching request that changes nothing does not end the wait.
    _stage.WaitUntil([this] { return _times > 0; }, 30);
  }

  void ExpectEverythingToBeRightSoon() {
    // The network stays bad for this time, so repeats that the client sends meanwhile are lost or
    // delayed as well.
    _stage.Wait(kBadSeconds);
    _isNetworkBad = false;
    FindBackToTheLobby();
    const auto isRight = [this] { return WrongBalances().empty() && ClientsBelongings() == BackendsBelongings(); };
    // Catching up may take the client a while, so this looks once a second, up to 60 times, and
    // stops as soon as all agrees. The expectations below then run once more for their messages.
    for (int second = 0; second < 60 && !isRight(); ++second) _stage.Wait(1);
    EXPECT_EQ(WrongBalances(), "");
    EXPECT_EQ(ClientsBelongings(), BackendsBelongings());
    // Lose counts each request that changed the backend. A repeat that was carried out again
    // during the bad time makes this 2.
    EXPECT_EQ(_times, 1) << "the backend took or gave more than once";
  }

  // Nothing is offered that is gone, and nothing is missing.
  void ExpectTheSameLobbyAfterARestart() {
    // Read before the restart, when the client has put itself right without one. The new start
    // takes its state from the backend, so a difference shows something that the client had kept
    // or missed.
    const auto lobby = ReadLobby();
    ExpectBackendsBalance();
    SoftRestart();
    FindBackToTheLobby();
    EXPECT_EQ(lobby, ReadLobby());
  }

  // The client may repeat the request, but the backend must not act again.
  ScriptedAnswer Lose(const std::function<ScriptedAnswer()>& serve) {
    // Snapshots before and after serving show whether the backend acted, whatever kind of request
    // it was. A repeat that the backend recognises leaves both equal and is not counted.
    const auto before = AllThatTheBackendTells();
    ScriptedAnswer answer = serve();
    const auto after = AllThatTheBackendTells();
    if (after != before) ++_times;
    for (const auto& [path, told] : after) {
      // Both snapshots ask the same endpoints, so the path is there; at() would throw if one were
      // missing.
      const std::string& former = before.at(path);
      // A change in the player's record alone, such as new coins, counts in _times but does not
      // put the path on this list. The texts are compared first, so only answers that differ are
      // parsed.
      if (former != told && WithoutPlayer(former) != WithoutPlayer(told)) _changedAnswers.insert(path);
    }
    // In both branches the backend has already served the request. Only what the client gets to
    // know is different.
    if (_isLate) {
      answer.Seconds += kBadSeconds;
    } else {
      answer.Fault = Mishap::Drop;
    }
    return answer;
  }

  // Runs once, right after StartToLobby and before the first tap.
  virtual void AfterTheStart() {}
  // Runs at the start of Begin, while the network is still good.
  virtual void BeforeTheRequest() {}

  static constexpr const char* kRefusal = "The backend cannot do this now";

  bool _isLate = false;  // the answers arrive after some seconds, instead of never
  // Set by Begin and cleared by ExpectEverythingToBeRightSoon. The interceptor reads it for each
  // request.
  bool _isNetworkBad = false;
  int _times = 0;                         // that the backend took or gave something
  std::set<std::string> _changedAnswers;  // the paths of those that tell of it, apart from the player's record

 private:
  // Serves both as the delay of a late answer and as the time for which the network stays bad
  // after the backend has acted.
  static constexpr float kBadSeconds = 6;
  static constexpr const char* kAdventure = "lagoon_dive_runtime";
  static constexpr const char* kFailure = "The server closed the connection without an answer";

  void Begin() {
    BeforeTheRequest();
    _isNetworkBad = true;
  }

  void StartOnce() {
    // The flag is set before the start, so a tap made in AfterTheStart finds it set and does not
    // start the client a second time.
    if (std::exchange(_isStarted, true)) return;
    StartToLobby();
    AfterTheStart();
  }

  // By path.
  std::map<std::string, std::string> AllThatTheBackendTells() {
    // A start itself would begin the next season.
    std::map<std::string, std::string> all = {{"/init", GetBackend().AnswerFor("/init", Request({})).ToString()},
                                              {"", GetFeature<LiveOps>().Game(kAdventure).Summary().ToString()}};
    for (const Endpoint& each : Api().Endpoints()) {
      // Only reads may be asked here, because Lose takes a snapshot on either side of the request,
      // and a snapshot that changed something would be taken for the request's own effect.
      if (!IsRead(each) || !GetBackend().HasRoute(each.Method, each.Path)) continue;
      if (each.Path == "/journeys") continue;  // how far a tutorial has got is nothing that the player owns
      if (each.Path == "/auth") continue;      // each token is a new one
      // emplace keeps the entry that is already there, so the answer stored first for a path
      // stays.
      all.emplace(each.Path, GetBackend().Ask(each.Method, each.Path).Body);
    }
    return all;
  }

  // The client tells by their version which of two player records is newer.
  static JsonObject WithoutPlayer(const std::string& answer) {
    // An empty answer counts as an object without members and is not parsed.
    JsonObject members = answer.empty() ? JsonObject() : Json::Parse(answer).Members();
    members.erase("user");
    return members;
  }

  // Without timers and large amounts, because the jackpots grow.
  std::multiset<std::string> ReadLobby() {
    // The result is a multiset, so the order of the texts does not matter but their number does: a
    // button shown twice differs from one shown once.
    ReachLobby();
    WaitForWords("Support");  // this button comes half a minute after the others
    std::multiset<std::string> all;
    for (const std::string& each : _stage.Texts()) {
      const bool isNumber = each.find_first_not_of("0123456789,:") == std::string::npos;
      // Drops texts made only of digits with a comma or colon, so "12:30" and "1,250,000" go.
      // "250" stays because it has no separator, and "Level 5" because it is no number.
      if (!isNumber || each.find_first_of(",:") == std::string::npos) all.insert(each);
    }
    return all;
  }

  std::set<std::string> ClientsBelongings() {
    std::set<std::string> all;
    for (const auto& each : _stage.Get<rewards::IUncollectedRewardsModel>().UncollectedRewards()) {
      // The prefix keeps a reward and an item with the same id apart. BackendsBelongings has to
      // build exactly the same texts, as the two sets are compared directly. A reward without an
      // id becomes "reward 0".
      all.insert("reward " + std::to_string(each->UncollectedRewardId.value_or(0)));
    }
    for (const auto& each : _stage.Get<rewards::IAllocatedItemsModel>().AllocatedItems()) {
      all.insert("item " + each->GetAllocatedItemId());
    }
    return all;
  }
  std::set<std::string> BackendsBelongings() {
    // Asks the backend itself and not the client, so the result shows what is really there, even
    // when the client has not caught up.
    const auto ask = [&](const char* path) { return Json::Parse(GetBackend().Ask("POST", path).Body); };
    std::set<std::string> all;
    for (const Json& each : ask("/rewards/uncollected")["uncollected_rewards"].Items()) {
      all.insert("reward " + each["uncollected_reward_id"].ToString());
    }
    for (const Json& each : ask("/init")["allocated_items"].Items()) {
      all.insert("item " + each["allocated_item_id"].Or(""));
    }
    return all;
  }

  bool _isStarted = false;
};

// Ids of the games that the cases spin. Game 22 reports its jackpot to another route than game 6,
// so each has a case of its own.
constexpr int kNativeGame = 6, kNativeGameOfVersion1 = 22, kScriptGame = 7;
// The number in brackets picks one of the event buttons. The event with the moles uses button 0.
constexpr const char* kAdventureButton = "LiveOpsEventButton[1]/Body";

// Preparations come before Tap or Model, because these start the client and it should find them at
// its start. The last tap must be the one that leads to the request, as the answers get lost from
// there on. Cases may make the same taps and differ only in the route, such as Summon and
// CharmLevels.
const Case kCases[] = {
    {"AllOrbs", "POST /rewards/collect", [](LostAnswer& player) { player.Tap({"OrbsButton", "CollectAll"}); }},
    {"Gift", "POST /rewards/collect",
     [](LostAnswer& player) {
       player.GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "coins"}, {"value", 250'000}});
       player.Tap({"UncollectedPersistenceRewards/Panel/Claim"});
     }},
    {"TierMilestone", "POST /rewards/collect",
     [](LostAnswer& player) {
       // The added zarnel makes this milestone ready to collect. BoughtMilestone uses the same row
       // without it and pays with diamonds instead.
       player.GetPlayer().Add("zarnel", 200);
       player.Tap({"RewardsButton", "MilestoneRewardItemView[1]/Collect"});
     }},
    {"FrenzyTicket", "POST /rewards/collect",
     [](LostAnswer& player) {
       for (const Json& each : player.GetBackend().File("pushes/frenzy_ticket.json")["rewarded"].Items()) {
         player.GetFeature<Rewards>().Grant("calendar_engagement", "", each["item"]);
       }
       player.Tap({"FrenzyTicket/Ticket"});
     }},
    {"SeasonalChallenge", "POST /rewards/collect",
     [](LostAnswer& player) {
       player.GetFeature<Missions>().Advance({{"total_spins", 10}}, 1);
       player.Tap(
           {"MissionsButton", "SeasonView_MissionHub/Challenges/Button", "SeasonalChallengeItem[0]/Open/Claims/0"});
     }},
    {"MissionMilestone", "POST /rewards/collect",
     [](LostAnswer& player) { player.ClaimInGame(14, 3, "PersistenceV3Bar/Widget", "PersistenceRow/Collect"); }},
    {"PlanetRewards", "POST /rewards/collect",
     [](LostAnswer& player) { player.ClaimInGame(21, 2, "PersistenceV4Bar/Widget", "Planets/0/Tooltip/Tip/Collect"); }},
    {"FreeCard", "POST /rewards/collect",
     [](LostAnswer& player) {
       player.GetBackend().Announce(player.GetBackend().File("pushes/crm_rolling_offer.json"));
       player.Tap({"Popup_MultiTargetCrm/_imageButton", "Card1/Purchase"});
     }},
    {"PaidCard", "POST /payments",
     [](LostAnswer& player) {
       player.GetBackend().Announce(player.GetBackend().File("pushes/crm_rolling_offer.json"));
       // The first purchase takes the free card, as in FreeCard, over a good network. The second
       // one is paid for, and its answer gets lost.
       player.Tap({"Popup_MultiTargetCrm/_imageButton", "Card1/Purchase", "Card1/Purchase"});
     }},
    {"Offer", "POST /crm/log",
     [](LostAnswer& player) {
       player.GetBackend().Announce(player.GetBackend().File("pushes/crm_rewards.json"));
       player.Tap({"Popup_MultiTargetCrm/_imageButton"});
     }},
    {"GiftOnATile", "POST /crm/log",
     [](LostAnswer& player) {
       player.GetBackend().Announce(player.GetBackend().File("pushes/crm_tile_gift.json"));
       player.Tap({"CrmTileView/Images"});
     }},
    {"InboxItem", "POST /inbox/external/v1/inbox/item/{id}",
     [](LostAnswer& player) { player.Tap({"InboxButton", "Collect"}); }},
    {"TutorialGift", "POST /journeys/advance",
     [](LostAnswer& player) {
       player.GetFeature<Tutorials>().Offer("diamonds_tutorial_journey");
       player.Tap({"FTUE_Diamonds_Intro_Popup/Panel/Claim"});
     }},
    {"OrbForDiamonds", "POST /trade/actions/perform",
     [](LostAnswer& player) {
       player.Tap({"OrbsButton", "PurpleTile", "Trade/Buttons/Buy", "DiamondsConfirmationPopup/_confirmButton"});
     }},
    {"PremiumMission", "POST /trade/actions/perform",
     [](LostAnswer& player) {
       player.Tap({"MissionsButton", "SeasonView_MissionHub/Special/Button", "PremiumMissionItem/Trade/Buy",
                   "DiamondsConfirmationPopup/_confirmButton"});
     }},
    {"PackReward", "POST /trade/actions/perform",
     [](LostAnswer& player) {
       player.GetFeature<Missions>().Advance({{"total_spins", 15}}, 60);
       player.Tap({"PackButton", "BuyPack", "Panel/Ok", "ClaimReward[0]"});
     }},
    {"Summon", "POST /trade/actions/perform",
     [](LostAnswer& player) { player.Tap({"CharmsButton", "CharmsHub/Summon", "CharmsShardView/Summons/First"}); }},
    {"CharmLevels", "POST /charms/upgrade",
     [](LostAnswer& player) { player.Tap({"CharmsButton", "CharmsHub/Summon", "CharmsShardView/Summons/First"}); }},
    {"CharmInTheSocket", "POST /charms/socket",
     [](LostAnswer& player) { player.Tap({"CharmsButton", "CharmsHub/Play/Button"}); }},
    {"CharmUses", "POST /trade/actions/perform",
     [](LostAnswer& player) {
       player.GetPlayer().Add("paper_frog_fragment", 10);
       // No button asks for this trade. With the fragments at hand, opening the charms is enough
       // to send it.
       player.Tap({"CharmsButton"});
     }},
    {"HoldAndSpin", "POST /bonuses/collect", [](LostAnswer& player) { player.Tap({"BonusArea/Play"}); }},
    {"DailyWheel", "POST /bonuses/collect",
     [](LostAnswer& player) {
       // Ends the waiting time, so that the wheel can be spun as soon as the lobby is reached.
       player.GetFeature<DailyWheel>().EndWait();
       player.Tap({"DailySpin_View/_spinButton"});
     }},
    {"Respin", "POST /bonuses/collect",
     [](LostAnswer& player) {
       player.GetFeature<DailyWheel>().EndWait();
       player.Tap({"DailySpin_View/_spinButton", "DailySpin_View/_skipButton", "DailySpin_View/_continueButton",
                   "DailySpin_RewardsPopup/_unlockButton", "DiamondsConfirmationPopup/_confirmButton"});
     }},
    {"PrizeWheel", "POST /bonuses/collect",
     [](LostAnswer& player) {
       player.GetFeature<OutOfCoins>().OfferWheel();
       // Spins twice, and only the second spin comes after the network has turned bad.
       player.Tap({"PrizeWheel/Claim", "View_OOC_Wheel/Fit/Spin", "View_OOC_Wheel/Fit/Spin"});
     }},
    {"GiftWheel", "POST /bonuses/collect",
     [](LostAnswer& player) {
       player.GetBackend().Announce(player.GetBackend().File("pushes/crm_zarnel_wheel_gift.json"));
       player.Tap({"Popup_MultiTargetCrm/_imageButton", "ZW_SpinView/Content/Wheel/Spin"});
     }},
    {"BoughtWheel", "POST /payments",
     [](LostAnswer& player) {
       player.GetBackend().Announce(player.GetBackend().File("pushes/crm_zarnel_wheel.json"));
       player.Tap({"Popup_MultiTargetCrm/_imageButton", "ZW_ShopPopup/Content/Offer/Buy"});
     }},
    {"GoldenCase", "POST /reward_chase/collect",
     [](LostAnswer& player) {
       player.GetBackend().Announce(player.GetBackend().File("pushes/golden_case_bought.json"));
       player.Tap({"GoldenCases_ResumptionView/Panel/Ok", "Board/Case3/Lid"});
     }},
    {"CoinZappy", "POST /bonuses/collect", [](LostAnswer& player) { player.ClaimCoinZappy(); }},
    {"FreeCoins", "POST /bonuses/collect",
     [](LostAnswer& player) {
       player.GetFeature<OutOfCoins>().OfferCoins();
       player.Tap({"FreeCoins/Claim"});
     }},
    {"Planet", "POST /starscapes/v2/purchase_planet",
     [](LostAnswer& player) {
       player.GetBackend().GetPlayer().Add("gems", 10);
       player.Tap({"StarscapesButton", "StarscapesSectorItem[0]", "ConstellationItem[0]",
                   "StarscapesSectorView/_planetShopButton", "PlanetItemView[0]/_purchaseButton"});
     }},
    {"SkippedWait", "POST /bonuses/skip_cooldown",
     [](LostAnswer& player) {
       // With nothing in the stack the bonus has to be waited for, and so there is a wait to skip.
       player.GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}});
       player.Tap({"Diamonds/Skip", "DiamondsConfirmationBonusPopup/_confirmButton"});
     }},
    {"MissionRetry", "POST /missions/retry", [](LostAnswer& player) { Spawn(player.ReviveMissionChase()); }},
    {"MissionReplay", "POST /missions/replay_mission",
     [](LostAnswer& player) {
       player.GetFeature<Missions>().Advance({{"total_spins", 1}}, 1);
       player.Model<missions::IMissionsModel>().ReplayMission("warm-up", 1);
     }},
    {"HeadStart", "POST /bonuses/collect", [](LostAnswer& player) { player.ClaimHeadStart(); }},
    {"NewSeason", "POST /season", [](LostAnswer& player) { player.EnterNextSeason(); }},
    {"Purchase", "POST /payments",
     [](LostAnswer& player) { player.Tap({"BuyButtonSale", "Coins/ShopListRewardPackBundleItem/Buy"}); }},
    {"SupremeWheel", "POST /payments",
     [](LostAnswer& player) {
       player.GetFeature<DailyWheel>().EndWait();
       // Starts like Respin but leaves through the purchase button, so the answer that gets lost
       // is that of a payment.
       player.Tap({"DailySpin_View/_spinButton", "DailySpin_View/_skipButton", "DailySpin_View/_purchaseButton"});
     }},
    {"ResumedPurchase", "POST /payments/process_unconsumed",
     [](LostAnswer& player) {
       // The first payment has to fail so that a purchase is left to resume. Its route is not that
       // of the case, which is why the failure is arranged separately.
       player.FailOnce("POST /payments");
       player.Tap({"PackButton", "BuyPack", "Popup_Error/_button", "PaymentResumptionRequired/Panel/Continue"});
     }},
    {"TournamentPrize", "POST /tournaments/collect", [](LostAnswer& player) { player.CollectTournamentPrize(); }},
    {"CardBox", "GET /collectables/open_box",
     [](LostAnswer& player) { player.Tap({"CollectablesButton", "CollectablesTableCard[0]"}); }},
    {"AllCardBoxes", "GET /collectables/open_boxes",
     [](LostAnswer& player) { player.Tap({"CollectablesButton", "RevealAll"}); }},
    {"CardLevels", "POST /collectables/upgrade_item_level",
     [](LostAnswer& player) { player.Tap({"CollectablesButton", "RevealAll", "CollectablesCardsRevealView/Claim"}); }},
    {"CardTrade", "POST /collectables/trade",
     [](LostAnswer& player) {
       // 12 points are enough for the trade of 10 below. They are added before Model starts the
       // client.
       player.GetFeature<Collectables>().AddTradePoints(12);
       player.Model<collectables::ICollectablesAlbumCardsModel>().Trade(10).Ignore();
     }},
    {"CardSet", "POST /collectables/upgrade_set",
     [](LostAnswer& player) {
       // The negative count takes boxes away.
       player.GetFeature<Collectables>().AddBoxes(1, -3);  // they would open first
       player.GetFeature<Collectables>().CompleteSet(1);
       player.Tap({"CollectablesButton"});
     }},
    {"CardLetters", "POST /collectables/update_items",
     [](LostAnswer& player) {
       // The order matters here: the client starts with the set incomplete, the backend completes
       // it, and only the refresh lets the client find out and send its request.
       auto& cards = player.Model<collectables::ICollectablesModel>();
       player.GetFeature<Collectables>().CompleteSet(5);
       cards.Refresh().Ignore();
     }},
    {"CardReplay", "POST /collectables/replay_set",
     [](LostAnswer& player) {
       player.GetFeature<Collectables>().CompleteSet(4);
       player.Model<collectables::ICollectablesAlbumUpgradeModel>().ReplaySet(4).Ignore();
     }},
    {"Wildcard", "GET /collectables/apply_wildcard",
     [](LostAnswer& player) {
       player.GetFeature<Collectables>().AddBoxes(1, -3);  // they would open first
       player.GetFeature<Collectables>().AddWildcard(9);
       player.Tap({"CollectablesButton", "Wildcards/Open", "Wildcard/Body", "WildCardsRevealView/Confirm",
                   "WildcardTile[2]", "WildcardsHome/Confirm"});
     }},
    {"BoughtMilestone", "POST /zarnel_rewards/unlock_milestone",
     [](LostAnswer& player) {
       player.Tap(
           {"RewardsButton", "MilestoneRewardItemView[1]/Trade/Buy", "DiamondsConfirmationPopup/_confirmButton"});
     }},
    {"TowerRun", "POST /reward_tower/unlock",
     [](LostAnswer& player) {
       // A run that was given up is over, so the tower offers a paid entry and not a door.
       player.Climb(1).GiveUp();
       player.Tap({"ExpandButton", "JackpotTowerButton", "JackpotTower_PaidEntryPopup/Panel/Trade/Buy/Claim",
                   "DiamondsConfirmationPopup/_confirmButton"});
     }},
    {"TowerDoor", "POST /reward_tower/select_door",
     [](LostAnswer& player) {
       player.Climb(1).Hide({JackpotTower::Door::Key});
       player.Tap({"ExpandButton", "JackpotTowerButton", "Floor 1/Door1/Leaf"});
     }},
    {"TowerOrb", "POST /trade/actions/perform",
     [](LostAnswer& player) {
       player.GetPlayer().Add("jackpot_tower_currency_7", 3);
       // The door and the taps are those of TowerDoor. What the player already owns makes the key
       // found there lead on to a trade, whose answer is the one that gets lost.
       player.Climb(1).Hide({JackpotTower::Door::Key});
       player.Tap({"ExpandButton", "JackpotTowerButton", "Floor 1/Door1/Leaf"});
     }},
    {"TowerRetry", "POST /reward_tower/retry",
     [](LostAnswer& player) {
       player.Climb(2, JackpotTower::Floor::Fail);
       player.Tap({"ExpandButton", "JackpotTowerButton", "JackpotTower_PopupWrongDoor/Panel/Trade/Buy/Retry",
                   "DiamondsConfirmationPopup/_confirmButton"});
     }},
    {"TowerRewards", "POST /reward_tower/collect",
     [](LostAnswer& player) {
       player.Climb(8, JackpotTower::Floor::Completed);
       player.Tap({"ExpandButton", "JackpotTowerButton", "JackpotTower_PopupFinalReward/Panel/Claim"});
     }},
    {"TowerKeys", "POST /trade/actions/perform",
     [](LostAnswer& player) {
       // A negative time puts the end of the tower in the past, so the client finds it over at the
       // start and offers to exchange what is left.
       player.Climb(1).EndIn(-5);
       player.GetPlayer().Add("jackpot_tower_currency_7", 3);
       player.Tap({"JackpotTower_EndRewards/Panel/Claim"});
     }},
    {"EventCandy", "POST {host}/live_ops/collectibles/trade",
     [](LostAnswer& player) {
       player.Adventure();
       player.Tap({kAdventureButton, "Overlay/Feed"});
     }},
    {"EventMilestone", "POST {host}/live_ops/minigames/play",
     [](LostAnswer& player) {
       player.Adventure();
       // The first four feeds go through normally. The fifth reaches the milestone, and the route
       // of this case is the one that it leads to.
       player.Tap({kAdventureButton, "Overlay/Feed", "Overlay/Feed", "Overlay/Feed", "Overlay/Feed", "Overlay/Feed"});
     }},
    {"EventCandyBack", "POST {host}/live_ops/collectibles/sell",
     [](LostAnswer& player) {
       // The candies must have been bought before the stage ends, or there would be nothing to
       // sell back. The expectation makes a failed preparation visible.
       EXPECT_TRUE(player.Adventure().Trade(SnowyAdventure::kFedCandy, 3));
       player.Adventure().EndStage();
       player.Tap({kAdventureButton, "SnowyStageReset/Panel/Continue"});
     }},
    {"EventGift", "POST {host}/live_ops/events/item_generator/collect",
     [](LostAnswer& player) {
       player.Adventure();
       player.Tap({kAdventureButton, "Overlay/Gift/Collect"});
     }},
    {"EventCoins", "POST {host}/live_ops/rewards/collect", [](LostAnswer& player) { player.CollectCoinsOfAMole(); }},
    {"EventReplay", "POST {host}/live_ops/events/replay",
     [](LostAnswer& player) {
       // The event has to be complete before the client opens it, because only then is a replay
       // offered.
       player.Adventure().Complete();
       player.Tap({kAdventureButton, "Replay/Panel/Continue"});
     }},
    {"SignIn", "POST /social_networks/connect",
     [](LostAnswer& player) { player.Tap({"ProfileButton", "_facebookConnectButton"}); }},
    {"OtherAccount", "POST /social_networks/migrate",
     [](LostAnswer& player) {
       player.Tap({"ProfileButton", "_googleConnectButton", "_otherAccountDetails/_confirmButton"});
     }},
    {"ScriptGame", "POST {host}/script_games/process_spin", [](LostAnswer& player) { player.Spin(kScriptGame); }},
    {"NativeGame", "POST /providers/tolvar/process_spin", [](LostAnswer& player) { player.Spin(kNativeGame); }},
    {"Bet", "POST /providers/tolvar/place_bet",
     [](LostAnswer& player) { player.Spin(kNativeGame, LostAnswer::Bonus); }},
    {"Win", "POST /providers/tolvar/settle_bet",
     [](LostAnswer& player) { player.Spin(kNativeGame, LostAnswer::Bonus); }},
    {"CrashBet", "POST /providers/crash_game/place_bet",
     [](LostAnswer& player) { player.Tap({"ExpandButton", "CrashGameButton", "PlaceBet"}); }},
    {"CrashCashOut", "POST /providers/crash_game/settle_bet",
     [](LostAnswer& player) { player.Tap({"ExpandButton", "CrashGameButton", "PlaceBet", "CashOut"}); }},
    {"Jackpot", "POST /providers/tolvar/trigger_jackpot_win",
     [](LostAnswer& player) { player.Spin(kNativeGame, LostAnswer::Jackpot); }},
    {"JackpotOfVersion1", "POST /providers/tolvar/jackpot_win",
     [](LostAnswer& player) { player.Spin(kNativeGameOfVersion1, LostAnswer::Jackpot); }},
    {"CoinsOfAJackpot", "POST /jackpots/collect",
     [](LostAnswer& player) { player.Spin(kNativeGame, LostAnswer::Jackpot); }},
    {"CoinsOfTheTopJackpot", "POST /jackpots/collect", [](LostAnswer& player) { player.ClaimTopJackpot(); }},
};

// Compares the whole text of the route, so "GET /collectables/open_box" yields CardBox but not
// AllCardBoxes. The cases keep the order of the table, and an unknown route gives an empty list.
std::vector<Case> CasesOf(std::string_view route) {
  std::vector<Case> all;
  std::ranges::copy_if(kCases, std::back_inserter(all), [&](const Case& each) { return each.Route == route; });
  return all;
}

}  // namespace
}  // namespace qs::sandbox
