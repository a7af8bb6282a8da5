/*
 * Keeps the offers for the deals menu from their arrival until they expire, are withdrawn or are
 * bought. A new item passes the location test in OnCrm and goes on to List, which stores it as a
 * banner, postpones it or drops it; postponed items return straight to List. A repeating alarm
 * counts all banners down, and those whose time is up leave through Remove, as withdrawn offers
 * do. CrmItemsUpdated tells listeners to read the list again, while Expired on a banner tells of
 * that one offer.
 */
#include "client/features/offers/deals_menu/impl/banner_crms_collector_model.h"

#include <algorithm>
#include <utility>

#include "api/crm/records.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_item_extensions.h"
#include "client/features/crm/crm_target_validity_checker_provider.h"
#include "client/features/offers/deals_menu/crm_banner_data.h"
#include "client/features/offers/rolling_offer_model.h"

namespace qs::offers {
namespace {

using crm::CrmDeliveryKind;

constexpr std::size_t kMostOffers = 4;
constexpr const char* kLocation = "general";
// A quarter of a second, shorter than the whole seconds that banners announce, so that a change of
// second shows up soon after it happens.
constexpr TimeSpan kTick{TimeSpan::kTicksPerSecond / 4};

}  // namespace

void BannerCrmsCollectorModel::SubscribeToCrms() {
  for (const auto delivery : {CrmDeliveryKind::InLobbyDirectSpecialOfferBanner,
                              CrmDeliveryKind::InLobbyImageSpecialOfferBanner, CrmDeliveryKind::BannerVariable}) {
    SubscribeToAll(delivery, {this, &BannerCrmsCollectorModel::OnCrm});
    SubscribeToRemovingAll(delivery, {this, &BannerCrmsCollectorModel::OnCrmRemoved});
  }
  _alarms.ScheduleRepeatAlarm(kTick, {this, &BannerCrmsCollectorModel::CountDown});
}

// The offers outlast a soft restart, but their features must load again, or are gone.
void BannerCrmsCollectorModel::Reset() {
  // The map is emptied first, because List ignores an offer whose id is still in it. Expired is
  // not raised, as the offers may come back.
  for (const auto& [offerId, banner] : std::exchange(_banners, {})) {
    Service().Postpone(banner->CrmItem(), {this, &BannerCrmsCollectorModel::List});
  }
}

void BannerCrmsCollectorModel::ForgetCrms() {
  if (_banners.empty()) return;
  // The list is already empty when the listeners run, so none of them finds an offer that has
  // ended.
  for (const auto& [offerId, banner] : std::exchange(_banners, {})) banner->Expired();
  CrmItemsUpdated();
}

void BannerCrmsCollectorModel::OnCrm(const std::shared_ptr<crm::ICrmItem>& item) {
  LogArrival(*item);
  if (item->Crm()->Location == kLocation) List(item);
}

void BannerCrmsCollectorModel::List(const std::shared_ptr<crm::ICrmItem>& item) {
  // A repeated delivery changes nothing: the banner that is listed keeps its end time.
  if (_banners.contains(item->OfferId())) return;
  if (!_targets.IsValidForBanner(item->Target())) {
    return Service().Postpone(item, {this, &BannerCrmsCollectorModel::List});
  }
  auto banner = MakeBanner(item);
  // This first count also sets the remaining time by which the menu sorts. If the warning is
  // already due, AboutToExpire is raised before anyone can subscribe, so users of a new banner
  // should ask IsAboutToExpire.
  if (!banner->CountDown(_clock.Time().Now())) return;
  _banners[item->OfferId()] = std::move(banner);
  CrmItemsUpdated();
}

std::shared_ptr<CrmBannerData> BannerCrmsCollectorModel::MakeBanner(const std::shared_ptr<crm::ICrmItem>& item) const {
  std::optional<DateTime> end;
  if (crm::CrmItemExtensions::GetUiElementType(*item) == api::crm::CrmUiElementType::RollingOffer) {
    end = _rollingOffer.EndTime();
  } else if (item->TimeLeft() != crm::kNeverExpires) {
    // Turns a duration into a fixed moment: 90 seconds left at 12:00:00 end at 12:01:30, however
    // late a count-down runs.
    end = _clock.Time().Now() + item->TimeLeft();
  }
  // A missing parameter and a negative one both become zero, which means no warning.
  const int minutes = _flags.GetIntFeatureFlagParameter("deal_about_to_expire", "special_expiry_threshold").value_or(0);
  return Make<CrmBannerData>(item, end, TimeSpan::FromMinutes(std::max(minutes, 0)));
}

void BannerCrmsCollectorModel::CountDown() {
  const DateTime now = _clock.Time().Now();
  const Banners banners = _banners;  // a listener may change the list
  for (const auto& [offerId, banner] : banners) {
    if (!banner->CountDown(now)) Remove(offerId);
  }
}

void BannerCrmsCollectorModel::RemoveCrm(const crm::ICrmItem& item) { Remove(item.OfferId()); }

void BannerCrmsCollectorModel::RemoveSpecialOfferCrm(const std::string& offerId) {
  const auto found = _banners.find(offerId);
  if (found == _banners.end()) return;
  const auto delivery = crm::KindOf(found->second->CrmItem()->DeliveryMethod());
  // Offers of the other two delivery kinds stay listed after a purchase, until they expire or are
  // withdrawn.
  if (delivery == CrmDeliveryKind::InLobbyImageSpecialOfferBanner) Remove(offerId);
}

void BannerCrmsCollectorModel::Remove(const std::string& offerId) {
  const auto found = _banners.find(offerId);
  if (found != _banners.end()) {
    // Holds on to the banner, since erasing drops the map's reference, and Expired should be
    // raised only once the offer is off the list.
    const auto banner = found->second;
    _banners.erase(found);
    banner->Expired();
  }
  CrmItemsUpdated();
}

std::vector<std::shared_ptr<CrmBannerData>> BannerCrmsCollectorModel::GetPrioritizedCrmBanners() const {
  std::vector<std::shared_ptr<CrmBannerData>> offers;
  for (const auto& [offerId, banner] : _banners) offers.push_back(banner);
  // Lower numbers come first and survive the cut to four. With priorities 1, 1, 2, 3 and 5, the
  // offer with 5 is left out even if it expires next.
  std::ranges::stable_sort(offers, {}, [](const auto& each) { return each->CrmItem()->Crm()->Priority; });
  if (offers.size() > kMostOffers) offers.resize(kMostOffers);
  // Offers without an end keep the maximum as their remaining time, so they come last.
  std::ranges::stable_sort(offers, {}, [](const auto& each) { return each->RemainingTime(); });
  return offers;
}

}  // namespace qs::offers
