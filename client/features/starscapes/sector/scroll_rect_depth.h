#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"

namespace qs::starscapes {

// Moves a layer a little while the list in front of it scrolls.
class ScrollRectDepth final : public Component {
 public:
  void OnStart() override;

 private:
  void OnValueUpdated(Vector2 position);

  Ref<ScrollView> _scrollRect{"ScrollRect", Presence::Optional};
  Setting<float> _parallaxAmount{"ParallaxAmount", 0.05f};
  Handle<RectTransform> _content;
  Vector2 _startPosition;
};

// The same for a layer that shifts its texture instead of itself.
class ScrollRectDepthMaterialOffset final : public Component {
 public:
  void OnStart() override;

 private:
  void OnValueUpdated(Vector2 position);

  Ref<ScrollView> _scrollRect{"ScrollRect", Presence::Optional};
  Setting<Vector2> _parallaxAmount{"ParallaxAmount", {0.012f, 0.06f}};
  Setting<Vector2> _startPosition{"StartPosition"};
  Sibling<RawImage> _rawImage;
  Handle<RectTransform> _content;
};

}  // namespace qs::starscapes
