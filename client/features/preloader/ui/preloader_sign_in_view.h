/*
 * Declares the sign-in screen and the values that configure it. The view makes no sign-in call
 * itself: a click becomes an event, and the listener learns the chosen network from its argument.
 */
#pragma once

#include <cstdint>

#include "client/core/device/platform.h"
#include "client/features/account/social_account_provider.h"
#include "client/gui/views/closable_view.h"
#include "engine/scene/game_object.h"
#include "engine/ui/text.h"

namespace qs::preloader {

struct PreloaderSignInViewModel {
  device::ClientType ClientType;
  // Read only if ClientType is not Premium.
  std::int64_t BonusDisplayAmount;
  account::SocialAccountProvider SocialAccountProvider;
};

// Offers the sign-in networks that this device supports. The premium edition shows help instead of a bonus.
class PreloaderSignInView final : public views::BaseClosableView {
 public:
  Event<account::AccountType> OnSocialConnectClicked;
  Event<> InfoButtonClicked;
  Event<> HelpButtonClicked;

  Ref<Button> FacebookButton{"_facebookButton"};
  Ref<Button> GoogleButton{"_googleButton"};
  Ref<Button> AppleButton{"_appleButton"};
  Ref<GameObject> ButtonContainer{"_buttonContainer"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<Button> HelpButton{"_helpButton"};
  Ref<Text> BonusAmount{"_bonusAmount"};

  void ConfigureView(const PreloaderSignInViewModel& viewModel);
  // Switches the container, not the buttons, so the active state that Offer gave each button
  // survives, and ShowButtons doesn't bring back an unsupported network.
  void HideButtons() { ButtonContainer->SetActive(false); }
  void ShowButtons() { ButtonContainer->SetActive(true); }

 private:
  void Offer(Button& button, account::AccountType type, const account::SocialAccountProvider& accounts);
};

}  // namespace qs::preloader
