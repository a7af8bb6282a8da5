#pragma once

#include <string>

#include "api/crm/forward.h"
#include "client/features/crm/popups/crm_with_image_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/input_field.h"

namespace qs::crm {

// Asks the player for an e-mail address, a phone number or another detail.
class UserDetailsCrmView final : public CrmWithImageView {
 public:
  Event<const std::string&> SubmitPressed;  // with a valid text

  Ref<RectTransform> TextArea{"_textTransform"};
  Ref<InputField> Input{"_inputFormatting"};
  Ref<Button> SubmitButton{"_submitButton"};
  Ref<widgets::Localizable> ValidationMessage{"_validationMessageText"};

  // The height of the text is a percentage of its parent's; 0 leaves it as it is, with a single line.
  void Configure(int heightRatio, api::crm::CrmUserDetailType detailType);

 private:
  void OnInputChanged();
  void Submit();
  bool IsValid();

  api::crm::CrmUserDetailType _detailType{};
};

}  // namespace qs::crm
