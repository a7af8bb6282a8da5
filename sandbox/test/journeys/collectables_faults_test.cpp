/*
 * Puts the cards through trouble: refused, lost and late answers, a season that ends on one of
 * many screens or earlier than announced, and refusals that switch the cards off. Tables of
 * screens and requests feed the parameterized tests; an entry holds the state the backend needs
 * and the taps that lead there. Most tests reach the lobby, prepare the backend, walk the taps and
 * cause the trouble around the last one. They judge by the way back to the lobby, the player's
 * balances and what the client knows before and after a restart.
 */
#include <algorithm>
#include <ostream>
#include <string>
#include <tuple>
#include <vector>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/text.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using collectables::CollectablesExtensions;
using collectables::ICollectablesModel;
using collectables::ICollectablesSeasonEndModel;
using views::CataloguedView;
using views::ViewDefinitions;

// A screen of the cards, and the way to it.
struct Screen {
  const char* Name;
  // The screen that is open when the trouble comes. It is held by reference, so it has to outlive
  // the table, and a Screen can be copied but not assigned.
  const CataloguedView& View;
  // A plain function pointer, so the lambdas in the tables can capture nothing.
  void (*Prepare)(Collectables& cards);  // in the lobby; there are no boxes
  // Empty for the lobby itself, where nothing has to be tapped.
  std::vector<const char*> Taps;         // from the lobby; the last one sends the request
};

// A request of such a screen.
struct CardRequest {
  Screen From;
  // Method and path as RoutePattern reads them. Several entries may share one, since the same
  // request goes out from different screens.
  const char* Route;

  // Without this, gtest would describe a failed parameter by its bytes.
  friend std::ostream& operator<<(std::ostream& out, const CardRequest& each) { return out << each.Route; }
};

// All sets up to this one.
void CompleteAll(Collectables& cards, int setId) {
  // The skip comes first, so that the lower sets are behind the player and this one is complete
  // but unclaimed. With 3, the next popup is that of the Gold set.
  cards.SkipToSet(setId);
  cards.CompleteSet(setId);
}

// A refused request is not carried out at all. A lost or late one is, but the client hears nothing
// of it, or hears it only after its screen was closed.
enum class Trouble { Refused, Lost, LateForTheScreen };

class CollectablesFaults : public Journey {
 protected:
  CollectablesFaults() {
    // Entries that need boxes add them again in Prepare.
    GetFeature<Collectables>().AddBoxes(1, -3);  // they would open first
  }

  // The client is already in the lobby when the backend changes, so the new state cannot disturb
  // its start.
  void Begin(const Screen& screen) {
    StartToLobby();
    screen.Prepare(GetFeature<Collectables>());
  }

  // What the client knows of the player's cards.
  std::string Cards() {
    // Written as one text, so that two states can be compared at once and a failure shows the
    // lines that differ.
    const auto& model = _stage.Get<ICollectablesModel>();
    const auto album = CollectablesExtensions::GetCurrentAlbum(model.Data());
    if (!album) return "none";
    std::string all = Format("set {0}, replay {1}, trade points {2}, wildcards {3}\n", model.CurrentSetId(),
                             model.CurrentSetReplay(), album->DuplicatesBalance(), album->Wildcards().size());
    for (const auto& tier : album->UnopenedBoxes()) {
      // A tier listed with 0 boxes and a tier not listed at all must give the same text.
      if (tier->Count() > 0) all += Format("boxes of tier {0}: {1}\n", tier->Id, tier->Count());
    }
    for (const auto& item : album->AllItems()) {
      all += Format("{0}: {1}, level {2}, points {3}\n", item->Id(), EnumName(item->State()), item->ItemLevelIndex(),
                    item->CollectedPoints());
    }
    return all;
  }
};

