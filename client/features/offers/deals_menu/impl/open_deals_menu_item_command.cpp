/*
 * Opens an offer that the player has picked. A direct offer that leads to a wheel, a rolling
 * offer, a dial-a-deal or a reward chase goes to the command of that feature, and other accepted
 * offers are shown as a popup, if need be after a wait. Both paths begin with the primary action.
 * A feature's offer also gets the secondary one through Complete, and CommandFor decides whether
 * that happens at once or when the screen has opened.
 */
#include "client/features/offers/deals_menu/impl/open_deals_menu_item_command.h"

#include "api/bonuses/records.h"
#include "api/crm/records.h"
#include "base/log/log.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_item_extensions.h"
#include "client/features/crm/crm_model.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/offers/deals_menu/impl/banner_crms_collector_model.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/gui/views/command_factory.h"
#include "engine/waits.h"

namespace qs::offers {
namespace {

using api::crm::CrmUiElementType;
using crm::CrmItemExtensions;

constexpr const char* kLobby = "Lobby";

// Keep this in step with the switch in OpenFeature: a type added here without a case there would
// open the golden cases.
bool OpensFeature(const crm::ICrmItem& item) {
  using enum CrmUiElementType;
  const auto type = CrmItemExtensions::GetUiElementType(item);
  return type == SpecialWheel || type == RollingOffer || type == NonIncrementalDialADeal || type == RewardChase;
}

// The second action makes the backend withdraw the offer, and pay what a multiple target brings.
void Complete(crm::ICrmItem& item, BannerCrmsCollectorModel& offers) {
  item.Clicked({}, crm::CrmAction::Secondary);
  offers.RemoveCrm(item);
}

}  // namespace

void OpenDealsMenuItemCommand::Execute(std::shared_ptr<crm::ICrmItem> crmItem) {
  if (!crmItem) return Log::Warn(this, "Cannot execute command because CrmItem is null.");
  const bool isDirect = CrmItemExtensions::IsDirectOfferDeliveryMethod(*crmItem);
  if (isDirect && OpensFeature(*crmItem)) return OpenFeature(crmItem);
  // A direct offer shown as a popup leaves the menu at once and gets no secondary action. A sales
  // offer stays listed.
  if (isDirect) _offers.RemoveCrm(*crmItem);
  // Offers of other delivery methods are ignored, without a click.
  if (!isDirect && !CrmItemExtensions::IsSalesOfferOrDtcDeliveryMethod(*crmItem)) return;
  crmItem->Clicked({}, crm::CrmAction::Primary);
  // The move comes last, as crmItem is empty afterwards. The coroutine takes its own share and
  // keeps the offer alive while it waits.
  Spawn(ShowPopup(std::move(crmItem)));
}

void OpenDealsMenuItemCommand::OpenFeature(const std::shared_ptr<crm::ICrmItem>& item) {
  item->Clicked({}, crm::CrmAction::Primary);
  switch (CrmItemExtensions::GetUiElementType(*item)) {
    case CrmUiElementType::SpecialWheel:
      return OpenWheel(item);
    case CrmUiElementType::RollingOffer:
      return CommandFor<IOpenRollingOfferCommand>(item)->Execute(kLobby);
    case CrmUiElementType::NonIncrementalDialADeal:
      return Spawn(CommandFor<IOpenDialADealCommand>(item)->Execute(kLobby, item));
    // Reward chase, the one type that OpensFeature lets through and that has no case above.
    default:
      return Spawn(CommandFor<golden_cases::IOpenGoldenCasesCommand>(item)->Execute(kLobby));
  }
}

template <class Command>
std::shared_ptr<Command> OpenDealsMenuItemCommand::CommandFor(const std::shared_ptr<crm::ICrmItem>& item) {
  const auto command = _commands.Get<Command>();
  // Equal if the target is itself the one that leads to the feature. Inside a multiple target it
  // is just one part, so the comparison fails and the offer is completed before the caller
  // executes the command.
  if (item->Target() == CrmItemExtensions::GetGameUiTarget(*item)) {
    // The handler holds the item and the collector but not this command, so it does not depend on
    // how long the command lives.
    command->ScreenOpened += {&_offers, [&offers = _offers, item] { Complete(*item, offers); }};
  } else {
    Complete(*item, _offers);  // the feature may need what it pays
  }
  return command;
}

void OpenDealsMenuItemCommand::OpenWheel(const std::shared_ptr<crm::ICrmItem>& item) {
  const auto bonus = _wheelBonuses.GetBonus(CrmItemExtensions::GetGameUiTarget(*item)->ElementId);
  if (!bonus) {
    // There is no wheel to open, so the offer is completed instead of staying in the menu as a
    // dead entry.
    Complete(*item, _offers);
    const auto cause = std::make_exception_ptr(Exception("general bonus is not available"));
    _errorReporter.ReportNewRelicHandledException(errors::Error::InvalidBonus().CloneWithException(cause),
                                                  errors::ErrorSeverity::Silent);
    return;
  }
  // An offer "a" gives "crm_event::a", and one without an id gives "crm_event::Lobby".
  const std::string& offerId = item->OfferId();
  CommandFor<zarnel::IOpenZarnelWheelCommand>(item)->Execute(
      bonus->Subtype.value_or(""), "crm_event::" + (offerId.empty() ? kLobby : offerId), false);
}

Task<> OpenDealsMenuItemCommand::ShowPopup(std::shared_ptr<crm::ICrmItem> item) {
  // The open menu keeps popups away. They are allowed again at the end of the frame in which it closes.
  if (!_crmModel.IsEnabled()) {
    // The token ends the wait when the client restarts, so that no popup of the former session
    // appears.
    co_await WaitUntil([&model = _crmModel] { return model.IsEnabled(); }, Token());
    if (item->TimeLeft() <= TimeSpan()) co_return;  // another popup was open for that long
  }
  _crmModel.ShowBannerCrm(std::move(item));
  _analytics.LogSpecialOfferOpened();
}

}  // namespace qs::offers
