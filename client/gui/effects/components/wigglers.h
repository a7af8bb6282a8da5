#pragma once

#include <optional>
#include <vector>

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

// A wiggler whose two waves can be switched off separately.
class AxisWiggler : public BaseWiggler {
 public:
  Setting<bool> WiggleX{"WiggleX", true};
  Setting<bool> WiggleY{"WiggleY", true};
  Setting<bool> WiggleInEditor{"WiggleInEditor"};  // unused, but templates may set it
};

// Swings the object about its parent's origin, and keeps it there while it does not wiggle.
class Wiggler final : public AxisWiggler {
 public:
  Setting<float> TimeOffset{"TimeOffset"};

 private:
  void Wiggle() override;
  void Rest() override { Rect().SetLocalPosition({}); }
};

// Swings the pivot, which leaves the position free for a layout or an animation.
class PivotWiggler final : public AxisWiggler {
 public:
  Setting<float> TimeOffset{"TimeOffset"};
  Setting<Vector2> DefaultPivot{"DefaultPivot", {0.5f, 0.5f}};
  Setting<Vector2> CenterPivot{"CenterPivot", {0.5f, 0.5f}};
  Setting<Vector2> XAxis{"XAxis", {1, 0}};
  Setting<Vector2> YAxis{"YAxis", {0, 1}};

 private:
  void Wiggle() override;
  void Rest() override { Rect().SetPivot(DefaultPivot); }
};

// Lets other objects drift: every frame adds the waves to their positions, in hundredths of a world unit. While it does
// not wiggle, they rest at their parent's origin.
class ChildWiggler final : public AxisWiggler {
 public:
  Setting<float> TimeOffsetMultiplier{"TimeOffsetMultiplier", 1};
  RefList<RectTransform> Children{"_childRectTransforms"};
  Setting<std::vector<float>> Offsets{"_offsets"};  // seconds for each child; a missing one is 0

 private:
  void Wiggle() override;
  void Rest() override;
};

// Swings the object and tilts it with the same waves.
class WigglerRotator final : public BaseWiggler {
 public:
  // These three are unused, but templates may set them.
  Setting<bool> RotateX{"RotateX"};
  Setting<bool> RotateY{"RotateY"};
  Setting<bool> RotateZ{"RotateZ"};

 private:
  void Wiggle() override;
  void Rest() override;

  std::optional<Quaternion> _upright;  // the rotation before it began to wiggle
};

}  // namespace qs::effects
