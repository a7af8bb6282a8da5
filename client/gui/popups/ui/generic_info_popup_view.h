#pragma once

#include "client/gui/popups/info_popup.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::popups {

// A title and a message, with an OK button, a cancel button or both. The cancel button raises CloseClicked.
class GenericInfoPopupView final : public views::RootView, public virtual views::IBaseClosableView {
 public:
  Event<> OkClicked;

  Ref<widgets::Localizable> TitleText{"_titleText"};
  Ref<widgets::Localizable> MessageText{"_messageText"};
  Ref<Button> OkButton{"_okButton"};
  Ref<Button> CancelButton{"_cancelButton"};
  Ref<widgets::Localizable> OkButtonText{"_okButtonText"};
  Ref<widgets::Localizable> CancelButtonText{"_cancelButtonText"};

  void Initialize() override;

  void Configure(const InfoPopupConfiguration& configuration);
};

}  // namespace qs::popups
