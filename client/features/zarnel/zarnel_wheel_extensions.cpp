/*
 * Both getters hand a fixed view definition and the caller's bonus to one helper. It returns that
 * shared definition unchanged, or a clone that carries the code of the bonus's first theme.
 */
#include "client/features/zarnel/zarnel_wheel_extensions.h"

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/text.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

using WheelBonus = std::shared_ptr<api::bonuses::IItemConsumeBonus>;
using WheelDefinition = std::shared_ptr<const views::ViewDefinition>;

WheelDefinition WithThemeOf(const WheelBonus& bonus, const WheelDefinition& view) {
  const auto theme = bonus && !bonus->Themes.empty() ? bonus->Themes.front() : nullptr;
  // Only the first theme counts: if its code is blank, later themes are not tried.
  return !theme || Trim(theme->Code).empty() ? view : view->CloneWithThemeCode(theme->Code);
}

}  // namespace

WheelDefinition ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(const WheelBonus& bonus) {
  return WithThemeOf(bonus, views::ViewDefinitions::ZarnelWheelSpinView);
}

WheelDefinition ZarnelWheelExtensions::GetZarnelWheelShopDefinitionWithThemeCode(const WheelBonus& bonus) {
  return WithThemeOf(bonus, views::ViewDefinitions::ZarnelWheelShop);
}

}  // namespace qs::zarnel