// One request under one kind of trouble. The interceptor spoils the request only while
// _isNetworkBad is set, and the test switches that on for the last tap.
class CollectablesRequest : public CollectablesFaults,
                            public testing::WithParamInterface<std::tuple<CardRequest, Trouble>> {
 protected:
  CollectablesRequest() {
    _stage.Engine().At(Moment::Destroy) += [this] {
      // Takes the errors as they come and accepts only the two that the trouble itself causes. Any
      // other error fails the test.
      for (const std::string& each : _stage.TakeErrors()) {
        EXPECT_THAT(each,
                    testing::AnyOf(testing::HasSubstr("without an answer"), testing::HasSubstr("HTTP error 400")));
      }
    };
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      const auto& [of, trouble] = GetParam();
      // The route may be used on the way as well: HomeAgain passes the loading screen, which asks
      // for the cards too. Such earlier requests must be served, or the screen would never be
      // reached.
      if (!_isNetworkBad || !RoutePattern(of.Route).Match(request)) return serve();
      ++_times;
      if (trouble == Trouble::Refused) return ScriptedAnswer{.Status = 400};
      // Served before the fault is added, so the backend has already counted it. If the client
      // asks again, it must not count twice.
      ScriptedAnswer answer = serve();
      if (trouble == Trouble::Lost) {
        answer.Fault = Mishap::Drop;
      } else {
        // Added to the time the answer takes anyway, so that the screen can be closed before it
        // arrives.
        answer.Seconds += kLateSeconds;
      }
      return answer;
    });
  }

  // Closes the view directly, so it needs no button that can be tapped during the request. A
  // failed ASSERT leaves only this method, and the test goes on as failed.
  void CloseTheScreen(const CataloguedView& screen) {
    auto* const view = _stage.Get<views::IViewManager>().GetView(*screen);
    ASSERT_TRUE(view) << "the screen is gone before the answer";
    _stage.Get<views::IQuellstarViewManager>().CloseView(*view);
  }

  static constexpr float kLateSeconds = 3;
  // Must stay longer than kLateSeconds, so that the late answer, after 3 of these 6 seconds, still
  // falls into the wait. Repeats by the client within this time meet the same trouble.
  static constexpr float kBadSeconds = 6;
  bool _isNetworkBad = false;
  // Counts repeats too. The test needs to know only that it is above 0.
  int _times = 0;
};

// The names become parts of test names, so they must be unique here and hold only letters, digits
// or underscores. An entry is a pair of screen and route: one tap may send two requests, as with
// Trade points and coins, and then each gets its own entry.
const CardRequest kCardRequests[] = {
    {{"LoadingScreen", ViewDefinitions::CollectablesLoading, [](Collectables&) {}, {"CollectablesButton"}},
     "GET /collectables/get_collectables"},
    {{"TrophiesOfTheLoadingScreen", ViewDefinitions::CollectablesLoading, [](Collectables&) {}, {"CollectablesButton"}},
     "POST /game_updates"},
    {{"HomeAgain",
      ViewDefinitions::CollectablesHome,
      [](Collectables&) {},
      {"CollectablesButton", "CollectablesHomeCard[0]", "CollectablesItemsDetailView/Close"}},
     "GET /collectables/get_collectables"},
    {{"CardReveal",
      ViewDefinitions::CollectablesCardsRevealView,
      [](Collectables& cards) { cards.AddBoxes(1, 3); },
      {"CollectablesButton", "CollectablesTableCard[0]"}},
     "GET /collectables/open_box"},
    {{"RevealAll",
      ViewDefinitions::CollectablesCardsRevealView,
      [](Collectables& cards) { cards.AddBoxes(1, 3); },
      {"CollectablesButton", "RevealAll"}},
     "GET /collectables/open_boxes"},
    {{"CardLevels",
      ViewDefinitions::CollectablesHome,
      [](Collectables& cards) { cards.AddBoxes(1, 3); },
      {"CollectablesButton", "RevealAll", "CollectablesCardsRevealView/Claim"}},
     "POST /collectables/upgrade_item_level"},
    {{"CoinsOfCardLevels",
      ViewDefinitions::CollectablesHome,
      [](Collectables& cards) { cards.AddBoxes(1, 3); },
      {"CollectablesButton", "RevealAll", "CollectablesCardsRevealView/Claim"}},
     "POST /game_updates"},
    {{"Trade",
      ViewDefinitions::CollectablesTradeView,
      [](Collectables& cards) { cards.AddTradePoints(12); },
      {"CollectablesButton", "Trade/Button", "Small/Trade"}},
     "POST /collectables/trade"},
    {{"Wildcard",
      ViewDefinitions::CollectablesWildcardsHomeView,
      [](Collectables& cards) { cards.AddWildcard(9); },
      {"CollectablesButton", "Wildcards/Open", "Wildcard/Body", "WildCardsRevealView/Confirm", "WildcardTile[2]",
       "WildcardsHome/Confirm"}},
     "GET /collectables/apply_wildcard"},
    {{"CoinsOfAWildcard",
      ViewDefinitions::CollectablesWildcardsHomeView,
      [](Collectables& cards) { cards.AddWildcard(9); },
      {"CollectablesButton", "Wildcards/Open", "Wildcard/Body", "WildCardsRevealView/Confirm", "WildcardTile[2]",
       "WildcardsHome/Confirm"}},
     "POST /game_updates"},
    {{"BronzeSet",
      ViewDefinitions::CollectablesSetCompletePopup,
      [](Collectables& cards) { cards.CompleteSet(1); },
      {"CollectablesButton"}},
     "POST /collectables/upgrade_set"},
    {{"GoldSet",
      ViewDefinitions::CollectablesSetCompletePopup,
      [](Collectables& cards) { CompleteAll(cards, 3); },
      {"CollectablesButton"}},
     "POST /collectables/update_items"},
    {{"InvitationToPrestige",
      ViewDefinitions::CollectablesPrestigeOnBoardingPopup,
      [](Collectables& cards) { CompleteAll(cards, 3); },
      {"CollectablesButton", "CollectablesSetCompletePopup/Panel/Claim",
       "FTUE_CollectablesWelcomePrestigePopUp/Panel/Upgrade"}},
     "POST /collectables/upgrade_set"},
    {{"PrestigeReplay",
      ViewDefinitions::CollectablesSetCompletePopup,
      [](Collectables& cards) { CompleteAll(cards, 4); },
      {"CollectablesButton"}},
     "POST /collectables/replay_set"},
    {{"Letters",
      ViewDefinitions::CollectablesJackpotCardsCompleteView,
      [](Collectables& cards) { cards.CompleteSet(Collectables::kJackpotSet); },
      {"CollectablesButton"}},
     "POST /collectables/update_items"},
};

