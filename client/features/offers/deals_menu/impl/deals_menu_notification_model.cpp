/*
 * Remembers in the persistent store which offers the player has opened, and derives the menu's
 * badge from that. Initialize loads the records before it binds the events, because the handlers
 * compare the delivered offers with _records. A new offer is recorded as unseen, an opened one is
 * saved again with its first entry time, and outdated records go when the feature flags become
 * available. The stored list of ids is what a later start reads first, so it is rewritten after
 * records come or go. Records that cannot be read or written are reported as silent errors, and
 * the model carries on without them.
 */
#include "client/features/offers/deals_menu/impl/deals_menu_notification_model.h"

#include <algorithm>
#include <vector>

#include "client/core/account/user_service.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/crm_item.h"
#include "client/features/offers/deals_menu/crm_banner_data.h"
#include "client/features/offers/deals_menu/impl/banner_crms_collector_model.h"

namespace qs::offers {
namespace {

using errors::DealsMenuError;

constexpr const char* kListKey = "DealsMenu::BannerOfferIds";
constexpr const char* kRecordKey = "DealsMenu::";
constexpr const char* kAccountKey = "DealsMenuAccount";  // to which the records belong
constexpr int kHoursToKeep = 96;

std::string KeyOf(const std::string& offerId) { return kRecordKey + offerId; }

}  // namespace

void DealsMenuNotificationModel::Initialize() {
  Load();
  _user.UserChanged += {this, &DealsMenuNotificationModel::OnUserChanged};
  _offers.CrmItemsUpdated += {this, &DealsMenuNotificationModel::OnOffersUpdated};
  _flags.AreFeatureFlagsAvailable().Bind({this, &DealsMenuNotificationModel::OnFlagsAvailable});
}

// Also called for the first account after the program's start. That may be another one than before.
void DealsMenuNotificationModel::OnUserChanged() {
  std::string former;
  _store.GetValueWithKey(kAccountKey, former);
  if (former == _user.GameAccountId()) return;
  // Without a former account, the records are kept and simply assigned to the current one.
  if (!former.empty()) ForgetAll();
  _store.AddOrUpdateKeyAndValue(kAccountKey, _user.GameAccountId());
}

// An offer that came long ago counts as new again, even if the player has just opened it.
void DealsMenuNotificationModel::OnFlagsAvailable(bool areAvailable) {
  if (!areAvailable) return;
  const int hours =
      _flags.GetIntFeatureFlagParameter("custom_seen_deal_timeout", "keep_seen_hours").value_or(kHoursToKeep);
  const DateTime now = _clock.Time().Now();
  // Ids are collected first, because Forget erases from _records and must not do so while the loop
  // walks over it.
  std::vector<std::string> outdated;
  for (const auto& [offerId, record] : _records) {
    // With the default of 96 hours the limit is 345600 seconds. A record of exactly that age is
    // still kept.
    if ((now - record.EntryTime).TotalSeconds() > hours * 3600.0) outdated.push_back(offerId);
  }
  for (const std::string& each : outdated) Forget(each);
  // Needed although OnOffersUpdated can save the list too: that one does so only if it adds a
  // record, and the outdated offers may be gone.
  if (!outdated.empty()) SaveList();
  // Records the forgotten offers that are still delivered again, as unseen and with the current
  // time.
  OnOffersUpdated();
}

void DealsMenuNotificationModel::OnOffersUpdated() {
  const std::size_t before = _records.size();
  for (const auto& [offerId, banner] : _offers.CrmBanners()) {
    // A known offer keeps its state and its first entry time, however often it is delivered.
    if (!_records.contains(offerId)) Save(offerId, {.EntryTime = _clock.Time().Now()});
  }
  // Comparing sizes is enough, since the loop adds records and removes none. If a write failed,
  // its record is missing here and does not count.
  if (_records.size() != before) SaveList();
  UpdateBadge();
}

void DealsMenuNotificationModel::UpdateBadge() {
  // Looks at the prioritized offers, so an unseen one outside that list does not light the badge.
  // Nor does one without a record, although GetDealsMenuNotificationState calls it unseen.
  _hasUnseenOffer.Set(std::ranges::any_of(_offers.GetPrioritizedCrmBanners(), [this](const auto& each) {
    const auto found = _records.find(each->CrmItem()->OfferId());
    return found != _records.end() && found->second.State == DealsMenuNotificationState::UnSeen;
  }));
}

bool DealsMenuNotificationModel::IsNotificationUpdated() const {
  const auto& banners = _offers.CrmBanners();
  // With one offer there is no menu to open, so the answer is false even if that offer is
  // recorded.
  return banners.size() > 1 &&
         std::ranges::all_of(banners, [this](const auto& each) { return _records.contains(each.first); });
}

DealsMenuNotificationState DealsMenuNotificationModel::GetDealsMenuNotificationState(const std::string& offerId) const {
  const auto found = _records.find(offerId);
  return found == _records.end() ? DealsMenuNotificationState::UnSeen : found->second.State;
}

void DealsMenuNotificationModel::SetDealsMenuNotificationStateToOpened(const std::string& offerId) {
  const auto found = _records.find(offerId);
  // The entry time is carried over, so opening an offer does not prolong the life of its record.
  if (found != _records.end()) Save(offerId, {DealsMenuNotificationState::Opened, found->second.EntryTime});
  UpdateBadge();
}

void DealsMenuNotificationModel::Load() {
  std::vector<std::string> offerIds;
  try {
    _store.GetObjectValueWithKey(kListKey, offerIds);
  } catch (...) {
    Report(DealsMenuError::NotificationDataReadError, "Failed to read notification data list from persistent store");
    // Removes the unreadable list as well, so that the next start does not stumble over it again.
    return ForgetAll();
  }
  for (const std::string& each : offerIds) Load(each);
  // Drops ids whose record was absent or damaged. With "a" and "b" listed and "a" damaged, one
  // record stands against two ids, and the list shrinks to "b".
  if (_records.size() != offerIds.size()) SaveList();
}

void DealsMenuNotificationModel::Load(const std::string& offerId) {
  try {
    Json record;
    if (!_store.GetObjectValueWithKey(KeyOf(offerId), record)) return;
    // Any number other than 0 counts as opened.
    const auto state = record["NotificationState"].As<int>() == 0 ? DealsMenuNotificationState::UnSeen
                                                                  : DealsMenuNotificationState::Opened;
    _records[offerId] = {state, DateTime::ParseIso(record["EntryTime"].As<std::string>())};
  } catch (...) {
    Report(DealsMenuError::NotificationDataReadError,
           "Failed to read notification data " + KeyOf(offerId) + " from persistent store");
    // Without its record, the offer is taken for a new one at its next delivery.
    Forget(offerId);
  }
}

void DealsMenuNotificationModel::Save(const std::string& offerId, const Record& record) {
  const Json stored = JsonObject{{"NotificationState", static_cast<int>(record.State)},
                                 {"EntryTime", record.EntryTime.ToIso()},
                                 {"OfferId", offerId}};
  try {
    // The store comes first: if it throws, _records keeps what it had and does not claim something
    // that was not saved.
    _store.AddOrUpdateKeyAndValueForObject(KeyOf(offerId), stored);
    _records[offerId] = record;
  } catch (...) {
    Report(DealsMenuError::NotificationDataWriteError,
           "Failed to write notification data " + KeyOf(offerId) + " to persistent store");
  }
}

void DealsMenuNotificationModel::SaveList() {
  std::vector<std::string> offerIds;
  for (const auto& [offerId, record] : _records) offerIds.push_back(offerId);
  try {
    _store.AddOrUpdateKeyAndValueForObject(kListKey, offerIds);
  } catch (...) {
    Report(DealsMenuError::NotificationDataWriteError, "Failed to write notification data list to persistent store");
  }
}

void DealsMenuNotificationModel::Forget(const std::string& offerId) {
  _store.RemoveKey(KeyOf(offerId));
  _records.erase(offerId);
}

void DealsMenuNotificationModel::ForgetAll() {
  for (const auto& [offerId, record] : _records) _store.RemoveKey(KeyOf(offerId));
  _records.clear();
  _store.RemoveKey(kListKey);
  UpdateBadge();
}

// Call it where the exception is caught.
void DealsMenuNotificationModel::Report(const errors::CataloguedError& error, const std::string& what) {
  // Becomes the inner cause of a new exception, whose message puts the failed operation in front
  // of the original text.
  const auto cause = std::current_exception();
  _errorReporter.ReportNewRelicHandledException(
      error().CloneWithException(std::make_exception_ptr(Exception(what + ": " + MessageOf(cause), cause))),
      errors::ErrorSeverity::Silent);
}

}  // namespace qs::offers
