#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/scroll_view.h"

namespace qs::charms {

// Keeps a scroll view still while its content fits.
class ConditionalScrollView final : public Component {
 public:
  Ref<ScrollView> Scroll{"_scrollRect"};

 private:
  void OnLateUpdate() override;
};

}  // namespace qs::charms
