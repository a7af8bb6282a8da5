/*
 * Shows an error's texts and build details, and turns a click on the button into one
 * DismissButtonPressed.
 */
#include "client/gui/errors/ui/error_view.h"

namespace qs::errors {

void ErrorView::Initialize() {
  // Stays off until ConfigureView has filled in the popup.
  DismissButton->Interactable = false;
  DismissButton->Clicked += {this, &ErrorView::OnDismissButtonClick};
}

void ErrorView::ConfigureView(const Error& error, const std::string& version, const std::string& stackTrace) {
  TitleText->Translate(error.Title);
  MessageText->Translate(error.Description);
  DismissButton->Interactable = true;
  ButtonArea->SetActive(true);
  UserAndBuildInfo->SetText(error.Uid() + " | " + version);
  StackTraceInfo->SetText(stackTrace);
}

void ErrorView::OnDismissButtonClick() {
  // Switched off before the event is raised, so that a second click cannot dismiss again.
  DismissButton->Interactable = false;
  DismissButtonPressed();
}

}  // namespace qs::errors
