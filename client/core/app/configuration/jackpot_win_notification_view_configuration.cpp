/*
 * Picks the banner template for a jackpot win from its tier and theme, with DefaultTemplate as the
 * fallback.
 */
#include "client/core/app/configuration/jackpot_win_notification_view_configuration.h"

#include "client/core/app/configuration/theme_entry.h"
#include "client/core/app/constants.h"

namespace qs::app {

const TemplateRef<GameObject>& JackpotWinNotificationViewConfiguration::GetTemplateForLinkTheme(
    std::string_view tierType, std::string_view theme) const {
  if (theme.empty()) return DefaultTemplate;
  // Tested before the themes, so a theme entry cannot replace the banner of this tier.
  if (tierType == constants::TierTypeNames::SallowgateType) return SallowgateTemplate;
  const auto* entry = FindTheme(_templates, theme);
  return entry ? entry->Template : DefaultTemplate;
}

}  // namespace qs::app
