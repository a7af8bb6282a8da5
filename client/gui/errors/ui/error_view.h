/*
 * Declares the error popup's view, which holds the scene's widgets and no decisions of its own.
 * Initialize must run before ConfigureView, because it switches off the button that ConfigureView
 * switches on. Clicks leave through DismissButtonPressed, and whoever listens has to close the
 * view.
 */
#pragma once

#include <string>

#include "client/core/errors/error.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::errors {

class ErrorView final : public views::RootView {
 public:
  Event<> DismissButtonPressed;

  Ref<widgets::Localizable> TitleText{"_titleText"};
  Ref<widgets::Localizable> MessageText{"_messageText"};
  Ref<Text> UserAndBuildInfo{"_userAndBuildInfo"};
  Ref<Text> StackTraceInfo{"_stackTraceInfo"};
  Ref<GameObject> ButtonArea{"_buttonArea"};
  Ref<Button> DismissButton{"_button"};

  void Initialize() override;

  // Also enables the dismiss button.
  void ConfigureView(const Error& error, const std::string& version, const std::string& stackTrace);

 private:
  void OnDismissButtonClick();
};

}  // namespace qs::errors
