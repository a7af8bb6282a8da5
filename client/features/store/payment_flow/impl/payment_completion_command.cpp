/*
 * Picks what the player sees after a paid purchase and hands control to it. Execute starts two
 * refreshes and calls Complete, which chooses by product type; the chosen branch opens a popup,
 * starts another flow or reports an error. Catalog reloads are still blocked when this code runs.
 * A branch lifts the block itself only if what it opens will not do so, thus a new branch has to
 * settle that question too. An exception from Complete ends in Fail, which lifts the block and
 * closes the purchase popup.
 */
#include "client/features/store/payment_flow/impl/payment_completion_command.h"

#include <algorithm>
#include <string>
#include <utility>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/device/application_context.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/golden_cases/resume_golden_cases_command.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/payments/product_types.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/shop/shop_perks_model.h"
#include "client/features/store/payment_flow/impl/purchase_popups.h"
#include "client/features/store/transaction_result_extension.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::store {

using payments::ProductType;
using views::ViewDefinitions;
using views::ViewLayerNames;

namespace {

constexpr errors::CataloguedError kEventNoLongerActive{"ERROR_PAYMENT_RESUMPTION_EVENT_NO_LONGER_ACTIVE"};

// Compares contents, not pointers, because one side is a std::string. The match is exact and
// case-sensitive: "coins" is found, while "Coins" is not and falls through to the last branch of
// Complete.
bool IsOneOf(const std::string& type, std::initializer_list<const char*> types) {
  return std::ranges::find(types, type) != types.end();
}

// The position does not matter: a bundle of Token and PiggyBanks counts as well as one with
// PiggyBanks alone.
bool HasPiggyBank(const TransactionResult& result) {
  return std::ranges::find(result.BundleItems, api::payments::BundleItemType::PiggyBanks) != result.BundleItems.end();
}

}  // namespace

// The popup of the purchase has no exit, so whatever fails here must close it.
void PaymentCompletionCommand::Execute(Result transactionResult) {
  // Nothing here waits for the missions, so the popup is chosen without them.
  Spawn(_missions.GetMissions());
  // Must be stored before Complete runs, because ResumeCreditedWheel waits for this very refresh.
  _itemsRefresh = _allocatedItems.UpdateAllocatedItems();
  try {
    Complete(transactionResult);
  } catch (...) {
    Fail(errors::Error::GenericError().CloneWithException(std::current_exception()));
  }
}

// The first matching branch wins, so the special bundles are tested before the general one. For
// example, a bundle with a piggy bank goes to CompletePiggyBank, but if it is already completed,
// the first branch takes it and no stamps are updated.
void PaymentCompletionCommand::Complete(const Result& result) {
  const std::string& type = result->ProductType;
  // Already completed gems and currency are left out on purpose of the list: they reach
  // CompleteBundle like new ones. A premium wheel ends here whether or not it is already
  // completed.
  if ((result->AlreadyCompleted && IsOneOf(type, {ProductType::Coins, ProductType::Bundle})) ||
      type == ProductType::PremiumWheel) {
    Open(ViewDefinitions::PaymentResumptionAlreadyComplete, result);
  } else if (type == ProductType::Bundle && HasPiggyBank(*result)) {
    CompletePiggyBank(result);
  } else if (type == ProductType::Bundle && PaymentTransactionExtensions::IsProgressPackTransaction(*result)) {
    Open(ViewDefinitions::PaymentResumptionAlreadyComplete, result);
  } else if (IsOneOf(type, {ProductType::Bundle, ProductType::Coins, ProductType::Gems, ProductType::Currency})) {
    CompleteBundle(result);
  } else if (IsOneOf(type, {ProductType::PiggyBank, ProductType::PiggyBankGems, ProductType::PiggyBankZarnel})) {
    CompletePiggyBank(result);
  } else if (type == ProductType::LiveopsCollectible) {
    CompleteLiveOps(result);
  } else if (type == ProductType::AllocatedItem) {
    CompleteAllocatedItem(result);
  } else if (type == ProductType::DripPackage) {
    _openShop.OpenAfterDripPackagePurchase();
  } else if (result->UpsaleAwards) {
    // The upsale popup never lifts the block, so it is lifted here. PaymentCompletePopup in the
    // last branch does it on its own.
    _catalogReloads.UnBlockCatalogReload();
    Open(ViewDefinitions::UpsaleResumptionPopup, result);
  } else {
    Open(ViewDefinitions::PaymentCompletePopup, result);
  }
}

void PaymentCompletionCommand::CompleteBundle(const Result& result) {
  Open(IsShopPerkPayment(*result) ? ViewDefinitions::PromotionBundlePaymentCompletePopup
                                  : ViewDefinitions::BundlePaymentCompletePopup,
       result);
}

// Needs both an active perk and at least one coins award that carries an increase. With awards of
// 5 plain coins and one raised coins award the answer is true; with the plain coins alone it is
// false.
bool PaymentCompletionCommand::IsShopPerkPayment(const TransactionResult& result) const {
  return _shopPerks.ShopPerk().State == shop::ShopPerkState::Active &&
         std::ranges::any_of(result.Awards, [](const auto& award) {
           // Only the presence of the increase counts; its amount is not read.
           return award->Type == api::shared::AwardType::Coins && award->AmountIncrease;
         });
}

