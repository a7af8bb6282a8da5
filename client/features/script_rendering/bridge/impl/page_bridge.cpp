/*
 * Connects the client with a game page in a web view. Once the page has loaded,
 * CompletedGameDownload sets up its scripts; Message then unpacks what the page sends, and
 * Dispatch routes it to the render pipeline, the materials or HandleGameMessage, which passes game
 * events on to the host. In the other direction, commands collect in _outboundCommands until
 * FlushOutboundQueue evaluates them, while some scripts go straight to Evaluate. _isLoading and
 * _isAwaitingFirstMessage, set when a page starts, hold back input and help to detect a page that
 * reports no progress.
 */
#include "client/features/script_rendering/bridge/impl/page_bridge.h"

#include <map>

#include "base/format.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/network/secret_mask.h"
#include "client/features/script_rendering/bridge/impl/communication_wrapper.h"
#include "client/features/script_rendering/bridge/impl/page_scripts.h"
#include "client/features/script_rendering/bridge/impl/qvx_recorder.h"
#include "client/features/script_rendering/bridge/profile_manager.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/button_deck/game_status_manager.h"
#include "client/features/script_rendering/files/game_cache.h"
#include "client/features/script_rendering/files/tessaline_files.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/frames/render_pipeline.h"
#include "client/features/script_rendering/frames/string_payload_decoder.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/media/external_video_manager.h"
#include "client/features/script_rendering/media/on_screen_debug.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "engine/device/device.h"
#include "engine/native/web_view.h"
#include "engine/net/url.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

using page_scripts::Quote;

// How many polls of the page may pass before the game reports progress: about 20 seconds.
constexpr int kMustReceiveMessagePolls = 600;

// A page without a channel of its own navigates to an address of this scheme, which holds the message.
constexpr const char* kMessageScheme = "engine";

constexpr const char* kStopPolling = "window.frontendTimerActive = false;";
constexpr const char* kGlobalSounds = "TessalineGlobalSounds";

// Script path prefix of the window that holds the game: none for the page itself, otherwise the
// document's first iframe.
std::string BasePath(PageBridge::Place place) {
  if (place == PageBridge::Place::Page) return {};
  return R"(document.children[0].getElementsByTagName("iframe")[0].contentWindow.)";
}

const char* ScriptFlag(bool value) { return value ? "true" : "false"; }

std::string ErrorJsonString(const std::string& message, bool isFatal) {
  // Doubled braces stand for literal ones in Format. Passing the message through Json quotes and
  // escapes it, which keeps the result valid JSON.
  return Format(R"({{"fatal":{0}, "code":0, "message":{1}}})", ScriptFlag(isFatal), Json(message).ToString());
}

// A part of the message that the page asked to log, which can also be an object.
std::string LoggedText(const Json& part) { return part.IsText() ? TextOf(part) : part.ToString(); }

}  // namespace

PageBridge::PageBridge(GameObject& layer, IPellacorConnection& connection, Place place)
    : _layer(&layer),
      _connection(&connection),
      _place(place),
      _game(BasePath(place) + "pellacor.Game."),
      _tessaline(BasePath(place) + "tessaline.Native.") {
  Register();
  if (auto* pipeline = Find<RenderPipeline>()) {
    pipeline->AssignTessalineFiles(Find<TessalineFiles>());
    pipeline->AssignErrorCallback({this, &PageBridge::FireErrorEvent});
  }
  // Stays muted until HandleLoaded lifts it.
  if (auto* sounds = Find<TessalineSoundManager>()) sounds->SetRecoveryMute(true);
}

PageBridge::~PageBridge() = default;

void PageBridge::Preload(const std::string& baseUrl, const std::string& gameName, Action completed) {
  // Message writes to the recorder for as long as it exists; Finish ends that.
  if (_isRecording) _recorder = std::make_unique<QvxRecorder>(baseUrl, gameName);
  auto* files = Find<TessalineFiles>();
  if (!files) return;
  // The second half of the progress is the game's own loading.
  const TessalineFiles::ProgressHandler report(this, [this](int current, int total) {
    // Asset files fill the range from 0 to 50, so 3 of 4 report 37.5. A total of 0 is skipped
    // because it would divide by zero.
    if (total > 0) PostProgress(50.0 * current / total);
  });
  files->PreloadAssets(GameCache::GetHashedFolderName(baseUrl), baseUrl, std::move(completed),
                       {this, &PageBridge::Error}, report);
}

