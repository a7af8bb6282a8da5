#pragma once

#include "engine/scene/fields.h"

namespace qs::effects {

// Two sine waves of the game time. Their frequencies differ a little, so the motion does not follow a line.
class BaseWiggler : public Component {
 public:
  static constexpr float kHorizontalCorrectionMultiplier = 0.9f;
  static constexpr float kVerticalCorrectionMultiplier = 1.1f;

  Setting<float> Speed{"Speed", 1};
  Setting<float> Intensity{"Intensity", 1};
  Setting<bool> ShouldWiggle{"ShouldWiggle"};

 protected:
  Vector2 GetWigglingCoordinates(float timeOffset) const;

 private:
  void OnUpdate(float) override { ShouldWiggle ? Wiggle() : Rest(); }

  virtual void Wiggle() = 0;
  virtual void Rest() = 0;
};

// Swings the object about its parent's origin, and keeps it there while it does not wiggle.
class Wiggler final : public BaseWiggler {
 public:
  Setting<float> TimeOffset{"TimeOffset"};
  Setting<bool> WiggleX{"WiggleX", true};
  Setting<bool> WiggleY{"WiggleY", true};

 private:
  void Wiggle() override;
  void Rest() override { Rect().SetLocalPosition({}); }
};

// Swings the pivot, which leaves the position free for a layout or an animation.
class PivotWiggler final : public BaseWiggler {
 public:
  Setting<float> TimeOffset{"TimeOffset"};
  Setting<bool> WiggleX{"WiggleX", true};
  Setting<bool> WiggleY{"WiggleY", true};
  Setting<Vector2> DefaultPivot{"DefaultPivot", {0.5f, 0.5f}};
  Setting<Vector2> CenterPivot{"CenterPivot", {0.5f, 0.5f}};
  Setting<Vector2> XAxis{"XAxis", {1, 0}};
  Setting<Vector2> YAxis{"YAxis", {0, 1}};

 private:
  void Wiggle() override;
  void Rest() override { Rect().SetPivot(DefaultPivot); }
};

// Swings the object and tilts it with the same waves.
class WigglerRotator final : public BaseWiggler {
  void Wiggle() override;
  void Rest() override { Rect().SetLocalRotation({}); }
};

}  // namespace qs::effects
