#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/text.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/acting_requests.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/draw_list.h"
#include "engine/graphics/texture.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/ui/button.h"
#include "engine/ui/selectable.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

constexpr int kShardsOfTheLobby = 8;
constexpr int kLongestWay = 2;
constexpr std::size_t kNewThingsOfAScreen = 8;  // a button that shows fewer leads to no other screen
constexpr int kMostRounds = 8;

// The player leaves a screen and comes back: all that he saw must still be there. The tests find the screens by tapping
// every button, and compare all that is drawn, so they also visit features that are added later.
//
// These differences are no faults:
// - what changes while the player looks, such as a countdown or a jackpot that climbs
// - what differs again at the next visit, although nothing has happened, such as the number of players
// - what differs at one visit only, such as a welcome or a badge that the player has seen
class UnchangedScreens : public Journey {
 protected:
  // What is drawn, by the path of its object. An empty text stands for what changes by itself.
  using Sight = std::map<std::string, std::string>;

  UnchangedScreens() { GetStore().Preset = PlayStore::Outcome::Buy; }

  // `enter` leads to the screen, and changes something there at the first visit only.
  void ExpectTheSame(const std::function<bool(bool isFirst)>& enter, int attempts = 2) {
    std::map<std::string, std::string> differences;
    for (int attempt = 0; attempt < attempts; ++attempt) {
      std::array<Sight, 3> visits;
      for (Sight& each : visits) {
        if (!enter(&each == &visits[0])) return Leave();
        each = Look();
        Leave();
      }
      auto found = Compare(visits[0], visits[1]);
      for (const auto& [path, what] : Compare(visits[1], visits[2])) found.erase(path);
      if (attempt > 0) std::erase_if(found, [&](const auto& each) { return !differences.contains(each.first); });
      differences = std::move(found);
      if (differences.empty()) return;
    }
    for (const auto& [path, what] : differences) ADD_FAILURE() << "After coming back, " << path << ' ' << what;
  }

  void Leave() {
    for (int i = 0; i < 5; ++i) {
      if (_stage.Get<slots::IUnifiedPlayer>().RenderRect().Width > 0) {
        TapHomeInGame();
      } else if (!IsInLobby()) {
        i % 2 == 0 ? _stage.PressBack() : TapAnExit();
      }
      _stage.Wait(2);
      if (IsInLobby()) return;
    }
    SoftRestart();
    FindBackToTheLobby();
  }

  Sight LookOnce() {
    Sight all;
    std::map<std::string, int> counts;
    for (const DrawPass& pass : ListDrawing(_stage.Engine().GetScene())) {
      for (const DrawItem& each : pass.Items) {
        const std::string what = each.Source ? Describe(each) : "";
        if (what.empty()) continue;
        std::string path = PathOf(each.Source->Owner());
        if (IsFetchedAtTheOpening(path)) continue;
        if (const int count = ++counts[path]; count > 1) path += Format("[{0}]", count);
        all[path] = what;
      }
    }
    return all;
  }

 private:
  // Other players and the profile's numbers, for which the client asks only when it opens their screen.
  static bool IsFetchedAtTheOpening(const std::string& path) {
    static constexpr const char* kParts[] = {"/LeaderboardRow", "/Places/", "/Rows/Zarnel/"};
    return std::ranges::any_of(kParts, [&](const char* part) { return path.find(part) != path.npos; });
  }

  Sight Look() {
    _stage.Wait(4);
    Sight seen = LookOnce();
    for (const float seconds : {0.7f, 1.1f, 1.3f}) {
      _stage.Wait(seconds);
      for (const auto& [path, what] : Compare(seen, LookOnce())) seen[path].clear();
    }
    return seen;
  }

  std::string Describe(const DrawItem& item) {
    if (!item.Text.empty()) {
      std::string letters;
      for (const TextRun& each : item.Text) letters += each.Letters;
      // A counter may follow its balance later, as while a popup is open.
      for (const auto& [currency, balance] : _stage.Get<wallet::IWalletsModel>().DisplayBalance()) {
        if (balance > 9 && ReplaceAll(letters, ",", "") == std::to_string(balance)) return "the " + EnumName(currency);
      }
      return '"' + letters + '"';
    }
    Vector2 min(1e9f, 1e9f), max(-1e9f, -1e9f);
    bool isVisible = false;
    for (const Vertex& each : item.Mesh.Vertices) {
      min = {std::min(min.X, each.Position.X), std::min(min.Y, each.Position.Y)};
      max = {std::max(max.X, each.Position.X), std::max(max.Y, each.Position.Y)};
      isVisible |= each.Tint.A > 2;
    }
    if (!isVisible || min.X >= max.X || min.Y >= max.Y) return "";
    const auto* control = item.Source->Owner().Get<Selectable>();
    return (control && !control->IsInteractable() ? "a disabled " : "") +
           (item.MainTexture ? item.MainTexture->Name : "box") +
           Format(" from {0:N0}, {1:N0} to {2:N0}, {3:N0}", min.X, min.Y, max.X, max.Y);
  }

