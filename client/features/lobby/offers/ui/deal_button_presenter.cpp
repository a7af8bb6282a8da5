/*
 * Shows the deals menu's single offer as a button if it is a sales or DTC offer, and hides it when
 * its time is up. Each menu change starts from a clean state: Refresh drops the old offer with its
 * load and timer, then creates a button and starts the countdown. The button is either the default
 * one or comes from a remote bundle, which may arrive while the countdown already runs.
 */
#include "client/features/lobby/offers/ui/deal_button_presenter.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "api/crm/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_item_extensions.h"
#include "client/features/lobby/offers/impl/deal_button_assets_model.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"

namespace qs::lobby {
namespace {

constexpr float kCountdownTickSeconds = 0.25f;

bool HasExpired(const crm::ICrmItem& item) { return item.TimeLeft() <= TimeSpan(); }

}  // namespace

void DealButtonPresenter::Initialize() {
  View().Clicked += {this, &DealButtonPresenter::OnClicked};
  _bannerCrmsCollectorModel.CrmItemsUpdated += {this, &DealButtonPresenter::Refresh};
  Refresh();
}

void DealButtonPresenter::Refresh() {
  // Comes first so that a load or timer of the previous offer cannot act on the next one.
  HideOffer();
  const auto item = SingleOffer(_bannerCrmsCollectorModel);
  if (!item || !crm::CrmItemExtensions::IsSalesOfferOrDtcDeliveryMethod(*item)) return;
  _currentCrmItem = item;
  if (HasExpired(*item)) return;

  CreateButton(*item);
  StartCountdown(item->TimeLeft());
  item->Shown(crm::CrmAction::Primary);
  _notification.ReadState(*item);
}

void DealButtonPresenter::CreateButton(const crm::ICrmItem& item) {
  const auto banner =
      std::dynamic_pointer_cast<api::crm::ICrmInLobbyImageSpecialOfferBannerDeliveryMethod>(item.DeliveryMethod());
  if (!banner || Trim(banner->ButtonAssetId).empty()) return View().CreateDefaultDealButton();
  Spawn(LoadRemoteButton(banner->ButtonAssetId, TokenSourceUtils::Renew(_loadBundleCancellation)));
}

// The token is cancelled as soon as the offer is no longer the current one.
Task<> DealButtonPresenter::LoadRemoteButton(std::string bundleId, CancellationToken token) {
  const std::string assetId = SetAssetId(bundleId);
  try {
    co_await _dealButtonAssetsModel.LoadDealButtonBundle(bundleId, token);
    // The load may finish although the token was cancelled meanwhile; without this check the
    // button of an old offer would appear.
    token.ThrowIfCancelled();
    View().CreateDealButton(_dealButtonAssetsModel.GetLoadedButton(assetId).get());
  } catch (...) {
    const auto failure = std::current_exception();
    if (token.IsCancelled() || As<OperationCancelledException>(failure)) {
      Log::Info(this, "Load Remote Deal Button cancelled... no need to load default deal button");
      co_return;
    }
    Log::Warn(this, "Deal Button loading for {0} in bundle {1} failed, loading default button instead, Exception: {2}",
              assetId, bundleId, failure);
    // Also reached when the loaded template has no DealButtonVariant, since CreateDealButton
    // throws then.
    View().CreateDefaultDealButton();
  }
}

void DealButtonPresenter::StartCountdown(TimeSpan timeLeft) {
  // Has no effect while a remote button is still loading; the next tick after its creation
  // supplies the time.
  View().SetExpiry(timeLeft);
  if (timeLeft == crm::kNeverExpires) return;
  // Rounded up so that the last tick does not come before the expiry: 10.1 seconds make 40.4 and
  // thus 41 ticks, or 10.25 seconds. The cap keeps the cast to int in range.
  const double ticks =
      std::min<double>(std::ceil(timeLeft.TotalSeconds() / kCountdownTickSeconds), std::numeric_limits<int>::max());
  _currentTimer = utils::Timer::CreateRepeatingTimer(_routineRunner, {this, &DealButtonPresenter::OnTick},
                                                     kCountdownTickSeconds, static_cast<int>(ticks));
}

void DealButtonPresenter::OnTick() {
  // Asks the item again instead of counting ticks, so late ticks do not make the display drift.
  View().SetExpiry(_currentCrmItem->TimeLeft());
  if (HasExpired(*_currentCrmItem)) HideOffer();
}

void DealButtonPresenter::HideOffer() {
  // Without a current offer there is nothing to stop or hide, so the view is left alone.
  if (!std::exchange(_currentCrmItem, nullptr)) return;
  StopWork();
  View().Hide();
}

void DealButtonPresenter::StopWork() {
  TokenSourceUtils::Destroy(_loadBundleCancellation);
  if (const auto timer = std::exchange(_currentTimer, nullptr)) timer->Destroy();
}

void DealButtonPresenter::OnClicked() {
  if (_currentCrmItem) _notification.MarkOpened(*_currentCrmItem);
  // Runs without a current offer too and then passes null; only the opened mark needs an item.
  _openDealsMenuItemCommand.Execute(_currentCrmItem);
}

}  // namespace qs::lobby
