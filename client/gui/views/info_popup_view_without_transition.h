/*
 * Shows and hides an information panel by switching its object's active state, with no animation;
 * the close button is connected once, on creation.
 */
#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::views {

// An information panel inside a view.
class InfoPopupViewWithoutTransition : public Component {
 public:
  Ref<Button> CloseButton{"_closeButton"};
  Ref<GameObject> InfoPopup{"_infoPopup"};

  void Open() { InfoPopup->SetActive(true); }
  void Close() { InfoPopup->SetActive(false); }

  void OnCreated() override { CloseButton->Clicked += {this, &InfoPopupViewWithoutTransition::Close}; }
};

}  // namespace qs::views
