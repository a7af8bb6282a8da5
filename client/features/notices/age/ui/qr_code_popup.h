#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/completion_source.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::notices {

struct QrCodeViewPayload {
  std::shared_ptr<Texture> Code;
  CompletionSource<> Closed;
};

// Draws a web address. Throws an ArgumentException if it is too long.
std::shared_ptr<Texture> MakeQrCode(const std::string& address);

// Shows a web address as a QR code. The button is the only way out.
class PlayerNoticeAgeAssuranceQRCode final : public views::RootView {
 public:
  Event<> ContinueButtonClicked;

  Ref<Button> Continue{"_continueButton"};
  Ref<RawImage> Code{"_qrCode"};

  void Initialize() override;
  void SetQrCode(std::shared_ptr<Texture> code) { Code->SetTexture(std::move(code)); }
};

class QrCodePresenter final : public views::BasePresenter<PlayerNoticeAgeAssuranceQRCode>,
                              public views::PayloadKeeper<QrCodeViewPayload> {
 public:
  void Initialize() override;

 private:
  void OnContinueClicked();
};

}  // namespace qs::notices
