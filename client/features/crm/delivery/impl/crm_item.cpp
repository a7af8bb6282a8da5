/*
 * Carries one CRM from its arrival to its end. An item starts as Pending; Show downloads its
 * images if it needs them, and Release makes it Ready, starts its time and gives it to the
 * service. Shown and Clicked then lead on to Open or Closed. Finish is the regular way to the end
 * and tells the queue or board through OnEnd, whereas Drop ends an item silently. CrmPopupItem and
 * CrmBoardItem supply what differs between popups in the queue and banners or tiles on a board.
 */
#include "client/features/crm/delivery/impl/crm_item.h"

#include <algorithm>
#include <regex>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

#include "api/crm/records.h"
#include "base/log/log.h"
#include "base/promise_utils.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/delivery/impl/crm_action_log.h"
#include "client/features/crm/delivery/impl/crm_assets_downloader.h"
#include "client/features/crm/delivery/impl/crm_board.h"
#include "client/features/crm/delivery/impl/crm_queue.h"
#include "client/features/crm/delivery/impl/crm_service.h"

namespace qs::crm {
namespace {

constexpr const char* kShown = "shown";
constexpr const char* kClicked = "clicked";
constexpr const char* kClosed = "closed";
constexpr const char* kExpired = "expired";
constexpr const char* kCannotChange = "Can't change crm state.";

TimeSpan Seconds(std::int64_t seconds) { return TimeSpan(seconds * TimeSpan::kTicksPerSecond); }

// Empty for the kinds that the client shows without a download.
std::vector<std::string> UrlsOf(const api::crm::ICrmDeliveryMethod& method) {
  using namespace api::crm;
  // The order matters, as the downloaded files come back in the order of their URLs. An empty
  // second URL is left out.
  const auto both = [](const std::string& first, const std::string& second) {
    return second.empty() ? std::vector{first} : std::vector{first, second};
  };
  const auto as = [&]<class T>(const T*& record) { return (record = dynamic_cast<const T*>(&method)) != nullptr; };
  if (const CrmBannerVariableDeliveryMethod * banner; as(banner)) return both(banner->Url, banner->PortraitUrl);
  if (const CrmImagePopupDeliveryMethod * popup; as(popup)) return both(popup->Url, popup->PortraitUrl);
  if (const CrmImageTileDeliveryMethod * tile; as(tile)) return both(tile->Url, tile->SecondaryUrl.value_or(""));
  if (const CrmInLobbyImageSpecialOfferBannerDeliveryMethod * offer; as(offer))
    return both(offer->Url, offer->PortraitUrl);
  if (const CrmTileDynamicDeliveryMethod * tile; as(tile)) return {tile->Url};
  if (const CrmTileVariableDeliveryMethod * tile; as(tile)) return both(tile->Url, tile->SecondaryUrl);
  if (const CrmVariableDeliveryMethod * popup; as(popup)) return {popup->Url};
  return {};
}

// The pattern needs at least six digits, so "12345" fails. The length is checked first, which
// keeps long input away from the regex.
bool IsPhoneNumber(const std::string& text) {
  static const std::regex pattern(
      R"(^((\+|0{2})?\d{1,3}([ -]?\(\d\))?[ -]?)?(\(\d{3,5}\)[ -]?)?((\d{2,4}[ -]?){2,3}\d{2,4})$)");
  constexpr std::size_t kLongest = 64;  // more than the pattern can match
  return text.size() <= kLongest && std::regex_match(text, pattern);
}

}  // namespace

// Members are initialized in the order of their declaration: both kinds must be read before origin
// is moved from, and _dueAt needs _origin. A delay of 30 makes the item due 30 seconds from now, a
// negative one at once.
CrmItem::CrmItem(Origin origin)
    : DeliveryKind(KindOf(origin.Crm->DeliveryMethod)),
      TargetKind(KindOf(origin.Crm->DeliveryMethod->Target)),
      _origin(std::move(origin)),
      _dueAt(Now() + Seconds(std::max(_origin.Crm->DeliveryDelay, 0))) {
  _origin.Service.PlayerChanged += {this, &CrmItem::Drop};
  ReportEvent("crm_received");
}

std::shared_ptr<api::crm::ICrmDeliveryMethod> CrmItem::DeliveryMethod() const { return Crm()->DeliveryMethod; }

DateTime CrmItem::Now() const { return _origin.Service.Time.Time().Now(); }

bool CrmItem::IsDue() const { return _dueAt <= Now(); }
TimeSpan CrmItem::TimeUntilDue() const { return std::max(_dueAt - Now(), TimeSpan()); }
bool CrmItem::IsOverdue() const { return Now() - _dueAt > _origin.Service.LongestWait(); }
bool CrmItem::HasListeners() const { return _origin.Service.HasListenersFor(*this); }

bool CrmItem::GoesBefore(const CrmItem& other) const {
  const auto rank = [](const CrmItem& item) {
    // The smaller tuple goes first, compared from left to right. The flag is negated because false
    // sorts before true. Among ordinary items, Priority 1 precedes 2 even if its Number is higher;
    // the Number only decides between equals.
    return std::tuple(!item._origin.HasTopPriority, item.Crm()->Priority, item._origin.Number);
  };
  return rank(*this) < rank(other);
}

bool CrmItem::CanBecome(State next) const {
  switch (next) {
    case State::Pending:
      return false;
    case State::Ready:
      return _state == State::Pending;
    case State::Open:
      return _state == State::Ready || _state == State::Open;
    case State::Closed:
      return _state != State::Closed;
  }
  return false;
}

bool CrmItem::Become(State next) {
  if (next == State::Closed) return Finish(End::Removed);
  if (!CanBecome(next)) return false;
  _state = next;
  return true;
}

bool CrmItem::Finish(End end) {
  if (!CanBecome(State::Closed)) return false;
  // Set before OnEnd, so that a call that comes back here finds the item closed and does not end
  // it twice.
  _state = State::Closed;
  OnEnd(end);
  return true;
}

// Skips OnEnd, so neither queue nor board is told, and a caller has to clear its own lists.
// Reports and events stop as well.
void CrmItem::Drop() {
  _state = State::Closed;
  _isDropped = true;
}

void CrmItem::Show() {
  if (_state != State::Pending) return;
  if (DeliveryKind == CrmDeliveryKind::DisplayInterstitialAd) {
    Log::Warn(this, "No configured loader for interstitial ads!");
    return FailLoading();
  }
  // An item may be shown again, for example after it was suspended. If its images are there
  // already, it goes on to Release without a second download.
  if (auto urls = UrlsOf(*DeliveryMethod()); !urls.empty() && !_assets) return Spawn(Load(std::move(urls)));
  Release();
}

Task<> CrmItem::Load(std::vector<std::string> urls) {
  ReportEvent("crm_img_download_started");
  try {
    _assets = std::make_shared<const CrmAssets>(co_await _origin.Service.Downloader.Download(std::move(urls)));
  } catch (...) {
    _origin.Service.InvocationError(std::current_exception());
  }
  if (!_assets) {
    ReportEvent("crm_img_download_failed");
    co_return FailLoading();
  }
  ReportEvent("crm_img_download_successful");
  OnLoaded();
}

void CrmItem::OnLoaded() {
  // During the download, the item may have ended or become overdue, or its queue or board may have
  // been turned off.
  if (_state != State::Pending) return;
  if (IsOverdue()) return FailLoading();
  IsEnabled() ? Release() : Suspend();
}

void CrmItem::Release() {
  _state = State::Ready;
  // The time starts before the service gets the item, so that TimeLeft is already right for
  // whoever receives it.
  StartTime();
  const auto self = Self(this);
  _origin.Service.Release(self, IsRemembered());
  const TimeSpan left = TimeLeft();
  if (left == kNeverExpires) return;
  // Its time runs out even if no listener has kept it.
  _origin.Service.Timers.AddAlarm(left, {&_origin.Service, [self] { self->OnTimeUp(); }});
}

void CrmItem::StartTime() { StartTime(Now(), Crm()->ExpiryIn ? Crm()->ExpiryIn : Crm()->ExpiryInPerUser); }

void CrmItem::StartTime(DateTime from, std::optional<int> seconds) {
  _timeRunsFrom = from;
  _duration = Seconds(seconds.value_or(0));
}

TimeSpan CrmItem::TimeLeft() const {
  const auto& crm = *Crm();
  const bool hasExpiry = crm.ExpiryIn || crm.ExpiryInPerUser;
  // An expiry of 0 in either field means no limit, as do two missing ones. Otherwise, with 60
  // seconds and 45 gone, 15 are left, and after 90 the result is zero, not negative.
  if (!hasExpiry || crm.ExpiryIn == 0 || crm.ExpiryInPerUser == 0) return kNeverExpires;
  return std::max(_duration - (Now() - _timeRunsFrom), TimeSpan());
}

// It stays with its listeners, which decide what to do with an offer that is out of date.
void CrmItem::OnTimeUp() {
  if (_state != State::Ready && _state != State::Open) return;
  Report(kExpired, {}, /*withToken=*/false);
  Withdraw();
}

void CrmItem::Withdraw() { _origin.Service.Withdraw(*this); }

std::shared_ptr<IPromise<>> CrmItem::Shown(CrmAction) {
  // Become accepts Open after Open, so that an open item can be clicked again. A repeated Shown
  // therefore has to be refused here.
  if (_isShown || _state == State::Open || !Become(State::Open)) return FailedPromise(kCannotChange);
  _isShown = true;
  return _origin.AreActionsLogged ? Report(NameOf(kShown)) : FulfilledPromise();
}

std::shared_ptr<IPromise<>> CrmItem::Clicked(CrmClickData data, CrmAction) {
  // Checked before Become, so a wrong number leaves the state as it was and the player can try
  // again.
  if (TargetKind == CrmTargetKind::UserProvidedDetail) {
    const auto phone = data.find("phone");
    // Without what the player entered, because failures are logged.
    if (phone != data.end() && !IsPhoneNumber(phone->second)) return FailedPromise("Invalid data provided: phone");
  }
  // Closing makes the queue or board let go of the item, perhaps as its last owner; self keeps it
  // alive for Report.
  const auto self = Self(this);
  if (!Become(StateAfterClick())) return FailedPromise(kCannotChange);
  return _origin.AreActionsLogged ? Report(NameOf(kClicked), data) : FulfilledPromise();
}

std::shared_ptr<IPromise<>> CrmItem::ForceClose() {
  const auto self = Self(this);
  if (!Become(State::Closed)) return FailedPromise(kCannotChange);
  return _origin.AreActionsLogged ? Report(kClosed) : FulfilledPromise();
}

void CrmItem::Expire() {
  Log::Debug(this, "Expired crm, offer ID: {0}", OfferId());
  const auto self = Self(this);
  if (Finish(End::GivenUp)) Report(kExpired);
}

// Only a warning, because an error in the log opens a popup.
void CrmItem::FailLoading() {
  const auto self = Self(this);
  if (!Finish(End::GivenUp)) return;
  Log::Warn(this, "Failed to load crm, offer ID: {0}", OfferId());
  ReportEvent("crm_failed_to_load");
}

std::shared_ptr<IPromise<>> CrmItem::Report(std::string action, const CrmClickData& data, bool withToken) {
  if (_isDropped) return FailedPromise(kCannotChange);
  const auto target = Target();
  return _origin.Service.Actions.Log(std::move(action), OfferId(), data, withToken && target ? target->Token : "");
}

void CrmItem::ReportEvent(const char* action) {
  if (!_isDropped) _origin.Service.Actions.LogEvent(action, OfferId());
}

bool CrmPopupItem::IsEnabled() const { return _queue.IsEnabled(); }
void CrmPopupItem::Suspend() { _queue.Suspend(*this); }
void CrmPopupItem::OnEnd(End) { _queue.Remove(*this); }

bool CrmBoardItem::IsEnabled() const { return _board.IsEnabled(); }
void CrmBoardItem::Suspend() { _board.Suspend(Self(this)); }

void CrmBoardItem::OnEnd(End end) {
  _board.Remove(*this);
  // An offer that was given up must not get a whole new period when the backend sends it again.
  if (IsRemembered() && end == End::Removed) _origin.Service.ForgetFirstShown(*this);
  Withdraw();
  ReportEvent("crm_removed");
}

// A tile that was not shown may be a second copy of one that is. The listeners would remove that one.
void CrmBoardItem::Withdraw() {
  if (_board.IsForBanners() || IsShown()) CrmItem::Withdraw();
}

// Gives names such as "banner_shown" or "tile_clicked".
std::string CrmBoardItem::NameOf(const char* action) const {
  return (_board.IsForBanners() ? "banner_" : "tile_") + std::string(action);
}

bool CrmBoardItem::IsRemembered() const { return Crm()->ExpiryInPerUser.has_value(); }

void CrmBoardItem::StartTime() {
  const auto& crm = *Crm();
  // The time counts from the first showing: of 300 seconds, 200 are left if that was 100 seconds
  // ago. The limit per user goes before the general one, the reverse of CrmItem.
  CrmItem::StartTime(_origin.FirstShown.value_or(Now()), crm.ExpiryInPerUser ? crm.ExpiryInPerUser : crm.ExpiryIn);
}

void CrmBoardItem::Release() {
  // The listeners may have gone during the download. The item then stays Pending, and its time
  // does not start until the board shows it again.
  if (!HasListeners()) return _board.AwaitListener(Self(this));
  CrmItem::Release();
}

std::shared_ptr<IPromise<>> CrmBoardItem::Shown(CrmAction action) {
  // Another action than the primary one is logged under the plain name and leaves the state alone.
  return action == CrmAction::Primary ? CrmItem::Shown(action) : Report(kShown);
}

std::shared_ptr<IPromise<>> CrmBoardItem::Clicked(CrmClickData data, CrmAction action) {
  if (action == CrmAction::Secondary) return Report(kClicked, data);
  return _click = CrmItem::Clicked(std::move(data), action);
}

// After a lost click, the next run of the program shows the offer again: the player may not have got what it brings.
void CrmBoardItem::Retire() {
  // Whoever waits for the click may hold this item, so the item lets go of it.
  if (const auto click = std::exchange(_click, nullptr)) {
    // Removed also makes the service forget the first showing, so this waits until the click has
    // succeeded.
    click->Then([self = Self(this)] { self->Finish(End::Removed); });
  }
}

std::shared_ptr<IPromise<>> CrmBoardItem::Closed(CrmAction action) {
  // Neither case ends the item. The primary action is not even logged.
  return action == CrmAction::Primary ? FulfilledPromise() : Report(kClosed, {}, /*withToken=*/false);
}

}  // namespace qs::crm
