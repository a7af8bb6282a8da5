#pragma once

#include <memory>
#include <string_view>

#include "api/notices/forward.h"

namespace qs::notices {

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

// Ignores case. Returns Plain for an unknown key.
PlayerNoticeTemplateType ToTemplateType(std::string_view key);

// Something that the player must read and answer: a legal text, a request for consent, an age check.
struct PlayerNotice {
  explicit PlayerNotice(std::shared_ptr<api::notices::INoticeDetail> details);

  PlayerNoticeTemplateType TemplateType;
  std::shared_ptr<api::notices::INoticeDetail> Details;
};

}  // namespace qs::notices
