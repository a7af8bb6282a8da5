#pragma once

#include <memory>
#include <utility>

#include "client/features/slots/player/game_input_handler.h"

namespace qs::script_slots {

class IPellacorPlatform;

// Sends touches to a script game, which counts pixels from the bottom left corner.
class PellacorInputHandler final : public slots::GameInputHandler {
 public:
  // Places an input surface above all that `root` holds.
  static PellacorInputHandler& Create(GameObject& root, std::shared_ptr<IPellacorPlatform> platform);

 private:
  Vector2 ToGame(Vector2 screenPoint) const override;
  void Send(int pointerId, Vector2 gamePoint, TouchPhase phase) override;

  std::shared_ptr<IPellacorPlatform> _platform;
};

}  // namespace qs::script_slots
