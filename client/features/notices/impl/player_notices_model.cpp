/*
 * Fetches the player's notices, keeps them until they are shown, and sends his answers back. The
 * notices for the loading sequence are kept apart from the consent notice, which is handed out on
 * request by its template type.
 */
#include "client/features/notices/impl/player_notices_model.h"

#include "api/notices/client.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/account/user_service.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/features/notices/impl/notices_of.h"

namespace qs::notices {
namespace {

// The consent check shows this notice, not the loading sequence.
bool IsUserControlled(const PlayerNotice& notice) { return notice.TemplateType == PlayerNoticeTemplateType::Gdpr; }

// Any other status lets the player continue, including "Failure" with a capital F.
bool IsRefusal(const std::string& status) { return EqualsIgnoreCase(status, "Failed") || status == "failure"; }

}  // namespace

std::shared_ptr<const PlayerNotice> PlayerNoticesModel::NextNotice() const {
  return _pendingNotices.empty() ? nullptr : _pendingNotices.front();
}

// NoticesOf checks the answer before Keep touches the lists, so a failed fetch leaves the old
// notices in place. The error is logged and passed on to stop the caller.
Task<> PlayerNoticesModel::GetPendingNotices() {
  try {
    Keep(NoticesOf(co_await _api.PendingNotices(_user.LanguageCode())));
  } catch (...) {
    Log::Warn(this, "Failed to fetch pending notices. Exception: {0}", std::current_exception());
    throw;
  }
}

void PlayerNoticesModel::Keep(const std::vector<std::shared_ptr<api::notices::INoticeDetail>>& details) {
  _pendingNotices.clear();
  _pendingUserControlledNotices.clear();
  for (const auto& each : details) {
    const auto notice = std::make_shared<PlayerNotice>(each);
    (IsUserControlled(*notice) ? _pendingUserControlledNotices : _pendingNotices).push_back(notice);
  }
  // Lower numbers come first and ties keep the backend's order: priorities 2, 1, 1 become 1, 1, 2.
  SortByPriority(_pendingNotices);
}

void PlayerNoticesModel::NoticeShown(const PlayerNotice& notice) {
  const int id = notice.Details->Id;  // copied: the list may be the notice's last owner
  // Compares addresses, not ids, so the caller must pass the very object that NextNotice returned.
  std::erase_if(_pendingNotices, [shown = &notice](const auto& each) { return each.get() == shown; });
  _analytics.LogPlayerNoticeShown(id);
}

Task<> PlayerNoticesModel::SendAnswer(int id, std::string answer, std::optional<int> year, std::string ageRange) {
  const auto verdict = co_await _api.UpdatePlayerNotice(id, answer, year, ageRange);
  // A missing verdict counts as accepted. "FAILED" and "failure" throw, "Failure" does not.
  if (verdict && IsRefusal(verdict->Status)) {
    throw PlayerNoticeFailedException("Failed to send the answer. Response: Failed");
  }
}

// This list is not sorted, so the first match in the backend's order wins.
std::shared_ptr<const PlayerNotice> PlayerNoticesModel::GetUserControlledNotice(PlayerNoticeTemplateType templateType) {
  const auto found = std::ranges::find(_pendingUserControlledNotices, templateType, &PlayerNotice::TemplateType);
  return found == _pendingUserControlledNotices.end() ? nullptr : *found;
}

}  // namespace qs::notices
