#pragma once

#include "client/gui/widgets/localizable.h"
#include "engine/ui/text.h"

namespace qs::views {

// Shown while the screen rotates. Its texts are translated again each time it shows.
class OrientationPromptView final : public Component {
 public:
  Ref<widgets::Localizable> TopText{"_topText"};
  Ref<widgets::Localizable> BottomText{"_bottomText"};

 private:
  void OnEnabled() override;
};

}  // namespace qs::views
