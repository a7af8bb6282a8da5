/*
 * Holds the flags and progress values of a tile's maximize animation. The total progress is kept
 * within 0 and 1 by its setter, and the two finished checks test it against those ends.
 */
#pragma once

#include <algorithm>

namespace qs::lobby {

// The animation state of an expanded tile.
class GameTileModel {
 public:
  float MaximizationDuration = 0;  // in seconds
  bool IsPlayingMaximizeAnimation = false;
  bool IsExpanded = false;
  bool IsMinimized = false;
  float ExpansionProgress = 1;
  bool IsFillerTile = false;

  float TotalMaximizationProgress() const { return _totalMaximizationProgress; }
  float MaximizeProgress() const { return _totalMaximizationProgress; }
  // A step past the end, such as 1.03, is cut to 1, so IsMaximizeAnimationFinished turns true.
  void SetTotalMaximizationProgress(float progress) { _totalMaximizationProgress = std::clamp(progress, 0.0f, 1.0f); }
  bool IsMaximizeAnimationFinished() const { return _totalMaximizationProgress >= 1; }
  bool IsMinimizeAnimationFinished() const { return _totalMaximizationProgress <= 0; }

  // Resets only the two progress values.
  void Reset() {
    _totalMaximizationProgress = 0;
    ExpansionProgress = 1;
  }

 private:
  float _totalMaximizationProgress = 0;
};

}  // namespace qs::lobby
