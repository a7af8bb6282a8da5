/*
 * Moves the player between two game accounts from many states of the client and checks that texts,
 * requests, balances and models hold nothing of the account before. A test prepares the backend,
 * calls Begin, which records the lobby for comparison, brings the client into some state and calls
 * ChangeAccount, which signs in, waits for the restart and makes the checks. ChangeAccount works
 * in both directions, so tests can repeat it in a loop. After Begin the answers come late, so that
 * requests are still open when the account changes.
 */
#include <algorithm>
#include <filesystem>
#include <functional>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "api/gdpr/client.h"
#include "base/enum_name.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/trophy_data.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/offers/rolling_offer_model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/seasons/battle_passes/battle_passes_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/ui/button.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/out_of_coins.h"
#include "sandbox/test/journeys/counter_watch.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using account::AccountType;
using views::CataloguedView;
using views::ViewDefinitions;

// The sets of ListSets are dealt out in turn: with 7 sets, shard 0 gets the sets 0, 3 and 6, shard
// 1 gets 1 and 4, and shard 2 gets 2 and 5. The test's parameter is the index of its first set.
constexpr int kShards = 3;
// Frames that run after a view is opened or closed or a lobby button is tapped, so that the client
// can send its requests before the account changes.
constexpr int kFramesToAsk = 8;
// Added to the time of an answer while _areAnswersLate is set. It has to outlast the kFramesToAsk
// frames, or the requests would be answered before the change.
constexpr double kLateSeconds = 1;
// Long enough that the client restarts when it comes back from the background, which EveryView
// counts on.
constexpr int kLongBreakSeconds = 3600;

// The objects and lists of objects in answers without which the client does not work.
constexpr std::string_view kNeeded[] = {
    "ab_testing",       "asset_files",
    "bet_restrictions", "channels",
    "currencies",       "feature_flags",
    "game_categories",  "game_configurations",
    "games_config",     "lobby_components_json",
    "settings",         "user",
    "websocket",        "websockets",
};

// The answer for a player who has no missions, offers, rewards...
Json Poor(const Json& answer) {
  // Only objects are thinned out. An array comes back whole, so a needed list keeps its elements
  // with all that they contain.
  if (!answer.IsObject()) return answer;
  JsonObject members;
  for (const auto& [name, each] : answer.Members()) {
    const bool isNeeded = std::ranges::count(kNeeded, name) > 0;
    // Keeps needed members, plain values and lists of plain values, and thins out a needed object
    // in turn. {"level": 5, "offer": {"id": 1}, "missions": [{"id": 2}], "user": {"name": "A",
    // "gift": {}}} becomes {"level": 5, "missions": [], "user": {"name": "A"}}.
    if (isNeeded || !(each.IsObject() || each[0].IsObject())) {
      members[name] = Poor(each);
    } else if (each.IsArray()) {
      // A list of objects stays as an empty list, while an object that isn't needed vanishes
      // together with its name.
      members[name] = JsonArray();
    }
  }
  return members;
}

// What is on the blocker's layer are panels, which IInteractionManager shows.
std::vector<const CataloguedView*> ListViews() {
  std::vector<const CataloguedView*> views = ViewDefinitions::All();
  std::erase_if(
      views, [](const CataloguedView* each) { return (*each)->LayerId == views::ViewLayerNames::InteractionBlocker; });
  return views;
}

// Sets of views that can be open at the same time: one of each layer, from the bottom to the top.
std::vector<std::vector<const CataloguedView*>> ListSets() {
  std::vector<std::vector<const CataloguedView*>> sets;
  std::map<std::string, std::size_t> counts;
  // The n-th view of a layer goes into the n-th set. If one layer has the views a1 and a2 and
  // another has only b1, the sets are {a1, b1} and {a2}. So there are as many sets as the fullest
  // layer has views.
  for (const CataloguedView* each : ListViews()) {
    const std::size_t index = counts[(*each)->LayerId]++;
    // Without max, a view of a layer that has had fewer views so far would cut off the sets that a
    // fuller layer has already made.
    sets.resize(std::max(sets.size(), index + 1));
    sets[index].push_back(each);
  }
  return sets;
}

