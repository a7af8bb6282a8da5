/*
 * Fills the odds table as two parallel columns. Each pair adds one item to both, in the order
 * given, so items at the same position belong together.
 */
#include "client/features/daily_spin/info/ui/supreme_spin_odds_info_container.h"

#include "base/format.h"

namespace qs::daily_spin {

void SupremeSpinOddsInfoContainer::ConfigureTable(const std::vector<std::pair<int, double>>& multiplierProbabilities) {
  for (const auto& [multiplier, probability] : multiplierProbabilities) {
    // A multiplier of 5 reads "x5".
    SetTableColumn(Format("x{0}", multiplier), MultiplierItem, MultiplierContainer.Get());
    SetTableColumn(Format("{0}%", probability), ProbabilityItem, ProbabilitiesContainer.Get());
  }
}

void SupremeSpinOddsInfoContainer::SetTableColumn(const std::string& text,
                                                  const TemplateRef<SupremSpinOddsInfoItem>& item, GameObject* column) {
  item.Create(column).Configure(text);
}

}  // namespace qs::daily_spin
