#pragma once

#include <memory>
#include <utility>

#include "client/features/slots/player/game_input_handler.h"

namespace qs::native_slots {

class ITolvarMethods;

// Sends touches to the slot engine, which counts pixels from the top left corner.
class TolvarInputHandler final : public slots::GameInputHandler {
 public:
  void Init(std::shared_ptr<ITolvarMethods> methods) { _methods = std::move(methods); }

 private:
  Vector2 ToGame(Vector2 screenPoint) const override;
  void Send(int pointerId, Vector2 gamePoint, TouchPhase phase) override;

  std::shared_ptr<ITolvarMethods> _methods;
};

}  // namespace qs::native_slots
