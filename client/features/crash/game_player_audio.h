#pragma once

#include "base/event.h"

namespace qs::crash {

// Lets the game screen start and stop the crash game's music. The crash game's player listens to the events.
class GamePlayerAudio final : public Object {
 public:
  Event<> PlayGameBackgroundMusic;
  Event<> StopGameBackgroundMusic;

  void PlayBackgroundMusic() { PlayGameBackgroundMusic(); }
  void StopBackgroundMusic() { StopGameBackgroundMusic(); }
};

}  // namespace qs::crash
