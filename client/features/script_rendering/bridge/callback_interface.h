#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/callback.h"
#include "base/object.h"

namespace qs::script_rendering {

// What the layer's managers can tell the game's page.
class CallbackInterface : public Object {
 public:
  // The bridge that was made last. Null if there is none.
  static std::shared_ptr<CallbackInterface> Instance();

  // Calls tessaline.Native.receiveMessage in the page. The parameters are a script expression.
  virtual void SendCommandToTessaline(const std::string& command, const std::string& parameters) = 0;
  virtual void SendExternalVideoEvent(const std::string& eventType, const std::string& data) = 0;
  // Answers with a JSON text whose "foundId" is the element's id, or 0.
  virtual void FindElementIdForPathInSceneGraph(const std::string& sceneFile, const std::string& nodePath,
                                                Callback<const std::string&> answered) = 0;
  // The game is visible.
  virtual void InformFirstFrameRendered() = 0;
  // After a fatal error, messages of the page are dropped.
  virtual void FireErrorEvent(const std::string& message, bool isFatal) = 0;

 protected:
  CallbackInterface() = default;
  // Call it once, when the bridge is ready.
  void Register();
};

}  // namespace qs::script_rendering