  static std::map<std::string, std::string> Compare(const Sight& before, const Sight& after) {
    std::map<std::string, std::string> differences;
    for (const auto& [path, was] : before) {
      const auto is = after.find(path);
      if (was.empty() || (is != after.end() && (is->second.empty() || is->second == was))) continue;
      differences[path] = "was " + was + (is == after.end() ? ", and is missing" : ", and is " + is->second);
    }
    for (const auto& [path, is] : after) {
      if (!is.empty() && !before.contains(path)) differences[path] = "is new: " + is;
    }
    return differences;
  }
};

class UnchangedScreensBehind : public UnchangedScreens, public testing::WithParamInterface<int> {
 protected:
  // The buttons that lead from the lobby to a screen, by their paths.
  using Way = std::vector<std::string>;

  // Visits the screen to which this way leads, and those behind its buttons.
  void Visit(const Way& way) {
    SCOPED_TRACE("The player taps " + Join(way, ", then "));
    const std::set<std::string> outside = ButtonsInReach();
    const bool isThere = GoWithoutBuying(way);
    const bool isNew = isThere && ShowsNewThings();
    const std::set<std::string> inside = isThere ? ButtonsInReach() : outside;
    Leave();
    if (isNew) ExpectTheSame([&](bool isFirst) { return Go(way, isFirst); });
    if (way.size() == kLongestWay) return;
    for (const std::string& each : inside) {
      if (outside.contains(each)) continue;
      Way longer = way;
      longer.push_back(each);
      Visit(longer);
    }
  }

  // Without the games, which have a test of their own.
  std::set<std::string> ButtonsInReach() {
    std::set<std::string> buttons;
    for (const Button* each : _stage.Engine().GetScene().FindAll<Button>()) {
      const std::string path = PathOf(each->Owner());
      if (!path.starts_with("/GameTilesContainer") && CanBeTapped(*each)) buttons.insert(path);
    }
    return buttons;
  }

 private:
  static bool CanBeTapped(const Button& button) { return button.IsLive() && Reach::ForTap(button.Owner()); }

  GameObject* FindButton(const std::string& path) {
    for (const Button* each : _stage.Engine().GetScene().FindAll<Button>()) {
      if (PathOf(each->Owner()) == path && CanBeTapped(*each)) return &each->Owner();
    }
    return nullptr;
  }

  bool Go(const Way& way, bool bringsGifts = false) {
    for (const std::string& each : way) {
      GameObject* button = nullptr;
      for (int i = 0; i < 20 && !button; ++i) {
        _stage.Wait(0.25f);
        button = FindButton(each);
      }
      if (!button) return false;
      _stage.Tap(*button);
      if (&each != &way.front()) continue;
      _stage.Wait(2);
      bringsGifts ? BringGifts() : _stage.Wait(1);
    }
    return true;
  }
  // The counters follow at once, as if the gifts had flown there.
  void BringGifts() {
    JsonArray gifts;
    for (const char* each : {"coins", "gems", "zarnel"}) {
      gifts.push_back(JsonObject{{"id", 1}, {"type", each}, {"value", 130}});
    }
    Announce(JsonObject{{"event", "event_action_triggered"}, {"rewards", gifts}});  // takes a second
    using enum wallet::CurrencyType;
    for (const auto each : {Coins, Gems, Zarnel}) {
      _stage.Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(each);
    }
  }

  bool GoWithoutBuying(const Way& way) {
    _stage.Backend().TakeSent();
    const bool isThere = Go(way);
    _stage.Wait(2);
    return isThere && std::ranges::none_of(_stage.Backend().TakeSent(), [](const SentRequest& each) {
             static constexpr std::string_view kApi = "/api";
             api::HttpRequest request;
             request.Method = each.Method;
             request.RelativeUrl = each.Path.substr(each.Path.starts_with(kApi) ? kApi.size() : 0);
             return network::TakesOrGives(request);
           });
  }

  bool ShowsNewThings() {
    std::size_t news = 0;
    for (const auto& [path, what] : LookOnce()) news += _known.insert(path).second;
    return news >= kNewThingsOfAScreen;
  }

  std::set<std::string> _known;  // all that was drawn so far
};

