#pragma once

#include <string>

#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/localizable.h"

namespace qs::shop {

// Shows the code that the player types into the web store on a computer.
class AppChargeOtpView final : public views::BaseClosableView {
 public:
  static constexpr const char* CodeCopiedLocalizationKey = "APPCHARGE_OTP:POPUP_COPIED_TEXT";
  static constexpr float AspectRatioThreshold = 1.7777778f;

  Event<> CopyButtonClicked;

  void Initialize() override;

  void ShowCodeCopiedLabel() { _buttonText->Translate(CodeCopiedLocalizationKey); }
  // Shows one character of the code in each text.
  void SetOtpDigits(const std::string& code);
  // The popup keeps its upright layout, and lies on its side in landscape.
  void Rotate(bool isPortrait);

 private:
  void OnCopyClicked() { CopyButtonClicked(); }

  RefList<Text> _otpDigits{"_otpDigits"};
  Ref<Button> _copyCode{"_copyCode"};
  Ref<widgets::Localizable> _buttonText{"_buttonText"};
};

}  // namespace qs::shop
