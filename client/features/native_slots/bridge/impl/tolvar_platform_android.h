/*
 * Implements the platform interface by forwarding to functions of a native Android library, looked
 * up by name, and offers a factory that creates a new platform object for each request.
 */
#pragma once

#include "base/object.h"
#include "client/features/native_slots/bridge/tolvar_platform.h"
#include "engine/native/native_library.h"

namespace qs::native_slots {

class TolvarPlatformAndroid final : public ITolvarPlatform {
 public:
  std::optional<std::string> EngineHandleCall(const std::string& name, const std::string& parameters) override;
  void EngineSetEventCallbackFunction(EventCallback callback) override { _setEventCallback(callback); }
  RenderFunction EngineGetRenderEventFunc() override { return _getRenderFunction(); }

 private:
  static constexpr const char* kLibrary = "AndroidHostExtension";

  // The names and signatures here must match the library's exports. The compiler cannot check
  // either, and calling through a wrong signature is undefined.
  NativeFunction<const char*(const char*, const char*)> _handleCall{kLibrary, "engineHandleCall"};
  NativeFunction<void(EventCallback)> _setEventCallback{kLibrary, "engineSetEventCallbackFunction"};
  NativeFunction<RenderFunction()> _getRenderFunction{kLibrary, "GetRenderEventFunc"};
};

class TolvarAndroidPlatformFactory final : public Object, public ITolvarPlatformFactory {
 public:
  std::shared_ptr<ITolvarPlatform> Create() override { return std::make_shared<TolvarPlatformAndroid>(); }
};

}  // namespace qs::native_slots
