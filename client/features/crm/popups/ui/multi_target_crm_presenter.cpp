/*
 * Turns a tap on a CRM's picture or on one of its buttons into a reward, a purchase or a change of
 * screen. `Initialize` decides between the picture and the buttons. Both kinds of tap end in
 * `Choose`, which reports the click, sets the end location and hands a `CrmClickResult` to
 * `Perform`. That method picks the command by the kind of the target, and targets that cannot be
 * bought or awarded fall through to `Navigate`.
 */
#include "client/features/crm/popups/ui/multi_target_crm_presenter.h"

#include <algorithm>
#include <string>
#include <utility>

#include "api/crm/records.h"
#include "api/shared/records.h"
#include "client/features/crm/crm_extensions.h"
#include "client/features/crm/crm_item_extensions.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/details/request_app_tracking_permission_command.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"

namespace qs::crm {
namespace {

using api::crm::AwardInstruction;

bool IsForSale(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  return std::dynamic_pointer_cast<api::crm::ICrmCatalogTarget>(target) != nullptr;  // a product is one too
}

bool LeadsToAScreen(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  return CrmItemExtensions::GetGameUiTarget(target) != nullptr;
}

}  // namespace

void MultiTargetCrmPresenter::Initialize() {
  SellingCrmPresenter::Initialize();
  const auto multiple = GetTargetAs<api::crm::ICrmMultipleTarget>();
  // Buttons appear only if the player has a choice and there is something to choose from. In all
  // other cases the picture stands for the whole target.
  if (multiple && multiple->TargetToAward == AwardInstruction::UserChoice && !multiple->Targets.empty()) {
    SetUpOptions(multiple->Targets);
  } else {
    View().ConfigureOneButton();
  }
  View().ConfigureProductInformation(ShouldShowLegalDisclaimerLabel(), ShouldShowOddsInfoButton());
  View().ImageClicked += {this, &MultiTargetCrmPresenter::OnImageClicked};
  View().OptionClicked += {this, &MultiTargetCrmPresenter::OnOptionClicked};
  View().ProductsInformationClicked += {this, &MultiTargetCrmPresenter::ShowProductInformation};
}

// Products together with one screen are no choice between them: the screen opens after the purchase.
void MultiTargetCrmPresenter::SetUpOptions(const std::vector<Target>& targets) {
  _options = targets;
  const bool isOnlyProductsAndScreens =
      std::ranges::all_of(targets, [](const Target& each) { return IsForSale(each) || LeadsToAScreen(each); });
  if (isOnlyProductsAndScreens && targets.size() >= 2 && std::ranges::count_if(targets, LeadsToAScreen) == 1) {
    const auto screen = std::ranges::find_if(_options, LeadsToAScreen);
    // Copied before `erase`, which invalidates the iterator.
    _placeAfterPurchase = *screen;
    _options.erase(screen);
  }
  // Counts `_options` and not `targets`, as the index of a tapped button is looked up in
  // `_options`.
  View().CreateButtons(static_cast<int>(_options.size()));
}

// Chooses the CRM's target as a whole, so several targets are awarded together, and no click data
// names one of them.
void MultiTargetCrmPresenter::OnImageClicked() { Choose(Crm()->Target(), {}); }

void MultiTargetCrmPresenter::OnOptionClicked(int index) {
  const Target& target = _options.at(index);
  Choose(target, {{"argument_type", "target_id"}, {"argument_change", std::to_string(target->TargetId)}});
}

// The click is reported before anything closes the popup, and its promise travels in `click`, so
// that a command can wait for the backend.
void MultiTargetCrmPresenter::Choose(const Target& target, CrmClickData data) {
  const CrmClickResult click{.TargetsToAward = CrmClickResult::AwardedBy(target),
                             .CrmItem = Crm(),
                             .ClickPromise = Payload()->ClickCrm(std::move(data), true),
                             .SelectedTarget = target};
  ForgetWayBack();
  // Comes after `ClickCrm`, which records an end location too, so that the chosen target's own
  // location counts. It has to be set before the command below runs.
  _endLocation.SetEndLocation(target ? target->EndLocation : nullptr);
  EndLocationCommand.Execute();
  Perform(click);
}

void MultiTargetCrmPresenter::Perform(const CrmClickResult& click) {
  switch (KindOf(click.SelectedTarget)) {
    case CrmTargetKind::Multiple:
    case CrmTargetKind::Coins:
    case CrmTargetKind::ZarnelPoints:
    case CrmTargetKind::Gems:
    case CrmTargetKind::Currency:
    case CrmTargetKind::AllocatedItem:
    case CrmTargetKind::Badge:
    case CrmTargetKind::LiveOpsCollectible:
    case CrmTargetKind::RewardPack:
      // These targets give something, so the backend's answer is awaited before the player sees
      // the result. A `Multiple` target gets here only by a tap on the picture or as a nested
      // option.
      return _waitForCrm.Execute(click);
    case CrmTargetKind::DisplayAd:
      _ads.Execute(std::dynamic_pointer_cast<api::crm::ICrmDisplayAdTarget>(click.SelectedTarget)->PlacementName);
      return;
    case CrmTargetKind::AppTrackingPermission:
      return _appTracking.Execute();
    case CrmTargetKind::Product:
    case CrmTargetKind::Catalog:
      return BuyOrNavigate(click);
    default:
      // Kinds without a case of their own, a new one included, are treated as places to go.
      return Navigate(click);
  }
}

void MultiTargetCrmPresenter::BuyOrNavigate(const CrmClickResult& click) {
  const auto product = CrmExtensions::GetStoreProduct(*Crm(), click.SelectedTarget);
  // A target that yields no product in the store is treated as a place to go, so the tap still
  // closes the popup.
  if (!product || !product->Product) return Navigate(click);
  if (product->IsAppChargeCheckoutProduct) {
    _webCheckout.Execute(*product);
    CloseView();
  } else {
    // The result can be ignored: if the purchase does not start, `Buy` has already dismissed the
    // popup.
    Buy(product, _placeAfterPurchase);
  }
}

void MultiTargetCrmPresenter::Navigate(const CrmClickResult& click) {
  CloseSilently();
  // Without a target to navigate to, closing the popup is all that happens.
  if (const auto target = click.TargetToNavigate()) _navigation.Execute(target, click.CrmItem->OfferId());
}

// The backend takes back a purchase bonus that the player dismisses.
void MultiTargetCrmPresenter::ProceedDismiss() {
  const auto item = GetTargetAs<api::crm::ICrmAllocatedItemTarget>();
  if (item && item->ItemInfo && item->ItemInfo->ItemType == api::shared::AllocatedItemType::CoinsPurchaseMultiplier) {
    _allocatedItems.UpdateAllocatedItems();
  }
  SellingCrmPresenter::ProceedDismiss();
}

void MultiTargetCrmPresenter::ShowProductInformation() {
  const auto multiple = GetTargetAs<api::crm::ICrmMultipleTarget>();
  StoreProducts products;
  // A single target is wrapped in a list to share the loop. All targets are searched, not just
  // those with a button, and whatever is not a product is skipped.
  for (const Target& each : multiple ? multiple->Targets : std::vector{Crm()->Target()}) {
    if (KindOf(each) == CrmTargetKind::Product) products.push_back(CrmExtensions::GetStoreProduct(*Crm(), each));
  }
  OpenProductInformation(std::move(products), {this, &MultiTargetCrmPresenter::CloseView});
}

}  // namespace qs::crm
