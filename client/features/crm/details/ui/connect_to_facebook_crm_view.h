#pragma once

#include "client/features/crm/popups/crm_with_image_view.h"

namespace qs::crm {

// The picture is the button that connects to Facebook.
class ConnectToFacebookCrmView final : public CrmWithImageView {
 public:
  Event<> ConnectButtonClicked;

  void Initialize() override {
    CrmWithImageView::Initialize();
    ImageButton->Clicked += {this, [this] { ConnectButtonClicked(); }};
  }
};

}  // namespace qs::crm
