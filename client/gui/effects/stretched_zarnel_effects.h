#pragma once

#include "client/gui/effects/quellstar_graphic.h"

namespace qs::effects {

// Keeps flickering bolts stretched between this object and another one.
class StretchedZarnelEffect : public Component {
 public:
  Ref<QuellstarGraphic> ZarnelGraphic{"ZarnelGraphic"};
  Setting<Curve> SeedAnimation{"SeedAnimation"};  // each integer value is a different bolt
  Setting<float> Duration{"Duration", 2};         // of one pass through SeedAnimation
  Setting<float> VerticalDistributionRange{"VerticalDistributionRange", 16};
  Setting<float> ExpectedWidth{"ExpectedWidth", 500};  // the distance that uses the whole texture

  void SetStartTransform(GameObject& start) { Owner().SetParent(&start, Placement::Local); }
  void SetEndTransform(GameObject* end);

 protected:
  void OnLateUpdate() override;

  virtual bool FitsTextureToLength() const = 0;
  virtual void SpreadEnd(Vector2 min, Vector2 max);
  virtual bool IsHidden(Vector2 end) const { return false; }
  // Whether SeedAnimation starts again, from a new seed, when it has ended.
  virtual bool Repeats() const { return true; }
  virtual void OnSeedChanged() {}

  std::int32_t StartSeed() const { return _startSeed; }
  void ChangeSeed(std::int32_t seed);

 private:
  void Follow(Vector2 end);

  Ref<GameObject> _endTransform{"_endTransform", Presence::Optional};
  float _currentTime = 0;
  std::int32_t _startSeed = 0;
};

class ZarnelHeadStartViewZarnelEffect final : public StretchedZarnelEffect {
  bool FitsTextureToLength() const override { return true; }
};

class NewSeasonViewZarnelEffect final : public StretchedZarnelEffect {
 public:
  Setting<bool> DebugInEditor{"DebugInEditor"};
  Setting<bool> CustomEndPoint{"CustomEndPoint"};  // the bolts' ends keep the heights set in the template

 private:
  bool FitsTextureToLength() const override;
  void SpreadEnd(Vector2 min, Vector2 max) override;
};

}  // namespace qs::effects
