/*
 * Picks link effects and jackpot bars by name from the configured templates, with a fallback where
 * a name has no match of its own.
 */
#include "client/features/lobby/game_tile_template_configuration.h"

#include "client/core/app/configuration/theme_entry.h"

namespace qs::app {

const TemplateRef<GameObject>& GameTileTemplateConfiguration::GetLinkEffect(std::string_view linkType) const {
  if (linkType == "Drellick") return DrellickEffectTemplate;
  if (linkType == "Yulvenne") return YulvenneEffectTemplate;
  return QuellstarEffectTemplate;
}

std::shared_ptr<TileJackpotBarConfiguration> GameTileTemplateConfiguration::GetJackpotBarConfigurationForTheme(
    std::string_view theme, int numberOfTiers) const {
  if (theme.empty()) return nullptr;
  if (theme == "TopTierJackpot") return TopTierJackpotBarConfiguration;
  // A theme's own entry wins even if its template is null; the generic bars are then not tried.
  if (const auto* own = FindTheme(_jackpotBarTemplates, theme)) return own->Template;
  const auto* generic = FindTheme(_genericJackpotBarTemplates, theme);
  if (!generic) return nullptr;
  if (numberOfTiers == 1) return generic->Tiers1Template;
  if (numberOfTiers == 2) return generic->Tiers2Template;
  // Any other number ends here, so 0 and 5 also get the bar for three tiers.
  return generic->Tiers3Template;
}

}  // namespace qs::app