// The person changes between the two game accounts. Each has its own texts, amounts and ids (AccountMarks), so whatever
// the client keeps of the former one gives itself away, also in features that are added later.
class AnotherAccount : public Journey {
 protected:
  AnotherAccount() {
    _counters->Stop();  // the client gets marked balances
    GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
    GetBackend().SharedByAccounts["social_bonus"] = "paid";  // it would cover the lobby
    // Account() is still the first account here, so a sign-in with Facebook leads back to it.
    // ChangeAccount needs this for each second change.
    Json& accounts = GetBackend().SharedByAccounts["social_accounts"];
    accounts = Merged(accounts, JsonObject{{"facebook-ada", JsonObject{{"game_account_id", Account()}}}});
    // The account is looked up for each answer and after serve has run, so what counts is the
    // account that is current once the request has been served.
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      ScriptedAnswer answer = serve();
      // ChangeAccount waits for the answers about social networks, so these come without the extra
      // delay.
      if (_areAnswersLate && !request.Path.starts_with("/api/social_networks/")) answer.Seconds += kLateSeconds;
      // While _poorAccount is empty, no account matches and the answers stay whole. Bodies that
      // don't begin with a brace, such as lists, are passed on unparsed.
      if (Account() == _poorAccount && answer.Body.starts_with('{')) {
        answer.Body = Poor(Json::Parse(answer.Body)).ToString();
      }
      return answer;
    });
  }

  // The id of the current account in the backend. It changes during ChangeAccount, so whoever
  // wants to compare has to keep a copy, as _former does.
  std::string Account() { return GetPlayer().Get("game_account_id").As<std::string>(); }

  // Call it after the backend has been prepared. The lobby is recorded before the answers become
  // late, and ChangeAccount expects to find exactly these views and states again.
  void Begin() {
    StartToLobby();
    _lobby = OpenViewsAndStates();
    _areAnswersLate = true;
  }

  // Some samples show nothing that the sandbox has, so their views would close at once.
  std::shared_ptr<views::IPayloadInjector> ContentOf(const CataloguedView& view) {
    using tutorials::TutorialEvent;
    static constexpr std::pair<const CataloguedView&, TutorialEvent> kTutorials[] = {
        {ViewDefinitions::TutorialJourneyView, TutorialEvent::WildCardObtained},
        {ViewDefinitions::CollectablesWildCardsTutorialJourneyView, TutorialEvent::WildCardObtained},
        {ViewDefinitions::CharmsTutorialJourneyView, TutorialEvent::CharmsSummonUnlock},
        {ViewDefinitions::SpinToWinNextGenJourneyView, TutorialEvent::SpinToWinNextGen}};
    // The table holds references, so equal addresses mean the same entry of the catalogue.
    for (const auto& [each, event] : kTutorials) {
      if (&each != &view) continue;
      return views::Payload(std::make_shared<const tutorials::JourneyTutorialPayload>("", event));
    }
    if (&view == &ViewDefinitions::CrmLobbyView) {
      auto& inbox = _stage.Get<inbox::ICrmInboxModel>();
      // The inbox has to be fetched before its items are read. If it turns out empty, the general
      // sample at the end is used.
      Await(inbox.RefreshInbox());
      const auto items = inbox.InboxItems().Value().ToVector();
      if (!items.empty()) return views::Payload(items.front());
    }
    if (&view == &ViewDefinitions::CollectablesHome) {
      GetFeature<Collectables>().AddBoxes(1, -3);  // they would open first
      // Lets the model learn of the boxes taken away in the backend before the view reads it.
      Await(_stage.Get<collectables::ICollectablesModel>().Refresh());
    }
    return views::ViewSample::PayloadOf(view, _stage.Container());
  }
  // Returns when the opening is done and some frames have run, while requests of the view may
  // still be unanswered.
  void Open(const CataloguedView& view) {
    const auto opening = _stage.Get<views::IQuellstarViewManager>().OpenViewAsync(view, ContentOf(view));
    _stage.WaitUntil([&] { return opening.IsDone(); });
    _stage.Step(kFramesToAsk);
  }
  // The screen that loads the lobby leads to it at once, and here the player has no receipts.
  bool ClosesAtOnce(const CataloguedView& view) {
    return &view == &ViewDefinitions::LobbyPreloader || &view == &ViewDefinitions::PaymentReceiptPopup;
  }
  // Leaves a view alone that is gone or already closing, so it also works for the views that
  // ClosesAtOnce names. The frames run in either case.
  void Close(const CataloguedView& view) {
    auto* open = _stage.Get<views::IViewManager>().GetView(*view);
    if (open && !open->IsClosing()) _stage.Get<views::IQuellstarViewManager>().CloseView(*open);
    _stage.Step(kFramesToAsk);
  }

  // Takes the panel by value, so the coroutine's frame owns it until GetStatus has answered or the
  // task is dropped. With a reference, the panel would go away as soon as the caller's expression
  // ends.
  static Task<> AskBehind(std::shared_ptr<void> panel, api::gdpr::IGDPRApi& api) { co_await api.GetStatus(); }

  // Does what a sign-in does once the player has chosen the other account.
  void ChangeAccount() {
    // The id and the balances are taken before the sign-in, since afterwards the backend and the
    // wallets speak for the new account.
    _former = Account();
    const auto balances = _stage.Get<wallet::IWalletsModel>().ServerBalance();
    auto& signIn = _stage.Get<account::ISocialSignInModel>();
    // Google comes first and Facebook, once Google is connected, leads back by the entry made in
    // the constructor. That is how repeated calls alternate between the accounts.
    signIn.SignIn(signIn.IsConnected(AccountType::Google) ? AccountType::Facebook : AccountType::Google);
    _stage.WaitUntil([&] { return !signIn.AccountsToMigrate().empty(); });
    // Counted before Migrate, because its callback restarts the client and the wait below has to
    // notice that.
    const int restarts = _stage.Restarts();
    signIn.Migrate(signIn.AccountsToMigrate().at(1))->Then([this](std::int64_t) {
      // The client may load again without delays. The requests up to here are taken now and
      // searched for marks of the new account, so the check after the restart sees just the later
      // ones and can look for the former account.
      _areAnswersLate = false;
      _stage.Restart();
      ExpectNothingSentOf(Account());  // the views that close may still log what the player did
    });
    _stage.WaitUntil([&] { return _stage.Restarts() > restarts; });
    ReachLobby();

    ASSERT_NE(Account(), _former);
    // A loading panel, blocked input or a view that has outlived the restart would make the lists
    // differ.
    EXPECT_EQ(OpenViewsAndStates(), _lobby);
    EXPECT_TRUE(CanTap("ProfileButton"));
    ExpectNothingOfTheFormer();
    // Shows that marks of the new account are on the screen at all. Otherwise the search for those
    // of the former could succeed simply because no text has marks.
    EXPECT_TRUE(
        std::ranges::any_of(_stage.Texts(), [&](const auto& each) { return !_marks.FindIn(each, Account()).empty(); }));
    const auto& wallets = _stage.Get<wallet::IWalletsModel>();
    // The marked amounts of the two accounts differ, so an equal one has been kept from the
    // former. A balance of 0 tells nothing, because both accounts may have it.
    for (const auto& [currency, balance] : balances) {
      if (balance == 0) continue;
      EXPECT_NE(wallets.ServerBalance(currency), balance) << EnumName(currency);
      EXPECT_NE(wallets.DisplayBalance(currency), balance) << EnumName(currency) << " as shown";
    }
    // The next change should again find requests that are still open.
    _areAnswersLate = true;
  }

  // Judges the texts on the screen at this moment and the requests not taken yet. FindIn gives an
  // empty string if there is no mark, so a failure prints the mark that was found.
  void ExpectNothingOfTheFormer() {
    static const std::regex kMarkup("<[^>]*>");  // a link has a random id
    for (const std::string& each : _stage.Texts()) {
      EXPECT_EQ(_marks.FindIn(std::regex_replace(each, kMarkup, ""), _former), "") << "The player reads " << each;
    }
    ExpectNothingSentOf(_former);
  }
  // Takes the requests while checking them, so a later call judges only newer ones. Address, body
  // and headers are joined to one text, so that a mark is found in each of these places and a
  // failure shows the whole request.
  void ExpectNothingSentOf(const std::string& account) {
    for (const SentRequest& each : _stage.Backend().TakeSent()) {
      std::string request = each.Url + '\n' + each.Body;
      for (const auto& [name, value] : each.Headers) request += '\n' + name + ": " + value;
      EXPECT_EQ(_marks.FindIn(request, account), "") << "The client sends " << request;
    }
  }

  // The states include a loading panel and blocked input.
  std::vector<std::string> OpenViewsAndStates() {
    // Layers come first, then the active states, always in the order in which the client lists
    // them, so the results can be compared as a whole. A layer that has a view but no current one
    // is noted as "loading".
    std::vector<std::string> open;
    for (const views::IViewLayer* each : _stage.Get<views::IViewManager>().Layers()) {
      const views::IManagedView* view = each->CurrentView();
      if (each->HasView()) open.push_back(each->LayerId() + '/' + (view ? view->ViewDef()->ViewId : "loading"));
    }
    for (const auto& each : _stage.Get<app::IUIStateModel>().States()) {
      if (each.IsActive) open.push_back(EnumName(each.State));
    }
    return open;
  }

  // Cards, boxes, wildcards, trade points, and a running event of the cards.
  void GiveCards() {
    // Call it before Begin, so that the client gets these things while it loads. The next account
    // must show none of them.
    auto& cards = GetFeature<Collectables>();
    cards.CompleteSet(2);
    cards.AddBoxes(2, 4);
    cards.AddWildcard(3);
    cards.AddTradePoints(12);
    for (const char* each : {"collectables_frenzy", "collectables_frenzy_multiplier"}) {
      GetFeature<AllocatedItems>().Add(JsonObject{{"allocated_item_id", each},
                                                  {"description", each},
                                                  {"value", 1.5},
                                                  {"active", true},
                                                  {"original_expiration_in_seconds", 6000}});
    }
    GetPlayer().Add("collectables_5_summer-a_bronze", 1);
  }

  // By their paths without marks, because the tiles have the names of their games.
  std::map<std::string, Handle<GameObject>> ButtonsInReach() {
    // Counts only buttons that are live and that a tap can reach. With the account's mark cut out,
    // a path from one account also finds the button in the other. If two buttons share a path, the
    // later one stays.
    std::map<std::string, Handle<GameObject>> buttons;
    for (const Button* each : _stage.Engine().GetScene().FindAll<Button>()) {
      if (each->IsLive() && Reach::ForTap(each->Owner())) {
        buttons[ReplaceAll(PathOf(each->Owner()), '~' + Account(), "")] = &each->Owner();
      }
    }
    return buttons;
  }

  // Initialized before the body of the constructor runs, so MarkAccounts comes before the changes
  // that the body makes in the backend.
  const AccountMarks& _marks = GetBackend().MarkAccounts();
  // The account before the latest change, empty until ChangeAccount has run.
  std::string _former;
  std::string _poorAccount;  // the one that gets Poor answers
  // What Begin found open, to which each ChangeAccount has to return.
  std::vector<std::string> _lobby;
  bool _areAnswersLate = false;
};

