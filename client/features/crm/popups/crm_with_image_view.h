#pragma once

#include <memory>

#include "client/gui/views/closable_view.h"
#include "engine/ui/button.h"
#include "engine/ui/fitters.h"
#include "engine/ui/image.h"

namespace qs::crm {

// The base of all popups that show a CRM: its picture, with a button over it.
class CrmWithImageView : public views::BaseClosableView {
 public:
  Ref<RawImage> Image{"_image"};
  Ref<AspectRatioFitter> ImageFitter{"_aspectRatioFitter"};
  Ref<Button> ImageButton{"_imageButton"};

  void SetImage(std::shared_ptr<Texture> texture);
  void SetCloseButtonVisibility(bool isVisible) { CloseButton->Owner().SetActive(isVisible); }
};

}  // namespace qs::crm
