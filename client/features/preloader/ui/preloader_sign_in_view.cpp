/*
 * Sets up the sign-in screen. A skeleton rule moves the three network buttons under one container,
 * so that a single object shows or hides them together. ConfigureView sends each button through
 * Offer, which connects its click and activates it only for a supported network, then handles the
 * rest by client type.
 */
#include "client/features/preloader/ui/preloader_sign_in_view.h"

#include "client/core/utils/currency_format_util.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::preloader {
namespace {

using account::AccountType;

const bool kButtonsLieInTheirContainer = FinishSkeleton<PreloaderSignInView>([](PreloaderSignInView& view) {
  for (Button* each : {view.FacebookButton.Get(), view.GoogleButton.Get(), view.AppleButton.Get()}) {
    each->Owner().SetParent(view.ButtonContainer.Get());
  }
});

}  // namespace

void PreloaderSignInView::ConfigureView(const PreloaderSignInViewModel& viewModel) {
  Offer(*AppleButton, AccountType::Apple, viewModel.SocialAccountProvider);
  Offer(*GoogleButton, AccountType::Google, viewModel.SocialAccountProvider);
  Offer(*FacebookButton, AccountType::Facebook, viewModel.SocialAccountProvider);
  if (viewModel.ClientType == device::ClientType::Premium) {
    InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
    HelpButton->Clicked += {this, [this] { HelpButtonClicked(); }};
  } else {
    BonusAmount->SetText(utils::CurrencyFormatUtil::Format(viewModel.BonusDisplayAmount, false));
  }
}

void PreloaderSignInView::Offer(Button& button, AccountType type, const account::SocialAccountProvider& accounts) {
  // The type is captured by value, because the click comes after Offer has returned and its
  // parameters are gone.
  button.Clicked += {this, [this, type] { OnSocialConnectClicked(type); }};
  button.Owner().SetActive(accounts.IsSocialAccountSupported(type));
}

}  // namespace qs::preloader
