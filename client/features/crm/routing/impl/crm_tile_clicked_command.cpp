/*
 * Handles a click on a CRM tile. A tile with a second picture opens a popup and its target isn't
 * followed here; any other tile follows its target at once. FollowTarget first records the end
 * location, then passes the click to the command for the kind of target: grants go to the command
 * that waits for the CRM, products to a purchase, and kinds without a case to navigation.
 */
#include "client/features/crm/routing/impl/crm_tile_clicked_command.h"

#include <optional>
#include <utility>

#include "api/crm/records.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/crm/crm_click_result.h"
#include "client/features/crm/crm_extensions.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/details/request_app_tracking_permission_command.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/crm/show_crm_command.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/loading_process.h"

namespace qs::crm {

void CrmTileClickedCommand::Execute(std::shared_ptr<ICrmTileData> tileData) {
  if (tileData->SecondaryTexture()) return OpenPopup(*tileData);
  const auto item = tileData->CrmItem();
  const auto target = item->Target();
  // The initialisers run in the order written, so the awards are worked out before Clicked is
  // called.
  FollowTarget({.TargetsToAward = CrmClickResult::AwardedBy(target),
                .CrmItem = item,
                .ClickPromise = item->Clicked({}, CrmAction::Primary),
                .SelectedTarget = target});
}

void CrmTileClickedCommand::OpenPopup(const ICrmTileData& tileData) {
  // Also ends when the callback is destroyed without a call, because the popup failed to load.
  const auto loading = std::make_shared<std::optional<views::LoadingProcess>>(std::in_place, _interactions, false);
  const auto item = tileData.CrmItem();
  item->Clicked({}, CrmAction::Primary);
  // The callback shares ownership of loading, which keeps the process alive after this method
  // returns.
  _showCrm.Execute(item, tileData.SecondaryTexture(), [loading] { loading->reset(); });
}

void CrmTileClickedCommand::FollowTarget(CrmClickResult click) {
  // Copied first, because click is moved away below while RemoveCrmTile still needs the item.
  const auto item = click.CrmItem;
  const auto target = click.SelectedTarget;
  // Set even when it is null, so the location of an earlier click doesn't stay behind. It comes
  // before Execute, which is given no location itself.
  _endLocation.SetEndLocation(target ? target->EndLocation : nullptr);
  _processEndLocation.Execute();
  switch (KindOf(target)) {
    case CrmTargetKind::Multiple:
    case CrmTargetKind::Coins:
    case CrmTargetKind::ZarnelPoints:
    case CrmTargetKind::Gems:
    case CrmTargetKind::AllocatedItem:
    case CrmTargetKind::Badge:
    case CrmTargetKind::LiveOpsCollectible:
    case CrmTargetKind::RewardPack:
      _waitForCrm.Execute(std::move(click));
      // Only image tiles are retired by this call; a CRM of the other tile delivery stays.
      return _tiles.RemoveCrmTile(*item);
    case CrmTargetKind::DisplayAd:
      _showAds.Execute(static_cast<const api::crm::ICrmDisplayAdTarget&>(*target).PlacementName);
      return;
    case CrmTargetKind::AppTrackingPermission:
      return _requestTracking.Execute();
    case CrmTargetKind::FacebookConnect:
      _signIn.Execute(account::AccountType::Facebook);
      return;
    case CrmTargetKind::Product:
      return Buy(click);
    default:
      return _navigate.Execute(click.TargetToNavigate(), item->OfferId(), "crm_tile");
  }
}

// Each early return replaces the store payment, so a click takes just one of these ways. Without a
// store product it falls back to navigation.
void CrmTileClickedCommand::Buy(const CrmClickResult& click) {
  const auto product = CrmExtensions::GetStoreProduct(*click.CrmItem, click.SelectedTarget);
  if (!product || !product->Product) return _navigate.Execute(click.TargetToNavigate(), click.CrmItem->OfferId());
  if (product->IsAppChargeCheckoutProduct) return _webCheckout.Execute(*product);
  // While a resumption is due, the click starts no new payment and only marks the resumption as
  // not attempted.
  if (_store.IsResumptionRequired()) return _store.SetResumptionAttempted(false);
  const auto processor = _store.GetPurchaseProcessor(product, true);
  // Set before the payment starts, so it is in place however soon the payment completes.
  _paymentLocation.SetEndLocation(click.CrmItem->Target());
  _processPayment.Execute(processor, true);
}

}  // namespace qs::crm
