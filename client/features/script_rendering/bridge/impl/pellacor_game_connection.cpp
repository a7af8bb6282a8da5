/*
 * Carries out the client's commands for one game and passes the rest on to the page. Creating a
 * game stores its configuration, downloads the files and then opens the page; a lost page goes
 * through the same steps again from the stored configuration, without the download. The client has
 * to set its callback first, since that makes the bridge. Destroying is final: the flag for it is
 * never taken back, and no page is opened after it.
 */
#include "client/features/script_rendering/bridge/impl/pellacor_game_connection.h"

#include "base/log/log.h"
#include "base/text.h"
#include "client/features/script_rendering/bridge/impl/connect_string.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/skins_controller.h"
#include "client/features/script_rendering/files/tessaline_files.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/media/on_screen_debug.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "engine/assets/assets.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::script_rendering {
namespace {

constexpr float kWatchdogTimeout = 5;

// What draws is destroyed so many frames before what sounds.
constexpr int kFramesBetweenStages = 4;

}  // namespace

std::string PellacorConnection::MessageFromLobby(const std::string& command, const std::string& payload) {
  if (command == "tolvarVersion") return VersionReply();
  if (command == "createGame") return CreateGame(payload);
  if (command == "destroyGame") return DestroyGame();
  // This command has no reply of its own and goes on to the game below. Any payload that contains
  // "true" in upper or lower case mutes, such as "[True]". The stored configuration is changed
  // too, so that a page that replaces a lost one starts with the current setting and not with that
  // of "createGame".
  if (command == "setMuted") {
    const bool isMuted = ToLower(payload).find("true") != std::string::npos;
    if (auto* sounds = Owner().Get<TessalineSoundManager>()) sounds->SetMasterMute(isMuted);
    JsonObject configuration = _configuration.Members();
    configuration["muted"] = isMuted;
    _configuration = std::move(configuration);
  }
  return Bridge() ? Bridge()->SendCommandToGame(command, payload) : PageBridge::kRefused;
}

std::string PellacorConnection::CreateGame(const std::string& payload) {
  if (!Bridge()) {
    Log::Error(this,
               "CallbackInterface is not set. Ensure that SetCallbackHandler(Action<string, string>) has been called "
               "prior to calling this method");
    // The reply is empty here, unlike the refusal that other commands get without a bridge.
    return {};
  }
  _configuration = Json::Parse(payload);
  StartGame(false);
  return PageBridge::kAccepted;
}

void PellacorConnection::StartGame(bool isFastReload) {
  if (auto* debug = OnScreenDebug::Instance()) debug->Clear();
  const Json configuration = _configuration;
  _isWatchdogEnabled = FlagOf(configuration["watchdog-timer"]);
  _recoversLostPage = FlagOf(configuration["webkit-autorecovery"]);

  const bool isMuted = FlagOf(configuration["muted"]);
  // The command waits until the game is loaded, as there is no page yet that could take it. The
  // layer's own sounds follow at once.
  Bridge()->SendCommandToGame("setMuted", isMuted ? "[true]" : "[false]", true);
  if (auto* sounds = Owner().Get<TessalineSoundManager>()) sounds->SetMasterMute(isMuted);
  SetUpLayer(configuration);

  const std::string skinId = TextOf(configuration["skinId"]);
  // The client may send the word "null" for a game without a skin. It is stored as an empty id,
  // for which InformGameLoaded requests nothing.
  TessalineNativeFactory::Settings().SkinId = skinId == "null" ? "" : skinId;
  // A fast reload finds the files of the first start in place. Otherwise LoadGame runs when the
  // download has completed, which can be much later.
  if (isFastReload) {
    LoadGame();
  } else {
    Bridge()->Preload(FrontendBase(TextOf(configuration["pellacor-url"])),
                      GetValueWithDefault(configuration, "gameName", "unknown"), {this, &PellacorConnection::LoadGame});
  }
}

void PellacorConnection::LoadGame() {
  // The download can complete after "destroyGame". Without this check, a page would be opened on a
  // layer that is being taken down.
  if (_isBeingDestroyed) return;
  MaterialsFactory::DeviceType = DeviceTypeOf(_configuration);
  TessalineNativeFactory::Settings().TryLowQualityAssets = WantsLowQualityAssets(_configuration);
  const auto* files = Owner().Get<TessalineFiles>();
  // Without a loaded manifest, the pipes are the small ones.
  const bool hasLargePipes = files && files->ManifestRoot() && files->ManifestRoot()->Manifest.LargePipeSupport;
  OpenPage("about:blank", MakeConnectString(_configuration), hasLargePipes);
}

