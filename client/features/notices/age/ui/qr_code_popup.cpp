/*
 * Draws a web address as a QR code and runs the popup that shows it. A click on the button travels
 * from the view to the presenter, which closes the view and then completes the Closed source of
 * the payload.
 */
#include "client/features/notices/age/ui/qr_code_popup.h"

#include "base/text.h"
#include "engine/graphics/qr_code.h"
#include "engine/graphics/texture.h"

namespace qs::notices {

std::shared_ptr<Texture> MakeQrCode(const std::string& address) {
  constexpr int kPixelsPerModule = 20;
  const bool hasScheme = EqualsIgnoreCase(address.substr(0, 4), "http");
  auto texture = Make<Texture>(1, 1);
  texture->Take(DrawQrCode(hasScheme ? address : "http://" + address, kPixelsPerModule));
  return texture;
}

void PlayerNoticeAgeAssuranceQRCode::Initialize() {
  RootView::Initialize();
  Continue->Clicked += {this, [this] {
                          // Disabled before the event is raised, so a second click cannot raise it
                          // again.
                          Continue->Interactable = false;
                          ContinueButtonClicked();
                        }};
}

void QrCodePresenter::Initialize() {
  BasePresenter::Initialize();
  View().ContinueButtonClicked += {this, &QrCodePresenter::OnContinueClicked};
  View().SetQrCode(_payload.Code);
}

void QrCodePresenter::OnContinueClicked() {
  const CompletionSource<> closed = _payload.Closed;  // what follows may end this presenter
  CloseView();
  // Comes last, so whoever waits for Closed goes on only after the view was told to close.
  closed.TrySetResult();
}

}  // namespace qs::notices
