/*
 * Decides whether the single offer in the deals menu may appear as a direct button and keeps that
 * button in step with the offer. Each change of the menu runs Refresh, which checks the delivery
 * method and the feature behind it before the view creates a button. Time changes then update the
 * countdown or close the offer, and a click marks the offer as opened and passes it to the deals
 * menu command. CurrentCrmDirectOfferData links these steps and is empty when there is no offer to
 * count down or open.
 */
#include "client/features/lobby/offers/ui/crm_direct_offer_button_presenter.h"

#include "api/bonuses/records.h"
#include "api/crm/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_item_extensions.h"
#include "client/features/golden_cases/golden_cases_model.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"
#include "client/features/offers/rolling_offer_model.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"

namespace qs::lobby {

using api::crm::CrmUiElementType;
using crm::CrmItemExtensions;

void CrmDirectOfferButtonPresenter::Initialize() {
  _timeManager.TimeChanged += {this, &CrmDirectOfferButtonPresenter::OnTimeChanged};
  View().OnOfferButtonClicked += {this, &CrmDirectOfferButtonPresenter::OnOfferButtonClicked};
  _bannerCrmsCollectorModel.CrmItemsUpdated += {this, &CrmDirectOfferButtonPresenter::Refresh};
  // The event reports only later changes, so an offer that is already in the menu needs this first
  // call.
  Refresh();
}

void CrmDirectOfferButtonPresenter::Refresh() {
  const auto item = SingleOffer(_bannerCrmsCollectorModel);
  if (!item || !CrmItemExtensions::IsDirectOfferDeliveryMethod(*item)) return CloseCurrentOffer();
  if (!CanShow(*item)) return;

  const CrmUiElementType type = CrmItemExtensions::GetUiElementType(*item);
  CurrentCrmDirectOfferData = CrmDirectOfferData{item};
  // A rolling offer counts down to the end given by its own model, not to the expiry of the CRM
  // item.
  if (type == CrmUiElementType::RollingOffer) CurrentCrmDirectOfferData->CustomEndTime = _rollingOfferModel.EndTime();
  if (View().CreateDirectOfferButton(type)) {
    item->Shown(crm::CrmAction::Primary);
  } else {
    Log::Debug(this, "CRM InLobbyDirectOffer ui_target not supported");
  }
  _notification.ReadState(*item);
}

// Asks the feature behind the offer, so that no button leads to something that is switched off. UI
// elements without a case here are not shown.
bool CrmDirectOfferButtonPresenter::CanShow(const crm::ICrmItem& item) {
  switch (CrmItemExtensions::GetUiElementType(item)) {
    case CrmUiElementType::SpecialWheel:
      return CanShowWheel(item);
    case CrmUiElementType::RollingOffer:
      return _rollingOfferModel.IsRollingOfferEnabled();
    case CrmUiElementType::NonIncrementalDialADeal:
      return _dialADealModel.CanOpenFromBanner();
    case CrmUiElementType::RewardChase:
      return _goldenCasesModel.CanOpenFromBanner();
    default:
      return false;
  }
}

bool CrmDirectOfferButtonPresenter::CanShowWheel(const crm::ICrmItem& item) {
  if (!_zarnelWheelModel.IsZarnelWheelEnabled()) return false;
  // The target is used without a null check, which relies on CanShow calling this only for items
  // whose UI element is SpecialWheel.
  const auto bonus = _zarnelWheelBonusModel.GetBonus(CrmItemExtensions::GetGameUiTarget(item)->ElementId);
  if (!bonus) {
    const auto cause = std::make_exception_ptr(Exception("general bonus is not available"));
    _errorReporter.ReportNewRelicHandledException(errors::Error::InvalidBonus().CloneWithException(cause),
                                                  errors::ErrorSeverity::Silent);
    return false;
  }
  const auto offered = CrmItemExtensions::GetAllocatedItemFromTarget(item.DeliveryMethod()->Target);
  // An offer that names no allocated item accepts any bonus of its subtype. If it names item "a",
  // a bonus with item "b" or with none is refused.
  return !offered || (bonus->AllocatedItem && bonus->AllocatedItem->AllocatedItemId == offered->AllocatedItemId);
}

void CrmDirectOfferButtonPresenter::OnTimeChanged(float) {
  if (!CurrentCrmDirectOfferData) return;
  // These names refer into the optional that CloseCurrentOffer empties, so they must not be used
  // after that call.
  const auto& [item, customEndTime] = *CurrentCrmDirectOfferData;
  // With a custom end at 12:00:10, the timer shows 10 seconds at 12:00:00, and the offer closes at
  // 12:00:10 when nothing is left.
  const TimeSpan timeLeft = customEndTime ? *customEndTime - _serverTimeProvider.Time().Now() : item->TimeLeft();
  if (timeLeft <= TimeSpan()) {
    CloseCurrentOffer();
  } else if (timeLeft != crm::kNeverExpires) {
    View().UpdateTimer(timeLeft);
  }
}

void CrmDirectOfferButtonPresenter::CloseCurrentOffer() {
  // The data is emptied before the item and the view are told, so a nested or repeated call finds
  // nothing left to close.
  const auto offer = std::exchange(CurrentCrmDirectOfferData, std::nullopt);
  if (!offer) return;  // in a slot, closing the view would make the offer area forget the deal button
  offer->CrmItem->Closed(crm::CrmAction::Primary);
  View().CloseDirectOfferCrm();
}

void CrmDirectOfferButtonPresenter::OpenCurrentOffer() {
  if (!CurrentCrmDirectOfferData) return;
  // Copies the shared pointer, so the item stays alive even if the offer is closed while the
  // command runs.
  const auto item = CurrentCrmDirectOfferData->CrmItem;
  _notification.MarkOpened(*item);
  _openDealsMenuItemCommand.Execute(item);  // the offer closes once its screen is open
}

}  // namespace qs::lobby