class AnotherAccountFrom : public AnotherAccount, public testing::WithParamInterface<int> {};

TEST_P(AnotherAccountFrom, EveryView) {
  Begin();
  const auto sets = ListSets();
  for (std::size_t i = GetParam(); i < sets.size(); i += kShards) {
    std::string names;
    for (const CataloguedView* each : sets[i]) names += (*each)->LandscapeAssetPath + ' ';
    SCOPED_TRACE(names + "in " + Account());
    // The whole set is opened before the first check, so the check also notices if a later view
    // has closed an earlier one.
    for (const CataloguedView* each : sets[i]) Open(*each);
    for (const CataloguedView* each : sets[i]) {
      const bool isOpen = _stage.Get<views::IQuellstarViewManager>().IsViewOpen(**each);
      EXPECT_TRUE(isOpen || ClosesAtOnce(*each)) << (*each)->LandscapeAssetPath;
    }
    ChangeAccount();
    // In the new account the views are opened one at a time and closed again, so that the next set
    // begins from a clear lobby.
    for (const CataloguedView* each : sets[i]) {
      Open(*each);
      ExpectNothingOfTheFormer();
      Close(*each);
    }
  }
  _areAnswersLate = false;
  SoftRestart();  // closes what the last views have opened
  // Counted after SoftRestart, so that only the restart after the long break is added.
  const int restarts = _stage.Restarts();
  StayInBackground(kLongBreakSeconds);
  EXPECT_EQ(_stage.Restarts(), restarts + 1) << "A closed view still blocks restarts in the background";
}