TEST_P(CollectablesRequest, LeavesAWayOutAndIsCountedOnce) {
  const auto& [of, trouble] = GetParam();
  Begin(of.From);
  for (const char* const& each : of.From.Taps) {
    // Compares addresses, not texts, so only the last element matches even if the same tap occurs
    // twice. The switch comes before the tap, because the request may go out with it.
    _isNetworkBad = &each == &of.From.Taps.back();
    Tap(each);
  }
  // The request may follow its tap with some delay. Without this wait, the trouble could miss it
  // and the test would prove nothing.
  _stage.WaitUntil([this] { return _times > 0; }, 30);
  if (trouble == Trouble::LateForTheScreen) CloseTheScreen(of.From.View);
  _stage.Wait(kBadSeconds);
  _isNetworkBad = false;
  FindBackToTheLobby();
  // Balances may differ while a repeated request is under way, so this polls for up to a minute.
  // The check after it then prints what is still wrong.
  for (int second = 0; second < 60 && !WrongBalances().empty(); ++second) _stage.Wait(1);
  EXPECT_EQ(WrongBalances(), "");
  // Compared across the restart, to find changes that the client had made only in its own copy.
  const std::string known = Cards();
  SoftRestart();
  EXPECT_EQ(known, Cards());
  EXPECT_EQ(WrongBalances(), "");
}

// Every entry meets every kind of trouble, under names such as TradeLost.
INSTANTIATE_TEST_SUITE_P(All, CollectablesRequest,
                         testing::Combine(testing::ValuesIn(kCardRequests),
                                          testing::Values(Trouble::Refused, Trouble::Lost, Trouble::LateForTheScreen)),
                         [](const auto& each) {
                           return std::get<CardRequest>(each.param).From.Name + EnumName(std::get<Trouble>(each.param));
                         });