void PageBridge::OpenPage(const std::string& url, std::string injectionParams) {
  _injectionParams = std::move(injectionParams);
  _webView = Platform::Get<IWebViews>().Create({});
  _webView->AddUrlScheme(kMessageScheme);
  _webView->MessageReceived += {this, &PageBridge::Message};
  _webView->Failed += {this, [this](int, const std::string& message) { Error(message); }};
  _webView->PageStarted += {this, [this](const std::string&) { StartedGameDownload(); }};
  _webView->PageLoaded += {this, [this](int, const std::string&) { CompletedGameDownload(); }};
  // Loading starts last, when the handlers are attached, so that no page event is missed.
  _webView->Load(url);
}

// Without a web view, Evaluate does nothing and FlushOutboundQueue leaves queued commands where
// they are.
void PageBridge::ClosePage() { _webView.reset(); }

void PageBridge::Finish() { _recorder.reset(); }

void PageBridge::StartedGameDownload() {
  // A page start renews this state, so a reload gets the full number of polls again.
  _isLoading = true;
  _isAwaitingFirstMessage = true;
  _pollsLeft = kMustReceiveMessagePolls;
}

void PageBridge::CompletedGameDownload() {
  ProfileManager::CreateProfilePoint(ProfileTaskNames::kJitTime);
  if (Platform::Get<IDevice>().Facts.Platform != RuntimePlatform::Android) Evaluate(page_scripts::kChannel);
  if (TessalineNativeFactory::Settings().JSLogToEngine) Evaluate(page_scripts::kConsoleForwarder);
  if (!_injectionParams.empty()) {
    // The game is prepared before its script is loaded. PrepareGame gets the whole text and
    // LoadScript the part before the question mark, so a/frontend.js?betIndex=2 loads
    // a/frontend.js; without a question mark it gets everything.
    Evaluate(page_scripts::PrepareGame(_injectionParams));
    Evaluate(page_scripts::LoadScript(_injectionParams.substr(0, _injectionParams.find('?'))));
  }
  _pathSearches.clear();  // the page before this one will not answer any more
  Prepare();
}

void PageBridge::Message(const std::string& text) {
  // Comes before the check below, so a message that is then dropped still counts as a sign of
  // life.
  if (_connection) _connection->WatchdogKick();
  if (!_isPrepared) return;
  std::string_view message = text;
  // Owns the unescaped text that message points into, so it must live until Dispatch returns.
  std::string decoded;
  if (const std::string prefix = std::string(kMessageScheme) + ":"; message.starts_with(prefix)) {
    decoded = UnescapeUrl(message.substr(prefix.size()));
    message = decoded;
  }
  // Recorded before Dispatch, so messages that fail there are kept as well.
  if (_recorder) _recorder->SaveFrame(message);
  try {
    Dispatch(message);
  } catch (const std::exception& failure) {
    Log::Warn(this, "Dropped a message of the page: {0}", failure.what());
  }
}

void PageBridge::Dispatch(std::string_view message) {
  if (ProfileManager::IsRunning(ProfileTaskNames::kJitTime)) {
    // The first message shows that the page's scripts run, so one measurement ends and the next
    // begins; HandleLoaded stops that one.
    ProfileManager::StopAndReport(ProfileTaskNames::kJitTime);
    ProfileManager::CreateProfilePoint(ProfileTaskNames::kPostJitToLoad);
  }
  const QvxCommHeader header = QvxCommHeader::Read(message);
  const std::string& command = header.Command;
  // Parsed on demand, because some bodies, such as that of load, are lists of numbers and not one
  // JSON text.
  const auto payload = [&] { return Json::Parse(message.substr(header.StartIndexUint32)); };

  if (command == "render" || command == "diff") {
    if (auto* pipeline = Find<RenderPipeline>()) pipeline->AddFrameDataRaw(message, header, command == "diff");
  } else if (command == "load") {
    LoadMaterials(message, header);
  } else if (command == "sendMessage") {
    const Json sent = payload();
    HandleGameMessage(TextOf(sent["command"]), sent["payload"]);
  } else if (command == "findPath") {
    HandlePathFound(message.substr(header.StartIndexUint32));
  } else if (command == "logToEngine") {
    HandlePageLog(message, header.StartIndexUint32);
  } else if (command == "frontend_jit_complete") {
    HandlePoll();
  } else if (command == "unhandled_promise_rejection") {
    // A rejected promise matters only while the page has not reported progress yet; later ones are
    // ignored.
    if (_isAwaitingFirstMessage) HandleInitializationError();
  } else if (command != "bootCompleted") {
    Log::Error(this, "Unknown command type: {0}", command);
  }
}

