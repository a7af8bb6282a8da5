#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/script_rendering/bridge/callback_interface.h"
#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "engine/scene/game_object.h"
#include "engine/scene/handle.h"

namespace qs {
class IWebView;
class Json;
}  // namespace qs

namespace qs::script_rendering {

class GameStatusManager;
class QvxRecorder;
struct QvxCommHeader;

// Exchanges messages with a script game's page. The page sends texts, which go to the managers of the layer and to the
// client; the other direction is scripts that the page evaluates.
//
// The page is not trusted: a message that is malformed in any way is dropped.
class PageBridge final : public CallbackInterface {
 public:
  // Where the game runs. A test harness has it in a frame inside its page.
  enum class Place { Page, InnerFrame };

  // The replies to the client's commands.
  static constexpr const char* kAccepted = R"({"r":"true"})";
  static constexpr const char* kRefused = R"({"r":"false"})";

  // `layer` is the object with the layer's managers.
  PageBridge(GameObject& layer, IPellacorConnection& connection, Place place);
  ~PageBridge() override;

  void SetCallbackHandler(IPellacorConnection::EventCallback handler) { _callbackHandler = std::move(handler); }
  void SetRecording(bool isRecording) { _isRecording = isRecording; }

  // Downloads the game's files.
  void Preload(const std::string& baseUrl, const std::string& gameName, Action completed);
  // Opens a hidden page. With injection parameters, which are the game's URL, the game is put into the page.
  void OpenPage(const std::string& url, std::string injectionParams);
  void ClosePage();
  bool HasPage() const { return _webView != nullptr; }
  // Messages of the page are accepted, or dropped.
  void Prepare() { _isPrepared = true; }
  void Unprepare() { _isPrepared = false; }
  // Ends the recording.
  void Finish();

  // Sends a command of the client to the game, at the end of the frame or once the game is loaded. Returns the reply.
  std::string SendCommandToGame(const std::string& command, const std::string& parameters, bool onLoad = false);
  void SendButtonPanelEvent(const std::string& buttonName, const std::string& clickType);
  void SendAutoplayRequest(bool enable);
  void SendClick(int x, int y, TouchPhase phase);
  void SetPaused(bool paused);
  void RequestSkinChange(const std::string& skinId);
  void SendDispose();
  void ReplaceAsset(const std::string& path, std::uint32_t newHash, const std::string& scene);
  void ResetScene(const std::string& scene);
  void FlushOutboundQueue();

  void SendCommandToTessaline(const std::string& command, const std::string& parameters) override;
  void SendExternalVideoEvent(const std::string& eventType, const std::string& data) override;
  void FindElementIdForPathInSceneGraph(const std::string& sceneFile, const std::string& nodePath,
                                        Callback<const std::string&> answered) override;
  void InformFirstFrameRendered() override;
  void FireErrorEvent(const std::string& message, bool isFatal) override;
  // A failure of the page or of a download. Always fatal.
  void Error(const std::string& message);

 private:
  void StartedGameDownload();
  void CompletedGameDownload();

  void Message(const std::string& text);
  void Dispatch(std::string_view message);
  void LoadMaterials(std::string_view message, const QvxCommHeader& header);
  void HandlePathFound(std::string_view answer);
  void HandlePageLog(std::string_view message, std::size_t payloadStart);
  void HandlePoll();
  void HandleInitializationError();

  void HandleGameMessage(const std::string& command, const Json& payload);
  void HandleGameEvent(const std::string& command, const Json& payload);
  void HandleAssetRequest(const Json& payload, bool isNativeLoad);
  void HandleLoaded(const Json& payload);
  void PostProgress(double percentage);
  void SendToHost(const std::string& event, const std::string& payload);

  void Queue(std::string script);
  void Evaluate(const std::string& script);
  // A test harness has none.
  GameStatusManager* ButtonDeck() const;
  // Null if the manager does not exist.
  template <class Manager>
  Manager* Find() const {
    return _layer ? _layer->Get<Manager>() : nullptr;
  }

  const Handle<GameObject> _layer;
  const Handle<IPellacorConnection> _connection;
  const Place _place;
  const std::string _game;       // the script's expression for the game
  const std::string _tessaline;  // and for its half of the layer
  IPellacorConnection::EventCallback _callbackHandler;
  std::shared_ptr<IWebView> _webView;
  std::string _injectionParams;
  std::vector<std::string> _outboundCommands;
  std::vector<std::string> _onLoadCommands;
  std::deque<Callback<const std::string&>> _pathSearches;  // the page answers them in order
  std::unique_ptr<QvxRecorder> _recorder;
  bool _isRecording = false;
  bool _isPrepared = false;
  bool _isLoading = false;               // from the page's start until the game is loaded
  bool _isAwaitingFirstMessage = false;  // from the page's start until the game reports progress
  bool _hasFailedToLoad = false;
  int _pollsLeft = 0;
};

}  // namespace qs::script_rendering
