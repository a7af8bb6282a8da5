/*
 * Runs what a game's page and a test harness share: it sets up the layer's managers, opens and
 * drops the page through the bridge, watches for silence and turns touches into clicks. The bridge
 * comes into being with the client's callback or an explicit MakeBridge. OpenPage and DropPage use
 * it without a check, so it has to exist by then. Late in each frame, the bridge's waiting scripts
 * are flushed to the page.
 */
#include "client/features/script_rendering/bridge/impl/page_connection.h"

#include <cmath>

#include "base/log/log.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/tessaline_files.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/frames/render_pipeline.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"
#include "engine/assets/assets.h"

namespace qs::script_rendering {

std::string PageConnection::VersionReply() {
  return Json(JsonObject{{"r", TessalineNativeFactory::kTessalineNativeVersion}}).ToString();
}

void PageConnection::SendAutoplayRequest(bool enable) {
  if (_bridge) _bridge->SendAutoplayRequest(enable);
}

void PageConnection::SetCallbackHandler(EventCallback callback) {
  MakeBridge();
  _bridge->SetRecording(_isRecording);
  _bridge->SetCallbackHandler(std::move(callback));
}

// Keeps a bridge that exists, so setting another callback changes the handler of the same bridge
// and leaves its page open.
void PageConnection::MakeBridge() {
  if (!_bridge) _bridge = Make<PageBridge>(Owner(), *this, _place);
}

void PageConnection::SetUpLayer(const Json& configuration) {
  if (auto* files = Owner().Get<TessalineFiles>()) {
    files->GameAssetBasePath = TextOf(configuration["game-cache-path"]);
    files->ClearGameCache = FlagOf(configuration["clear-game-cache"]);
  }
  if (auto* camera = GameCamera()) {
    // Fractions are cut toward zero: 10.9 becomes 10 and -10.9 becomes -10.
    const auto pixels = [&](const char* name) { return static_cast<float>(std::trunc(NumberOf(configuration[name]))); };
    camera->SetGameViewRectangle(pixels("gameX"), pixels("gameY"), pixels("gameWidth"), pixels("gameHeight"));
    camera->GetCamera()->Depth = static_cast<float>(IntegerOf(configuration["camera-depth"]));
    camera->GetCamera()->SetEnabled(true);
  }
  if (auto* objects = Owner().Get<TessalineObjects>()) objects->Init();
}

void PageConnection::OpenPage(const std::string& url, const std::string& injectionParams, bool hasLargePipes) {
  if (auto* files = Owner().Get<TessalineFiles>()) files->PrimeNativeManifest();
  _bridge->OpenPage(url, injectionParams);
  if (auto* pipeline = Owner().Get<RenderPipeline>()) pipeline->CreatePipes(hasLargePipes);
}

// The messages are shut out before the page closes. The bridge itself stays, with its callback
// handler, so the next OpenPage can use it at once.
void PageConnection::DropPage() {
  _bridge->Unprepare();
  _bridge->ClosePage();
  if (auto* objects = Owner().Get<TessalineObjects>()) objects->SetFastReloadPending();
  if (auto* sounds = Owner().Get<TessalineSoundManager>()) {
    sounds->Dispose();
    sounds->SetRecoveryMute(true);
  }
  if (auto* files = Owner().Get<TessalineFiles>()) files->ResetRefsForFastReload();
}

void PageConnection::StartWatchdog(float seconds) {
  StopWatchdog();
  _watchdog = StartRoutine(Watch(seconds));
}

// The handle is emptied as it is passed on, so IsWatching is false from here on. StartWatchdog
// relies on this to never have two watches running.
void PageConnection::StopWatchdog() { StopRoutine(std::exchange(_watchdog, nullptr)); }

// A contact at any time in a round buys one more full round. With 5 seconds, a page that was last
// heard at second 1 passes the check at second 5 and is lost at second 10, so the silence lasts
// between one and two timeouts.
Routine PageConnection::Watch(float seconds) {
  do {
    _hasContact = false;
    co_yield Wait::ForSeconds(seconds);
  } while (_hasContact || !_bridge);
  // Cleared before the handler runs. A watch that is started from there would otherwise try to
  // stop this routine, which is still running.
  _watchdog = nullptr;
  HandleLostPage();
}

void PageConnection::ExternalHandleTouches(float x, float y, TouchPhase phase) {
  if (!_hasExternalTouches) {
    Log::Warn(this, "Attempting to pass external touch events but ExternalTouchEvents is disabled");
    return;
  }
  HandleTouch({x, y}, phase);
}

void PageConnection::HandleTouch(Vector2 screenPosition, TouchPhase phase) {
  const auto* camera = GameCamera();
  if (!_bridge || !camera) return;
  const auto touch = camera->ScreenToGamePosition(screenPosition);
  // The camera decides whether a position counts for the game. The fractions of the game's
  // position are dropped below.
  if (!touch.Process) return;
  _bridge->SendClick(static_cast<int>(touch.GameSurfacePosition.X), static_cast<int>(touch.GameSurfacePosition.Y),
                     phase);
}

// The routines stop first, so the watchdog cannot report a lost page once the bridge is gone.
// Resetting the bridge gives up only this object's share; whoever holds the callback interface
// keeps it alive.
void PageConnection::Dispose() {
  StopAllRoutines();
  if (_bridge) {
    _bridge->Unprepare();
    _bridge->Finish();
    _bridge->ClosePage();
    _bridge.reset();
  }
  Destroy(*this);
  Spawn(Assets::Current().UnloadUnused());
}

void PageConnection::OnLateUpdate() {
  if (_bridge) _bridge->FlushOutboundQueue();
}

TessalineCamera* PageConnection::GameCamera() const { return Owner().GetInChildren<TessalineCamera>(); }

}  // namespace qs::script_rendering
