/*
 * Sets up a client that can load the crash game against a fake backend, with a screen that records
 * calls instead of drawing. The constructor prepares the configuration, the player, the backend's
 * answers and the asset bundle, so a test must change any of these before it calls OpenGame. After
 * that the test acts through the screen's view model and reads the results from three places: the
 * calls to the screen, the events of the player and the requests sent. Each of these readers
 * returns only what is new since it was last asked.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/format.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/features/crash/game/crash_game_view.h"
#include "client/features/crash/game/crash_game_view_model.h"
#include "client/features/slots/player/testing/game_load_stage.h"
#include "client/features/slots/player/testing/player_events.h"
#include "client/features/slots/unified_player.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/scene/component.h"
#include "engine/scene/game_object.h"
#include "engine/scene/scene.h"

namespace qs::crash {

// Records what it is told. The test raises its events.
class RecordingCrashScreen final : public Component, public ICrashGameView {
 public:
  // Null until the client has called Initialize. Tests reach the view model through it to raise
  // the events that a real screen would raise.
  std::shared_ptr<CrashGameViewModel> Game;
  // The exchange leaves an empty list behind, so a second call returns only what was recorded in
  // between.
  std::vector<std::string> Take() { return std::exchange(_calls, {}); }

  void Initialize(std::shared_ptr<CrashGameViewModel> viewModel) override { Game = std::move(viewModel); }
  // Destroys the object that holds this component, so a reference taken from Screen() must not be
  // used after the game has closed.
  void Dispose() override { Destroy(Owner()); }
  void SetBet(std::int64_t bet) override { Record("SetBet", bet); }
  // Only the lower limit is recorded; the upper one is ignored.
  void SetMinMaxBets(std::int64_t minBet, std::int64_t) override { Record("SetMinMaxBets", minBet); }
  void ReportBalanceStatus(std::int64_t balance) override { Record("Balance", balance); }
  // The flag is widened to an integer, so the entry reads "FreeGame 1" or "FreeGame 0".
  void SetFreeGameAvailability(bool hasFreeGame) override { Record("FreeGame", hasFreeGame); }
  void RoundsDataFetchSuccessful() override { Record("Rounds"); }
  void NetworkAvailabilityChanged(bool isAvailable) override { Record("Network", isAvailable); }
  void Pause() override { Record("Pause"); }
  void UnPause() override { Record("UnPause"); }
  void PlayBackgroundMusic() override { Record("PlayMusic"); }
  void StopBackgroundMusic() override { Record("StopMusic"); }
  void PlaceBetSuccessful(bool isFreeGame) override { Record("BetAccepted", isFreeGame); }
  void PlaceBetFailure(bool isFreeGame) override { Record("BetRefused", isFreeGame); }
  void PlaceBetForNextRoundSuccessful(bool isFreeGame) override { Record("NextBetAccepted", isFreeGame); }
  void PlaceBetForNextRoundFailure(bool isFreeGame) override { Record("NextBetRefused", isFreeGame); }
  void CashOutSuccessful() override { Record("CashedOut"); }
  void CashOutFailure() override { Record("CashOutFailed"); }
  void CrashReportSuccessful() override { Record("CrashReported"); }
  void CrashReportFailure() override { Record("CrashReportFailed"); }

 private:
  void Record(std::string call) { _calls.push_back(std::move(call)); }
  void Record(const char* call, std::int64_t value) { Record(Format("{0} {1}", call, value)); }

  std::vector<std::string> _calls;
};

class RecordingCrashHelp final : public Component, public ICrashGameTutorialView {
 public:
  void Initialize() override {}
  void Dispose() override { Destroy(Owner()); }
};

// The whole client, which can load the crash game, the game 42. The player has 1,000 coins.
class CrashGameStage : public slots::GameLoadStage {
 public:
  using Strings = std::vector<std::string>;

  CrashGameStage() : GameLoadStage(slots::ProviderEnum::CrashGame) {
    // The same key and vector encrypt the table below and go into the configuration, where they
    // are in Base64. If the two differed, the client could not decrypt its table.
    const std::string key(32, 'k'), vector(16, 'v');
    Config["crashGameSigningKey"] = ToBase64("signing key");
    Config["crashGameTableKey"] = ToBase64(key);
    Config["crashGameTableVector"] = ToBase64(vector);
    InitData["user"] = JsonObject{{"platform_account_id", "1001"}, {"profile_language", "en"}, {"balance", 1000}};
    // The root path, the file name and the type add up to /table.txt, the path that kTable
    // answers.
    InitData["lobby_components_json"] = Json::Parse(R"([{"component_name": "CrashGameMultiplierTable",
        "component_asset": {"root_path": "https://cdn.test", "asset_files": [{"name": "table", "type": "txt"}]}}])");
    // A single row, so that every number leads to the multiplier 1 until a test answers kTable
    // with another table.
    Backend().Answer(kTable, {.Body = ToBase64(EncryptAes(R"({"Table": [{"Key": 0, "Value": 1}]})", key, vector))});
    Backend().Answer("GET /api/providers/crash_game/crash_history", {.Body = R"({"crash_history": []})"});
    // The wildcard answers each POST of the provider alike. A test that needs a refusal or other
    // data has to give its own answer.
    Backend().Answer("POST /api/providers/crash_game/*", {.Body = R"({"crash_history": []})"});
    Backend().Answer("GET /api/providers/crash_game/progress", {.Body = "{}"});
    Response["crashgame_provider"] = Json::Parse(R"({"token": 5})");
    Response["metadata"] = Json::Parse(R"([{"name": "crashgame_min_multiplier", "value": "1.01"},
        {"name": "crashgame_max_multiplier", "value": "100"}, {"name": "crashgame_countdown", "value": "5"}])");
    // CrashGameModel looks for exactly this internal name in the catalogue.
    Game.InternalName = "Moonrusk";
    Bundles->Bundles["crashgame"] = {{"CrashGameView", GrowTemplate<RecordingCrashScreen>()},
                                     {"CrashGame_InfoPopup", GrowTemplate<RecordingCrashHelp>()}};
    Container().Instance(Bundles).As<assets::IAssetBundlesProviderModel>().Override();
  }

  void OpenGame() {
    StartToLobby();
    auto& player = Get<slots::IUnifiedPlayer>();
    // Follows the player before the load begins, so that events raised while loading are kept too.
    _events.Follow(player);
    const auto failure = FailureOf(Load());
    // A failed assertion leaves only this method, not the test that called it.
    ASSERT_FALSE(failure) << MessageOf(failure);
    Step(8);  // for the history's answer
    // Throws away what was sent while loading, so that the first call in a test returns only the
    // test's own requests.
    TakeRequests();
  }
  RecordingCrashScreen& Screen() { return *Engine().GetScene().FindAll<RecordingCrashScreen>().at(0); }

  // What the game has told the client since the last time.
  Strings TakeEvents() { return _events.Take(); }
  // Waits for the backend's answers. Returns the signed requests since the last time, as {"place_bet": {...}}, without
  // what is the same in all of them.
  std::vector<Json> TakeRequests() {
    Step(8);
    std::vector<Json> requests;
    for (const SentRequest& each : Backend().Sent("POST /api/providers/crash_game/*")) {
      JsonObject body = Json::Parse(each.Body).Members();
      // The signature depends on the rest of the body and the other three are the same in each
      // request, so expectations can do without them.
      for (const char* same : {"api_token", "game_id", "game_session_id", "signature"}) body.erase(same);
      // The key is the last part of the path: .../crash_game/place_bet becomes place_bet.
      requests.push_back(JsonObject{{each.Path.substr(each.Path.rfind('/') + 1), std::move(body)}});
    }
    // The backend's list starts from the first request each time, so those already returned are
    // cut off. With three sent and two taken, one is left and _taken becomes 3.
    requests.erase(requests.begin(), requests.begin() + _taken);
    _taken += std::ssize(requests);
    return requests;
  }

  static constexpr const char* kTable = "GET /table.txt";
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> Bundles = Make<assets::FakeAssetBundlesProviderModel>();

 private:
  slots::PlayerEvents _events;
  std::ptrdiff_t _taken = 0;
};

}  // namespace qs::crash