void PaymentCompletionCommand::CompletePiggyBank(const Result& result) {
  // A resumed purchase gives true on an iPad or iPhone and false on Android, unless it is already
  // completed, which gives true on any platform.
  const bool isCounted =
      result->AlreadyCompleted || (device::IsApple(_application.Platform()) && result->IsResumedPurchase);
  _stamps.UpdateCollectedStamps(isCounted);
  Open(ViewDefinitions::PiggyBankPurchaseCompletePopup, result);
  // The call below closes whatever is current on the screen layer, not a named view, so it runs
  // only while one of the two season views is open.
  if (_viewManager.IsViewOpen(*ViewDefinitions::SeasonView) ||
      _viewManager.IsViewOpen(*ViewDefinitions::SeasonViewV2)) {
    _viewManager.CloseCurrentViewOnLayer(ViewLayerNames::Screen);
  }
}

void PaymentCompletionCommand::CompleteLiveOps(const Result& result) {
  const auto bought = TransactionResultExtension::GetLiveOpsCollectible(result->Awards);
  // The null check comes first because the event's name is read from the award. Fail lifts the
  // reload block, so this early exit needs no call of its own.
  if (!bought || !_liveOps.GetValidEventByInternalName(bought->EventInternalName)) {
    return Fail(kEventNoLongerActive());
  }
  _catalogReloads.UnBlockCatalogReload();
  Open(ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete, result);
}

void PaymentCompletionCommand::CompleteAllocatedItem(const Result& result) {
  const bool isWheel = PaymentTransactionExtensions::IsZarnelWheelTransaction(*result);
  const bool isGoldenCases = PaymentTransactionExtensions::IsGoldenCasesTransaction(*result);
  // An already credited wheel leaves the reload block alone here, since ResumeCreditedWheel first
  // has to find out which popup follows.
  if (isWheel && result->AlreadyCompleted) return Spawn(ResumeCreditedWheel(result));
  if (isGoldenCases && result->AlreadyCompleted) {
    return Open(ViewDefinitions::PaymentResumptionAlreadyComplete, result);
  }
  // Reached by items that are new, and by completed ones that are neither wheel nor golden cases.
  // None of the flows below lifts the block.
  _catalogReloads.UnBlockCatalogReload();
  if (isWheel) return ResumeZarnelWheel(*result);
  // Golden cases continue on another layer, and nothing continues for other items.
  _popups.Close();
  if (isGoldenCases) Spawn(_resumeGoldenCases.Execute());
}

// The backend has credited the spin, but the player may not have played it. The lobby offers it only after a start.
Task<> PaymentCompletionCommand::ResumeCreditedWheel(Result result) {
  // The local task stays tied to the refresh of this purchase, even if a later Execute replaces
  // the member during the wait.
  const Task<> refresh = ToTask(_itemsRefresh);
  refresh.Ignore();
  co_await refresh.Ended();
  // Only a cancelled refresh stops the method. In other cases the check below uses the items that
  // the model holds by then.
  if (refresh.IsCancelled()) co_return;
  const std::string bought = PaymentTransactionExtensions::GetAllocatedItem(*result)->AllocatedItemId;
  // An item that is still listed has not been used. If "item-1" was bought and is listed, the
  // wheel opens; if the list is empty, the player learns that the purchase is already complete.
  const bool isUnused = std::ranges::any_of(_allocatedItems.AllocatedItems(),
                                            [&](const auto& each) { return each->GetAllocatedItemId() == bought; });
  if (!isUnused) co_return Open(ViewDefinitions::PaymentResumptionAlreadyComplete, result);
  _catalogReloads.UnBlockCatalogReload();
  ResumeZarnelWheel(*result);
}

// The result must contain an allocated item, which is dereferenced unchecked; both callers are
// reached only for wheel transactions. The payload is a plain string, and it is empty if there is
// no bonus or the bonus has no subtype.
void PaymentCompletionCommand::ResumeZarnelWheel(const TransactionResult& result) {
  const auto item = PaymentTransactionExtensions::GetAllocatedItem(result);
  const auto bonus = _wheelBonuses.GetBonusByAllocatedItem(item->AllocatedItemId);
  _viewManager.OpenView(ViewDefinitions::ZarnelWheelPaymentResumptionPopup,
                        {.Payload = views::Payload(bonus ? bonus->Subtype.value_or("") : "")});
}

void PaymentCompletionCommand::Open(const views::CataloguedView& popup, const Result& result) {
  _viewManager.OpenView(popup, {.Payload = views::Payload(result)});
}

// No completion popup will follow, so the reload block is lifted at once. The purchase popup stays
// until the error's callback is called or dropped.
void PaymentCompletionCommand::Fail(const errors::Error& error) {
  _catalogReloads.UnBlockCatalogReload();
  _errorReporter.Report(error, _popups.CloseAction());
}

}  // namespace qs::store