// The season ends while the player looks at this screen.
const Screen kScreens[] = {
    {"Lobby", ViewDefinitions::Lobby, [](Collectables&) {}, {}},
    {"Home", ViewDefinitions::CollectablesHome, [](Collectables&) {}, {"CollectablesButton"}},
    {"Tutorial",
     ViewDefinitions::CollectablesMainTutorialPopup,
     [](Collectables&) {},
     {"CollectablesButton", "CollectablesHome/Help"}},
    {"CardDetails",
     ViewDefinitions::CollectablesItemsDetailView,
     [](Collectables&) {},
     {"CollectablesButton", "CollectablesHomeCard[0]"}},
    {"TrophyShowcase",
     ViewDefinitions::CollectablesTrophyShowcaseView,
     [](Collectables&) {},
     {"CollectablesButton", "CollectablesHome/SmallTrophies", "CollectablesAchievementsInfoPopup/Close",
      "summer-a_panel/bronze/Trophy/Button"}},
    {"CardReveal",
     ViewDefinitions::CollectablesCardsRevealView,
     [](Collectables& cards) { cards.AddBoxes(1, 3); },
     {"CollectablesButton", "CollectablesTableCard[0]"}},
    {"NewLevels",
     ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup,
     [](Collectables& cards) { cards.AddBoxes(1, 3); },
     {"CollectablesButton", "RevealAll", "CollectablesCardsRevealView/Claim"}},
    {"Wildcards",
     ViewDefinitions::CollectablesWildcardsCardsSelectionView,
     [](Collectables& cards) { cards.AddWildcard(9); },
     {"CollectablesButton", "Wildcards/Open"}},
    {"WildcardsHome",
     ViewDefinitions::CollectablesWildcardsHomeView,
     [](Collectables& cards) { cards.AddWildcard(9); },
     {"CollectablesButton", "Wildcards/Open", "Wildcard/Body", "WildCardsRevealView/Confirm"}},
    {"CompleteSet",
     ViewDefinitions::CollectablesSetCompletePopup,
     [](Collectables& cards) { cards.CompleteSet(1); },
     {"CollectablesButton"}},
    {"InvitationToPrestige",
     ViewDefinitions::CollectablesPrestigeOnBoardingPopup,
     [](Collectables& cards) { CompleteAll(cards, 3); },
     {"CollectablesButton", "CollectablesSetCompletePopup/Panel/Claim"}},
    {"Letters",
     ViewDefinitions::CollectablesJackpotCardsCompleteView,
     [](Collectables& cards) { cards.CompleteSet(Collectables::kJackpotSet); },
     {"CollectablesButton"}},
};

// gtest finds this by the type of its argument, so it has to stay in the namespace of Screen.
std::ostream& operator<<(std::ostream& out, const Screen& screen) { return out << screen.Name; }

class CollectablesSeasonEnd : public CollectablesFaults, public testing::WithParamInterface<Screen> {
 protected:
  CollectablesSeasonEnd() {
    _stage.Engine().At(Moment::Destroy) += [this] {
      const bool isOpen = _stage.IsOpen(*ViewDefinitions::CollectablesSeasonEndedPopup);
      // Counts only the step from closed to open: a popup seen in 100 rounds in a row adds 1.
      if (isOpen && !std::exchange(_isTold, isOpen)) ++_timesTold;
      // Needed when the popup is closed, since the exchange above is not reached then. Without it,
      // a second opening would go uncounted.
      _isTold = isOpen;
    };
  }

  int _timesTold = 0;

 private:
  bool _isTold = false;
};

TEST_P(CollectablesSeasonEnd, IsToldOnceAndLeavesTheCards) {
  const Screen& screen = GetParam();
  // Set before the client starts, so the start and all taps have to fit into 45 seconds for the
  // screen to be open at the end.
  GetFeature<Collectables>().EndSeasonIn(45);
  Begin(screen);
  for (const char* each : screen.Taps) Tap(each);
  _stage.WaitForView(*screen.View);
  // Asks the model, not the popup, because the client can know of the end before an open popup
  // lets it tell.
  _stage.WaitUntil([this] { return _stage.Get<ICollectablesSeasonEndModel>().SeasonEnded(); }, 60);
  _stage.Wait(3);
  // Some popups let the player finish first.
  for (int popups = 0; popups < 5 && !_stage.Shows("Harbour Days is over"); ++popups) {
    TapAnExit();
    _stage.Wait(5);
  }
  Tap("CollectablesSeasonEndedPopup/Panel/Close");
  _stage.Wait(3);
  EXPECT_TRUE(IsInLobby()) << Join(_stage.Texts(), "\n");
  for (int second = 0; second < 60 && !WrongBalances().empty(); ++second) _stage.Wait(1);
  EXPECT_EQ(WrongBalances(), "");
  SoftRestart();
  _stage.Wait(5);
  FindBackToTheLobby();  // unused wildcards bring coins
  // Comes last, so that a popup after the restart would be counted as well.
  EXPECT_EQ(_timesTold, 1);
}

