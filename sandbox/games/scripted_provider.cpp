#include "sandbox/games/scripted_provider.h"

#include "client/features/slots/player/canvas_strategy.h"
#include "client/features/slots/player/testing/scripted_loader.h"
#include "client/features/slots/session/slot_player_factory.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/grown.h"
#include "engine/scene/scene.h"
#include "engine/waits.h"
#include "sandbox/games/scripted_game.h"

namespace qs::sandbox {
namespace {

using slots::ScriptedLoader;

constexpr int kDownloadSteps = 20;
constexpr double kDownloadSeconds = 1.5;

Task<> PretendToDownload(ScriptedLoader&, const ScriptedLoader::Call& call) {
  for (int step = 1; step <= kDownloadSteps; ++step) {
    co_await Delay(TimeSpan::FromSeconds(kDownloadSeconds / kDownloadSteps), call.Cancellation);
    call.Progress(static_cast<float>(step) / kDownloadSteps);
  }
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
    player.Area = _canvasStrategy->GetCanvas(game.IsLandscape, false).VisibleRenderingRect;
    _gameName = game.InternalName;
  }

  void ShowGame() {
    if (!_loader->Player || _loader->Player->IsDestroyed) return;  // another provider's game has opened
    GameObject& game =
        Instantiate(*GrowTemplate<ScriptedGame>(), _layers.GetLayerTransform(views::ViewLayerNames::Root));
    game.Get<ScriptedGame>()->Show(_loader->Player, _gameName);
  }

  const std::shared_ptr<ScriptedLoader> _loader = Make<ScriptedLoader>();
  const std::shared_ptr<slots::ISlotDeviceCanvasStrategy> _canvasStrategy =
      Inject<slots::SlotPlayerFactory>().CreateTolvarCanvasStrategy();
  views::ILayerTransformProvider& _layers = Inject<views::ILayerTransformProvider>();
  std::string _gameName;
};

}  // namespace

void AddScriptedProvider(Container& client) { client.KeepAlive(client.Create<ScriptedProvider>()); }

}  // namespace qs::sandbox