TEST_P(UnchangedScreensBehind, TheButtonsOfTheLobby) {
  GetFeature<Missions>().Advance({{"total_spins", 3}, {"win_amount", 50'000}});
  StartToLobby();
  WaitForWords("Support");  // this button comes half a minute after the others
  int index = 0;
  for (const std::string& each : ButtonsInReach()) {
    if (index++ % kShardsOfTheLobby == GetParam()) Visit({each});
  }
}

INSTANTIATE_TEST_SUITE_P(Shards, UnchangedScreensBehind, testing::Range(0, kShardsOfTheLobby));

// After a new bonus, which changes the lobby while the player is there.
TEST_F(UnchangedScreens, IncludeTheLobbyAfterARestart) {
  StartToLobby();
  const auto enter = [&](bool isFirst) {
    if (isFirst) {
      const std::string bonuses = _stage.TextOf("BonusArea/Badge");
      _stage.WaitUntil([&] { return _stage.TextOf("BonusArea/Badge") != bonuses; }, 1000);
    } else {
      SoftRestart();
    }
    FindBackToTheLobby();
    WaitForWords("Support");
    return true;
  };
  ExpectTheSame(enter, 1);
}

class UnchangedGame : public UnchangedScreens, public testing::WithParamInterface<int> {
 protected:
  bool IsCrashGame() { return GetParam() == CrashGame().Id; }

  void Open() {
    if (IsCrashGame()) {
      Tap("ExpandButton");
      Tap("CrashGameButton");
    } else {
      OpenGameByTaps(GetParam());
    }
    _stage.WaitForView(*ViewDefinitions::Game);
    _stage.Wait(1);
    // A touch of the game folds the panel beside it.
    _stage.TapAt(Vector2(static_cast<float>(_stage.Screen().Width()), static_cast<float>(_stage.Screen().Height())) /
                 2);
  }

  // With a higher bet, and until a round without a win, because no game shows the last win again.
  void Play() {
    if (IsCrashGame()) return _stage.Wait(60);  // for some rounds
    Tap(CanTap("IncreaseBet") ? "IncreaseBet" : "TolvarNativeView/BetUp");
    auto& game = _stage.Get<slots::IUnifiedPlayer>();
    const auto win = std::make_shared<std::int64_t>(-1);
    game.SpinEnded += [win](const slots::SpinEndedPayload& round) { *win = round.WinAmount; };
    for (int i = 0; i < kMostRounds && *win != 0; ++i) {
      game.Spin();
      _stage.WaitUntil([&] { return game.IsPlaying(); }, 30);
      _stage.WaitUntil([&] { return !game.IsPlaying(); }, 60);
      _stage.Wait(1);
    }
  }
};

TEST_P(UnchangedGame, AfterComingBack) {
  GetPlayer().Add("zarnel", 500);        // some games are closed to beginners
  GetPlayer().Add("coins", 10'000'000);  // the client warns of a bet that is too high for the player
  StartToLobby();
  // The second one raises the crash game's bet, which must stay.
  Await(_stage.Get<charms::CharmsModel>().SetActiveCharm(IsCrashGame() ? 2 : 1));
  ExpectTheSame([&](bool isFirst) {
    Open();
    if (isFirst) Play();
    return true;
  });
}

// Games with something that no earlier one has: another provider or shape, or a mission.
std::vector<int> ListGames() {
  std::vector<int> games{CrashGame().Id};
  std::set<std::string> known;
  const Json missions = ReadJsonFile("sandbox/backend/answers/missions.json")["missions"];
  for (const Game& each : AllGames()) {
    bool isNew = known.insert(each.Provider() + (each.IsPortrait() ? " upright" : "")).second;
    for (const Json& mission : missions.Items()) {
      const bool isForIt = std::ranges::count(mission["game_ids"].Items(), Json(std::to_string(each.Id))) > 0;
      isNew |= isForIt && known.insert(mission["instance_id"].As<std::string>()).second;
    }
    if (isNew) games.push_back(each.Id);
  }
  return games;
}

INSTANTIATE_TEST_SUITE_P(All, UnchangedGame, testing::ValuesIn(ListGames()));

class UnchangedUprightGame : public UnchangedScreens, public testing::WithParamInterface<int> {
 protected:
  void VisitProfileAt(app::UIState moment) {
    auto& states = _stage.Get<app::IUIStateModel>();
    const auto isDue = std::make_shared<bool>(true);
    states.State().AddListenerAndCallIt([=, this, &states](const auto&) {
      if (!states.GetActiveStatus(moment) || !std::exchange(*isDue, false)) return;
      _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::ProfileView);
    });
    _stage.WaitForView(*ViewDefinitions::ProfileView);
    EXPECT_GT(_stage.Screen().Width(), _stage.Screen().Height());
    _stage.PressBack();
  }
};

TEST_P(UnchangedUprightGame, AfterAPopupThatTurnedTheScreen) {
  StartToLobby();
  for (const auto moment : {app::UIState::Preloader, app::UIState::Game}) {
    SCOPED_TRACE(EnumName(moment));
    ExpectTheSame([&](bool isFirst) {
      OpenGameByTaps(GetParam());
      if (isFirst) VisitProfileAt(moment);
      _stage.WaitForView(*ViewDefinitions::Game);
      return true;
    });
  }
}

INSTANTIATE_TEST_SUITE_P(ScriptAndNative, UnchangedUprightGame, testing::Values(4, 8));

}  // namespace
}  // namespace qs::sandbox
