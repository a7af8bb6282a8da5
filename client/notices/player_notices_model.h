#pragma once

#include <memory>

namespace qs::notices {

class IPlayerNotice;

// How a notice is shown.
enum class PlayerNoticeTemplateType {
  Plain,
  OneButton,
  TwoButtons,
  Checkbox,
  ImageOneButton,
  ImageTwoButtons,
  ImageCheckbox,
  AgeGate,
  AgeAssurance,
  Gdpr,
};

// What the backend wants the player to read before playing.
class IPlayerNoticesModel {
 public:
  virtual ~IPlayerNoticesModel() = default;

  // The first of those that a feature shows when it sees fit, or none.
  virtual std::shared_ptr<IPlayerNotice> GetUserControlledNotice(PlayerNoticeTemplateType templateType) = 0;
};

}  // namespace qs::notices
