/*
 * Maps a notice's type key to the template that shows it, and builds a notice whose template
 * follows from its details.
 */
#include "client/features/notices/player_notice.h"

#include <utility>

#include "api/notices/records.h"
#include "base/text.h"

namespace qs::notices {

PlayerNoticeTemplateType ToTemplateType(std::string_view key) {
  using enum PlayerNoticeTemplateType;
  static constexpr std::pair<std::string_view, PlayerNoticeTemplateType> kKeys[] = {
      {"no_button", Plain},
      {"one_button", OneButton},
      {"two_buttons", TwoButtons},
      {"checkbox_button", Checkbox},
      {"image_one_button", ImageOneButton},
      {"image_two_buttons", ImageTwoButtons},
      {"image_checkbox_button", ImageCheckbox},
      {"age_gate", AgeGate},
      {"age_assurance", AgeAssurance},
      {"gdpr", Gdpr},
  };
  for (const auto& [known, type] : kKeys) {
    if (EqualsIgnoreCase(key, known)) return type;
  }
  return Plain;
}

// TemplateType is declared before Details and so is initialized first, which lets it read the type
// before the pointer is moved away. The details must not be null.
PlayerNotice::PlayerNotice(std::shared_ptr<api::notices::INoticeDetail> details)
    : TemplateType(ToTemplateType(details->Type)), Details(std::move(details)) {}

}  // namespace qs::notices
