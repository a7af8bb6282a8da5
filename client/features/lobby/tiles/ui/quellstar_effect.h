#pragma once

#include "client/gui/effects/stretched_zarnel_effects.h"

namespace qs::lobby {

// The bolt that joins the jackpot bars of two neighbouring tiles, with a spark at each end.
class QuellstarEffect final : public effects::StretchedZarnelEffect {
 public:
  Ref<RectTransform> StartEffect{"StartEffect"};
  Ref<RectTransform> EndEffect{"EndEffect"};
  Setting<bool> HideIfXLessThen0{"HideIfXLessThen0", true};  // hides a bolt that would run to the left
  Setting<bool> RandomizeEndpointRotation{"RandomizeEndpointRotation", true};
  Setting<bool> RandomizeSeedAtTheEnd{"_randomizeSeedAtTheEnd", true};

  // Also changes the bolt at once, since a pooled effect still has its last one.
  void SetEndTransform(GameObject* end);

 private:
  bool FitsTextureToLength() const override { return true; }
  bool IsHidden(Vector2 end) const override { return HideIfXLessThen0 && end.X < 0; }
  bool Repeats() const override { return RandomizeSeedAtTheEnd; }
  void SpreadEnd(Vector2 min, Vector2 max) override;
  void OnSeedChanged() override;
};

}  // namespace qs::lobby
