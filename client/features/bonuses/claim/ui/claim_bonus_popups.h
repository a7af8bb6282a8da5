/*
 * Pairs each claim popup view with an instantiation of the shared presenter. The bonus interface
 * given to the base view decides both what Configure receives and which kind the presenter casts
 * its payload to. A bonus of another kind counts as none, and Configure is then not called.
 */
#pragma once

#include "client/features/bonuses/claim/ui/base_claim_bonus_popup_view.h"
#include "client/features/bonuses/claim/ui/base_claim_bonus_popup_view_presenter.h"
#include "client/gui/widgets/localizable.h"

namespace qs::bonuses {

// For coins that operators grant manually.
class ClaimManualBonusPopupView final : public BaseClaimBonusPopupView<api::bonuses::IManualBonus> {
 public:
  Ref<widgets::Localizable> TitleText{"_titleText"};

  void Configure(api::bonuses::IManualBonus& bonus) override;
};
using ClaimManualBonusPopupViewPresenter = BaseClaimBonusPopupViewPresenter<ClaimManualBonusPopupView>;

// For the coins that connecting a social account pays.
class ClaimSocialBonusPopupView final : public BaseClaimBonusPopupView<api::bonuses::ISocialConnectBonus> {
 public:
  void Configure(api::bonuses::ISocialConnectBonus& bonus) override;
};
using ClaimSocialBonusPopupPresenter = BaseClaimBonusPopupViewPresenter<ClaimSocialBonusPopupView>;

}  // namespace qs::bonuses
