/*
 * Sets up a staged client for the slot game tests, with fakes at the borders of the game loader.
 * The loader gets its neighbours and the tile artwork from here, the same artwork object also goes
 * to the preloader's presenter, and the scripted loader stands in as the provider of two of the
 * games. What the loader asks for and the events it raises go into one list, so a test can check
 * their order across both. Games, settings and answers are set up before StartToLobby, which must
 * run before a game is opened because it registers the provider, the game views and the event
 * recorders.
 */
#pragma once

#include <gmock/gmock.h>

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/log/logger.h"
#include "base/promise_bridge.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/debug/wistle_model.h"
#include "client/features/jackpots/jackpot_update_service.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/native_slots/tolvar_libraries_prewarm_operation_factory.h"
#include "client/features/slots/bet_up_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/player/testing/scripted_loader.h"
#include "client/features/slots/services/in_game_jackpots_storage.h"
#include "client/features/slots/session/impl/slot_game_loader.h"
#include "client/features/slots/session/ui/game_preloader_presenter.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::slots {

// One answer serves each game, so opening game 8 also receives a body that names game 7.
inline constexpr const char* kLoadRoute = "POST /api/games/load/*";
// The automatic bet of 500 is above the stage's balance of 300. Of the levels 100, 200, 1000 and
// 5000 the balance covers the first two, and the loader test expects a total bet of 200.
inline constexpr const char* kLoadResponse = R"({"game_id": 7, "game_session_id": "s1", "auto_bet_value": 500,
    "bet_restrictions": {"lowest_bets": [], "highest_bets": []},
    "bet_levels": [{"bet_enabled": true, "bet_value": 100}, {"bet_enabled": true, "bet_value": 200},
                   {"bet_enabled": true, "bet_value": 1000}, {"bet_enabled": true, "bet_value": 5000}]})";

// Counts the references, and lets the test decide when the artwork arrives.
struct CountingTileArt final : Object, lobby::IGameTilesAssetLoader {
  Task<lobby::ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string name) override {
    // Counted at the request, not at the arrival, so a caller that gives up during the download
    // still has a reference to return.
    ++References[name];
    // Callers share one source while Download is set, so a single TrySetResult finishes the
    // waiting tasks together. Without it the task is already finished with an empty result.
    return Download ? Download->GetTask() : Task<lobby::ExpandedLobbyGameTileAssets>::FromResult();
  }
  void RemoveReference(const std::string& name) override {
    // Erasing at zero makes an empty map mean that each reference was returned exactly once. A
    // release too many would leave an entry of -1, which the checks for an empty map also catch.
    if (--References[name] == 0) References.erase(name);
  }
  bool HasReferences(const std::string& name) const override { return References.contains(name); }
  Task<lobby::LobbyGameTileAssets> LoadGameTileTexture(std::string) override { throw Exception("Not needed."); }
  Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string) override { throw Exception("Not needed."); }

  std::map<std::string, int> References;
  std::optional<CompletionSource<lobby::ExpandedLobbyGameTileAssets>> Download;
};

// Records what the loader asks of other features, and the loader's own events.
struct LoaderNeighbours final : Object,
                                debug::IWistleModel,
                                IBetUpModel,
                                IInGameJackpotsStorage,
                                jackpots::IJackpotUpdateService,
                                zarnel::ISpinToWinNextGenModel,
                                native_slots::ITolvarLibrariesPrewarmOperationFactory {
  using Interfaces = TypeList<IWistleModel, IInGameJackpotsStorage, IJackpotUpdateService, IBetUpModel,
                              ISpinToWinNextGenModel, ITolvarLibrariesPrewarmOperationFactory>;

  void StartMeasurement(std::string_view descriptor) override { Calls.emplace_back(descriptor); }
  void EndMeasurement() override { Calls.push_back("measured"); }
  bool EnablePrewarm() const override { throw Exception("Not needed."); }
  // The flag becomes part of the recorded word, so a test sees both that the call was made and
  // with which value.
  void SetEnablePrewarm(bool isEnabled) override { Calls.push_back(isEnabled ? "prewarm" : "no prewarm"); }
  Task<> Get(CancellationToken) override { throw Exception("Not needed."); }
  const std::vector<std::shared_ptr<const api::event_tiers::TierItem>>& Tiers() const override {
    throw Exception("Not needed.");
  }
  std::shared_ptr<IPromise<>> RequestTiers() override {
    Calls.push_back("tiers");
    // The tiers share their outcome with the spin to win request, but reach the loader as a
    // promise instead of a task.
    return ToPromise(Tooltip);
  }
  Task<> Initialise(CancellationToken) override { co_return; }
  // The jackpot calls go into a string of their own, which keeps them out of the order checked in
  // Calls. Opening game 8 gives "stop, poll 8, show 8".
  void StopJackpotUpdates() override { Jackpots += "stop, "; }
  void StartJackpotUpdatesForGame(int gameId) override { Jackpots += "poll " + std::to_string(gameId) + ", "; }
  void StartJackpotUpdatesForAllGames() override { throw Exception("Not needed."); }
  void SetGameId(int gameId) override { Jackpots += "show " + std::to_string(gameId); }
  // Decides which request the loader makes while opening: the tiers when false, the spin to win
  // settings when true.
  bool FeatureFlagEnabled() const override { return HasSpinToWin; }
  const Tooltips& TooltipsData() const override { throw Exception("Not needed."); }
  Task<> RequestToolTipSettings(int gameId, CancellationToken) override {
    Calls.push_back("spin to win " + std::to_string(gameId));
    return Tooltip;
  }

  std::vector<std::string> Calls;
  std::string Jackpots;
  bool HasSpinToWin = false;
  // Finished by default, so an opening does not wait for it. A test puts a failed task here before
  // it opens a game, and has to put a finished one back if the next game should open with the
  // tiers.
  Task<> Tooltip = Task<>::FromResult();  // the outcome of either request
};

