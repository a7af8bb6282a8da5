#pragma once

#include <memory>
#include <optional>
#include <string>

namespace qs::native_slots {

// The three functions that the native slot engine's library exports.
class ITolvarPlatform {
 public:
  using EventCallback = void (*)(const char* eventName, const char* payload);
  using RenderFunction = void (*)(int event);

  virtual ~ITolvarPlatform() = default;

  // Returns nothing if the library sends no reply.
  virtual std::optional<std::string> EngineHandleCall(const std::string& name, const std::string& parameters) = 0;
  // The library calls back on any thread. The last callback counts.
  virtual void EngineSetEventCallbackFunction(EventCallback callback) = 0;
  // Null if there is nothing to draw.
  virtual RenderFunction EngineGetRenderEventFunc() = 0;
};

class ITolvarPlatformFactory {
 public:
  virtual ~ITolvarPlatformFactory() = default;
  virtual std::shared_ptr<ITolvarPlatform> Create() = 0;
};

}  // namespace qs::native_slots
