#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/exception.h"
#include "base/task.h"
#include "client/features/notices/player_notice.h"

namespace qs::notices {

// The backend did not take the player's answer.
class PlayerNoticeFailedException : public ExceptionOf<PlayerNoticeFailedException> {
  using ExceptionOf::ExceptionOf;
};

// What the backend wants the player to read before playing.
class IPlayerNoticesModel {
 public:
  virtual ~IPlayerNoticesModel() = default;

  // Of those that the loading shows. The one with the lowest priority is next, until it was shown.
  virtual bool HasPendingNotices() const = 0;
  virtual std::shared_ptr<IPlayerNotice> NextNotice() const = 0;

  // Replaces all notices. When it fails they stay as they were.
  virtual Task<> GetPendingNotices() = 0;
  virtual void NoticeShown(const IPlayerNotice& notice) = 0;
  // Only an age gate tells a year of birth, or the label of an age range.
  virtual Task<> SendAnswer(int id, std::string answer, std::optional<int> year = {}, std::string ageRange = {}) = 0;

  // The first of those that a feature shows when it sees fit, or none.
  virtual std::shared_ptr<IPlayerNotice> GetUserControlledNotice(PlayerNoticeTemplateType templateType) = 0;
};

}  // namespace qs::notices
