/*
 * Sets up the input field for the type of detail and lets only a valid text out. Each change of
 * the text runs the check again, which updates both the button and the message.
 */
#include "client/features/crm/details/ui/user_details_crm_view.h"

#include "api/crm/records.h"
#include "client/features/crm/details/ui/user_detail_rules.h"
#include "engine/scene/game_object.h"

namespace qs::crm {
namespace {

using api::crm::CrmUserDetailType;

ContentType ContentOf(CrmUserDetailType detailType) {
  switch (detailType) {
    case CrmUserDetailType::Email:
      return ContentType::EmailAddress;
    case CrmUserDetailType::Phone:
      return ContentType::IntegerNumber;
    case CrmUserDetailType::Name:
      return ContentType::Name;
    default:
      return ContentType::Standard;
  }
}

}  // namespace

void UserDetailsCrmView::Configure(int heightRatio, CrmUserDetailType detailType) {
  SubmitButton->Clicked += {this, &UserDetailsCrmView::Submit};
  Input->Changed += {this, [this](const std::string&) { OnInputChanged(); }};
  if (heightRatio != 0) {
    const float bottom = TextArea->AnchorMin().Y;
    // The top is measured from the bottom anchor: a bottom of 0.2 and a ratio of 40 give a top of
    // 0.6.
    TextArea->SetAnchorMax({TextArea->AnchorMax().X, bottom + static_cast<float>(heightRatio) / 100});
    Input->Lines = InputField::LineType::MultiLineNewline;
  }
  _detailType = detailType;
  Input->Content = ContentOf(detailType);
  if (detailType == CrmUserDetailType::Phone) Input->CharacterLimit = kMaxPhoneLength;
  // Checks the initial text too, so an empty field starts with a disabled button. The type must be
  // set by now.
  OnInputChanged();
}

void UserDetailsCrmView::OnInputChanged() { SubmitButton->Interactable = IsValid(); }

void UserDetailsCrmView::Submit() {
  // Checked again, so that listeners get a valid text whatever state the button is in.
  if (IsValid()) SubmitPressed(Input->GetText());
}

// Also shows or hides the message, so a call is more than a query.
bool UserDetailsCrmView::IsValid() {
  const std::string mistake = FindMistake(_detailType, Input->GetText());
  ValidationMessage->Owner().SetActive(!mistake.empty());
  if (!mistake.empty()) ValidationMessage->Translate(mistake);
  return mistake.empty();
}

}  // namespace qs::crm
