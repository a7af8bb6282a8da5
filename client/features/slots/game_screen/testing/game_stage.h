/*
 * Builds a client for tests in which the server's answers, the game provider and the game screen's
 * template are scripted. The constructor prepares answers and services, AddToScreen puts widgets
 * into the template, and StartToGame registers that template and opens the game; Shown, Player and
 * LeaveGame then work on the running game. Changes to the template have to come before the game
 * opens, because the shown screen is a copy.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "client/boot/testing/client_stage.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/slots/game_screen/ui/game_view.h"
#include "client/features/slots/player/testing/scripted_loader.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::slots {

class GamePreloaderPresenter;
class SlotGameLoader;

// Returns empty art at once, so that no test depends on tile images.
struct NoTileArt final : Object, lobby::IGameTilesAssetLoader {
  Task<lobby::ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string) override { co_return {}; }
  Task<lobby::LobbyGameTileAssets> LoadGameTileTexture(std::string) override { co_return {}; }
  Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string) override { co_return nullptr; }
  void RemoveReference(const std::string&) override {}
  bool HasReferences(const std::string&) const override { return false; }
};

// The whole client with 10,000 coins and a scripted game whose bets are 50, 500, 1,000, 4,999 and 5,000.
class GameStage : public app::ClientStage {
 public:
  GameStage() {
    UseEnglishTexts();
    Container().Instance(Make<NoTileArt>()).As<lobby::IGameTilesAssetLoader>().OnlyInto<SlotGameLoader>();
    Container().Instance(Make<NoTileArt>()).As<lobby::IGameTilesAssetLoader>().OnlyInto<GamePreloaderPresenter>();
    InitData["user"] = Json::Parse(R"({"balance": 10000, "update_version": 1, "profile_language": "en",
                                       "xp": 120, "level": 3, "experience": {"xp": 120, "level": 3}})");
    AddGame(Json::Parse(R"({"provider_data": {"game_id": 7, "internal_name": "alpha", "provider": "dovrel",
                                              "display_mode": "landscape"}})"));
    // A function rather than a fixed answer, so RequiresAppBottomBar is read at each load and a
    // test can still change it after construction.
    Backend().Answer("POST /api/games/load/*", [this](const SentRequest&) {
      JsonObject game = Json::Parse(R"({"game_id": 7, "auto_bet_value": 500, "bet_levels": [
          {"bet_enabled": true, "bet_value": 50}, {"bet_enabled": true, "bet_value": 500},
          {"bet_enabled": true, "bet_value": 1000}, {"bet_enabled": true, "bet_value": 4999},
          {"bet_enabled": true, "bet_value": 5000}], "bet_restrictions": {"lowest_bets": [], "highest_bets": []}})")
                            .Members();
      game["requires_app_bottom_bar"] = RequiresAppBottomBar;
      return ScriptedAnswer{.Body = Json(std::move(game)).ToString()};
    });
    // A test that needs another area adds its own handler, which runs after this one and
    // overwrites the value.
    Provider->PlayerCreated += [](ScriptedPlayer& player, const GameLoadData&) { player.Area = {0, 0, 1920, 1080}; };
  }

  // Adds the skeleton of a part to the game screen's template, and returns it.
  template <class T>
  T& AddToScreen() {
    // The part returned belongs to the template; Shown finds its copy in the running game.
    GameObject& holder = _screen->AddChild("Holder");
    holder.Rect().Stretch();
    return *Instantiate(*GrowTemplate<T>(), &holder).template Get<T>();
  }

  // The view in the game screen's template.
  GameView& Template() { return *_screen->Get<GameView>(); }

  // The services are fetched once the client has reached the lobby, and the provider's loader is
  // set before OpenGame, which loads the game through it.
  void StartToGame() {
    StartToLobby();
    Assets::Current().BuiltIn().Add("GameView", _screen);
    Provider->Balance = &Get<IGameBalanceProvider>();
    Get<IUnifiedGameLoader>().SetProviderLoader(ProviderEnum::Dovrel, Provider);
    OpenGame();
  }
  void OpenGame() {
    Get<ISlotGameLoader>().OpenGame(7);
    WaitForView(*views::ViewDefinitions::Game);
    EXPECT_FALSE(Is(app::UIState::Error));
  }
  void LeaveGame() {
    // Leaves as a user would, through the player, so Provider must have created one by now.
    Player().HomeButtonPressed();
    WaitForLobby();
  }

  template <class T>
  T& Shown() {
    // Needs a GameView in the scene. Search::All finds inactive parts too, so a test can see that
    // a widget has switched itself off.
    return *Engine().GetScene().FindAll<GameView>().at(0)->Owner().GetInChildren<T>(Search::All);
  }
  ScriptedPlayer& Player() { return *Provider->Player; }
  wallet::ICoinWalletModel& Coins() { return Get<wallet::ICoinWalletModel>(); }
  bool Is(app::UIState state) { return Get<app::IUIStateModel>().GetActiveStatus(state); }

  // Initialized before the constructor's body runs, which already subscribes to PlayerCreated.
  const std::shared_ptr<ScriptedLoader> Provider = Make<ScriptedLoader>();
  bool RequiresAppBottomBar = true;

 private:
  const std::shared_ptr<GameObject> _screen = GrowTemplate<GameView>();
};

}  // namespace qs::slots
