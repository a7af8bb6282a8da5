#pragma once

#include <optional>
#include <string>

#include "client/gui/widgets/base_auto_close_tooltip.h"
#include "client/gui/widgets/localizable.h"

namespace qs::zarnel {

// Explains a perk of a tier. Its object is active only while the tooltip shows.
class RewardTierTooltip final : public widgets::BaseAutoCloseTooltip {
 public:
  Ref<Text> HeaderText{"_headerText"};  // the template's text has a placeholder for the tier's level
  Ref<widgets::Localizable> DescriptionText{"_descriptionText"};

  void SetTexts(int tierLevel, const std::string& description);
  void ShowToolTip() override;
  void DismissTooltip() override;

 private:
  std::optional<std::string> _headerFormat;
};

}  // namespace qs::zarnel