INSTANTIATE_TEST_SUITE_P(Shards, AnotherAccountFrom, testing::Range(0, kShards));

// As a feature covers the screen during a request, which the restart ends.
TEST_F(AnotherAccount, IsReachedFromBehindEveryPanel) {
  Begin();
  auto& interactions = _stage.Get<views::IInteractionManager>();
  // Each function covers the screen and returns an owner of the cover, which AskBehind then holds.
  const std::function<std::shared_ptr<void>()> panels[] = {
      [&] { return std::make_shared<views::LoadingProcess>(interactions, false); },
      [&] { return std::make_shared<views::LoadingProcess>(interactions, true); },
      [&] {
        interactions.BeginInputBlocking();
        // A shared_ptr made from nullptr with a deleter still calls the deleter when its last
        // owner goes. So the input is released together with the coroutine that holds this
        // pointer.
        return std::shared_ptr<void>(nullptr, [&](void*) { interactions.EndInputBlocking(); });
      },
  };
  for (const auto& cover : panels) {
    // The answer is a second late, so the screen is still covered when the account changes.
    AskBehind(cover(), _stage.Get<api::gdpr::IGDPRApi>()).Ignore();
    // If the cover had no effect, the change of account would prove nothing about it.
    EXPECT_NE(OpenViewsAndStates(), _lobby);
    ChangeAccount();
  }
}

