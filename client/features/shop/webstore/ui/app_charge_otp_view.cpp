#include "client/features/shop/webstore/ui/app_charge_otp_view.h"

#include <algorithm>

#include "base/text.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::shop::AppChargeOtpView>;

namespace qs::shop {
namespace {

const bool kHasFourDigits = AmendSkeleton<AppChargeOtpView>("_otpDigits", {.Count = 4});

}  // namespace

void AppChargeOtpView::Initialize() {
  BaseClosableView::Initialize();
  _copyCode->Clicked += {this, &AppChargeOtpView::OnCopyClicked};
}

void AppChargeOtpView::SetOtpDigits(const std::string& code) {
  const std::u32string characters = ToCodePoints(code);
  for (std::size_t i = 0; i < _otpDigits.size(); ++i) {
    _otpDigits[i]->SetText(ToUtf8(characters.substr(std::min(i, characters.size()), 1)));
  }
}

void AppChargeOtpView::Rotate(bool isPortrait) {
  constexpr float kWidth = 1080;
  constexpr float kHeight = 1920;
  const Vector2 screen = Platform::Get<IScreen>().Size();
  const float ratio = isPortrait ? screen.Y / screen.X : screen.X / screen.Y;
  const bool isWide = ratio <= AspectRatioThreshold;
  Rect().SetLocalEuler({0, 0, isPortrait ? 0.0f : 90.0f});
  Rect().SetSize(Axis::Horizontal, isWide ? kHeight / ratio : kWidth);
  Rect().SetSize(Axis::Vertical, isWide ? kHeight : kWidth * ratio);
}

}  // namespace qs::shop
