/*
 * Offers the notices as a service with its own notice type, through tasks that can be cancelled or
 * through promises. A fetch checks the answer, fills the pending list sorted by priority and then
 * raises NoticesReceived. Failures are written to the engine log and passed on to the caller.
 */
#include "client/features/notices/library/player_notice_service.h"

#include "api/notices/client.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/features/notices/impl/notices_of.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::notices::library {
namespace {

void Warn(std::string text) { Platform::Get<IEngineLog>().Warning(std::move(text)); }

class PlayerNoticeService final : public Object, public IPlayerNoticeService {
 public:
  bool HasPendingNotices() const override { return !_pendingNotices.empty(); }
  std::shared_ptr<const PlayerNotice> NextNotice() const override {
    return HasPendingNotices() ? _pendingNotices.front() : nullptr;
  }
  void NoticeShown(const PlayerNotice& notice) override {
    // Removes by address, so a copy of a pending notice would remove nothing.
    std::erase_if(_pendingNotices, [shown = &notice](const auto& each) { return each.get() == shown; });
  }

  Task<Details> GetPendingNotices(std::string language, CancellationToken cancellation) override {
    try {
      const auto answer = co_await _api.PendingNotices(language, cancellation);
      // The old notices go as soon as an answer arrives, even if NoticesOf then rejects it. A
      // failed request leaves them pending.
      _pendingNotices.clear();
      Details details = NoticesOf(answer);
      for (const auto& each : details) _pendingNotices.push_back(std::make_shared<PlayerNotice>(each));
      SortByPriority(_pendingNotices);
      // Raised after sorting, so that handlers already find the new notices through NextNotice.
      NoticesReceived();
      // The caller gets the records in the backend's order, not in the order of the pending list.
      co_return details;
    } catch (...) {
      Warn("Failed to fetch pending notices. Exception: " + MessageOf(std::current_exception()));
      throw;
    }
  }

  // The strings are taken by value because the coroutine outlives the call while the request is
  // under way.
  Task<PlayerNoticeStatus> UpdatePlayerNotice(int noticeId, std::string playerAnswer, std::optional<int> year,
                                              std::string age, CancellationToken cancellation) override {
    try {
      const auto verdict = co_await _api.UpdatePlayerNotice(noticeId, playerAnswer, year, age, cancellation);
      co_return ToPlayerNoticeStatus(verdict ? verdict->Status : "");
    } catch (...) {
      const auto failure = std::current_exception();
      // Only the client's own exceptions carry a stack text; for others the log line ends after
      // the colon.
      const auto* own = As<Exception>(failure);
      Warn(MessageOf(failure) + ": " + (own ? own->StackText() : ""));
      throw;
    }
  }

 private:
  api::notices::INoticeApi& _api = Inject<api::notices::INoticeApi>();
  std::vector<std::shared_ptr<const PlayerNotice>> _pendingNotices;
};

}  // namespace

PlayerNoticeTemplateType ToTemplateType(std::string_view key) {
  // In the order of the enum values.
  static constexpr std::string_view kKeys[] = {"no_button",         "one_button",           "two_buttons",
                                               "checkbox_button",   "image_no_button",      "image_one_button",
                                               "image_two_buttons", "image_checkbox_button"};
  const auto found = std::ranges::find(kKeys, ToLower(key));
  // The position is the enum value: "Two_Buttons" is lowered, found at 2 and becomes the type with
  // value 2. Unknown keys become Plain.
  return found == std::end(kKeys) ? PlayerNoticeTemplateType::Plain : PlayerNoticeTemplateType(found - kKeys);
}

PlayerNoticeStatus ToPlayerNoticeStatus(std::string_view status) {
  if (EqualsIgnoreCase(status, "Success")) return PlayerNoticeStatus::Success;
  // Case does not matter, but the word does: "FAILURE" is a Failure, "Failed" is Unknown.
  return EqualsIgnoreCase(status, "Failure") ? PlayerNoticeStatus::Failure : PlayerNoticeStatus::Unknown;
}

// TemplateType must stay declared before Details. Members are initialized in the order of
// declaration, and the type has to be read before the pointer is moved away.
PlayerNotice::PlayerNotice(std::shared_ptr<api::notices::INoticeDetail> details)
    : TemplateType(ToTemplateType(details->Type)), Details(std::move(details)) {}

bool PlayerNotice::IsAnswerRequired() const { return !Details->Action.empty(); }

std::shared_ptr<IPromise<IPlayerNoticeService::Details>> IPlayerNoticeService::GetPendingNotices(std::string language) {
  // The second argument selects the overload that returns a task. Its token is empty, so callers
  // of the promise version cannot cancel.
  return ToPromise(GetPendingNotices(std::move(language), {}));
}

std::shared_ptr<IPromise<PlayerNoticeStatus>> IPlayerNoticeService::UpdatePlayerNotice(int noticeId,
                                                                                       std::string playerAnswer,
                                                                                       std::optional<int> year,
                                                                                       std::string age) {
  return ToPromise(UpdatePlayerNotice(noticeId, std::move(playerAnswer), year, std::move(age), {}));
}

void PlayerNoticesServiceInstaller::BindServices() {
  Single<IPlayerNoticeService, PlayerNoticeService>();
  Single<api::notices::INoticeApi, api::notices::NoticeApi>();
}

}  // namespace qs::notices::library
