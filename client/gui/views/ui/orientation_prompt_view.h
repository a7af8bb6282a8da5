#pragma once

#include "client/gui/widgets/localizable.h"
#include "engine/ui/text.h"

namespace qs::views {

// Seen while the screen turns. Its texts follow the language each time.
class OrientationPromptView final : public Component {
 public:
  Ref<widgets::Localizable> TopText{"_topText"};
  Ref<widgets::Localizable> BottomText{"_bottomText"};

 private:
  void OnEnabled() override;
};

}  // namespace qs::views
