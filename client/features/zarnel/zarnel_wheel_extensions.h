#pragma once

#include <memory>
#include <string>

#include "api/bonuses/forward.h"
#include "client/gui/views/view_definition.h"

namespace qs::zarnel {

// The payload of the spin view.
struct ZarnelWheelSpinViewPayload {
  std::string BonusSubType;
  std::string SourceLocation;

  friend bool operator==(const ZarnelWheelSpinViewPayload&, const ZarnelWheelSpinViewPayload&) = default;
};

// The views of the wheel, in the first theme of the bonus. The bonus may be null or without a theme.
struct ZarnelWheelExtensions {
  static std::shared_ptr<const views::ViewDefinition> GetZarnelWheelSpinViewDefinitionWithThemeCode(
      const std::shared_ptr<api::bonuses::IItemConsumeBonus>& bonus);
  static std::shared_ptr<const views::ViewDefinition> GetZarnelWheelShopDefinitionWithThemeCode(
      const std::shared_ptr<api::bonuses::IItemConsumeBonus>& bonus);
};

}  // namespace qs::zarnel
