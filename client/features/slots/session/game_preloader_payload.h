#pragma once

#include <memory>
#include <string>

#include "base/bindings/bindable_property.h"

namespace qs::slots {

// What the loading screen of a game is opened with.
struct GamePreloaderPayload {
  int GameID = 0;
  std::string GameName;                                                          // the internal name
  std::shared_ptr<bindings::IBindableProperty<float>> GameLoadProgressProvider;  // from 0 to 1; never null
};

}  // namespace qs::slots