// The loading panels of the commands behind them are open meanwhile.
TEST_F(AnotherAccount, IsReachedAfterEveryButtonOfTheLobby) {
  Begin();
  // The paths are collected once, in the first account. A restart may replace the buttons, so each
  // is looked up again by its path just before the tap, and at throws if the current account has
  // no such button in reach.
  for (const auto& [path, button] : ButtonsInReach()) {
    SCOPED_TRACE(path + " in " + Account());
    _stage.Tap(*ButtonsInReach().at(path));
    _stage.Step(kFramesToAsk);
    ChangeAccount();
  }
}

TEST_F(AnotherAccount, IsReachedFromARunningRound) {
  Begin();
  for (const std::string game : {"Comet Harbour", "Velvet Badgers"}) {  // a script game and a native one
    SCOPED_TRACE(game);
    // The tile's name carries the mark of the current account, so the path is built for each game
    // anew. With the account 2002 it is "Velvet Badgers~2002/bgButton".
    Tap(game + '~' + Account() + "/bgButton");
    Tap("ExpandedGameTileView/playButton");
    _stage.WaitForView(*views::ViewDefinitions::Game);
    _stage.Wait(1);
    // The spin is started but its end isn't awaited, since the account has to change while the
    // round is running.
    _stage.Get<slots::IUnifiedPlayer>().Spin();
    _stage.Wait(0.5f);  // until the backend has pushed the progress of the missions
    ChangeAccount();
  }
}

