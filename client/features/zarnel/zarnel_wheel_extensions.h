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

struct ZarnelWheelExtensions {
  // Uses the first theme of the bonus, if the bonus is not null and has a theme.
  static std::shared_ptr<const views::ViewDefinition> GetZarnelWheelSpinViewDefinitionWithThemeCode(
      const std::shared_ptr<api::bonuses::IItemConsumeBonus>& bonus);
};

}  // namespace qs::zarnel
