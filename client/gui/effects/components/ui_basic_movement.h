#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Slides the object until it passes a coordinate, then jumps back to where it started.
class UIBasicMovement final : public Component {
 public:
  // The vertical names describe the view, not the object: Up moves the object towards smaller y.
  enum class MovementType { Left, Up, Right, Down };

  Setting<bool> AnimateOnLoad{"AnimateOnLoad"};
  Setting<MovementType> Direction{"Direction"};
  Setting<float> ResetPositionAt{"ResetPositionAt"};  // a local coordinate
  Setting<float> Speed{"Speed", 1};                   // the distance of one fixed step

  void Play();
  void Stop();  // and return to the start
  bool IsAnimating() const { return _isAnimating; }
  bool IsVerticleMovement() const { return Direction == MovementType::Up || Direction == MovementType::Down; }
  bool IsHorizontalMovement() const { return Direction == MovementType::Left || Direction == MovementType::Right; }

 private:
  void OnEnabled() override;
  void OnFixedUpdate(float) override;
  void OnDisabled() override { Stop(); }
  void Move(Vector3 direction, bool hasPassed);

  Operation _play{"Play", &UIBasicMovement::Play};
  Operation _stop{"Stop", &UIBasicMovement::Stop};
  bool _isAnimating = false;
  Vector3 _initialPosition;
};

}  // namespace qs::effects