void PageBridge::LoadMaterials(std::string_view message, const QvxCommHeader& header) {
  LoadMessage load;
  // The body holds the integers, an optional comma and then the floats; the header says how many
  // of each. position carries on from the first read to the second.
  std::size_t position = header.StartIndexUint32;
  load.Uint32Payload = StringPayloadDecoder::GetAllValues<std::uint32_t>(message, header.NumUint32, position);
  if (message.substr(position).starts_with(',')) ++position;
  load.FloatPayload = StringPayloadDecoder::GetAllValues<float>(message, header.NumFloat, position);
  if (auto* materials = Find<MaterialsFactory>()) materials->LoadMaterials(load);
}

void PageBridge::HandlePathFound(std::string_view answer) {
  Callback<const std::string&> answered;
  // Answers are matched to searches by order and not by an id: the oldest search gets the first
  // answer.
  if (!_pathSearches.empty()) {
    answered = std::move(_pathSearches.front());
    _pathSearches.pop_front();  // even if this answer is malformed, because the next one belongs to the next search
  }
  const std::string found = Json::Parse(answer).ToString();
  Log::Info(this, "HandleFindPathResponse, {0}", found);
  answered(found);
}

void PageBridge::HandlePageLog(std::string_view message, std::size_t payloadStart) {
  const std::string decoded = UnescapeUrl(message);
  Json log;
  try {
    log = Json::Parse(std::string_view(decoded).substr(payloadStart));
  } catch (const JsonException&) {
    Log::Warn(this, "Unable to decode error from JS: {0}", network::MaskSecrets(decoded));
    return;
  }
  const Json& text = log["message"];
  if (log["level"].IsNull() || text.IsNull() || LoggedText(log["level"]) == "{}") return;
  const std::string invalidPellacorObject = "Invalid pellacor object";
  // The logged text is only searched for this one phrase, which is reported as a fatal error.
  if (LoggedText(text).find(invalidPellacorObject) != std::string::npos) FireErrorEvent(invalidPellacorObject, true);
}

void PageBridge::HandlePoll() {
  // Progress has been reported or the failure is already known, so the page's timer is no longer
  // needed.
  if (!_isAwaitingFirstMessage) return Evaluate(kStopPolling);
  // The counter starts at 600, so the 601st poll without progress fails.
  if (--_pollsLeft < 0) HandleInitializationError();
}

void PageBridge::HandleInitializationError() {
  // Cleared first, so that neither a later poll nor a rejected promise reports the same failure
  // again.
  _isAwaitingFirstMessage = false;
  FireErrorEvent("Initialization error", true);
}

void PageBridge::HandleGameMessage(const std::string& command, const Json& payload) {
  if (command == "assetUpdate" || command == "nativeLoad") {
    HandleAssetRequest(payload, command == "nativeLoad");
  } else if (command == "loading") {
    _isAwaitingFirstMessage = false;
    // The game's own share fills the range from 50 to 100: 40 percent becomes 70.
    PostProgress(50 + NumberOf(payload["percentage"]) / 2);
  } else if (command == "loaded") {
    HandleLoaded(payload);
    // From here on SendClick and SetPaused reach the game.
    _isLoading = false;
  } else if (command == "externalButtonDeckEvent") {
    if (auto* deck = ButtonDeck()) deck->HandleGameStatusUpdate(payload);
  } else if (command == "externalTaggedVideoRequest") {
    auto* videos = _place == Place::Page ? Find<ExternalVideoManager>() : nullptr;
    if (videos) videos->HandleVideoRequest(payload);
  } else {
    HandleGameEvent(command, payload);
  }
}

void PageBridge::HandleAssetRequest(const Json& payload, bool isNativeLoad) {
  auto* pipeline = Find<RenderPipeline>();
  const auto* files = Find<TessalineFiles>();
  if (!pipeline || !files) return;
  const bool isDynamic = files->ManifestRoot() && files->ManifestRoot()->Manifest.Capabilities.DynamicLoading;
  const bool loads = FlagOf(payload["load"]);
  const std::string asset = TextOf(payload["asset"]);
  // Without dynamic loading, assetUpdate is handled and nativeLoad ignored. With it, nativeLoad is
  // handled, and an assetUpdate passes only if it loads a global sound.
  if (isNativeLoad != isDynamic) {
    // A game that loads dynamically sends both kinds, and only its common sounds are not among the native loads.
    if (isNativeLoad || !loads || asset.find(kGlobalSounds) == std::string::npos) return;
  }
  loads ? pipeline->AddLoadAssetRequest(asset) : pipeline->AddUnloadAssetRequest(asset);
}

