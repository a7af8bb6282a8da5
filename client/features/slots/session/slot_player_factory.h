#pragma once

#include <memory>

#include "base/container.h"

namespace qs::slots {

class IGameLoader;
class ISlotDeviceCanvasStrategy;

// Makes the providers' loaders, and decides how their games fit the screen. It reads the screen's size only once.
class SlotPlayerFactory final : public Object {
 public:
  SlotPlayerFactory();

  std::shared_ptr<IGameLoader> CreateTolvar(Container& container) const;
  std::shared_ptr<IGameLoader> CreatePellacor(Container& container) const;
  std::shared_ptr<IGameLoader> CreateCrashGame(Container& container) const;

  // These differ only on a screen of exactly 3:2, which is a phone for the first and a tablet for the second.
  std::shared_ptr<ISlotDeviceCanvasStrategy> CreateTolvarCanvasStrategy() const;
  std::shared_ptr<ISlotDeviceCanvasStrategy> CreatePellacorCanvasStrategy() const;

 private:
  std::shared_ptr<ISlotDeviceCanvasStrategy> CreateCanvasStrategy(bool isPhone) const;
  bool IsPhoneTolvar() const;
  bool IsPhonePellacor() const;
  float PhonePortraitAlignment() const;
  float ScreenRatio() const;

  int _minScreenSize = 0;
  int _maxScreenSize = 0;
};

}  // namespace qs::slots
