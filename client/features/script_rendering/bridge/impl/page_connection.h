#pragma once

#include <memory>
#include <string>

#include "client/features/script_rendering/bridge/impl/page_bridge.h"
#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "engine/scene/component.h"

namespace qs::script_rendering {

class TessalineCamera;

// What the connections to a game and to a test harness have in common. A component of the layer's root object.
class PageConnection : public Component, public IPellacorConnection {
 public:
  void SendAutoplayRequest(bool enable) override;
  void SetCallbackHandler(EventCallback callback) override;
  void WatchdogKick() override { _hasContact = true; }
  void ExternalHandleTouches(float x, float y, TouchPhase phase) override;
  void SetRecordingMode(bool isRecording) override { _isRecording = isRecording; }
  void SetExternalTouchEvents(bool areExternal) override { _hasExternalTouches = areExternal; }
  void Dispose() override;
  std::shared_ptr<CallbackInterface> GetCallbackInterface() const override { return _bridge; }

 protected:
  explicit PageConnection(PageBridge::Place place) : _place(place) {}

  static std::string VersionReply();

  // Null before the client has set its callback, and after Dispose.
  PageBridge* Bridge() const { return _bridge.get(); }
  void MakeBridge();

  // Prepares the layer for a game.
  void SetUpLayer(const Json& gameConfiguration);
  // Without injection parameters, the page at the URL brings its game along.
  void OpenPage(const std::string& url, const std::string& injectionParams, bool hasLargePipes);
  // Closes a lost page. The same game can then be created again.
  void DropPage();

  // Watches until the page has sent nothing for so long.
  void StartWatchdog(float seconds);
  void StopWatchdog();
  bool IsWatching() const { return _watchdog != nullptr; }
  virtual void HandleLostPage() = 0;

  bool HasExternalTouches() const { return _hasExternalTouches; }
  void HandleTouch(Vector2 screenPosition, TouchPhase phase);

 private:
  void OnLateUpdate() override;
  Routine Watch(float seconds);
  TessalineCamera* GameCamera() const;

  const PageBridge::Place _place;
  std::shared_ptr<PageBridge> _bridge;
  RoutineHandle _watchdog;
  bool _hasContact = false;
  bool _isRecording = false;
  bool _hasExternalTouches = false;
};

}  // namespace qs::script_rendering
