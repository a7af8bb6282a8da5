/*
 * Declares the model behind IPlayerNoticesModel, which holds the fetched notices in two lists so
 * that the loading sequence never picks up the consent notice.
 */
#pragma once

#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/notices/player_notices_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::api::notices {
class INoticeApi;
}

namespace qs::notices {

class PlayerNoticesModel final : public Model, public IPlayerNoticesModel {
 public:
  // Both lists belong to one player and one run, so they are emptied together.
  void Reset() override {
    _pendingNotices.clear();
    _pendingUserControlledNotices.clear();
  }

  // Ignores the user-controlled notices: a pending consent notice alone does not hold up loading.
  bool HasPendingNotices() const override { return !_pendingNotices.empty(); }
  std::shared_ptr<const PlayerNotice> NextNotice() const override;
  Task<> GetPendingNotices() override;
  void NoticeShown(const PlayerNotice& notice) override;
  Task<> SendAnswer(int id, std::string answer, std::optional<int> year, std::string ageRange) override;
  std::shared_ptr<const PlayerNotice> GetUserControlledNotice(PlayerNoticeTemplateType templateType) override;

 private:
  // Replaces both lists and does not merge, so notices missing from the new answer disappear.
  void Keep(const std::vector<std::shared_ptr<api::notices::INoticeDetail>>& details);

  api::notices::INoticeApi& _api = Inject<api::notices::INoticeApi>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  account::IUserService& _user = Inject<account::IUserService>();

  // Sorted by priority, so the front is the next one to show.
  std::vector<std::shared_ptr<const PlayerNotice>> _pendingNotices;
  std::vector<std::shared_ptr<const PlayerNotice>> _pendingUserControlledNotices;
};

}  // namespace qs::notices