std::string PellacorConnection::DestroyGame() {
  // A repeated command is accepted but does nothing, so the layer is taken down only once.
  if (std::exchange(_isBeingDestroyed, true)) return PageBridge::kAccepted;
  StopWatchdog();
  if (Bridge()) {
    Bridge()->SendDispose();
    Bridge()->Unprepare();
  }
  // The reply does not wait for the end of the layer: the last stage comes four frame ends later.
  StartRoutine(DestroyLayer());
  return PageBridge::kAccepted;
}

Routine PellacorConnection::DestroyLayer() {
  TessalineNativeFactory::StartDestroy();
  for (int i = 0; i < kFramesBetweenStages; ++i) co_yield Wait::EndOfFrame();
  TessalineNativeFactory::Destroy();
}

void PellacorConnection::SendButtonEvent(const std::string& buttonName, const std::string& clickType) {
  if (Bridge()) Bridge()->SendButtonPanelEvent(buttonName, clickType);
}

// Each call restarts the countdown, even if a watch is already running.
void PellacorConnection::WatchdogStart() {
  if (_isWatchdogEnabled) StartWatchdog(kWatchdogTimeout);
}

void PellacorConnection::HandleLostPage() {
  // Without recovery the loss is a fatal error. With it, the bridge survives DropPage, and
  // StartGame uses it for the new page.
  if (!_recoversLostPage) return Bridge()->Error("Connection to webkit instance lost");
  DropPage();
  // The new page does not know the skin's assets. The skin is selected again once the game is loaded.
  if (auto* skins = Owner().Get<SkinsController>()) skins->UpdateSkin("", {});
  StartGame(true);
}

void PellacorConnection::InformGameLoaded() {
  const std::string skinId = TessalineNativeFactory::Settings().SkinId;
  if (skinId.empty()) return;
  const auto report = [skinId](bool isApplied) {
    Log::Info("PellacorConnection", "Loading game with skin id {0} => {1}", skinId, isApplied);
  };
  TessalineNativeFactory::RequestSkinChange(skinId, report, true);
}

void PellacorConnection::RegisterDynamicSprite(const std::string& path, std::uint32_t newHash,
                                               const std::string& scene) {
  if (Bridge()) Bridge()->ReplaceAsset(path, newHash, scene);
}

void PellacorConnection::ResetScene(const std::string& scene) {
  if (Bridge()) Bridge()->ResetScene(scene);
}

// The page hears of the skin first. If native assets are included, the callback goes to the skins
// controller, which has the work to do; if not, it is called at once and tells only whether the
// skin is valid. Without a controller the answer is false, although the page has been told.
void PellacorConnection::RequestSkinChange(const std::string& skinId, Callback<bool> completed, bool includeNative) {
  if (!Bridge()) return completed(false);
  Bridge()->RequestSkinChange(skinId);
  auto* skins = Owner().Get<SkinsController>();
  if (skins && includeNative) return skins->UpdateSkin(skinId, std::move(completed));
  completed(skins && skins->IsValidSkin(skinId));
}

void PellacorConnection::OnUpdate(float) {
  // The client passes the touches itself in this mode, and each would otherwise reach the game
  // twice.
  if (HasExternalTouches()) return;
  const auto& input = Engine::Current().Get<InputSystem>();
  // Kept up to date before the early returns, so it is also right when the number of fingers
  // changes. A press in one frame, a hold in the next and a release in the third give Began, Moved
  // and Ended.
  _isPointerDown = input.PrimaryPressed() || (_isPointerDown && !input.PrimaryReleased());
  const auto& touches = input.GetTouches();
  // A single touch brings its own phase. Any other number, also none at all, is handled by the
  // primary pointer below.
  if (touches.size() == 1) return HandleTouch(touches[0].Position, touches[0].Phase);
  // With several fingers, only the first one counts.
  if (input.PrimaryReleased()) return HandleTouch(input.PrimaryPosition(), TouchPhase::Ended);
  if (_isPointerDown) {
    HandleTouch(input.PrimaryPosition(), input.PrimaryPressed() ? TouchPhase::Began : TouchPhase::Moved);
  }
}

void PellacorConnection::OnApplicationFocus(bool focused) {
  if (Bridge()) Bridge()->SetPaused(!focused);
}

void PellacorConnection::OnLowMemory() {
  Log::Warn(this, "Received low memory warning");
  Spawn(Assets::Current().UnloadUnused());
}

}  // namespace qs::script_rendering
