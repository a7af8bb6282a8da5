#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/exception.h"
#include "base/task.h"
#include "client/features/notices/player_notice.h"

namespace qs::notices {

// The backend rejected the player's answer.
class PlayerNoticeFailedException : public ExceptionOf<PlayerNoticeFailedException> {
  using ExceptionOf::ExceptionOf;
};

// What the backend wants the player to read before playing.
class IPlayerNoticesModel {
 public:
  virtual ~IPlayerNoticesModel() = default;

  // These cover only the notices shown during loading. The next notice is the one with the lowest priority, until
  // NoticeShown is called for it.
  virtual bool HasPendingNotices() const = 0;
  virtual std::shared_ptr<const PlayerNotice> NextNotice() const = 0;

  // Replaces all notices. On failure they are left unchanged.
  virtual Task<> GetPendingNotices() = 0;
  virtual void NoticeShown(const PlayerNotice& notice) = 0;
  // Only an age gate passes a year of birth or the label of an age range.
  virtual Task<> SendAnswer(int id, std::string answer, std::optional<int> year = {}, std::string ageRange = {}) = 0;

  // Returns the first notice of this type that a feature shows at a time of its own choice, or null.
  virtual std::shared_ptr<const PlayerNotice> GetUserControlledNotice(PlayerNoticeTemplateType templateType) = 0;
};

}  // namespace qs::notices
