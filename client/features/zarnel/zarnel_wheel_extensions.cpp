#include "client/features/zarnel/zarnel_wheel_extensions.h"

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/text.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

std::shared_ptr<const views::ViewDefinition> ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(
    const std::shared_ptr<api::bonuses::IItemConsumeBonus>& bonus) {
  const auto& view = views::ViewDefinitions::ZarnelWheelSpinView;
  const auto theme = bonus && !bonus->Themes.empty() ? bonus->Themes.front() : nullptr;
  if (!theme || Trim(theme->Code).empty()) return view;
  return view->CloneWithThemeCode(theme->Code);
}

}  // namespace qs::zarnel
