/*
 * Shows the state of piggy banks on one or two posters and passes on the clicks as events. Setup
 * fills each poster from the maps of the config, looked up by the poster's own ContributionType.
 * It also switches the big panel on whichever form is chosen, so Show has to follow it when the
 * small form is wanted. UpdateTime changes only whether purchase buttons react.
 */
#include "client/features/shop/items/piggy_bank_banner.h"

#include "api/piggy_banks/records.h"
#include "base/number_format.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "engine/scene/game_object.h"

namespace qs::shop {
namespace {

// The default value if the player has no such bank.
template <class T>
T Of(const PiggyBankPanelConfig::PerBank<T>& values, api::piggy_banks::ContributionType type) {
  const auto found = values.find(type);
  return found == values.end() ? T{} : found->second;
}

void ShowStamps(const PiggyBankShopStampsInformationDisplayProperties& stamps, const PiggyBankPanelConfig& config) {
  // Stamps that are not available count as no card. isShown is true only with a card, so the reads
  // below never meet a null pointer.
  const auto* card = config.IsPiggyBankStampsAvailable ? config.PiggyBankStampsData : nullptr;
  const bool isShown = card && card->IsReadyToCollect();
  stamps.Panel->SetActive(isShown);
  if (isShown) stamps.RewardsView->SetRewards(card->PurchaseMultiplier(), card->Rewards());
}

}  // namespace

std::vector<PiggyBankShopDisplayProperties*> PiggyBankProperties::Posters() const {
  // The big poster is required, so the list has at least one entry and holds no null.
  std::vector posters{&*BigPiggyPoster};
  if (SmallPiggyPoster) posters.push_back(SmallPiggyPoster.Get());
  return posters;
}

void PiggyBankBanner::OnCreated() {
  for (auto* poster : Properties->Posters()) {
    poster->OddsInfoButton->Clicked += {this, [this] { OddsInfoButtonClicked(); }};
    for (const auto& each : poster->PurchaseButtons) {
      // The type is read at the click and not here, so one that is set after this subscription
      // still counts.
      each->Clicked += {this, [this, poster] { PurchasePiggyBank(poster->ContributionType); }};
    }
  }
}

void PiggyBankBanner::Setup(const PiggyBankPanelConfig& config, bool showInformationIcon) {
  Properties->BigPiggyPoster->Panel->SetActive(config.IsAvailable);
  // The posters keep their former contents, and the small one's panel is not touched.
  if (!config.IsAvailable) return;
  for (auto* poster : Properties->Posters()) {
    const auto type = *poster->ContributionType;
    poster->FullMarker->SetActive(Of(config.PiggyBankFullnessMap, type));
    // A bank without an entry in the map gets the icon of level 0.
    poster->DisplayImage->SetSprite((*poster->Icons)[Of(config.PiggyBankDisplayLevelMap, type)]);
    poster->BalanceLabel->SetText(FormatNumber(Of(config.PiggyBankCurrentBalanceMap, type), "#,##0"));
    poster->StorePriceLabel->SetText(
        config.PaymentDisabled
            ? utils::ApplicationFacade::Instance().LocalizationManager->Translate("PAYMENT_SHOP_NOT_AVAILABLE_BUTTON")
            : Of(config.PiggyBankPurchasePriceMap, type));
    ShowStamps(*poster->Stamps, config);
    poster->OddsInfoButton->Owner().SetActive(showInformationIcon);
  }
}

void PiggyBankBanner::UpdateTime(const PiggyBankPanelConfig& config, DateTime now) {
  if (!config.IsAvailable) return;
  // The big poster's bank decides for all posters. If it cannot expire, the buttons stay as they
  // are.
  if (!Of(config.PiggyBankCanExpireMap, *Properties->BigPiggyPoster->ContributionType)) return;
  // The minutes have fractions: with exactly 2 left the buttons still react, with 1.9 they no
  // longer do.
  const bool isInTime = (config.SeasonEndTime - now).TotalMinutes() >= InteractableUntilMinutesRemaining;
  for (auto* poster : Properties->Posters()) {
    // Only gem banks are closed by the season's end; the buttons of other banks are left alone.
    if (*poster->ContributionType != api::piggy_banks::ContributionType::Gems) continue;
    for (const auto& each : poster->PurchaseButtons) each->Interactable = isInTime;
  }
}

void PiggyBankBanner::Show() {
  Properties->BigPiggyPoster->Panel->SetActive(_isBig);
  // Without a small poster, the small form shows nothing.
  if (Properties->SmallPiggyPoster) Properties->SmallPiggyPoster->Panel->SetActive(!_isBig);
}

void PiggyBankBanner::Hide() {
  for (auto* poster : Properties->Posters()) poster->Panel->SetActive(false);
}

}  // namespace qs::shop
