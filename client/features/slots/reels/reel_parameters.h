#pragma once

#include "engine/motion/curve.h"
#include "engine/scene/fields.h"

namespace qs::slots {

// A reel that is one strip of symbols. The strip moves this object, so its parent must clip it to the visible rows.
class ReelParameters final : public Component {
 public:
  Setting<int> WinSlotCount{"WinSlotCount", 3};                 // visible rows
  Setting<float> InitialSpeed{"_initialSpeed", 20};             // slots a second
  Setting<float> MinimumDeltaToStop{"_minimumDeltaToStop", 2};  // the slots that pass while it slows down
  Setting<Curve> StopCurve{"_stopCurve"};
  Setting<float> StopDuration{"_stopDuration", 0.3f};
  Setting<int> ReelSlotCount{"_virtualReelCount", 32};
  Setting<float> WinSymbolDisplayChance{"_winSymbolDisplayChance", 0.2f};
};

// A reel that is a column of one-symbol reels, which spin separately.
class ReelParametersWithSymbolsAsReels final : public Component {
 public:
  Setting<int> WinSlotCount{"WinSlotCount", 3};
  TemplateRef<ReelParameters> ReelTemplate{"ReelTemplate"};
};

}  // namespace qs::slots
