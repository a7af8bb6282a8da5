#pragma once

#include "client/gui/effects/quellstar_graphic.h"

namespace qs::effects {

// Keeps flickering bolts stretched between its own place and another object.
class StretchedZarnelEffect : public Component {
 public:
  Ref<QuellstarGraphic> ZarnelGraphic{"ZarnelGraphic"};
  Setting<Curve> SeedAnimation{"SeedAnimation"};  // each whole number is another bolt
  Setting<float> Duration{"Duration", 2};         // of one run through that
  Setting<float> VerticalDistributionRange{"VerticalDistributionRange", 16};
  Setting<float> ExpectedWidth{"ExpectedWidth", 500};  // the distance that takes the whole texture

  void SetStartTransform(GameObject& start) { Owner().SetParent(&start, Placement::Local); }
  void SetEndTransform(GameObject* end);

 protected:
  void OnLateUpdate() override;

  virtual bool FitsTextureToLength() const = 0;
  virtual void SpreadEnd(Vector2 min, Vector2 max);

 private:
  void Follow(Vector2 end);
  void ChangeSeed(std::int32_t seed);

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
  Setting<bool> CustomEndPoint{"CustomEndPoint"};  // the bolts end at the heights that the template gave them

 private:
  bool FitsTextureToLength() const override;
  void SpreadEnd(Vector2 min, Vector2 max) override;
};

}  // namespace qs::effects