void PageBridge::HandleLoaded(const Json& payload) {
  ProfileManager::StopAndReport(ProfileTaskNames::kPostJitToLoad);
  const auto& settings = TessalineNativeFactory::Settings();
  if (_connection) {
    // The watchdog starts only on success, but the connection hears of the end of loading in both
    // cases.
    if (FlagOf(payload["success"])) _connection->WatchdogStart();
    _connection->InformGameLoaded();
  }
  // The list is emptied before its commands run, so each runs once. They are evaluated at once,
  // ahead of the one queued next.
  for (const std::string& each : std::exchange(_onLoadCommands, {})) Evaluate(each);
  Queue(Format("window.tessaline.fullRendering={0}", ScriptFlag(!settings.DiffRendering)));
  if (auto* sounds = Find<TessalineSoundManager>()) sounds->SetRecoveryMute(false);
  // A game that failed may never draw the frame that its success waits for.
  _hasFailedToLoad = !payload["success"].IsNull() && !FlagOf(payload["success"]);
  // A failure is reported at once. With DelayLoadedForFirstFrame, a success is left to
  // InformFirstFrameRendered.
  if (_hasFailedToLoad || !settings.DelayLoadedForFirstFrame) SendToHost("loaded", payload.ToString());
}

void PageBridge::HandleGameEvent(const std::string& event, const Json& sent) {
  if (event == "connectionDropped" || event == "connectionRecovered") {
    if (auto* debug = OnScreenDebug::Instance()) debug->IncrementDebugValue(event, 1);
  }
  auto* deck = ButtonDeck();
  if (event == "notifyGameRulesActive" && deck) deck->HandleGameRulesActive(FlagOf(sent["activeState"]));

  const Json payload = CommunicationWrapper::GetPayload(event, sent);
  // Both measurements start with the round; kRoundDuration ends at roundEnded and kGameDuration at
  // roundPresented.
  if (event == "roundStarted") {
    ProfileManager::CreateProfilePoint(ProfileTaskNames::kGameDuration);
    ProfileManager::CreateProfilePoint(ProfileTaskNames::kRoundDuration);
  } else if (event == "roundEnded") {
    ProfileManager::StopAndReport(ProfileTaskNames::kRoundDuration);
  } else if (event == "roundPresented") {
    ProfileManager::StopAndReport(ProfileTaskNames::kGameDuration);
  }
  static const std::map<std::string, RoundEvent> rounds = {{"roundStarted", RoundEvent::SpinStarted},
                                                           {"serverResponse", RoundEvent::ServerResponse},
                                                           {"roundEnded", RoundEvent::SpinEnded},
                                                           {"roundPresented", RoundEvent::SpinPresented}};
  if (const auto round = rounds.find(event); round != rounds.end() && deck) {
    deck->HandleRoundLifeCycleEvents(round->second, payload);
  }
  SendToHost(event, payload.ToString());
}

GameStatusManager* PageBridge::ButtonDeck() const {
  // Null for a game in another place than the page, so callers check before use.
  return _place == Place::Page ? Find<GameStatusManager>() : nullptr;
}

void PageBridge::PostProgress(double percentage) {
  SendToHost("loading", Format(R"({{"percentage":{0}}})", percentage));
}

void PageBridge::SendToHost(const std::string& event, const std::string& payload) { _callbackHandler(event, payload); }

std::string PageBridge::SendCommandToGame(const std::string& command, const std::string& parameters, bool onLoad) {
  // Commands for onLoad need no page yet, because they wait in their own list until HandleLoaded.
  if (!_webView && !onLoad) return kRefused;
  const std::string translated = CommunicationWrapper::TranslateCommand(command);
  // A command that these games ignore is no failure for the caller.
  if (translated.empty()) return kAccepted;
  const auto arguments = CommunicationWrapper::GetOutboundPayload(translated, parameters);
  if (!arguments.Error.empty()) {
    Log::Warn(this, arguments.Error);
    return kRefused;
  }
  auto& queue = onLoad ? _onLoadCommands : _outboundCommands;
  // For example, setBalance with [500] becomes updateBalance(500) on gameClient.legacy. Accepted
  // means queued, not that the game has run it.
  queue.push_back(_game + "gameClient.legacy." + translated + "(" + arguments.Text + ")");
  return kAccepted;
}

void PageBridge::SendButtonPanelEvent(const std::string& buttonName, const std::string& clickType) {
  Queue(_game + "gameClient.brackfen.processExternalButtonEvent(" + Quote(buttonName, '\'') + "," +
        Quote(clickType, '\'') + ")");
}

