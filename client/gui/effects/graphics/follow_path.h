#pragma once

#include <optional>
#include <vector>

#include "engine/scene/fields.h"
#include "engine/scene/operation.h"

namespace qs::effects {

struct PathControlPoint {
  Vector3 Position;
  float Time = 0;  // its distance along the path, from 0 to 1
};

// Moves a target at an even speed along straight lines between the children of a container.
class FollowPath final : public Component {
 public:
  Ref<RectTransform> ControlPointsContainer{"ControlPointsContainer"};
  Ref<RectTransform> TargetRectTransform{"TargetRectTransform", Presence::Optional};
  Setting<float> Time{"Time"};  // 0 to 1

  // Reads the corners again and puts the target at the first one, until the next frame applies Time.
  void Reset();
  // Reads the corners again. This also happens whenever the container's rectangle changes.
  void UpdateControlPointsList();

  // In the container's space. A path without corners returns this object's world position.
  Vector3 Interpolate(float time) const;
  float GetCombinedLength() const;

  void OnCreated() override;
  void OnUpdate(float seconds) override;

 private:
  void UpdateControlPointsTime();
  void PlaceTarget(float time);

  Operation _reset{"Reset", &FollowPath::Reset};
  std::vector<PathControlPoint> _controlPoints;
  std::optional<Rectangle> _cachedRect;
};

// Turns the offsets of its children into anchors, so that a path through them scales with this rectangle.
class DistributeControlPointAnchors final : public Component {
 public:
  void DistributeAnchorWeights();

 private:
  Operation _distribute{"DistributeAnchorWeights", &DistributeControlPointAnchors::DistributeAnchorWeights};
};

}  // namespace qs::effects