TEST_F(AnotherAccount, ShowsNothingOfTheFormerWhenItOwnsNothing) {
  // Only the next account gets poor answers. With nothing new to replace it, content that the
  // client has kept of the former account stays visible.
  _poorAccount = "2002";
  for (const char* each : {"normal_shards", "special_shards"}) GetPlayer().Add(each, 70);
  GetFeature<OutOfCoins>().OfferWheel();
  Begin();
  // A directory_iterator gives the files in no particular order. The set sorts them, so that each
  // run announces them in the same order.
  std::set<std::string> pushes;
  for (const auto& each : std::filesystem::directory_iterator("sandbox/backend/pushes")) {
    pushes.insert("pushes/" + each.path().filename().string());
  }
  for (const std::string& each : pushes) AnnounceFile(each);
  // Runs judge while the view is open. The first pass judges nothing and just lets the client take
  // in the content of the first account, and the second pass looks for remains of it.
  const auto openAll = [this](const std::function<void()>& judge) {
    for (const CataloguedView* each : ListViews()) {
      SCOPED_TRACE((*each)->LandscapeAssetPath);
      Open(*each);
      judge();
      Close(*each);
    }
  };
  openAll([] {});
  ChangeAccount();
  openAll([this] { ExpectNothingOfTheFormer(); });
}

// The tests above find what the player reads and what the client sends. This one asks the models and looks for buttons.
TEST_F(AnotherAccount, FindsNoModelThatKeepsAnythingOfTheFormer) {
  // With seasons, offers or cards of its own, the next account would make the entries of the table
  // below true again.
  _poorAccount = "2002";
  GetFeature<OutOfCoins>().OfferWheel();
  GiveCards();
  GetFeature<AllocatedItems>().Add(GetBackend().File("pushes/frenzy_ticket.json")["rewarded"][0]["item"]["value"]);
  Begin();
  // The references are taken once and used again after the change, so the test relies on the same
  // models living on through a restart. They have to let go of their data themselves.
  auto& journeys = _stage.Get<tutorials::IJourneysModel>();
  auto& season = _stage.Get<seasons::ISeasonModel>();
  auto& leaderboard = _stage.Get<seasons::ILeaderboardModel>();
  auto& prizes = _stage.Get<seasons::ILeaderboardPrizeCollectionHandlerModel>();
  auto& passes = _stage.Get<seasons::IBattlePassesModel>();
  auto& liveOps = _stage.Get<liveops::ILiveOpsModel>();
  auto& piggyBanks = _stage.Get<piggybank::IPiggyBankModel>();
  auto& stamps = _stage.Get<piggybank::IPiggyBankStampsModel>();
  auto& help = _stage.Get<offers::IOutOfCoinsModel>();
  auto& rollingOffer = _stage.Get<offers::IRollingOfferModel>();
  auto& banners = _stage.Get<offers::IBannerCrmsCollectorModel>();
  // A function and not a value, because the album has to be asked for again after the change.
  const auto album = [&] {
    return collectables::CollectablesExtensions::GetCurrentAlbum(_stage.Get<collectables::ICollectablesModel>().Data());
  };
  auto& overdrive = _stage.Get<collectables::ILabOverdriveModel>();
  auto& trophies = _stage.Get<collectables::ICollectablesTrophiesModel>();
  auto& frenzy = _stage.Get<zarnel::IExtraTiersFrenzyModel>();
  // Fetches and announces content that the table below expects to find in the first account.
  Await(ToTask(trophies.Refresh()));
  Await(passes.GetStatus());
  AnnounceFile("pushes/crm_banner_catalog.json");
  _stage.Wait(5);

  // Each entry is asked twice and must be true in the first account and false in the next. The
  // first round shows that an entry can be true at all, without which the second would prove
  // nothing.
  const std::pair<const char*, std::function<bool()>> belongings[] = {
      {"journeys", [&] { return journeys.GetJourney("bottom_bar_tutorial_journey") != nullptr; }},
      {"season", [&] { return season.CurrentSeason().Value() != nullptr; }},
      {"place in the tournament", [&] { return leaderboard.User().has_value(); }},
      {"rows of the tournament", [&] { return !leaderboard.TopLeaderboardUsers().empty(); }},
      {"battle passes", [&] { return !passes.BattlePasses().empty(); }},
      {"live-ops events", [&] { return liveOps.ActiveEvents() && !liveOps.ActiveEvents()->empty(); }},
      {"piggy banks", [&] { return !piggyBanks.PiggyBankData().PiggyBanks().empty(); }},
      {"stamps", [&] { return stamps.PiggyBankStampsData().StampsToCollect() > 0; }},
      {"prize wheel", [&] { return help.IsOutOfCoinsBonusReady(); }},
      {"prize wheel's button", [&] { return CanTap("PrizeWheel/Claim"); }},
      {"rolling offer", [&] { return rollingOffer.IsRollingOfferEnabled(); }},
      {"offers", [&] { return !banners.CrmBanners().empty(); }},
      {"offer's button", [&] { return CanTap("DealButton"); }},
      {"cards", [&] { return album() != nullptr; }},
      {"cards' event", [&] { return overdrive.State() == collectables::LabOverdriveState::Active; }},
      {"frenzy", [&] { return frenzy.IsFrenzyActive().Value(); }},
      {"frenzy's mission", [&] { return frenzy.FrenzyMission() != nullptr; }},
      {"trophies", [&] { return !trophies.TrophiesData().empty(); }},
  };
  for (const auto& [name, isThere] : belongings) EXPECT_TRUE(isThere()) << name;
  AnnounceFile("pushes/tournament_win.json");  // its popup covers the buttons
  EXPECT_TRUE(prizes.GetLatestPendingTournamentResult());
  ChangeAccount();
  // Gives late answers and pushes time to arrive, since these could bring something back.
  _stage.Wait(5);
  for (const auto& [name, isThere] : belongings) EXPECT_FALSE(isThere()) << name;
  EXPECT_FALSE(prizes.GetLatestPendingTournamentResult());

  // After all these restarts, each push still arrives once.
  _poorAccount.clear();
  _areAnswersLate = false;
  SoftRestart();
  _stage.Wait(5);
  int ranks = 0;
  int progress = 0;
  // If a restart left a second subscription to the pushes behind, the handler would run twice and
  // the count would be 2.
  passes.BattlePassNewStarscapesRankReached += Action([&] { ++ranks; });
  liveOps.ProgressChanged += [&](const auto&) { ++progress; };
  AnnounceFile("pushes/battle_passes_progress.json");
  EXPECT_EQ(ranks, 1);
  AnnounceFile("pushes/live_ops_progress.json");
  EXPECT_EQ(progress, 1);
}

