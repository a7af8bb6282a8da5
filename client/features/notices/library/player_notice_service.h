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

// Notices for a client that needs no more than the list and the answers. The game doesn't install it: its own model
// also knows of consent, age checks and analytics.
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

// Both in any letter case.
PlayerNoticeTemplateType ToTemplateType(std::string_view key);
PlayerNoticeStatus ToPlayerNoticeStatus(std::string_view status);

struct PlayerNotice {
  explicit PlayerNotice(std::shared_ptr<api::notices::INoticeDetail> details);

  bool IsAnswerRequired() const;

  PlayerNoticeTemplateType TemplateType;
  std::shared_ptr<api::notices::INoticeDetail> Details;
};
using IPlayerNotice = const PlayerNotice;

class IPlayerNoticeService {
 public:
  using Details = std::vector<std::shared_ptr<api::notices::INoticeDetail>>;

  virtual ~IPlayerNoticeService() = default;

  Event<> NoticesReceived;

  // The one with the lowest priority is next, until it was shown.
  virtual bool HasPendingNotices() const = 0;
  virtual std::shared_ptr<IPlayerNotice> NextNotice() const = 0;
  virtual void NoticeShown(const IPlayerNotice& notice) = 0;

  // Ends with the notices in the backend's order.
  virtual Task<Details> GetPendingNotices(std::string language, CancellationToken cancellation) = 0;
  // A refusal is a status, and no failure.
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
