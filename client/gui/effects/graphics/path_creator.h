#pragma once

#include "client/gui/effects/graphics/curve_path.h"
#include "engine/scene/component.h"

namespace qs::effects {

// Owns a curve, and keeps its anchors at the rectangles that they are pinned to.
class PathCreator final : public Component {
 public:
  Record<CurvePath> Path{"Path"};
  // Templates may store these three for the tool in which the curve is drawn.
  Setting<float> AnchorDiameter{"AnchorDiameter", 1};
  Setting<float> ControlDiameter{"ControlDiameter", 1};
  Setting<bool> DisplayControlPoints{"DisplayControlPoints", true};

  // Replaces the curve with a new one that is pinned to this rectangle.
  void CreatePath(RectTransform& base);
  // The camera of the scene object "Main Camera", or null.
  Camera* FindMainCamera() const;
  void OnSceneLoaded();

  void OnCreated() override;
  void OnUpdate(float seconds) override;

 private:
  Setting<bool> _initialised{"_initialised"};  // until it is set, the anchors stay at their stored positions
};

}  // namespace qs::effects
