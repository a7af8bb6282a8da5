#pragma once

#include <memory>
#include <string>

#include "api/bonuses/forward.h"
#include "client/gui/views/view_definition.h"

namespace qs::zarnel {

// What the view of a spin is opened with.
struct ZarnelWheelSpinViewPayload {
  std::string BonusSubType;
  std::string SourceLocation;

  friend bool operator==(const ZarnelWheelSpinViewPayload&, const ZarnelWheelSpinViewPayload&) = default;
};

struct ZarnelWheelExtensions {
  // In the first theme of the bonus, where there is a bonus and it has one.
  static std::shared_ptr<views::IViewDefinition> GetZarnelWheelSpinViewDefinitionWithThemeCode(
      const std::shared_ptr<api::bonuses::IItemConsumeBonus>& bonus);
};

}  // namespace qs::zarnel