void PageBridge::SendAutoplayRequest(bool enable) {
  Queue(_game + "gameClient.brackfen.requestAutoplayEnabled(" + ScriptFlag(enable) + ")");
}

void PageBridge::SendClick(int x, int y, TouchPhase phase) {
  if (!_webView || _isLoading) return;
  // Began at 10, 20 gives onMouseClick({buttonState:0,position:{x:10,y:20}}). Ended is a click
  // with buttonState 1, and any other phase a move with buttonState 1.
  const bool isClick = phase == TouchPhase::Began || phase == TouchPhase::Ended;
  Queue(_game + "gameClient.userInput." + (isClick ? "onMouseClick" : "onMouseMove") +
        Format("({{buttonState:{0},position:{{x:{1},y:{2}}}}})", phase == TouchPhase::Began ? 0 : 1, x, y));
}

void PageBridge::SetPaused(bool paused) {
  // Evaluated directly, so it does not wait behind queued commands for the next flush.
  if (!_isLoading) Evaluate(Format("window.pellacor.Game.gameClient.legacy.setPaused({0})", ScriptFlag(paused)));
}

void PageBridge::RequestSkinChange(const std::string& skinId) {
  Queue("window.pellacor.Game.gameClient.legacy.requestSkinChange(" + Quote(skinId) + ")");
}

void PageBridge::SendDispose() { Evaluate(_game + "gameClient.dispose()"); }

void PageBridge::ReplaceAsset(const std::string& path, std::uint32_t newHash, const std::string& scene) {
  Evaluate("window.tessalineIF.replace(" + Quote(path) + "," + std::to_string(newHash) + "," + Quote(scene) + ")");
}

void PageBridge::ResetScene(const std::string& scene) {
  Evaluate("window.tessalineIF.resetScene(" + Quote(scene) + ")");
}

void PageBridge::SendCommandToTessaline(const std::string& command, const std::string& parameters) {
  // parameters goes into the call as it stands, so it must already be a script expression, such as
  // JSON.
  if (_webView) Queue(_tessaline + "receiveMessage(" + Quote(command) + ", " + parameters + ")");
}

void PageBridge::SendExternalVideoEvent(const std::string& eventType, const std::string& data) {
  // data must likewise be script text, while the event type is quoted here.
  Queue(_game + "gameClient.externalVideoClient.informVideoStatusChange(" + Quote(eventType) + ", " + data + ");");
}

void PageBridge::FindElementIdForPathInSceneGraph(const std::string& sceneFile, const std::string& nodePath,
                                                  Callback<const std::string&> answered) {
  // Stored before the script runs, so that the callback is already in line when the answer comes.
  _pathSearches.push_back(std::move(answered));
  const std::string script = "findPath(" + Quote(sceneFile) + "," + Quote(nodePath) + ")";
  Log::Info(this, "Command: {0}", script);
  Evaluate(script);
}

void PageBridge::InformFirstFrameRendered() {
  // Sends the loaded event that HandleLoaded held back. A failure was already reported there, and
  // without the delay so was a success.
  if (_hasFailedToLoad || !TessalineNativeFactory::Settings().DelayLoadedForFirstFrame) return;
  SendToHost("loaded", R"({"success": true})");
}

void PageBridge::FireErrorEvent(const std::string& message, bool isFatal) {
  if (isFatal) Unprepare();
  SendToHost("error", ErrorJsonString(message, isFatal));
}

void PageBridge::Error(const std::string& message) {
  // A message with a quote or backslash is replaced by a general text. Errors that come this way
  // are fatal.
  const bool quotesSomething = message.find_first_of("\"\\") != std::string::npos;
  FireErrorEvent(quotesSomething ? "Unknown network error" : message, true);
}

void PageBridge::FlushOutboundQueue() {
  if (!_webView || _outboundCommands.empty()) return;
  // The queue is taken over first, so a command added while these run waits for the next flush.
  const auto commands = std::exchange(_outboundCommands, {});
  // In the page itself the commands run as one script, in which an exception stops those after it.
  // In a frame each one is evaluated alone.
  if (_place == Place::Page) return Evaluate(Join(commands, ";"));
  for (const std::string& each : commands) Evaluate(each);
}

void PageBridge::Queue(std::string script) { _outboundCommands.push_back(std::move(script)); }

void PageBridge::Evaluate(const std::string& script) {
  if (_webView) _webView->Evaluate(script);
}

}  // namespace qs::script_rendering
