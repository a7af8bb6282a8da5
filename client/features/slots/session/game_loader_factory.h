#pragma once

#include <memory>

namespace qs::slots {

class IGameLoader;
class ISlotDeviceCanvasStrategy;

// How a provider's feature contributes its loader: it binds one of the three interfaces below. Create is called once,
// when the models are initialised.
class IGameLoaderFactory {
 public:
  virtual ~IGameLoaderFactory() = default;
  // The strategy tells where on the screen the provider's games draw.
  virtual std::shared_ptr<IGameLoader> Create(std::shared_ptr<ISlotDeviceCanvasStrategy> canvasStrategy) = 0;
};

class ITolvarLoaderFactory : public IGameLoaderFactory {};
class IPellacorLoaderFactory : public IGameLoaderFactory {};
class ICrashGameLoaderFactory : public IGameLoaderFactory {};

}  // namespace qs::slots
