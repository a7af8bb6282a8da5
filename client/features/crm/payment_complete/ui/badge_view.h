#pragma once

#include <string>

#include "client/features/crm/payment_complete/ui/animation_element.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/text.h"

namespace qs::crm {

// Tells why a purchase brought more than usual.
class BadgeView final : public Component {
 public:
  Ref<Text> PercentIncreaseText{"_percentIncreaseText"};
  Ref<widgets::Localizable> Description{"_descriptionLocalisedText"};
  Ref<AnimationElement> SeparatorAnimation{"_separatorAnimation"};
  Ref<AnimationElement> ShowAnimation{"_showAnimation"};

  bool IsActive() const;
  void SetActive();
  void SetPercentIncrease(int percent);
  // Fills the placeholder of the template's text.
  void SetDescription(std::string argument);
  Task<> Show();
};

}  // namespace qs::crm
