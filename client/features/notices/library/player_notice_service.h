#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/notices/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/promise.h"
#include "base/task.h"
#include "client/core/wiring/installer.h"

// A minimal notice service: it only fetches the list and sends the answers. The game does not install it, because the
// game's own model also handles consent, age checks and analytics.
namespace qs::notices::library {

enum class PlayerNoticeTemplateType {
  Plain,
  OneButton,
  TwoButtons,
  Checkbox,
  ImageNoButton,
  ImageOneButton,
  ImageTwoButton,
  ImageCheckboxButton,
};

enum class PlayerNoticeStatus { Success, Failure, Unknown };

// Both functions ignore case.
PlayerNoticeTemplateType ToTemplateType(std::string_view key);
PlayerNoticeStatus ToPlayerNoticeStatus(std::string_view status);

struct PlayerNotice {
  explicit PlayerNotice(std::shared_ptr<api::notices::INoticeDetail> details);

  bool IsAnswerRequired() const;

  PlayerNoticeTemplateType TemplateType;
  std::shared_ptr<api::notices::INoticeDetail> Details;
};

class IPlayerNoticeService {
 public:
  using Details = std::vector<std::shared_ptr<api::notices::INoticeDetail>>;

  virtual ~IPlayerNoticeService() = default;

  Event<> NoticesReceived;

  // The next notice is the one with the lowest priority, until NoticeShown is called for it.
  virtual bool HasPendingNotices() const = 0;
  virtual std::shared_ptr<const PlayerNotice> NextNotice() const = 0;
  virtual void NoticeShown(const PlayerNotice& notice) = 0;

  // Completes with the notices in the backend's order.
  virtual Task<Details> GetPendingNotices(std::string language, CancellationToken cancellation) = 0;
  // A refusal is returned as a status; it does not fail the task.
  virtual Task<PlayerNoticeStatus> UpdatePlayerNotice(int noticeId, std::string playerAnswer, std::optional<int> year,
                                                      std::string age, CancellationToken cancellation) = 0;

  [[deprecated("Use GetPendingNotices with CancellationToken instead")]]
  std::shared_ptr<IPromise<Details>> GetPendingNotices(std::string language);
  [[deprecated("Use UpdatePlayerNotice with CancellationToken instead")]]
  std::shared_ptr<IPromise<PlayerNoticeStatus>> UpdatePlayerNotice(int noticeId, std::string playerAnswer,
                                                                   std::optional<int> year, std::string age);
};

class PlayerNoticesServiceInstaller final : public Installer {
  void BindServices() override;
};

}  // namespace qs::notices::library