INSTANTIATE_TEST_SUITE_P(In, CollectablesSeasonEnd, testing::ValuesIn(kScreens),
                         [](const auto& each) { return each.param.Name; });

// The backend has ended it earlier than it had said.
class CollectablesEarlySeasonEnd : public CollectablesFaults, public testing::WithParamInterface<CardRequest> {};

// The client still believes in a running season here, so the answer to its request is the first
// sign of the end.
TEST_P(CollectablesEarlySeasonEnd, IsToldWhenARequestIsRefused) {
  const auto& [screen, route] = GetParam();
  Begin(screen);
  for (const char* const& each : screen.Taps) {
    _stage.WaitUntil([&] { return CanTap(each); }, 60);
    // The interceptor goes in just before the last tap. An earlier request by the same route would
    // otherwise end the season on the way to the screen.
    if (&each == &screen.Taps.back()) {
      GetBackend().Intercept([this, pattern = RoutePattern(route)](const SentRequest& request, const auto& serve) {
        // The season ends before the request is served, so the refusal is the backend's own.
        if (pattern.Match(request)) GetFeature<Collectables>().EndSeasonIn(0);
        return serve();
      });
    }
    Tap(each);
  }
  WaitForWords("Harbour Days is over");
  Tap("CollectablesSeasonEndedPopup/Panel/Close");
  _stage.Wait(3);
  constexpr const char* kClaim = "UncollectedPersistenceRewards/Panel/Claim";
  if (CanTap(kClaim)) Tap(kClaim);  // the cards had earned something
  _stage.Wait(3);
  EXPECT_TRUE(IsInLobby()) << Join(_stage.Texts(), "\n");
}

std::vector<CardRequest> RequestsAboutCards() {
  std::vector<CardRequest> requests;
  // Leaves out entries with other paths, such as CoinsOfAWildcard with its game updates. The
  // inserter builds new elements, which works although a CardRequest cannot be assigned.
  std::ranges::copy_if(kCardRequests, std::back_inserter(requests), [](const CardRequest& each) {
    return std::string_view(each.Route).find("/collectables/") != std::string_view::npos;
  });
  return requests;
}

INSTANTIATE_TEST_SUITE_P(In, CollectablesEarlySeasonEnd, testing::ValuesIn(RequestsAboutCards()),
                         [](const auto& each) { return each.param.From.Name; });

class CollectablesRefusal : public CollectablesFaults, public testing::WithParamInterface<int> {};

TEST_P(CollectablesRefusal, SwitchesTheCardsOff) {
  StartToLobby();
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    return RoutePattern("GET /collectables/get_collectables").Match(request) ? Refusal(GetParam(), "No cards")
                                                                             : serve();
  });
  Tap("CollectablesButton");
  _stage.Wait(5);
  // Each also holds for an empty list, so this bars other errors but does not demand one.
  EXPECT_THAT(_stage.TakeErrors(), testing::Each(testing::HasSubstr("No cards")));
  FindBackToTheLobby();
  // Fetches the model anew in each call, so that the check after the restart asks the current one.
  const auto isOff = [this] { return !_stage.Get<ICollectablesModel>().Availability().Value()->IsAvailable(); };
  EXPECT_TRUE(isOff());
  SoftRestart();
  EXPECT_TRUE(isOff());
  // The button may be gone once the cards are off. If it is still there, a tap on it must leave
  // the player in the lobby.
  if (CanTap("CollectablesButton")) Tap("CollectablesButton");
  _stage.Wait(2);
  EXPECT_TRUE(IsInLobby());
}

INSTANTIATE_TEST_SUITE_P(Codes, CollectablesRefusal, testing::Values(701, 702, 703));

}  // namespace
}  // namespace qs::sandbox
