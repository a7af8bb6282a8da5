#pragma once

#include <memory>
#include <string>

#include "base/callback.h"
#include "engine/input/touches.h"

namespace qs::script_rendering {

class CallbackInterface;

// The connection to one script game in its web view. Main thread only.
class IPellacorConnection {
 public:
  // The name of an event of the game, and its parameters as JSON.
  using EventCallback = Callback<const std::string&, const std::string&>;

  virtual ~IPellacorConnection() = default;

  // Sends a command to the game and returns the reply, a JSON text. Call SetCallbackHandler first.
  virtual std::string MessageFromLobby(const std::string& command, const std::string& payload) = 0;
  virtual void SendButtonEvent(const std::string& buttonName, const std::string& clickType) = 0;
  virtual void SendAutoplayRequest(bool enable) = 0;
  virtual void SetCallbackHandler(EventCallback callback) = 0;
  virtual void WatchdogStart() = 0;
  virtual void WatchdogKick() = 0;
  virtual void InformGameLoaded() = 0;
  // In screen pixels from the bottom left corner. Ignored unless ExternalTouchEvents is on.
  virtual void ExternalHandleTouches(float x, float y, TouchPhase phase) = 0;
  virtual void SetRecordingMode(bool isRecording) = 0;
  virtual void SetExternalTouchEvents(bool areExternal) = 0;
  virtual void Dispose() = 0;
  // Null before SetCallbackHandler.
  virtual std::shared_ptr<CallbackInterface> GetCallbackInterface() const = 0;
};

}  // namespace qs::script_rendering
