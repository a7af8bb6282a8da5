#pragma once

#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"

namespace qs::effects {

// Fades in a shade at the top or bottom of a scroll view while content is hidden beyond that edge. The viewport's pivot
// must be on its top edge.
class ScrollViewDarkeningComponent final : public Component {
 public:
  Ref<Image> TopImage{"TopImage"};
  Ref<Image> BottomImage{"BottomImage"};
  Setting<float> ScrollFactor{"ScrollFactor", 100};  // the hidden length at which a shade is opaque

  void OnCreated() override;

 private:
  void OnScrolled(Vector2 position);

  Sibling<ScrollView> _scrollView;
};

}  // namespace qs::effects