// The whole client with 300 coins and three games: 7 "alpha" and 8 "beta" (in portrait) have the scripted provider,
// 9 "gamma" is a script game. The game screen is an empty view, so only the loader reacts to a game's errors.
class SessionStage : public app::ClientStage {
 public:
  SessionStage() {
    UseEnglishTexts();
    InitData["user"] = JsonObject{{"balance", 300}, {"update_version", 1}, {"profile_language", "en"}};
    Add(7, "alpha", "dovrel", "landscape");
    Add(8, "beta", "dovrel", "portrait");
    Add(9, "gamma", "pellacor", "landscape");
    Backend().Answer(kLoadRoute, {.Body = kLoadResponse});
    // Bound for the loader alone, so the rest of the client does not get these fakes, several of
    // whose methods throw.
    Container().Instance(Around).AsAllInterfaces().OnlyInto<SlotGameLoader>();
    // The loader and the preloader's presenter get the same object, so References adds up what
    // both have taken and not yet returned.
    Container().Instance(Art).As<lobby::IGameTilesAssetLoader>().OnlyInto<SlotGameLoader>();
    Container().Instance(Art).As<lobby::IGameTilesAssetLoader>().OnlyInto<GamePreloaderPresenter>();
  }
  // A waiting task would keep the loader alive.
  ~SessionStage() {
    Art->Download.reset();
    Around->Tooltip = Task<>::FromResult();
  }

  // Hides the method of the base class, which it calls first because the services used below come
  // from the started client. Call it once: a second call would add the recorders again and list
  // each event twice.
  void StartToLobby() {
    ClientStage::StartToLobby();
    Logger::Instance().SetLogLevel(qs::LogLevel::Warn);
    // Lets the warnings reach the recorded log, where the tests look for their texts.
    Platform().Log->SetMinimum(LogKind::Log);
    Get<IUnifiedGameLoader>().SetProviderLoader(ProviderEnum::Dovrel, Provider);
    // Both orientations need a template, since game 8 opens in portrait and the others in
    // landscape.
    for (const char* each : {"GameView", "GameView_Portrait"})
      Assets::Current().BuiltIn().Add(each, GrowTemplate<views::ManagedView>());
    const auto record = [this](Event<>& event, const char* name) {
      // The raw pointer stays valid as long as the stage, whose Around is never replaced, and the
      // names passed in are literals.
      event += [around = Around.get(), name] { around->Calls.push_back(name); };
    };
    record(Loader().LoadingSuccessful, "shown");
    record(Loader().LoadingFailed, "failed");
    record(Loader().ExitFinished, "left");
  }

  ISlotGameLoader& Loader() { return Get<ISlotGameLoader>(); }
  ICurrentGameSession& Session() { return Get<ICurrentGameSession>(); }
  void WaitForGame(Part::Place asked = Part::Place::current()) { WaitForView(*views::ViewDefinitions::Game, asked); }
  // Returns when the provider's script has reached its waiting step. Loading then stands still
  // until the test calls Resume.
  void WaitForProvider() {
    WaitUntil([&] { return Provider->IsWaiting(); }, 60);
  }
  // Waits for an error popup with these words, and closes it.
  void Dismiss(const std::string& words, Part::Place asked = Part::Place::current()) {
    // The words select the popup to wait for, but the tap goes to the error popup by its path.
    // With two errors pending, dismiss them in the order in which they are shown.
    WaitUntil([&] { return Shows(words); }, 60, asked);
    Wait(2);
    Tap("Popup_Error/_button");
  }
  // The calls since the last time.
  std::vector<std::string> TakeCalls() { return std::exchange(Around->Calls, {}); }

  const std::shared_ptr<ScriptedLoader> Provider = Make<ScriptedLoader>();
  const std::shared_ptr<CountingTileArt> Art = Make<CountingTileArt>();
  const std::shared_ptr<LoaderNeighbours> Around = Make<LoaderNeighbours>();

 private:
  // The set id is derived from the id, so game 8 gets 108, and the name of its artwork is
  // "beta_art".
  void Add(int id, const std::string& name, const char* provider, const char* displayMode) {
    AddGame(JsonObject{{"provider_data", JsonObject{{"game_id", id},
                                                    {"internal_name", name},
                                                    {"spritesheet_name", name + "_art"},
                                                    {"provider", provider},
                                                    {"display_mode", displayMode}}},
                       {"game_set_data", JsonObject{{"set_game_id", 100 + id}}}});
  }
};

}  // namespace qs::slots
