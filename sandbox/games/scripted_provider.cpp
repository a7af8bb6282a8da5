/*
 * Runs the games of one provider with a pretended download and with rounds that the backend
 * decides. The constructor registers a ScriptedLoader with the client. When that creates a player,
 * OnPlayerCreated keeps the game's data and listens for spins, and once loading succeeds, ShowGame
 * puts a ScriptedGame on the screen. A spin starts PlayRound, which asks the backend for the
 * result, stops the reels and tells the player the win. _game and _shown are those of the latest
 * game.
 */
#include "sandbox/games/scripted_provider.h"

#include "api/runtime/http_client.h"
#include "api/shared/records.h"
#include "client/features/slots/player/canvas_strategy.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/testing/scripted_loader.h"
#include "client/features/slots/session/slot_player_factory.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/assets.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/waits.h"
#include "sandbox/backend/games.h"
#include "sandbox/games/scripted_game.h"

namespace qs::sandbox {
namespace {

using slots::ScriptedLoader;

constexpr int kDownloadSteps = 20;
constexpr double kDownloadSeconds = 1.5;
constexpr double kSpinSeconds = 1.5;  // after the backend's response

Task<> PretendToDownload(ScriptedLoader&, const ScriptedLoader::Call& call) {
  // Counts from 1 so that the last of the 20 steps, 0.075 seconds apart, reports exactly 1.
  for (int step = 1; step <= kDownloadSteps; ++step) {
    co_await Delay(TimeSpan::FromSeconds(kDownloadSeconds / kDownloadSteps), call.Cancellation);
    call.Progress(static_cast<float>(step) / kDownloadSteps);
  }
}

// `area` is in screen pixels from the top left, and the parent of `rect` fills the screen.
void PlaceOnScreen(RectTransform& rect, const Rectangle& area) {
  const Vector2 screen = Platform::Get<IScreen>().Size();
  // Anchors are shares of the parent and count from the bottom, so Y is turned round. On a screen
  // 1000 high, an area from 100 to 700 gets the anchors 0.3 and 0.9.
  rect.SetAnchors({area.X / screen.X, 1 - area.YMax() / screen.Y}, {area.XMax() / screen.X, 1 - area.Y / screen.Y});
}

class ScriptedProvider final : public Object {
 public:
  ScriptedProvider() {
    _loader->Script = {ScriptedLoader::CreatePlayer(), &PretendToDownload};
    _loader->Balance = &Inject<slots::IGameBalanceProvider>();
    _loader->PlayerCreated += {this, &ScriptedProvider::OnPlayerCreated};
    Inject<slots::IUnifiedGameLoader>().SetProviderLoader(slots::ProviderEnum::Dovrel, _loader);
    Inject<slots::ISlotGameLoader>().LoadingSuccessful += {this, &ScriptedProvider::ShowGame};
  }

 private:
  void OnPlayerCreated(slots::ScriptedPlayer& player, const slots::GameLoadData& game) {
    _game = game;
    _loader->Calls.clear();  // only tests read them, and each holds a game's response
    // ShowGame places the game by this area, so it must be set before loading succeeds.
    player.Area = _canvasStrategy->GetCanvas(game.IsLandscape, true).VisibleRenderingRect;
    // PlayRound gets its own shared pointer, so a round that still waits keeps its player even if
    // the loader has a new one by then.
    player.SpinStarted +=
        {this, [this](slots::SpinStartedPayload spin) { Spawn(PlayRound(_loader->Player, spin.CoinsWithdrawn)); }};
  }

  // Like a real game, it draws behind the game screen.
  void ShowGame() {
    if (!_loader->Player || _loader->Player->IsDestroyed) return;  // another provider's game has opened
    const auto original = Assets::Current().BuiltIn().Load<GameObject>("ScriptedGame");
    _shown = Instantiate(*original, _layers.GetLayerTransform(views::ViewLayerNames::Root3d)).Get<ScriptedGame>();
    PlaceOnScreen(_shown->Rect(), _loader->Player->Area);
    _shown->Show(_loader->Player, FindGameBySetId(_game.SetGameId)->Name);
  }

  Task<> PlayRound(std::shared_ptr<slots::ScriptedPlayer> player, std::int64_t bet) {
    try {
      const Json round = Json::Parse(*co_await _http.Send<std::string>(SpinRequest(bet)));
      _publisher.Publish<api::shared::IPlayer>(api::FromJson<api::shared::Player>(round["user"]));
      // This wait comes on top of the request's time, so a slow backend makes a longer spin.
      co_await Delay(TimeSpan::FromSeconds(kSpinSeconds));
      // The player can be destroyed during the waits above. _shown may then be gone or belong to
      // another game, so it must not be touched before this check.
      if (player->IsDestroyed) co_return;
      _shown->StopReels(round["symbols"].Or(""));
      player->FinishSpin(round["win"].As<std::int64_t>());
    } catch (...) {
      // A round that fails after its game was closed has no player left to tell.
      if (player->IsDestroyed) co_return;
      player->Fail(slots::ScriptedFatalException(0, "The spin failed", std::current_exception()));
    }
  }

  std::shared_ptr<api::HttpRequest> SpinRequest(std::int64_t bet) const {
    const auto request = std::make_shared<api::HttpRequest>();
    request->Method = "POST";
    request->RelativeUrl = "/providers/dovrel/spin";
    request->Url = _backend.BaseUrl() + request->RelativeUrl;
    request->AddQueryParameter("bet", std::to_string(bet));
    request->AddQueryParameter("api_token", _backend.GetApiKey("api_token"));
    return request;
  }

  // These initializers run before the constructor's body, which already uses _loader.
  const std::shared_ptr<ScriptedLoader> _loader = Make<ScriptedLoader>();
  const std::shared_ptr<slots::ISlotDeviceCanvasStrategy> _canvasStrategy =
      Inject<slots::SlotPlayerFactory>().CreateTolvarCanvasStrategy();
  views::ILayerTransformProvider& _layers = Inject<views::ILayerTransformProvider>();
  api::IHttpClient& _http = Inject<api::IHttpClient>();
  api::IReadableHttpClientConfiguration& _backend = Inject<api::IReadableHttpClientConfiguration>();
  slots::IPublisher& _publisher = Inject<slots::IPublisher>();
  slots::GameLoadData _game;
  Handle<ScriptedGame> _shown;
};

}  // namespace

void AddScriptedProvider(Container& client) { client.KeepAlive(client.Create<ScriptedProvider>()); }

}  // namespace qs::sandbox