// The next player has collected nothing yet.
TEST_F(AnotherAccount, BeginsItsOwnCards) {
  GiveCards();
  Begin();
  EXPECT_TRUE(_stage.Shows("Lab Overdrive"));
  // The badge shows 7 here and 3 in the next account. The difference of 4 matches AddBoxes(2, 4)
  // in GiveCards.
  EXPECT_EQ(_stage.TextOf("CollectablesButton/Badge"), "7");
  ChangeAccount();
  // No further change follows, so nothing has to stay open and the cards may load without delay.
  _areAnswersLate = false;
  EXPECT_FALSE(_stage.Shows("Lab Overdrive"));
  EXPECT_EQ(_stage.TextOf("CollectablesButton/Badge"), "3");

  GetFeature<Collectables>().AddBoxes(1, -3);  // they would open first
  Tap("CollectablesButton");
  WaitForWords("Bronze set");
  _stage.Wait(2);
  EXPECT_FALSE(_stage.Find("CollectablesHome/Home/Overdrive/Banner").IsActive());
  EXPECT_TRUE(_stage.Shows("You have none now."));  // wildcards
  EXPECT_EQ(_stage.TextOf("CollectablesHome/Home/Trade/Points"), "0");
  const auto seasons = _stage.Get<collectables::ICollectablesTrophiesModel>().TrophiesData();
  // With an empty list, the loop below would pass without having checked a season.
  EXPECT_FALSE(seasons.empty());
  for (const auto& each : seasons) {
    if (each->IsActiveSeason) EXPECT_EQ(each->SeasonCompletionPercentage(), 0);
  }
}

}  // namespace
}  // namespace qs::sandbox
